#pragma once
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

/// A robot goes up in its explosion, so its death is over at once.
class CrashableRobot : public CrashableVehicleBase {
public:
    BOOST_DESCRIBE_CLASS(CrashableRobot, (CrashableVehicleBase), (), (), ())
};

} // namespace game
