#pragma once
#include "engine/core/SceneObject.h"

namespace game {

enum class EventId : int;
class EventInfo;
class VehicleController;

/// Marks a vehicle's wreck. It lies apart from the vehicle while it is shown, so it removes itself when the player
/// leaves.
class CrashTransformVehicle : public engine::Component {
public:
    engine::Ref<engine::SceneObject> turret;

    /// May come before the vehicle's spawn, and before the hidden wreck was ever active.
    void Init(VehicleController& vehicleController);

    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(CrashTransformVehicle, (engine::Component), (turret), (), ())

private:
    void TakePlayerId();
    void OnTankLeftTheGame(EventId id, const EventInfo* info);

    engine::Ref<VehicleController> vehicle;
    int playerId = 0; ///< 0 until the vehicle has one
};

} // namespace game
