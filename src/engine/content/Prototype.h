#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/content/ClassInfo.h"

namespace engine {

class App;
class Component;
class Referable;
class SceneObject;
class Types;

/// What instances are made from: a template built once into sleeping objects, with the list of what content has set.
struct Prototype {
    static constexpr int NONE = -1; ///< no object, or one outside

    struct SetField {
        const Field* field = nullptr;
        std::vector<int> targets; ///< of the references inside, in the order in which they are visited
    };
    struct Part {
        const ClassInfo* info = nullptr;
        Component* component = nullptr;
        std::string key; ///< the class name under which files name it, also after another class took its place
        std::string label;
        std::vector<SetField> fields;
    };
    struct Object {
        SceneObject* object = nullptr;
        int parent = NONE;
        int cameWith = NONE; ///< the extended child that brought it, and through which alone it is found
        int layer = NONE;    ///< none: that of its parent
        std::vector<Part> parts;
    };

    /// All that content could have set, read from a living object.
    static Prototype Of(SceneObject& living, const Types& types);

    /// Objects and components with their fields, not yet woken. Without its top it makes the roots of a scene.
    std::vector<SceneObject*> Build(App& app, SceneObject* parent, bool withTop = true) const;

    std::string file;
    std::vector<Object> objects; ///< the top first, children after their parents, in their order

private:
    void PointInside(const std::vector<Referable*>& made) const;
};

/// The places of scene objects and components in a prototype: each object, followed by its components.
using PrototypePlaces = std::unordered_map<const Referable*, int>;

/// Where the references inside a field lead; empty when none of them stays inside the prototype.
std::vector<int> FindTargets(void* field, const FieldType& type, const PrototypePlaces& places);

} // namespace engine
