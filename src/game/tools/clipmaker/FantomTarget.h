#pragma once
#include "game/vehicles/VehicleController.h"

namespace game {

/// A vehicle that does nothing: a still object of a scripted scene.
class FantomTarget : public VehicleController {
public:
    Vector3 point{};                           ///< not read
    engine::Ref<engine::SceneObject> goTarget; ///< not read

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo) override { co_return; }
    void UpdateBotTemplates(VehicleController&) override {}
    void MovePlayerOrOurBot() override {}
    bool PrimaryFire() override { return false; }
    float MaxShootAngle() const override { return 0; }
    void OnFrame() override {}

    BOOST_DESCRIBE_CLASS(FantomTarget, (VehicleController), (point, goTarget), (), ())

protected:
    float OdometerRatioLegacy() const override { return 0; }
    float SpeedRatioLegacy() const override { return 0; }
    float CorrectionTime() const override { return 0; }
    bool NeedCorrectAimY() const override { return false; }
};

} // namespace game
