#pragma once
#include "engine/navigation/Navigation.h"
#include "game/battle/bots/flight/FlyingBotAI.h"

namespace game {

class HelicopterController;

/// Follows ways on a navigation ground that lies below it, at the height at which it started: the steeper the next
/// corner lies beneath its nose, the faster it flies.
class HelicopterBotAI : public FlyingBotAI {
public:
    using FlyingBotAI::Move;

    explicit HelicopterBotAI(VehicleController& vehicleController);

    engine::Vector3 TargetPosition() const override;
    engine::Vector3 FindRandomPointNearPosition(const engine::Vector3& position, int radius) override;
    void FindPositionToMove() override;
    bool FindPath() override;
    void Move(bool forwards) override;

    engine::NavPath Path;

protected:
    engine::Routine Shooting() override;
    void CheckIfFireNeed() override;
    void OnTargetChanged(VehicleController* newTarget) override;

private:
    void LookAtTarget();

    engine::Ref<HelicopterController> thisHelicopter;
    std::uint32_t walkableMask;
    engine::Vector3 targetPositionCorrection{}; ///< in the target's own axes
};

/// On the clients that only show the bot; its routines are never started.
class DummyHelicopterBotAI : public HelicopterBotAI {
public:
    using HelicopterBotAI::HelicopterBotAI;
};

} // namespace game
