#pragma once
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "game/world/billboards/ImpostorAsset.h"

namespace game {

/// Stands in for its parent: turns to each camera and shows the card of that direction.
class ImpostorRenderer : public engine::Component {
public:
    engine::Asset<ImpostorAsset> impostor;

    int frame = 0; ///< shown last

    void InitImposter();
    void UpdateImposter(engine::Camera& camera);
    /// Which of `count` cards is seen from `target`. They go against the yaw, from 112.5 degrees of the parent on.
    static int GetFrame(const engine::Vector3& target, const engine::SceneObject& card, int count);

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(ImpostorRenderer, (engine::Component), (impostor), (), ())

private:
    void CreateMeshes();

    engine::Ref<engine::MeshRenderer> renderer;
    std::vector<engine::Asset<engine::Mesh>> meshes;
};

} // namespace game
