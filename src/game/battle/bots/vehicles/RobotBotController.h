#pragma once
#include "game/battle/bots/BotRobotAndEquipment.h"
#include "game/battle/bots/ai/TankBotAI.h"
#include "game/vehicles/robot/RobotController.h"

namespace game {

/// A robot whose controls a bot works: a full mind on the master, an idle one on the other clients.
/// Its spine must lie with its -x axis upwards and its z axis to the left of where the upper body faces.
class RobotBotController : public RobotController {
public:
    float SpineRotationSpeed = 60; ///< degrees a second; follows the robot's parameters once it has spawned

    game::BotAI* BotAI() const override { return tankBotAI.Get(); }
    float XAxisControl() const override { return tankBotAI ? tankBotAI->XAxisControl() : 0; }
    float YAxisControl() const override { return tankBotAI ? tankBotAI->YAxisControl() : 0; }
    float TurretRotationSpeedQualifier() const override { return turretRotationSpeedQualifier; }
    float ZoomRotationSpeed() const override { return RotationSpeed(); }

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    void ReanimateBot() override;
    void SetupVehiclesSpeedParams() override;
    void InitBotConsumables(const BotConsumablesInfo& botConsumable);
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;

    // --- One frame's turn of the upper body
    /// Towards the target, or else the way it walks.
    void TurretRotation() override;
    void RotateToPoint(const Vector3& point);
    void RotateToDirection(const Vector3& direction);
    /// At full speed, for scripted scenes.
    void RotationClipMaker(bool throughRightSide);
    /// The legs, at once.
    void FastRotate(const Vector3& direction);

    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(RobotBotController, (RobotController), (SpineRotationSpeed), (), ())

protected:
    bool FireButtonPressed() const override { return tankBotAI && tankBotAI->FireButtonPressed(); }
    float TurretAxisControl() const override { return tankBotAI ? tankBotAI->TurretAxisControl : 0; }
    void OnTargetAimed(EventId eventId, const EventInfo* info) override;
    void OnVehicleTakesDamage(EventId eventId, const EventInfo* info) override;

private:
    BotBehaviours SpawnedBehaviour() const;
    void TakeConsumables();
    void TurnSpine(bool toTheRight, float degreesPerSecond);

    engine::Ref<TankBotAI> tankBotAI;
};

} // namespace game
