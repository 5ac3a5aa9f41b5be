#pragma once
#include "game/battle/bots/flight/FlyingBotAI.h"

namespace game {

class AircraftController;

/// Flies straight at a point in the air, within the map's warning zone: the farther that is, the faster.
class AircraftBotAI : public FlyingBotAI {
public:
    using FlyingBotAI::Move;

    static constexpr float TARGET_POSITION_OFFSET_MAX = 300; ///< metres

    explicit AircraftBotAI(VehicleController& vehicleController);

    float ThrottleLevelInputLevelInputAxis() const { return botThrottleLevelInputAxis; } ///< 0 to 1

    engine::Vector3 TargetPosition() const override;
    engine::Vector3 FindRandomPointNearPosition(const engine::Vector3& position, int radius) override;
    /// `accuracy` is the share of its extents that is drawn from.
    static engine::Vector3 FindRandomPointInsideCollider(const engine::Collider& collider, float accuracy);
    void FindPositionToMove() override;
    bool FindPath() override { return true; }
    void Move(bool forwards) override;
    /// Straight on, as slowly as it can: an easy target.
    void FireLessonMove();

protected:
    engine::Routine Shooting() override;
    void CheckIfFireNeed() override;
    void OnTargetChanged(VehicleController* newTarget) override;

private:
    bool CanHitTarget() const;

    float botThrottleLevelInputAxis = 0;
    engine::Ref<AircraftController> thisAircraft; ///< none for a spaceship
    engine::Vector3 targetPositionOffset{};       ///< in the world's axes
};

/// Fires whenever its nose points where it wants to go, and has no missiles.
class SpaceshipBotAI : public AircraftBotAI {
public:
    using AircraftBotAI::AircraftBotAI;

protected:
    engine::Routine Shooting() override;
};

// On the clients that only show the bot; their routines are never started.
class DummyAircraftBotAi : public AircraftBotAI {
public:
    using AircraftBotAI::AircraftBotAI;
};

class DummySpaceshipBotAI : public SpaceshipBotAI {
public:
    using SpaceshipBotAI::SpaceshipBotAI;
};

} // namespace game
