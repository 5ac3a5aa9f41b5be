/*
 * Drives a bot on wheels along its path, choosing steering and throttle from the direction to the
 * next corner. Move finds that corner, takes the steering from its sideways part and asks
 * ThrottleFor for the speed. The thresholds and throttle values come from BotSettingsZR.
 */
#include "game/battle/bots/ground/TankBotAIZR.h"

#include "engine/physics/Physics.h"
#include "game/battle/bots/BotSettings.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

TankBotAIZR::TankBotAIZR(VehicleController& vehicle)
    : TankBotAI(vehicle), botSettings(BotSettings::GetInstanceOfType<BotSettingsZR>()) {}

void TankBotAIZR::MyBotUpdate() {
    ReloadWeapons();
    CheckIfFireNeed();
    CheckBotLifetime();
}

void TankBotAIZR::FindPositionToMove() {
    if (!IsIn(TakingBonusState)) {
        PositionToMove = ChoosePosition();
        FindPath();
    } else if (!FindPath()) {
        GiveUpBonus();
    }
}

void TankBotAIZR::Move(bool /*forwards*/) {
    if (Path.corners.empty()) return;
    StopIfFighterAims();
    if (!HasWaypoint()) {
        CurrentWaypoint = 0;
        FindPositionToMove();
        FindPath();
        return;
    }
    CurrentWaypointPos = Path.corners[static_cast<std::size_t>(CurrentWaypoint)];
    if (SqrDistanceTo(CurrentWaypointPos) < botSettings->clearWaypointSqrDistance) ++CurrentWaypoint;
    const Vector3 way = Object().DirectionToLocal(Normalized(CurrentWaypointPos - OwnPosition()));
    // The product is clamped because the multiplier can carry it past the stops: 0.4 with a
    // multiplier of 3 would be 1.2 and becomes 1.
    Move(ThrottleFor(way), std::clamp(way.x * botSettings->xAxisControlMultiplier, -1.0f, 1.0f));
}

float TankBotAIZR::ThrottleFor(const Vector3& way) const {
    constexpr float FEELER_HEIGHT = 1.5f; // metres
    constexpr float FEELER_LENGTH = 4;
    const Vector3 nose = Object().Forward();
    const float pitch = SignedAngle(nose, ProjectOnPlane(nose, UP), Object().Right());
    // The climb is judged first, so neither a bend nor an obstacle takes throttle away on a steep
    // slope. Written as a negation, the test also gives full throttle when the angle is not a
    // number.
    if (!(pitch < botSettings->groundAngleMax)) return 1;
    // The corner lies beside or behind. The ray runs 4 metres along the nose from 1.5 metres above
    // the position, and what it meets decides between the two throttle values for this case.
    if (way.z <= 0) {
        const auto obstacle =
            Physics::RayCast(OwnPosition() + UP * FEELER_HEIGHT, nose, FEELER_LENGTH, ThisVehicle().HitMask());
        return obstacle ? botSettings->yAxisControlObstacle : botSettings->yAxisControlWaypointBack;
    }
    // The direction has length 1, so way.x is the sine of the angle to the side on level ground:
    // 0.5 means 30 degrees. The far limit must be tested before the close one, which it would also
    // exceed.
    if (std::abs(way.x) > botSettings->dotProdRightFar) return botSettings->yAxisControlWaypointFarX;
    return std::abs(way.x) > botSettings->dotProdRightClose ? botSettings->yAxisControlWaypointCloseX : 1;
}

} // namespace game
