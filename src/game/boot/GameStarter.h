#pragma once
#include "engine/core/Component.h"

namespace game {

/// Moves on from the first scene; called by that scene's own objects.
class GameStarter : public engine::Component {
public:
    void StartGame();
    void Log();
    void LogWarning();
    void LogError();

    BOOST_DESCRIBE_CLASS(GameStarter, (engine::Component), (StartGame, Log, LogWarning, LogError), (), ())
};

} // namespace game
