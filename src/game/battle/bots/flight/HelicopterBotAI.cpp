/*
 * Steers a helicopter bot along the corners of a navigation path and decides when it fires.
 * FindPositionToMove picks a goal and has FindPath fill Path; Move then turns the direction to the
 * current corner into stick positions and asks for a new goal once the corners run out. The
 * Shooting routine sets the trigger at intervals, and CheckIfFireNeed acts on it.
 */
#include "game/battle/bots/flight/HelicopterBotAI.h"

#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/vehicles/flight/HelicopterController.h"

namespace game {

using namespace engine;

HelicopterBotAI::HelicopterBotAI(VehicleController& vehicleController)
    : FlyingBotAI(vehicleController),
      thisHelicopter(dynamic_cast<HelicopterController*>(&vehicleController)),
      walkableMask(Layers::Bit(Navigation::AreaIndex("Walkable"))) {}

void HelicopterBotAI::OnTargetChanged(VehicleController* newTarget) {
    constexpr float CORRECTION = 250; // metres
    // Kept in the target's own axes and turned into a world point on each call of TargetPosition,
    // so the goal stays behind the target as it moves and turns.
    if (newTarget) targetPositionCorrection = RandomOffsetBehind(CORRECTION);
}

Vector3 HelicopterBotAI::TargetPosition() const {
    return Target() ? Target()->Object().PointToWorld(targetPositionCorrection) : OwnPosition();
}

// --- Where to go

Vector3 HelicopterBotAI::FindRandomPointNearPosition(const Vector3& position, int radius) {
    return position + RandomOffset(glm::ivec3(radius));
}

void HelicopterBotAI::FindPositionToMove() {
    if (IsIn(TakingBonusState)) {
        // The goal is the bonus itself, so no other is chosen; without a complete way to it the
        // bonus is given up.
        if (!FindPath()) GiveUpBonus();
        return;
    }
    PositionToMove = ChoosePosition();
    FindPath();
}

bool HelicopterBotAI::FindPath() {
    // The old index belongs to the old corners. Path is stored even when it is not complete, and
    // Move follows whatever corners it has.
    CurrentWaypoint = 0;
    MendPositionToMove();
    Path = Navigation::FindPath(OwnPosition(), PositionToMove, walkableMask);
    return Path.status == NavPath::Status::Complete;
}

void HelicopterBotAI::Move(bool /*forwards*/) {
    LookAtTarget();
    if (Path.corners.empty()) return;
    if (IsTargetDeadAhead()) StopIfFighterAims();
    if (CurrentWaypoint < 0 || CurrentWaypoint >= std::ssize(Path.corners)) {
        FindPositionToMove();
        FindPath();
        return;
    }
    CurrentWaypointPos = Path.corners[static_cast<std::size_t>(CurrentWaypoint)];
    // This frame still steers for the corner just reached; the next call takes the following one,
    // or looks for a new goal after the last.
    if (SqrDistanceTo(CurrentWaypointPos) < BotSettings::Loaded().clearWaypointSqrDistance) ++CurrentWaypoint;

    const Vector3 way = Object().DirectionToLocal(Normalized(CurrentWaypointPos - OwnPosition()));
    // With the corner ahead the stick follows its offset: way.x 0.3 and way.y -0.2 give 0.3 and
    // 0.2. Behind the nose those offsets shrink towards zero although the turn needed is largest,
    // so the stick goes to its stops, and a corner straight behind still gives -1 instead of rest.
    if (way.z > 0) {
        botXAxisControl = way.x;
        botYAxisControl = -way.y;
    } else {
        botXAxisControl = way.x > 0 ? 1 : -1;
        botYAxisControl = way.y > 0 ? -1 : 1;
    }
}

// --- Weapons

void HelicopterBotAI::LookAtTarget() {
    if (Target()) dirToTargetNormalized = Normalized(Target()->Object().Position() - OwnPosition());
}

Routine HelicopterBotAI::Shooting() {
    // For a vehicle that is no helicopter the cast in the constructor gave null, and the routine
    // ends at once.
    while (thisHelicopter) {
        LookAtTarget(); // also in the states that do not steer
        botFireButtonPressed = IsTargetDeadAhead();
        co_yield Seconds(CurrentBehaviour->FireDelay());
    }
}

void HelicopterBotAI::CheckIfFireNeed() {
    FlyingBotAI::CheckIfFireNeed();
    if (thisHelicopter && thisHelicopter->IsRequireSecondaryFire())
        thisHelicopter->UseSecondaryWeapon(GunShellInfo::ShellType::Missile_SACLOS);
}

} // namespace game
