#pragma once
#include "engine/core/Component.h"

namespace game {

class VehicleController;

/// Hides the own vehicle while the camera's trigger is inside its body or turret.
class VehicleCameraCollision : public engine::Component {
public:
    void OnCreated() override;
    void OnTriggerEntered(engine::Collider& other) override { ShowIfMine(other, false); }
    void OnTriggerLeft(engine::Collider& other) override { ShowIfMine(other, true); }

    BOOST_DESCRIBE_CLASS(VehicleCameraCollision, (engine::Component), (), (), ())

private:
    void OnMainTankAppeared();
    void ShowIfMine(const engine::Collider& collider, bool visible);

    engine::Ref<VehicleController> myVehicle;
};

} // namespace game
