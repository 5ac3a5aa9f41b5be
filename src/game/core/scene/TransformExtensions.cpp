/*
 * Helpers that collect, search, sort, move and measure objects in the scene's hierarchy. The
 * searches by name below an object and the change of sorting order both start from
 * GetAllChildrenRecursively, which puts the object itself first. The searches then drop the names
 * that don't fit. Bounds are joined from the renderers found below an object, with zero-sized ones
 * left out of the union.
 */
#include "game/core/scene/TransformExtensions.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/ParticleSystem.h"
#include "engine/text/Case.h"
#include "engine/text/Culture.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"

namespace game {

using namespace engine;

namespace {

// The starting object is tested like the rest, so it can be among its own results. The order of
// the hierarchy is kept.
template <class Condition>
TransformExtensions::Objects FindAll(SceneObject& object, Condition condition) {
    TransformExtensions::Objects all = TransformExtensions::GetAllChildrenRecursively(object);
    std::erase_if(all, [&](const SceneObject* found) { return !condition(found->name); });
    return all;
}

// Reads the whole position and writes it back, so the other two axes keep their world values. Axes
// 0, 1 and 2 are x, y and z.
void SetWorld(SceneObject& object, int axis, float value) {
    Vector3 position = object.Position();
    position[axis] = value;
    object.SetPosition(position);
}

void SetLocal(SceneObject& object, int axis, float value) {
    Vector3 position = object.LocalPosition();
    position[axis] = value;
    object.SetLocalPosition(position);
}

// Empty means no size on any axis; a flat box with extents (1, 1, 0) is not empty.
bool IsEmpty(const Bounds& bounds) { return bounds.extents == Vector3(0); }

} // namespace

// Depth first, parents before their children: A with children B and C, and D below B, gives A, B,
// D, C.
TransformExtensions::Objects TransformExtensions::GetAllChildrenRecursively(SceneObject& object) {
    Objects all{&object};
    for (SceneObject* child : object.Children()) {
        const Objects below = GetAllChildrenRecursively(*child);
        all.insert(all.end(), below.begin(), below.end());
    }
    return all;
}

// Nearest parent first, the root last; the object itself is not included.
TransformExtensions::Objects TransformExtensions::GetAllParentsRecursively(const SceneObject& object) {
    Objects all;
    for (SceneObject* parent = object.Parent(); parent; parent = parent->Parent()) all.push_back(parent);
    return all;
}

TransformExtensions::Objects TransformExtensions::FindChildsInHierarchy(SceneObject& object, std::string_view name) {
    return FindAll(object, [&](const std::string& found) { return found == name; });
}

// Matches only the start of a name, in exact case: "Pan" finds "Panel" but not "SidePanel".
TransformExtensions::Objects TransformExtensions::FindChildsInHierarchyByPartOfName(SceneObject& object,
                                                                                    std::string_view beginning) {
    return FindAll(object, [&](const std::string& found) { return found.starts_with(beginning); });
}

// The part may stand anywhere in the name; an empty one matches every object.
TransformExtensions::Objects TransformExtensions::FindChildsInHierarchyContains(SceneObject& object,
                                                                                std::string_view part) {
    return FindAll(object, [&](const std::string& found) { return found.find(part) != std::string::npos; });
}

// Begins with the parent, so the object's own name doesn't count. Null when no parent fits.
SceneObject* TransformExtensions::FindInParents(const SceneObject& object, std::string_view name) {
    SceneObject* parent = object.Parent();
    while (parent && parent->name != name) parent = parent->Parent();
    return parent;
}

void TransformExtensions::DestroyChildren(const SceneObject& object) {
    for (SceneObject* child : object.Children()) Destroy(*child);
}

void TransformExtensions::SetX(SceneObject& object, float value) { SetWorld(object, 0, value); }
void TransformExtensions::SetY(SceneObject& object, float value) { SetWorld(object, 1, value); }
void TransformExtensions::SetZ(SceneObject& object, float value) { SetWorld(object, 2, value); }
void TransformExtensions::SetLocalX(SceneObject& object, float value) { SetLocal(object, 0, value); }
void TransformExtensions::SetLocalY(SceneObject& object, float value) { SetLocal(object, 1, value); }
void TransformExtensions::SetLocalZ(SceneObject& object, float value) { SetLocal(object, 2, value); }

// Adds to the present orders instead of setting them, so differences within the hierarchy remain,
// and a second call with the negated number takes the change back.
void TransformExtensions::AddToSortingOrderRecursively(SceneObject* object, int orderToAdd, bool changeSprites,
                                                       bool changeLabels, bool changeBoxColliders) {
    if (!object) return;
    for (const SceneObject* at : GetAllChildrenRecursively(*object)) {
        auto* sprite = at->Get<Ui2dSprite>();
        if (changeSprites && sprite) sprite->sortingOrder += orderToAdd;
        auto* label = at->Get<Ui2dTextMesh>();
        if (changeLabels && label) label->sortingOrder += orderToAdd;
        auto* box = at->Get<BoxCollider>();
        // Colliders have no sorting order; their centre moves along FORWARD instead, one unit per
        // step, so 3 moves it by three units.
        if (changeBoxColliders && box) box->SetCenter(box->Center() + FORWARD * static_cast<float>(orderToAdd));
    }
}

void TransformExtensions::SortRecursively(SceneObject& object, bool byFolding, bool ascending) {
    // Sorts a list of its own, since SetSiblingIndex changes the order of the real children.
    Objects children = object.Children();
    std::ranges::stable_sort(children, [&](const SceneObject* a, const SceneObject* b) {
        const bool isFolder = a->ChildCount() > 0;
        // Objects with children come first in both directions. With b as a folder, ascending gives
        // b, a, c and descending b, c, a.
        if (byFolding && isFolder != (b->ChildCount() > 0)) return isFolder;
        const int order = Culture::Current().Compare(a->name, b->name);
        // Equal names are "not less" either way, as the sort requires, and keep their present
        // order.
        return ascending ? order < 0 : order > 0;
    });
    for (int place = 0; place < std::ssize(children); ++place) {
        SceneObject& child = *children[static_cast<std::size_t>(place)];
        // Places are given from 0 upwards, so the ones already settled are not shifted by later
        // moves.
        child.SetSiblingIndex(place);
        SortRecursively(child, byFolding, ascending);
    }
}

// Compares whole names without regard to case; an empty list excludes nothing.
bool TransformExtensions::IsExcluded(const std::string& name, std::span<const std::string> excludedElements) {
    return std::ranges::any_of(excludedElements,
                               [&](const std::string& excluded) { return Lower(excluded) == Lower(name); });
}

Bounds TransformExtensions::GetGlobalBounds(const SceneObject& object, std::span<const std::string> excludList) {
    // Starts as a point at the object's position, which is also the answer when there are no
    // renderers.
    Bounds bounds{object.Position()};
    const auto renderers = GetRecursiveElementsExceptChildrenOf<Renderer>(object, excludList);
    if (renderers.empty()) {
        Log::Error("Не удалось обнаружить ни одного Mesh, для определения баундса");
        return bounds;
    }
    for (Renderer* renderer : renderers) {
        // Particle systems don't count towards the size.
        if (renderer->Object().Get<ParticleSystem>()) continue;
        const Bounds next = renderer->WorldBounds();
        // An empty box is replaced, not extended, or the starting point would be drawn in: for an
        // object at 0 and a mesh from 5 to 7 the result is 5 to 7, not 0 to 7.
        if (IsEmpty(bounds)) {
            bounds = next;
        } else if (!IsEmpty(next)) {
            bounds.Encapsulate(next);
        }
    }
    // Reached with an empty box when no renderer that counts had a size; the box is still returned
    // after the message.
    if (IsEmpty(bounds)) {
        Log::Error("Результирующий Bounds получился пустой, проставленная точка центра не будет являться корректной");
    }
    return bounds;
}

} // namespace game
