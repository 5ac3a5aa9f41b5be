/*
 * Steers aircraft and spaceship bots at a single point in the air and decides when they shoot.
 * FindPositionToMove draws that point from time to time; Move replaces it with a place near the
 * target, if there is one, and turns the way there into stick and throttle. Move also stores the
 * direction to that place, which the Shooting routines read through the base class's checks. They
 * therefore depend on Move being called regularly.
 */
#include "game/battle/bots/flight/AircraftBotAI.h"

#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Collider.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/map/Map.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/flight/AircraftController.h"

namespace game {

using namespace engine;

namespace {

Vector3 WithinWarningZone(const Vector3& point) {
    const Collider* zone = Map::OutOfMapWarningCol();
    return zone ? zone->ClosestPoint(point) : point;
}

} // namespace

AircraftBotAI::AircraftBotAI(VehicleController& vehicleController)
    : FlyingBotAI(vehicleController), thisAircraft(dynamic_cast<AircraftController*>(&vehicleController)) {}

void AircraftBotAI::OnTargetChanged(VehicleController* newTarget) {
    // Losing the target keeps the old offset, which TargetPosition does not read while there is no
    // target.
    if (newTarget) targetPositionOffset = RandomOffsetBehind(TARGET_POSITION_OFFSET_MAX);
}

Vector3 AircraftBotAI::TargetPosition() const {
    return Target() ? WithinWarningZone(Target()->Object().Position() + targetPositionOffset) : OwnPosition();
}

// --- Where to go

Vector3 AircraftBotAI::FindRandomPointNearPosition(const Vector3& position, int radius) {
    return WithinWarningZone(position + RandomOffset(glm::ivec3(radius)));
}

Vector3 AircraftBotAI::FindRandomPointInsideCollider(const Collider& collider, float accuracy) {
    const Bounds box = collider.Bounds();
    const Vector3 reach = box.extents * accuracy;
    // With an extent of 500 and an accuracy of 0.66 an axis draws from -330 to 329. The box may
    // reach beyond the collider's real shape, and ClosestPoint brings such a point back.
    return collider.ClosestPoint(box.center + RandomOffset({Truncate(reach.x), Truncate(reach.y), Truncate(reach.z)}));
}

void AircraftBotAI::FindPositionToMove() {
    // While a bonus is being fetched PositionToMove holds its place, and a new draw would lead the
    // bot away from it.
    if (FlightController::IsFireLesson() || IsIn(TakingBonusState)) return;
    if (GameFacts::IsTeamMode()) {
        PositionToMove = FindRandomPointNearPosition(OpposingEpicenter(), 150);
    } else if (const Collider* zone = Map::OutOfMapWarningCol()) {
        PositionToMove = FindRandomPointInsideCollider(*zone, 0.66f);
    }
}

void AircraftBotAI::Move(bool /*forwards*/) {
    constexpr float STICK_SHARE = 0.5f;
    constexpr float FULL_THROTTLE_DISTANCE = 1000; // metres
    if (FlightController::IsFireLesson()) return FireLessonMove();
    // On arrival a new goal is drawn at once instead of after the pause in FindingPosition. With a
    // target the lines below overwrite it.
    if (SqrDistanceTo(PositionToMove) < BotSettings::Loaded().clearWaypointSqrDistance) FindPositionToMove();
    if (Target() && !IsIn(TakingBonusState)) {
        PositionToMove = TargetPosition();
        dirToTargetNormalized = Normalized(PositionToMove - OwnPosition());
    }
    const Vector3 way = PositionToMove - OwnPosition();
    // The products lie between -1 and 1, so the stick goes half way at most. A point 30 degrees to
    // the right gives 0.5 * 0.5 = 0.25.
    botXAxisControl = STICK_SHARE * glm::dot(Normalized(way), Object().Right());
    botYAxisControl = -STICK_SHARE * glm::dot(Normalized(way), Object().Up());
    // At 250 metres this is a quarter of the throttle, and from 1000 metres on it is full.
    botThrottleLevelInputAxis = Clamp01(glm::length(way) / FULL_THROTTLE_DISTANCE);
}

void AircraftBotAI::FireLessonMove() { botXAxisControl = botYAxisControl = botThrottleLevelInputAxis = 0; }

// --- Weapons

bool AircraftBotAI::CanHitTarget() const {
    // TargetIsInFront is false without a target, so it has to come before Target() is
    // dereferenced.
    if (!TargetIsInFront() || !Target()->IsAvailable()) return false;
    const Vector3 line = Target()->Object().Position() - OwnPosition();
    return Angle(Object().Forward(), line) < thisAircraft->MaxShootAngle() &&
           glm::length(line) < thisAircraft->MaxAimDistance();
}

Routine AircraftBotAI::Shooting() {
    // The constructor's cast gives null for a vehicle that is no AircraftController. CanHitTarget
    // uses the pointer unchecked and relies on this condition.
    while (thisAircraft) {
        botFireButtonPressed = CanHitTarget();
        co_yield Seconds(CurrentBehaviour->FireDelay());
    }
}

void AircraftBotAI::CheckIfFireNeed() {
    FlyingBotAI::CheckIfFireNeed();
    if (thisAircraft && thisAircraft->IsRequireSecondaryFire() && thisAircraft->Target())
        thisAircraft->UseSecondaryWeapon(GunShellInfo::ShellType::Missile_SACLOS);
}

Routine SpaceshipBotAI::Shooting() {
    if (ProfileInfo::IsBattleTutorial()) co_return;
    while (true) {
        botFireButtonPressed = IsTargetDeadAhead();
        co_yield NextFrame;
    }
}

} // namespace game
