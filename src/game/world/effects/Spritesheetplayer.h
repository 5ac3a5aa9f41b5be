#pragma once
#include "engine/core/Component.h"

namespace engine {
class Renderer;
} // namespace engine

namespace game {

/// A flipbook: moves the texture window of its object's renderer over a grid of cells, from the top left, by the
/// scene's clock.
class Spritesheetplayer : public engine::Component {
public:
    int uvTieX = 1; ///< columns
    int uvTieY = 1; ///< rows
    int fps = 10;
    bool Loop = false; ///< otherwise it switches itself off at the last cell

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Spritesheetplayer, (engine::Component), (uvTieX, uvTieY, fps, Loop), (), ())

private:
    engine::Ref<engine::Renderer> myRenderer;
    int lastIndex = -1;
};

} // namespace game
