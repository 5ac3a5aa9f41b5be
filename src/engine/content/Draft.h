#pragma once
#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Prototype.h"
#include "engine/value/Json.h"

namespace engine {

struct DraftObject;

/// A component in a template that is being loaded.
struct DraftPart {
    /// An entry in the table of an object: the fields that the file gives it.
    struct Setting {
        const Value* table;
        const JsonLines* lines;
        std::size_t place;
    };

    const ClassInfo* info = nullptr;
    std::string key;
    std::string label;
    int line = 0;
    DraftObject* object = nullptr;
    const Prototype::Part* original = nullptr; ///< in the extended template
    struct Extension* extension = nullptr;     ///< which brought the original
    std::vector<Setting> settings;
    std::vector<const Field*> inherited; ///< needed references that the extended template has set
    Component* component = nullptr;

    std::string Name() const { return label.empty() ? info->name : info->name + ":" + label; }
};

/// An object in a template that is being loaded.
struct DraftObject {
    std::string name;
    DraftObject* parent = nullptr;
    DraftObject* cameWith = nullptr; ///< the extended child that brought it, and through which alone it is found
    int depth = 0;
    int place = Prototype::NONE; ///< in the prototype
    std::vector<DraftObject*> children;
    std::vector<DraftPart*> parts;

    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
    int layer = Prototype::NONE;
    std::string tag;
    bool isActive = true;
    bool isExtended = false; ///< it or an object above extends a template: names in its table mean what is there
    bool isImplied = false;  ///< made by a path that leads through it

    SceneObject* object = nullptr;

    std::string Path() const; ///< "/Wrapper/Text", empty for the top
    DraftObject* Child(std::string_view childName) const;
};

/// One use of a template by another: what became of its objects and components, null where they were removed.
struct Extension {
    const Prototype* base = nullptr;
    std::vector<DraftObject*> objects;
    std::vector<DraftPart*> parts;

    /// What stands at each place that the references of the base lead to.
    std::vector<Referable*> Targets() const;
};

/// The tree of a template while it is loaded, and the rules by which names find things in it.
class Draft {
public:
    Draft();

    DraftObject& Top() { return objects.front(); }
    DraftObject& Add(DraftObject& parent, std::string name);
    DraftPart& Add(DraftObject& object, const ClassInfo& info, std::string key, std::string label);
    /// Takes over all that `base` has. Its top becomes `target`.
    void Extend(DraftObject& target, const Prototype& base, int line);
    const std::deque<Extension>& Extensions() const { return extensions; }
    void Remove(DraftObject& object);
    void Remove(DraftPart& part);

    /// All that a name or path can mean below `from`: what came with an extended child only through that child.
    static std::vector<DraftObject*> FindBelow(DraftObject& from, std::string_view path);
    /// The same below the nearest object, from `from` upwards, that knows the name.
    static std::vector<DraftObject*> FindNearest(DraftObject& from, std::string_view path);
    /// Calls `function` for each object below `from` that can be named from there.
    template <class Function>
    static void ForEachBelow(DraftObject& from, const Function& function) {
        for (DraftObject* child : from.children) Walk(*child, from.depth, function);
    }

private:
    template <class Function>
    static void Walk(DraftObject& object, int depth, const Function& function) {
        if (!object.cameWith || object.cameWith->depth <= depth) function(object);
        for (DraftObject* child : object.children) Walk(*child, depth, function);
    }
    void Forget(const DraftObject& object);

    std::deque<DraftObject> objects; ///< removed ones included: others may still point there
    std::deque<DraftPart> parts;
    std::deque<Extension> extensions;
};

} // namespace engine
