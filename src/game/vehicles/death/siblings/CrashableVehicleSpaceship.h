#pragma once
#include "game/vehicles/death/siblings/CrashableVehicleWithWreck.h"

namespace engine {
class ClipPlayer;
} // namespace engine

namespace game {

/// A spaceship's wreck breaks apart by a clip; the owner's hidden vehicle stays with it.
class CrashableVehicleSpaceship : public CrashableVehicleWithWreck {
public:
    engine::Ref<engine::ClipPlayer> animation = engine::needed; ///< with one clip

    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(CrashableVehicleSpaceship, (CrashableVehicleWithWreck), (animation), (), ())

protected:
    void Crash() override;
    void Restore() override;

private:
    bool isCrashStarted = false;
};

} // namespace game
