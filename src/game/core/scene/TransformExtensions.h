#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/math/Bounds.h"

/// Searches and changes in the tree of scene objects. A subtree is the object itself and all below it, inactive ones
/// too.
namespace game::TransformExtensions {

using Objects = std::vector<engine::SceneObject*>;

Objects GetAllChildrenRecursively(engine::SceneObject& object); ///< the subtree, the object first
Objects GetAllParentsRecursively(const engine::SceneObject& object);
Objects FindChildsInHierarchy(engine::SceneObject& object, std::string_view name);
Objects FindChildsInHierarchyByPartOfName(engine::SceneObject& object, std::string_view beginning);
Objects FindChildsInHierarchyContains(engine::SceneObject& object, std::string_view part);
/// The nearest ancestor of this name, or null.
engine::SceneObject* FindInParents(const engine::SceneObject& object, std::string_view name);

void DestroyChildren(const engine::SceneObject& object);
template <class T>
bool RemoveComponent(engine::SceneObject& object) {
    T* component = object.Get<T>();
    if (component) DestroyNow(*component);
    return component != nullptr;
}

// In the world, and below the parent.
void SetX(engine::SceneObject& object, float value);
void SetY(engine::SceneObject& object, float value);
void SetZ(engine::SceneObject& object, float value);
void SetLocalX(engine::SceneObject& object, float value);
void SetLocalY(engine::SceneObject& object, float value);
void SetLocalZ(engine::SceneObject& object, float value);

/// Brings the subtree's sprites and labels forward, and the centres of its touch boxes.
void AddToSortingOrderRecursively(engine::SceneObject* object, int orderToAdd, bool changeSprites = true,
                                  bool changeLabels = true, bool changeBoxColliders = true);
/// Puts the children in the order of their names, at every level; `byFolding` those with children first.
void SortRecursively(engine::SceneObject& object, bool byFolding, bool ascending);

/// Whether the name is in the list, in any letter case.
bool IsExcluded(const std::string& name, std::span<const std::string> excludedElements);
/// The components of the subtree without the children of these names and all below them.
template <class T>
std::vector<T*> GetRecursiveElementsExceptChildrenOf(const engine::SceneObject& object,
                                                     std::span<const std::string> excludedElements) {
    std::vector<T*> elements = object.GetAll<T>();
    for (const engine::SceneObject* child : object.Children()) {
        if (IsExcluded(child->name, excludedElements)) continue;
        const auto below = GetRecursiveElementsExceptChildrenOf<T>(*child, excludedElements);
        elements.insert(elements.end(), below.begin(), below.end());
    }
    return elements;
}

/// The box around all that is seen of the subtree but for particles; a point and an error line when that is nothing.
engine::Bounds GetGlobalBounds(const engine::SceneObject& object, std::span<const std::string> excludList = {});

} // namespace game::TransformExtensions
