/*
 * Binds lists of scene objects to game modes and applies them at start and after each change of
 * mode.
 */
#pragma once
#include <vector>

#include "engine/core/SceneObject.h"
#include "game/data/GameMode.h"

namespace game {

/// Shows objects in one game mode only.
class GameModeObjectsSwitcher : public engine::Component {
public:
    struct DummyClass {
        GameMode gameMode = GameMode::Unknown;
        std::vector<engine::Ref<engine::SceneObject>> list;

        BOOST_DESCRIBE_CLASS(DummyClass, (), (gameMode, list), (), ())
    };

    std::vector<DummyClass> objects;

    void OnCreated() override;
    // The mode may be set before this object subscribes, so the first switch doesn't wait for an
    // event.
    void OnStarted() override { Switch(); }

    BOOST_DESCRIBE_CLASS(GameModeObjectsSwitcher, (engine::Component), (objects), (), ())

private:
    void Switch();
};

} // namespace game
