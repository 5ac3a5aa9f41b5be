#pragma once
#include "engine/core/Component.h"

namespace game {

/// The overlay that covers start-up and every change of scene.
class BrimvaleSplashScreen : public engine::Component {
public:
    static void SetActiveWaitingIndicator(bool active);
};

} // namespace game
