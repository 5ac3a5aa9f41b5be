/*
 * Swaps named children for instances of templates, which take over the child's position, rotation
 * and local scale.
 */
#include "game/world/moving/ReplaceSubMeshWithTemplate.h"

#include "engine/content/Content.h"
#include "engine/core/SceneObject.h"

namespace game {

using namespace engine;

void ReplaceSubMeshWithTemplate::OnStarted() {
    for (const auto& [childName, replacement] : replacements) {
        SceneObject* child = Object().Child(childName);
        // A name without a child, or an entry without a template, leaves things as they are.
        if (!child || !replacement) continue;
        SceneObject& copy = Content::Instantiate(*replacement, child->Position(), child->Rotation());
        copy.SetLocalScale(child->LocalScale());
        copy.SetParent(&Object());
        Destroy(*child);
    }
}

void ReplaceSubMeshWithTemplate::Reset() {
    replacements.clear();
    for (const SceneObject* child : Object().Children()) {
        // Children named A, A and B give two entries, since OnStarted looks up one child by each
        // name.
        if (std::ranges::count(replacements, child->name, &TemplateReplacement::childName) == 0)
            replacements.push_back({child->name, {}});
    }
}

} // namespace game
