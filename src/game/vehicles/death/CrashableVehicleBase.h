#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace game {

enum class EventId : int;
class EventInfo;
class VehicleController;

/// Plays a vehicle's death. For the player's own, `DeathAnimationDone` tells when it is over and the scoreboard may
/// show.
class CrashableVehicleBase : public engine::Component {
public:
    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(CrashableVehicleBase, (engine::Component), (), (), ())

protected:
    virtual void OnTankKilled(EventId id, const EventInfo* info);
    virtual void PlayDeathEffects() {}

    engine::Ref<VehicleController> vehicleController; ///< on the same object
};

/// A robot's death is over at once. Its burnt-out shell, which is in nobody's way, breaks down where it stood.
class CrashableRobot : public CrashableVehicleBase {
public:
    engine::Template<engine::ClipPlayer> wreck; ///< stays as long as its clip "Collapse" lasts

    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(CrashableRobot, (CrashableVehicleBase), (wreck), (), ())

private:
    void PlayDeathEffects() override;
    void RemoveWreck();

    engine::Ref<engine::SceneObject> shownWreck;
};

} // namespace game
