/*
 * Builds the tree of a template while it loads, and finds objects in it by name or path. Objects,
 * parts and extensions are only ever appended to deques, so the plain pointers between them stay
 * valid. Extending copies a prototype into the tree and records which copy stands for each
 * original; removing unlinks an object or part and sets those records to null.
 */
#include "engine/content/Draft.h"

#include "engine/core/SceneObject.h"

namespace engine {

std::string DraftObject::Path() const { return parent ? parent->Path() + "/" + name : std::string(); }

DraftObject* DraftObject::Child(std::string_view childName) const {
    for (DraftObject* child : children) {
        if (child->name == childName) return child;
    }
    return nullptr;
}

std::vector<Referable*> Extension::Targets() const {
    std::vector<Referable*> targets;
    // Each object is followed by its components, and `parts` runs on across all objects. If the
    // first has 2 parts and the second 1, the second object is target 3. Removed ones give null,
    // so that the later places do not shift.
    auto part = parts.begin();
    for (std::size_t i = 0; i < objects.size(); ++i) {
        targets.push_back(objects[i] ? objects[i]->object : nullptr);
        for (std::size_t k = 0; k < base->objects[i].parts.size(); ++k, ++part) {
            targets.push_back(*part ? (*part)->component : nullptr);
        }
    }
    return targets;
}

Draft::Draft() { objects.emplace_back(); }

DraftObject& Draft::Add(DraftObject& parent, std::string name) {
    DraftObject& added = objects.emplace_back();
    added.name = std::move(name);
    added.parent = &parent;
    added.depth = parent.depth + 1;
    parent.children.push_back(&added);
    return added;
}

DraftPart& Draft::Add(DraftObject& object, const ClassInfo& info, std::string key, std::string label) {
    DraftPart& added = parts.emplace_back();
    added.info = &info;
    added.key = std::move(key);
    added.label = std::move(label);
    added.object = &object;
    object.parts.push_back(&added);
    return added;
}

void Draft::Extend(DraftObject& target, const Prototype& base, int line) {
    Extension& extension = extensions.emplace_back();
    extension.base = &base;
    // What is brought in by extending the top has no bringer and can be named from everywhere in
    // the tree above it.
    DraftObject* bringer = target.parent ? &target : nullptr;
    for (const Prototype::Object& original : base.objects) {
        const bool isTop = original.parent == Prototype::NONE;
        // Reads only what has been pushed so far, so the base must list a parent, and the child
        // that something came with, before the objects that refer to them.
        const auto at = [&](int place) { return extension.objects[static_cast<std::size_t>(place)]; };
        DraftObject& object = isTop ? target : Add(*at(original.parent), original.object->name);
        extension.objects.push_back(&object);
        if (!isTop) object.cameWith = original.cameWith == Prototype::NONE ? bringer : at(original.cameWith);
        // For the top of the base this overwrites what `target` had, so values set on it before
        // extending are lost. Its name stays.
        object.position = original.object->LocalPosition();
        object.rotation = original.object->LocalRotation();
        object.scale = original.object->LocalScale();
        object.layer = original.layer;
        object.tag = original.object->tag;
        object.isActive = original.object->IsSwitchedOn();
        object.isExtended = true;
        for (const Prototype::Part& part : original.parts) {
            DraftPart& added = Add(object, *part.info, part.key, part.label);
            added.original = &part;
            added.extension = &extension;
            added.line = line;
            extension.parts.push_back(&added);
        }
    }
}

void Draft::Remove(DraftPart& part) {
    std::erase(part.object->parts, &part);
    // Set to null instead of erased, because Targets() matches the entries to the base by their
    // position.
    for (Extension& extension : extensions) std::replace(extension.parts.begin(), extension.parts.end(), &part, {});
}

void Draft::Remove(DraftObject& object) {
    // The object needs a parent, so the top cannot be removed.
    std::erase(object.parent->children, &object);
    Forget(object);
}

void Draft::Forget(const DraftObject& object) {
    for (Extension& extension : extensions) {
        for (DraftObject*& known : extension.objects) {
            if (known == &object) known = nullptr;
        }
        for (DraftPart*& known : extension.parts) {
            if (known && known->object == &object) known = nullptr;
        }
    }
    for (const DraftObject* child : object.children) Forget(*child);
}

std::vector<DraftObject*> Draft::FindBelow(DraftObject& from, std::string_view path) {
    std::vector<DraftObject*> found{&from};
    // For "Wrapper/Text", the first round collects every Wrapper that can be named below `from`,
    // at any depth. Later rounds take the direct child Text of each, and search deeper only where
    // there is none. An empty path means `from` itself.
    for (bool isFirst = true; !path.empty(); isFirst = false) {
        const std::string_view name = path.substr(0, path.find('/'));
        // No slash follows the last name, so without the minimum this would remove one character
        // more than there is.
        path.remove_prefix(std::min(name.size() + 1, path.size()));
        std::vector<DraftObject*> next;
        for (DraftObject* object : found) {
            if (DraftObject* child = isFirst ? nullptr : object->Child(name)) {
                next.push_back(child);
                continue;
            }
            ForEachBelow(*object, [&](DraftObject& below) {
                if (below.name == name) next.push_back(&below);
            });
        }
        found = std::move(next);
    }
    return found;
}

std::vector<DraftObject*> Draft::FindNearest(DraftObject& from, std::string_view path) {
    // The search stops at the first object that finds anything, so near matches hide those further
    // up.
    for (DraftObject* at = &from; at; at = at->parent) {
        auto found = FindBelow(*at, path);
        if (!found.empty()) return found;
    }
    return {};
}

} // namespace engine
