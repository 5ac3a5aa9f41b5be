#pragma once
#include "engine/core/Component.h"

namespace engine {
class SkinnedMeshRenderer;
} // namespace engine

namespace game {

/// Moves a skinned mesh onto another skeleton, by the names of its bones.
class BonesSkanner : public engine::Component {
public:
    engine::Ref<engine::SceneObject> newRoot;     ///< none: the "Body" below its parent
    engine::Ref<engine::SkinnedMeshRenderer> SMR; ///< none: the one beside it
    std::vector<engine::Ref<engine::SceneObject>> bones;

    void InfoBones();
    /// The whole move: place, bones and material.
    void CalculateBonesForNewRootByName();
    void ApplyBones();
    /// Takes the material that the new skeleton is shown in.
    void SyncMaterial();
    /// With their objects.
    void DeleteAllMeshRenderersInRoot();

    /// Fills the references that were left out.
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BonesSkanner, (engine::Component),
                         (newRoot, SMR, bones, InfoBones, CalculateBonesForNewRootByName, DeleteAllMeshRenderersInRoot),
                         (), ())

private:
    engine::SceneObject& NewModel() const;
};

} // namespace game
