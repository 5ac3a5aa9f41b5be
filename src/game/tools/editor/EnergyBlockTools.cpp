/*
 * Prepares vehicle models in bulk when a flag is set on the component. EnergyBlocksAutoFill copies
 * the groups of energy block points from one model to another and points the target's
 * BodykitController at the copies. EnergyBlockRendererOffer strips colliders, renderers and blocks
 * from such groups, leaving the rest of their objects. Both find the groups by the same fixed
 * names, and both clear their flag as they read it, so each request runs once.
 */
#include "game/tools/editor/EnergyBlockTools.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/tools/editor/ObjectsInEditorDestroyer.h"
#include "game/vehicles/cosmetics/BodykitController.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* SINGLE_GROUP = "EnergyBlockPoints_WithShadows";
constexpr const char* SPINE_GROUP = "EnergyBlockPoints_WithShadows_Spine";
constexpr const char* BODY_GROUP = "EnergyBlockPoints_WithShadows_Body";
constexpr const char* POINT_GROUPS[] = {SINGLE_GROUP, SPINE_GROUP, BODY_GROUP};

// The split groups count only as a pair; with just one of them the single group is looked for
// instead. Empty when the model has neither form.
std::vector<SceneObject*> GroupsToCopy(const SceneObject& model) {
    SceneObject* spine = model.FindBelow(SPINE_GROUP);
    SceneObject* body = model.FindBelow(BODY_GROUP);
    if (spine && body) return {spine, body};
    if (SceneObject* single = model.FindBelow(SINGLE_GROUP)) return {single};
    return {};
}

} // namespace

void EnergyBlocksAutoFill::OnFrame() {
    if (!std::exchange(MarkForWork, false)) return;
    for (const PairForCopy& pair : PairsForCopy) Fill(*pair.Original, *pair.CloneForCopy);
    Log::Error("Произведено автозаполнение");
}

void EnergyBlocksAutoFill::Fill(SceneObject& source, SceneObject& target) {
    using Kit = BodykitController;
    const Kit* from = source.GetBelow<Kit>(true);
    Kit* to = target.GetBelow<Kit>(true);
    const std::vector<SceneObject*> groups = GroupsToCopy(source);
    // Checked before anything is deleted, so a pair that cannot be copied leaves the target as it
    // was.
    if (!from || !to || groups.empty()) {
        return Log::Error("{} has no points of energy blocks that {} could take", source.name, target.name);
    }
    // Must come before the copying: the old groups bear the same names, and deleting afterwards
    // could remove the new ones.
    DeleteOldPoints(target);
    std::vector<SceneObject*> copies;
    for (SceneObject* group : groups) {
        // The copy goes below the object named like the group's parent in the source, or directly
        // below the target if there is none.
        SceneObject* parent = target.FindBelow(group->Parent()->name);
        SceneObject& copy = Content::Instantiate(*group, parent ? parent : &target);
        // The next run finds the copy by this name, in DeleteOldPoints or as a source.
        copy.name = group->name;
        copies.push_back(&copy);
    }
    for (const auto point : {&Kit::PointForCenterBlock, &Kit::PointForRightBlock, &Kit::PointForLeftBlock,
                             &Kit::PointForSoloBlock, &Kit::PointForRightBlockDual, &Kit::PointForLeftBlockDual}) {
        // Looked up among the copies by name, so the target refers to its own points and not to
        // those of the source. A point that is unset in the source is cleared in the target.
        to->*point = from->*point ? FindInObjects(copies, (from->*point)->name) : nullptr;
    }
    to->BlocksKitContainer = from->BlocksKitContainer;
}

SceneObject* EnergyBlocksAutoFill::FindInObjects(const std::vector<SceneObject*>& transformsForFinding,
                                                 std::string_view objName) {
    // When a name occurs in several groups, the earlier group wins.
    for (const SceneObject* top : transformsForFinding) {
        if (SceneObject* found = top->FindBelow(objName)) return found;
    }
    return nullptr;
}

void EnergyBlocksAutoFill::DeleteOldPoints(SceneObject& rootOfCopy) {
    for (const char* name : POINT_GROUPS) {
        if (SceneObject* group = rootOfCopy.FindBelow(name)) DestroyNow(*group);
    }
}

void EnergyBlockRendererOffer::OnFrame() {
    if (!std::exchange(MarkForActive, false)) return;
    for (const Ref<SceneObject>& model : TransfromsForClean) {
        for (const char* name : POINT_GROUPS) {
            if (SceneObject* group = model->FindBelow(name)) SetEnableAllRenderers(*group, false);
        }
    }
    Log::Error("EnergyBlockRendererOffer task completed");
}

// The flag is not read. Renderers and colliders are destroyed, not disabled, so a later call with
// true brings nothing back.
void EnergyBlockRendererOffer::SetEnableAllRenderers(SceneObject& rootForSearching, bool /*needEnableState*/) {
    ObjectsInEditorDestroyer::DestroyImmediateAllComponentsOfType<Collider>(rootForSearching);
    ObjectsInEditorDestroyer::DestroyImmediateAllComponentsOfType<MeshRenderer>(rootForSearching);
    // The group itself does not match, since its name goes on with "Points" after "EnergyBlock"
    // and not with an underscore.
    for (SceneObject* block : TransformExtensions::FindChildsInHierarchyContains(rootForSearching, "EnergyBlock_")) {
        // The list was gathered beforehand, and destroying a block also takes the matching blocks
        // nested in it, so some entries may be gone by their turn.
        if (!block->IsGone()) DestroyNow(*block);
    }
}

} // namespace game
