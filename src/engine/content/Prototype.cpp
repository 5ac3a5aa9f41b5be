/*
 * Records a living tree of objects as a plan and builds copies from it. Of() numbers the objects
 * and components, then notes for each field which of its references point inside the tree. Build()
 * creates the copies in the same numbering, copies the fields and lets PointInside turn inner
 * references to the new objects. The plan holds pointers to the originals and reads their values
 * at each build, so these must outlive it.
 */
#include "engine/content/Prototype.h"

#include "engine/content/Types.h"
#include "engine/core/App.h"

namespace engine {

namespace {

// Adds one entry per visited reference, with NONE for a target outside the tree, so that an
// entry's position tells which reference it belongs to.
class TargetFinder final : public ReferenceVisitor {
public:
    explicit TargetFinder(const PrototypePlaces& places) : places(places) {}
    void Visit(void* reference, const ReferenceType& type) override {
        const auto found = places.find(type.Get(reference));
        targets.push_back(found == places.end() ? Prototype::NONE : found->second);
    }
    const PrototypePlaces& places;
    std::vector<int> targets;
};

class TargetSetter final : public ReferenceVisitor {
public:
    TargetSetter(const std::vector<int>& targets, const std::vector<Referable*>& made)
        : next(targets.begin()), made(made) {}
    // Relies on the copy having as many references, in the same order, as the original had when
    // targets were found. NONE leaves what Copy() put there, so outside references stay shared.
    void Visit(void* reference, const ReferenceType& type) override {
        const int place = *next++;
        if (place != Prototype::NONE) type.Set(reference, made[static_cast<std::size_t>(place)]);
    }
    std::vector<int>::const_iterator next;
    const std::vector<Referable*>& made;
};

void AddFrom(SceneObject& living, int parent, const Types& types, Prototype& prototype, PrototypePlaces& places) {
    const int place = static_cast<int>(prototype.objects.size());
    Prototype::Object& object = prototype.objects.emplace_back();
    object.object = &living;
    object.parent = parent;
    object.layer = living.Layer();
    // The map's size before insertion is the next number. A top with two components gets 0, they
    // get 1 and 2, and its first child gets 3.
    places.emplace(&living, places.size());
    for (const auto& component : living.Components()) {
        // Skipped components get no number, so references to them count as pointing outside.
        if (component->IsLeaving()) continue;
        const ClassInfo* info = types.Find(typeid(*component));
        if (!info || !info->makeComponent) {
            Log::Error("The copy of '{}' lacks its {}, which content does not know", living.name,
                       ShortNameOf(typeid(*component)));
            continue;
        }
        object.parts.push_back({info, component.get(), info->name, "", {}});
        places.emplace(component.get(), places.size());
    }
    // The recursion can grow prototype.objects and move its elements, so `object` must not be used
    // from here on; `place` stays valid.
    for (SceneObject* child : living.Children()) AddFrom(*child, place, types, prototype, places);
}

} // namespace

std::vector<int> FindTargets(void* field, const FieldType& type, const PrototypePlaces& places) {
    TargetFinder finder(places);
    type.Visit(field, finder);
    const auto isInside = [](int target) { return target != Prototype::NONE; };
    // An empty list marks a field with no inner targets, which PointInside skips without a visit.
    if (std::none_of(finder.targets.begin(), finder.targets.end(), isInside)) return {};
    return std::move(finder.targets);
}

Prototype Prototype::Of(SceneObject& living, const Types& types) {
    Prototype prototype;
    PrototypePlaces places;
    AddFrom(living, NONE, types, prototype, places);
    // Needs a second pass, as a field can refer to an object that AddFrom numbers later.
    for (Object& object : prototype.objects) {
        for (Part& part : object.parts) {
            for (const Field& field : part.info->fields) {
                part.fields.push_back({&field, FindTargets(field.In(part.component), *field.type, places)});
            }
        }
    }
    return prototype;
}

std::vector<SceneObject*> Prototype::Build(App& app, SceneObject* parent, bool withTop) const {
    std::vector<Referable*> made;
    std::vector<SceneObject*> copies(objects.size());
    std::vector<SceneObject*> tops;
    for (std::size_t i = 0; i < objects.size(); ++i) {
        const Object& plan = objects[i];
        if (i == 0 && !withTop) {
            // Fills the numbers of the top and its components with nulls to keep the later ones
            // right: two components give three nulls. References to them become null in the
            // copies.
            made.resize(1 + plan.parts.size());
            continue;
        }
        const SceneObject& original = *plan.object;
        SceneObject* below = plan.parent == NONE ? parent : copies[static_cast<std::size_t>(plan.parent)];
        const bool isTop = plan.parent == NONE || (plan.parent == 0 && !withTop);
        SceneObject& copy = isTop ? app.CreateAsleep(original.name, below) : app.Create(original.name, below);
        copies[i] = &copy;
        if (isTop) tops.push_back(&copy);

        copy.tag = original.tag;
        if (plan.layer != NONE) copy.SetLayer(plan.layer);
        copy.SetLocalPosition(original.LocalPosition());
        copy.SetLocalRotation(original.LocalRotation());
        copy.SetLocalScale(original.LocalScale());
        if (!original.IsSwitchedOn()) copy.SetActive(false);
        made.push_back(&copy);
        for (const Part& part : plan.parts) {
            std::unique_ptr<Component> component = part.info->makeComponent();
            made.push_back(component.get());
            for (const SetField& set : part.fields) {
                set.field->type->Copy(set.field->In(component.get()), set.field->In(part.component));
            }
            // Taken before the move, which leaves `component` empty.
            Component& added = *component;
            copy.Attach(std::move(component), *part.info->callbacks);
            if (!part.component->IsEnabled()) added.SetEnabled(false);
        }
    }
    // Must wait until everything is made, since references can point forward.
    PointInside(made);
    return tops;
}

void Prototype::PointInside(const std::vector<Referable*>& made) const {
    std::size_t place = 0;
    for (const Object& object : objects) {
        ++place;
        for (const Part& part : object.parts) {
            // The number advances even for a null entry; otherwise all later components would be
            // paired with the wrong plan.
            auto* component = static_cast<Component*>(made[place++]);
            if (!component) continue;
            for (const SetField& set : part.fields) {
                if (set.targets.empty()) continue;
                TargetSetter setter(set.targets, made);
                set.field->type->Visit(set.field->In(component), setter);
            }
        }
    }
}

} // namespace engine
