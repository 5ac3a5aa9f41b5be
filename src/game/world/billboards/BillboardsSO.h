#pragma once
#include "engine/content/Template.h"
#include "engine/render/Material.h"
#include "game/world/billboards/Cards.h"

namespace game {

// NOLINTNEXTLINE(readability-identifier-naming)
ENUM(TextureSize, int, x16 = 16, x32 = 32, x64 = 64, x128 = 128, x256 = 256, x512 = 512, x1024 = 1024, x2048 = 2048,
     x4096 = 4096)

/// Its uv is that of the first frame.
struct BillboardMesh : CardShape {
    float frameShift = 0.125f; ///< from one frame to the next in u
    engine::Vector2 pivot{0};  ///< not read

    BOOST_DESCRIBE_CLASS(BillboardMesh, (CardShape), (frameShift, pivot), (), ())
};

/// An atlas with a row of views around each source, and the cards that show them (scripts/photograph_trees.py).
struct BillboardsSO {
    std::string name;
    std::vector<engine::Template<engine::SceneObject>> sources; ///< not read
    TextureSize atlasWidth = TextureSize::x1024;
    TextureSize atlasHeight = TextureSize::x512; ///< not read
    TextureSize frameWidth = TextureSize::x128;
    int frameCount = 8;
    engine::Asset<engine::Texture> diffuseAtlas; ///< not read
    engine::Asset<engine::Texture> normalAtlas;  ///< not read
    bool extractOpacity = false;                 ///< not read
    std::vector<BillboardMesh> mesh;
    engine::Asset<engine::Material> material;
    int skipFrames = 5; ///< a card is aimed once in so many frames
    bool needMeshUpdate = true;

    int Count() const { return int(mesh.size()); }
    /// Half of the degrees that one frame covers.
    float Delta() const { return engine::Ratio(180, frameCount); }

    /// Makes room for two frames at least, and counts them.
    void Validate() {
        if (frameWidth >= atlasWidth) atlasWidth = TextureSize(2 * int(frameWidth));
        frameCount = int(atlasWidth) / int(frameWidth);
    }
    void FinishLoading(std::vector<std::string>& /*faults*/) { Validate(); }

    BOOST_DESCRIBE_CLASS(BillboardsSO, (),
                         (sources, atlasWidth, atlasHeight, frameWidth, diffuseAtlas, normalAtlas, extractOpacity, mesh,
                          material, skipFrames),
                         (), ())
};

} // namespace game
