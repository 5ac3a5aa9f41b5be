#pragma once
#include <string>

#include "engine/content/Asset.h"
#include "engine/core/Component.h"

namespace engine {
class Shader;
class Texture;
} // namespace engine

namespace game {

/// Gives one picture of the surroundings to all materials of a shader on and below its object, and again when a change
/// of quality has swapped them.
class CubemapSwitcher : public engine::Component {
public:
    engine::Asset<engine::Shader> patternShader;
    std::string cubemapPropertyKey;
    engine::Asset<engine::Texture> cubemap;

    void Switch();

    void OnCreated() override;
    void OnStarted() override { Switch(); }

    BOOST_DESCRIBE_CLASS(CubemapSwitcher, (engine::Component), (patternShader, cubemapPropertyKey, cubemap), (), ())
};

} // namespace game
