/*
 * Turns the names in clip tracks into numbers on objects and components, and mixes what several
 * clips want of them. Bind gives each track an index into one shared list, so that clips moving
 * the same number meet in one sum. Add gathers weighted values there; Write fills them up with the
 * value at rest, puts them in place and clears the sums for the next step. Numbers are not taken
 * out of the list, so a binding stays valid as long as the pose.
 */
#include "engine/animation/Pose.h"

#include "engine/content/Content.h"
#include "engine/content/FieldTypes.h"
#include "engine/core/App.h"
#include "engine/math/Angles.h"

namespace engine {

// The offset counts in bytes, hence the step through char. The component must still be there;
// Write checks that before it calls this.
float* Pose::Number::Field() const {
    return reinterpret_cast<float*>(reinterpret_cast<char*>(component.Get()) + offset);
}

// A slash decides whether the text is taken as a path or as a name. The const_cast lets FaultOf,
// which only looks, share the search with Bind, whose objects are written to later.
SceneObject* Pose::Find(const ClipTrack& track, const SceneObject& top) {
    if (track.object.empty()) return const_cast<SceneObject*>(&top);
    return track.object.find('/') == std::string::npos ? top.FindBelow(track.object) : top.Child(track.object);
}

Pose::Number Pose::Find(const std::string& name, SceneObject& object) {
    // Without a dot this is the length of the name: all of it becomes the owner and the part stays
    // empty.
    const std::size_t dot = std::min(name.find('.'), name.size());
    const std::string owner = name.substr(0, dot);
    const std::string part = dot < name.size() ? name.substr(dot + 1) : "";
    // Only a single letter can be an axis: "y" gives 1, while "xy" gives none although it occurs
    // in the text searched.
    const std::size_t axis = part.size() == 1 ? std::string_view("xyz").find(part[0]) : std::string_view::npos;

    Number number;
    if (name == "scale") {
        number.kind = Kind::WholeScale;
        number.object = &object;
        number.rest = object.LocalScale().x;
    } else if (axis != std::string_view::npos && (owner == "at" || owner == "rotation" || owner == "scale")) {
        number.kind = owner == "at" ? Kind::At : owner == "rotation" ? Kind::Rotation : Kind::Scale;
        number.axis = static_cast<int>(axis);
        number.object = &object;
        const Vector3 rest = owner == "at"         ? object.LocalPosition()
                             : owner == "rotation" ? object.LocalAngles()
                                                   : object.LocalScale();
        // Angles count from -180, so that a clip that swings about 0 is joined by the short way.
        number.rest = owner == "rotation" ? DeltaAngle(0, rest[number.axis]) : rest[number.axis];
    } else {
        const Types& types = object.HomeApp().Use<Content>().types;
        for (Component* component : object.GetAll<Component>()) {
            const ClassInfo* info = types.Find(typeid(*component));
            const Field* field = info && info->IsA(owner) ? info->FindField(part) : nullptr;
            // Field() reads the memory as a float, so a field of another type must not pass. The
            // search then goes on with the next component.
            if (!field || field->type != &FieldTypeOf<float>()) continue;
            number.component = component;
            number.offset = field->offset;
            number.rest = *number.Field();
            break;
        }
    }
    return number;
}

std::string Pose::FaultOf(const ClipTrack& track, const SceneObject& top) {
    SceneObject* object = Find(track, top);
    if (!object) return fmt::format("there is no \"{}\" for a track", track.object);
    const Number number = Find(track.sets, *object);
    // Bind searches in the same two steps, so the tracks reported here are those for which it
    // would give -1.
    if (number.object || number.component) return {};
    return fmt::format("there is no number \"{}\" on \"{}\" for a track", track.sets, object->name);
}

Pose::Binding Pose::Bind(const Clip& clip) {
    Binding binding;
    for (const ClipTrack& track : clip.tracks) {
        SceneObject* object = Find(track, top);
        Number found = object ? Find(track.sets, *object) : Number();
        // The value at rest is left out on purpose: if "at.y" was 1 before the first clip and is 5
        // when a second one is bound, the known number is found and its rest remains 1.
        const auto isSame = [&](const Number& known) {
            return known.kind == found.kind && known.axis == found.axis && known.offset == found.offset &&
                   known.object == found.object && known.component == found.component;
        };
        const auto place = std::find_if(numbers.begin(), numbers.end(), isSame);
        // For a new number the place is the end of the list, which is the index it gets in the
        // next line. A track that leads nowhere takes -1, so that binding and tracks keep the same
        // order for Add.
        binding.push_back(found.object || found.component ? static_cast<int>(place - numbers.begin()) : -1);
        if (binding.back() >= 0 && place == numbers.end()) numbers.push_back(std::move(found));
    }
    return binding;
}

void Pose::Add(const Clip& clip, const Binding& binding, float time, float weight) {
    for (std::size_t i = 0; i < binding.size() && i < clip.tracks.size(); ++i) {
        if (binding[i] < 0) continue;
        Number& number = numbers[static_cast<std::size_t>(binding[i])];
        number.sum += weight * clip.tracks[i].curve(time);
        number.weight += weight;
    }
}

// The object's angles are read only at the first call for it; from then on the remembered ones
// count. The reference holds until another object is added, so it must be used at once.
Pose::Turned& Pose::AnglesOf(const Ref<SceneObject>& object) {
    for (Turned& each : turned) {
        if (each.object == object) return each;
    }
    return turned.emplace_back(Turned{object, object->LocalAngles()});
}

void Pose::Write(bool allOfThem) {
    for (Number& number : numbers) {
        const float weight = std::exchange(number.weight, 0.0f);
        const float sum = std::exchange(number.sum, 0.0f);
        // With a weight of 0.25, a clip value of 8 and a rest of 4 this writes 2 + 0.75 * 4 = 5.
        // At full weight nothing of the rest is left.
        if (weight > 0 || allOfThem) Write(number, sum + (1 - weight) * number.rest);
    }
    // Rotations wait until all numbers are through, so that the axes of one object are set
    // together in a single call.
    for (Turned& each : turned) {
        if (std::exchange(each.isChanged, false) && each.object) each.object->SetLocalAngles(each.angles);
    }
}

void Pose::Write(const Number& number, float value) {
    if (number.kind == Kind::Field) {
        if (number.component) *number.Field() = value;
        return;
    }
    if (!number.object) return;
    SceneObject& object = *number.object;
    // The vector is read anew for each number, so "at.x" and "at.y" written one after the other
    // keep each other's result.
    const auto changed = [&](Vector3 vector) {
        vector[number.axis] = value;
        return vector;
    };
    switch (number.kind) {
        case Kind::At: return object.SetLocalPosition(changed(object.LocalPosition()));
        case Kind::Scale: return object.SetLocalScale(changed(object.LocalScale()));
        case Kind::WholeScale: return object.SetLocalScale(Vector3(value));
        // Only rotations come here, as fields have returned above.
        default:
            Turned& angles = AnglesOf(number.object);
            angles.angles = changed(angles.angles);
            angles.isChanged = true;
    }
}

} // namespace engine
