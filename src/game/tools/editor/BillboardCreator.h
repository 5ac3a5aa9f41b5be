#pragma once
#include "engine/content/Asset.h"
#include "engine/core/Component.h"
#include "engine/value/Enum.h"

namespace engine {
class Camera;
class Texture;
} // namespace engine

namespace game {

/// Lets the main camera draw one object into the lower left corner of the screen, and keeps that as a picture with a
/// clear background.
class BillboardCreator : public engine::Component {
public:
    ENUM_IN_CLASS(AtlasSize, int, x128 = 128, x256 = 256, x512 = 512, x1024 = 1024, x2048 = 2048)

    engine::Ref<engine::SceneObject> objectToRender = engine::needed;
    int imageWidth = 128;
    int imageHeight = 128;
    AtlasSize atlasSize = AtlasSize::x2048; ///< not read
    std::string filePath;                   ///< in the device's data folder; empty: the picture is only kept
    bool grab = false;                      ///< the picture is taken
    engine::Asset<engine::Texture> image;

    static void SaveTexture(const engine::Texture& texture, const std::string& filePath);

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(BillboardCreator, (engine::Component),
                         (objectToRender, imageWidth, imageHeight, atlasSize, filePath), (), ())

private:
    engine::Routine Grabbing(engine::Ref<engine::Camera> camera);
};

} // namespace game
