#pragma once
#include "engine/content/Template.h"
#include "engine/render/Material.h"
#include "game/world/billboards/Cards.h"

namespace game {

using ImpostorMesh = CardShape;

/// The cards that stand in for one thing, a card for each direction of view.
struct ImpostorAsset {
    ENUM_IN_CLASS(Axis, int, Free = 0, Up = 1)

    engine::Asset<engine::Material> material;
    Axis axis = Axis::Free;           ///< not read
    std::vector<ImpostorMesh> meshes; ///< in the order of `ImpostorRenderer::GetFrame`
    int frameSkip = 5;                ///< not read

    BOOST_DESCRIBE_CLASS(ImpostorAsset, (), (material, axis, meshes, frameSkip), (), ())
};

/// Says of which trees scripts/photograph_trees.py makes impostors, and into which atlas.
struct TreeBillboardConverter {
    // NOLINTNEXTLINE(readability-identifier-naming)
    ENUM_IN_CLASS(MaxSize, int, x256 = 256, x512 = 512, x1024 = 1024, x2048 = 2048, x4096 = 4096)
    struct ConvertData {
        bool rotated = false;
        engine::Template<engine::SceneObject> sourceBillboard;
        engine::Asset<ImpostorAsset> impostor;

        BOOST_DESCRIBE_CLASS(ConvertData, (), (rotated, sourceBillboard, impostor), (), ())
    };

    std::string atlasName = "atlas";
    MaxSize maxSize = MaxSize::x2048;
    bool fixDensityAlpha = true;
    bool extractAlpha = false;
    bool extractNormalmap = true;
    std::vector<ConvertData> data;

    BOOST_DESCRIBE_CLASS(TreeBillboardConverter, (),
                         (atlasName, maxSize, fixDensityAlpha, extractAlpha, extractNormalmap, data), (), ())
};

} // namespace game
