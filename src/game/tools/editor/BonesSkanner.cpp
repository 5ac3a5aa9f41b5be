/*
 * Rebinds a skinned mesh to another skeleton by looking up each old bone's name in the new model,
 * then takes over a material from that model. InfoBones and CalculateBonesForNewRootByName both
 * fill bones, which ApplyBones writes to the mesh.
 */
#include "game/tools/editor/BonesSkanner.h"

#include "engine/core/Log.h"
#include "engine/math/Rotations.h"
#include "engine/render/MeshRenderer.h"
#include "game/tools/editor/ObjectsInEditorDestroyer.h"

namespace game {

using namespace engine;

namespace {

// A skinned renderer is also a MeshRenderer, so it has to be filtered out.
std::vector<MeshRenderer*> RigidMeshesBelow(const SceneObject& root) {
    std::vector<MeshRenderer*> renderers = root.GetAllBelow<MeshRenderer>();
    std::erase_if(renderers, [](MeshRenderer* one) { return dynamic_cast<SkinnedMeshRenderer*>(one) != nullptr; });
    return renderers;
}

} // namespace

void BonesSkanner::OnCreated() {
    if (!SMR) SMR = Object().Get<SkinnedMeshRenderer>();
    if (!newRoot && Object().Parent()) newRoot = Object().Parent()->FindBelow("Body");
}

// One level above the root, so that skins lying beside the skeleton are searched too.
SceneObject& BonesSkanner::NewModel() const { return newRoot->Parent() ? *newRoot->Parent() : *newRoot; }

void BonesSkanner::InfoBones() {
    bones = SMR->bones;
    for (const Ref<SceneObject>& bone : bones) Log::Info("{}", bone ? bone->name : "(null)");
}

void BonesSkanner::CalculateBonesForNewRootByName() {
    Object().SetLocalPosition({});
    Object().SetLocalRotation(NO_ROTATION);
    Object().SetLocalScale(Vector3(1));
    bones.clear();
    // A bone that is missing or not found keeps its place as null: the mesh's weights refer to
    // bones by index, so skipping one would shift all that follow.
    for (const Ref<SceneObject>& bone : SMR->bones)
        bones.emplace_back(bone ? NewModel().FindBelow(bone->name) : nullptr);
    ApplyBones();
    SyncMaterial();
}

void BonesSkanner::ApplyBones() {
    SMR->rootBone = newRoot;
    SMR->bones = bones;
}

void BonesSkanner::SyncMaterial() {
    std::vector<MeshRenderer*> sources = RigidMeshesBelow(*newRoot);
    for (SkinnedMeshRenderer* skin : NewModel().GetAllBelow<SkinnedMeshRenderer>()) {
        // Skins that carry this component are passed over, or the mesh could be given its own
        // material. Rigid meshes come first in the list and win.
        if (!skin->Object().Get<BonesSkanner>()) sources.push_back(skin);
    }
    if (sources.empty()) return Log::Error("[ERROR] meshRenderer and skinnedMeshRenderer NOT found");
    SMR->SetMaterial(sources.front()->SharedMaterial());
}

void BonesSkanner::DeleteAllMeshRenderersInRoot() {
    while (newRoot) {
        // The list is gathered anew each round, since destroying an object also takes the
        // renderers below it.
        const MeshRenderer* last = ObjectsInEditorDestroyer::LastOf(RigidMeshesBelow(*newRoot));
        if (!last) return;
        DestroyNow(last->Object());
    }
}

} // namespace game
