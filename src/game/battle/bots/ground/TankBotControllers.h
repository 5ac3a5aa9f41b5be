#pragma once
#include "game/battle/bots/ai/DummyTankBotAI.h"
#include "game/battle/bots/ground/TankBotAIZR.h"
#include "game/battle/bots/vehicles/BotDriven.h"
#include "game/vehicles/ground/TankControllerZL.h"
#include "game/vehicles/ground/TankControllerZP.h"
#include "game/vehicles/ground/TankControllerZR.h"

namespace game {

/// What the bots of all tanks share: the turret follows the mind's target, and a shot by ray is never a sure hit.
template <class Tank, class AI = TankBotAI>
class TankBot : public BotDriven<Tank, AI, DummyTankBotAI, TankBotAI> {
public:
    float TurretRotationSpeedQualifier() const override { return this->turretRotationSpeedQualifier; }
    float ZoomRotationSpeed() const override { return this->RotationSpeed(); }
    void TurretRotation() override;

protected:
    float TurretAxisControl() const override { return this->ai ? this->ai->TurretAxisControl : 0; }
    typename Tank::Shot FindShot() override { return this->CastShot(); }
    void OnCritZoneHit(VehicleController& victim) override;

    /// Null, and nothing is taken, for a vehicle of another kind.
    const Tank* TakeTankSettings(const VehicleController& nativeController);
};

extern template class TankBot<TankController>;
extern template class TankBot<TankControllerZL>;
extern template class TankBot<TankControllerZP>;
extern template class TankBot<TankControllerZR, TankBotAIZR>;

class TankBotController : public TankBot<TankController> {
public:
    void UpdateBotTemplates(VehicleController& nativeController) override { TakeTankSettings(nativeController); }
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(TankBotController, (TankController), (), (), ())
};

class TankBotControllerZP : public TankBot<TankControllerZP> {
public:
    void UpdateBotTemplates(VehicleController& nativeController) override { TakeTankSettings(nativeController); }
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(TankBotControllerZP, (TankControllerZP), (), (), ())
};

class TankBotControllerZL : public TankBot<TankControllerZL> {
public:
    float XAxisAcceleration() const override { return CalcXAxisAcceleration(); }
    float YAxisAcceleration() const override { return CalcYAxisAcceleration(); }

    void UpdateBotTemplates(VehicleController& nativeController) override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(TankBotControllerZL, (TankControllerZL), (), (), ())
};

/// Heavier and stronger than a player's, and slow at its controls.
class TankBotControllerZR : public TankBot<TankControllerZR, TankBotAIZR> {
public:
    float XAxisControl() const override { return xAxisControl; }
    float YAxisControl() const override { return yAxisControl; }

    void UpdateBotTemplates(VehicleController& nativeController) override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(TankBotControllerZR, (TankControllerZR), (), (), ())

private:
    void AfterSetUp() override;
    /// Its mind says where the nose is to go. Wheels that stayed as they are would back out the way they came.
    bool IsBackwardInverted() const override { return true; }
    void OwnershipChanged();

    bool lastIsMine = false;
    float xAxisControl = 0;
    float yAxisControl = 0;
};

} // namespace game
