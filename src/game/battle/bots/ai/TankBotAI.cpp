/*
 * Turns the path of a ground bot into drive and turn axes, and works its trigger. In the states
 * that follow a path, Move runs every frame: it takes the current corner, steers at it and steps
 * on once it is reached. When the corners run out it asks for a new goal and path. Fire and
 * IsWeaponReloaded shape the shooting, the one by pressing the button briefly, the other by
 * dividing it into bursts.
 */
#include "game/battle/bots/ai/TankBotAI.h"

#include "engine/core/Time.h"
#include "engine/math/Rotations.h"
#include "engine/math/Scalars.h"
#include "engine/random/Random.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

TankBotAI::TankBotAI(VehicleController& vehicle)
    : BotAI(vehicle), walkableMask(Layers::Bit(Navigation::AreaIndex("Walkable"))) {}

// --- Steering

void TankBotAI::Move(float speed, float rotSpeed) {
    botYAxisControl = speed;
    botXAxisControl = rotSpeed;
}

void TankBotAI::Move(bool forwards) {
    if (!HasWaypoint()) return FindNewPointAndPath();
    StopIfFighterAims();
    CurrentWaypointPos = Path.corners[static_cast<std::size_t>(CurrentWaypoint)];
    if (IsWaypointReached()) {
        // The axes are not touched in this frame, so the bot keeps its last drive and turn until
        // the next call steers at the new corner.
        ++CurrentWaypoint;
        return;
    }
    const Vector3 way = CurrentWaypointPos - OwnPosition();
    const Vector3 direction = Normalized(way);
    ThisVehicle().NeedDirectionByBotAI = direction;
    ThisVehicle().DistanceToTargetWayPointByBotAI = glm::length(way);

    const float side = glm::dot(direction, Object().Right());
    const float sense = forwards ? 1 : -1;
    if (glm::dot(direction, Object().Forward()) > 0) {
        // The more the corner lies to the side, the less drive and the more turn. A side of 0.3
        // gives 0.7 drive and 0.6 turn; from 0.5 on the turn is full.
        Move(sense * Clamp01(1 - std::abs(side)), sense * std::clamp(2 * side, -1.0f, 1.0f));
    } else {
        // A corner behind is met by turning on the spot. Exactly behind, side is 0 and the second
        // choice still gives a full turn.
        Move(0, side > 0 ? sense : -sense);
    }
}

bool TankBotAI::IsWaypointReached() const {
    const BotSettings& settings = BotSettings::Loaded();
    const Vector3 apart = glm::abs(CurrentWaypointPos - OwnPosition());
    // Either test is enough: a plain distance, or a box whose height has a limit of its own.
    return SqrDistanceTo(CurrentWaypointPos) < settings.clearWaypointSqrDistance ||
           (apart.y <= settings.clearWaypointDistanceY &&
            std::max(apart.x, apart.z) <= settings.clearWaypointDistanceXZ);
}

bool TankBotAI::RotateToWaypoint() {
    const Vector3 direction = Normalized(CurrentWaypointPos - OwnPosition());
    const float side = glm::dot(direction, Object().Right());
    Move(0, Sign(side));
    ThisVehicle().NeedDirectionByBotAI = direction; // legs do not follow the axes, and would never get there
    return std::abs(side) < 0.1f;
}

// --- States

Routine TankBotAI::FollowPath() {
    while (true) {
        Move(true);
        ThisVehicle().TurretRotation();
        co_yield NextFrame;
    }
}

Routine TankBotAI::TakingBonusStateUpdating() {
    // This method is no coroutine itself, so the search is requested as soon as the updater is
    // called, before the returned routine runs.
    FindPathExecutor(); // or it would first walk its old path to the end
    return FollowPath();
}

Routine TankBotAI::StopStateUpdating() {
    const float stay = static_cast<float>(Random::Range(5, 10)) * 0.1f;
    // Only every other frame counts, so it stays about twice as long.
    for (float time = 0;;) {
        time += Time::Delta();
        ThisVehicle().TurretRotation();
        co_yield NextFrame;
        if (!ThisVehicle().TargetAimed() || time > stay) break;
        co_yield NextFrame;
    }
    SetState(NormalState, false);
}

// --- The trigger

Routine TankBotAI::Fire() {
    co_yield Seconds(CurrentBehaviour->FireDelay());
    botFireButtonPressed = true;
    co_yield NextFrame;
    co_yield NextFrame;
    botFireButtonPressed = false;
}

bool TankBotAI::IsWeaponReloaded() {
    if (inShootPrecess) {
        // With a level of 0.4 a burst goes on while the progress is at least 0.4. The call that
        // finds it lower returns false, and later calls wait for the base class to report a
        // reload. Asking therefore changes state.
        inShootPrecess = WeaponReloadingProgress() >= currentOverrideForCD;
    } else if (BotAI::IsWeaponReloaded()) {
        currentOverrideForCD = Random::Range(MIN_OVERRIDE_LEVEL_FOR_CD, MAX_OVERRIDE_LEVEL_FOR_CD);
        inShootPrecess = true;
    }
    return inShootPrecess;
}

} // namespace game
