/*
 * Implements the tree side of scene objects: moving them between parents, ordering siblings,
 * searching by name or path, and telling what is about to be destroyed. Changes that affect life
 * or activity are passed to the App's Lives, which also holds the list of roots. Children marked
 * for destruction stay in `children` until later, so the searches and counts here skip them, while
 * sibling positions still include them.
 */
#include "engine/core/SceneObject.h"

#include "engine/core/App.h"
#include "engine/core/Lives.h"
#include "engine/math/Numbers.h"

namespace engine {

SceneObject::SceneObject(App& app, std::string name) : name(std::move(name)), app(app) {}
SceneObject::~SceneObject() = default;

void SceneObject::SetLayer(int number, bool withChildren) {
    if (layer != number) {
        // Services are told first, while `Layer()` still returns the old number.
        app.ForServices([&](Service& service) { service.OnLayerChanging(*this, number); });
        layer = number;
    }
    if (!withChildren) return;
    // Children are visited even if this object already had the layer, since theirs may differ.
    for (SceneObject* child : children) child->SetLayer(number, true);
}

void SceneObject::SetActive(bool active) {
    if (isSwitchedOn == active) return;
    // Stored even below an inactive parent; Refresh must come after it to see the new switch.
    isSwitchedOn = active;
    app.lives->Refresh(*this);
}

void SceneObject::SetParent(SceneObject* newParent, Keep keep) {
    if (newParent == parent || isBeingDestroyed || (newParent && newParent->isBeingDestroyed)) return;
    // Refused because a loop of parents would never let walks such as `Root` or `IsBelow` end.
    if (newParent && (newParent == this || newParent->IsBelow(*this))) {
        Log::Error("'{}' can't be put below its own child '{}'", name, newParent->name);
        return;
    }
    // Read before the parent changes, to be put back afterwards under `Keep::World`.
    const glm::vec3 position = Position();
    const glm::quat rotation = Rotation();
    const glm::vec3 scale = WorldScale();
    app.lives->SetParent(*this, newParent);
    Moved();
    if (keep == Keep::Local) return;
    const glm::vec3 outer = newParent ? newParent->WorldScale() : glm::vec3(1);
    SetLocalScale({Ratio(scale.x, outer.x), Ratio(scale.y, outer.y), Ratio(scale.z, outer.z)});
    SetRotation(rotation);
    SetPosition(position);
}

SceneObject& SceneObject::Root() {
    SceneObject* at = this;
    while (at->parent) at = at->parent;
    return *at;
}

int SceneObject::SiblingIndex() const {
    // Objects without a parent are ordered among the roots.
    const auto& siblings = parent ? parent->children : app.lives->roots;
    // Counts marked siblings too, unlike `Child(int)`: with A, marked B and C, C has sibling index
    // 2 but is `Child(1)`.
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = parent ? parent->children : app.lives->roots;
    std::erase(siblings, this);
    // The size is taken after the removal: among 4 siblings the range is 0 to 3, and an index of
    // 10 puts it last.
    siblings.insert(siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size())), this);
}

std::vector<SceneObject*> SceneObject::Children() const {
    std::vector<SceneObject*> living;
    living.reserve(children.size());
    std::copy_if(children.begin(), children.end(), std::back_inserter(living),
                 [](const SceneObject* child) { return !child->isMarked; });
    return living;
}

int SceneObject::ChildCount() const {
    return static_cast<int>(
        std::count_if(children.begin(), children.end(), [](const SceneObject* child) { return !child->isMarked; }));
}

SceneObject* SceneObject::Child(int index) const {
    for (SceneObject* child : children) {
        // `index` goes down only for unmarked children, as `&&` stops earlier for the others. A
        // negative or too large index gives null.
        if (!child->isMarked && index-- == 0) return child;
    }
    return nullptr;
}

SceneObject* SceneObject::Child(std::string_view path) const {
    const auto slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : children) {
        if (child->isMarked || child->name != first) continue;
        // The first child with a matching name decides: if two are called "A", "A/B" is sought
        // only below the first, even when just the second has a "B".
        return slash == std::string_view::npos ? child : child->Child(path.substr(slash + 1));
    }
    return nullptr;
}

SceneObject* SceneObject::FindBelow(std::string_view wanted) const {
    // The whole path is tried from each level, so "A/B" is found at any depth. A direct child wins
    // over a deeper match in an earlier sibling.
    if (SceneObject* found = Child(wanted)) return found;
    for (SceneObject* child : children) {
        if (child->isMarked) continue;
        if (SceneObject* found = child->FindBelow(wanted)) return found;
    }
    return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    // Starts at the parent, so an object is not below itself.
    for (const SceneObject* at = parent; at; at = at->parent) {
        if (at == &ancestor) return true;
    }
    return false;
}

void SceneObject::Attach(std::unique_ptr<Component> component, const Callbacks& callbacks) {
    app.lives->Attach(*this, std::move(component), callbacks);
}

bool SceneObject::IsDoomed() const {
    for (const SceneObject* at = this; at; at = at->parent) {
        // Destroying an ancestor takes this object along, though its own flags may not be set yet.
        if (at->isMarked || at->isBeingDestroyed) return true;
    }
    return false;
}

void Destroy(SceneObject& object) { object.app.lives->Mark(object); }
void Destroy(Component& component) { component.HomeApp().lives->Mark(component); }
void DestroyNow(SceneObject& object) { object.app.lives->End(object); }
void DestroyNow(Component& component) { component.HomeApp().lives->End(component); }

void KeepAcrossScenes(SceneObject& root) {
    if (root.parent) {
        Log::Warning("'{}' is no root object and can't be kept when the scene changes", root.name);
        return;
    }
    root.isKept = true;
}

} // namespace engine
