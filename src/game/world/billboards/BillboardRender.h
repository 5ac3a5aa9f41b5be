#pragma once
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "game/world/billboards/BillboardsSO.h"

namespace game {

/// Shows a card in the `MeshRenderer` of its object, turns it to the camera and slides its uv to the view that fits.
class BillboardRender : public engine::Component {
public:
    engine::Asset<BillboardsSO> billboardsContainer;
    int billboardNumber = 0;

    int currentFrame = 0; ///< may be the count of frames: the atlas repeats

    void GenMesh();
    void BillboardUpdate(engine::Camera& camera);
    /// `blend` is the weight of the next frame.
    void FrameChanger(int frame, float blend);

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(BillboardRender, (engine::Component), (billboardsContainer, billboardNumber), (), ())

private:
    int SkipFrames() const { return std::max(billboardsContainer->skipFrames, 1); }

    engine::Ref<engine::MeshRenderer> meshFilter;
    engine::Asset<engine::Mesh> dynamicMesh;
    std::vector<engine::Vector2> originalUV;
    float frameShift = 0;
    int randomRenderFrame = 0; ///< so that not all cards are aimed in the same frame
    int oldFrame = -1;
    bool blendFrames = false;
};

} // namespace game
