/*
 * On activation the shell plans an arc from where it stands to the target, or to a point straight
 * ahead, and tries other heights if scenery blocks it. Each physics step then takes its movement
 * from that arc, measured by distance over the ground. On impact every enemy vehicle in the blast
 * radius is damaged separately, and the average is announced. The shell must be placed and turned
 * before Activate, because the arc starts from its current pose.
 */
#include "game/weapons/shells/ShellWithSplash.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/VehiclesInBlast.h"
#include "game/world/scenery/Breakable.h"

namespace game {

using namespace engine;

namespace {
constexpr float CHECKS_PER_SECOND_OF_FLIGHT = 50;
constexpr float SHORTEST_ARC = 0.01f; ///< metres over the ground
} // namespace

void ShellWithSplash::Activate(VehicleController& owner, int damage, std::uint32_t newHitMask, int newVictimId,
                               GunShellInfo::ShellType newShellType) {
    Shell::Activate(
        owner, damage, newHitMask, newVictimId,
        newShellType == GunShellInfo::ShellType::None ? GunShellInfo::ShellType::SplashUsual : newShellType);
    const Vector3 start = Object().Position();
    const Vector3 end = owner.TargetAimed() ? owner.Target()->Object().Position()
                                            : start + Object().Forward() * DEFAULT_PLANED_DISTANCE_TO_TARGET;
    // Height is left out: an end 30 m and 40 m away along the two ground axes and 10 m higher
    // gives 50.
    planedDistanceToTargetXZ = glm::length(ProjectOnPlane(end - start, UP));
    flightDistanceXZ = 0;
    calculatedCurve.reset();
    // Later steps divide by this distance, so an almost vertical shot gets no arc and flies
    // straight at its end point.
    if (planedDistanceToTargetXZ < SHORTEST_ARC) return Object().LookAt(end);

    calculatedCurve.emplace(start, end, curve, DEFAULT_TRAJECTORY_Y_CURVE_HEIGHT_PERCENT);
    if (owner.TargetAimed()) AvoidObstacles();
}

// Factors rise from 1 to 3 in steps of 2/7, giving heights from 0.4 to 1.2, then fall from 0.8 to
// 0 in steps of 0.2. The first free arc is kept; if none is free, the last one tried, with height
// 0, stays.
void ShellWithSplash::AvoidObstacles() {
    const auto tryHeight = [&](int steps, float stepLength) {
        const float factor = 1 + static_cast<float>(steps) * stepLength;
        calculatedCurve->SetTrajectoryYCurveHeightPercent(DEFAULT_TRAJECTORY_Y_CURVE_HEIGHT_PERCENT * factor);
        return IsArcFree();
    };
    for (int up = 0; up <= STEPS_IN_TRAJECTORY_CALCULATING_UP; ++up) {
        if (tryHeight(up, TRAJECTORY_CALCULATING_UP_STEP_LENGH)) return;
    }
    for (int down = 1; down <= STEPS_IN_TRAJECTORY_CALCULATING_DOWN; ++down) {
        if (tryHeight(down, TRAJECTORY_CALCULATING_DOWN_STEP_LENGH)) return;
    }
}

bool ShellWithSplash::IsArcFree() const {
    const int wanted = Truncate(Ratio(planedDistanceToTargetXZ, speed) * CHECKS_PER_SECOND_OF_FLIGHT);
    // A flight of 100 m at 200 m/s lasts half a second and is tested in 25 pieces. The limits keep
    // short flights from being tested too coarsely and long ones from costing too many casts.
    const int pieces = std::max(std::min(wanted, maxChecks), minChecks);
    for (int i = 0; i < pieces; ++i) {
        const auto hit = Physics::LineCast(calculatedCurve->CalculatePos(Ratio(i, pieces)),
                                           calculatedCurve->CalculatePos(Ratio(i + 1, pieces)), hitMask);
        if (!hit) continue;
        // Meeting a vehicle ends the test as free, since the shell may explode there; a crash
        // trigger does not block the arc either, and the test goes on with the next piece.
        if (VehicleController::TryGetHitTarget(*hit)) return true;
        if (!CrashTriggerBase::Of(*hit->collider)) return false;
    }
    return true;
}

Vector3 ShellWithSplash::CalculateDeltaPosForCurrentFrame() {
    if (!calculatedCurve) return Shell::CalculateDeltaPosForCurrentFrame();
    const float step = speed * Time::FixedDelta();
    // Near the arc's end the last step is repeated, so that the shell goes on in a straight line.
    if (flightDistanceXZ > planedDistanceToTargetXZ * correctPlannedDistanceValue) flightDistanceXZ -= step;
    const Vector3 from = calculatedCurve->CalculatePos(flightDistanceXZ / planedDistanceToTargetXZ);
    flightDistanceXZ += step;
    return calculatedCurve->CalculatePos(flightDistanceXZ / planedDistanceToTargetXZ) - from;
}

void ShellWithSplash::RotateShell(VehicleController*, const Vector3& deltaPos) {
    // The nose follows the arc, and the victim is ignored, so the planned path is not bent towards
    // it.
    Object().SetRotation(LookRotation(deltaPos));
}

VehicleController* ShellWithSplash::FindAndDamageTargets(const RayHit& hit) {
    const VehicleController* shooter = BattleController::FindVehicle(ownerId);
    int sum = 0;
    int count = 0;
    for (VehicleController* vehicle : VehiclesInBlast(hit.point, DamageRadius)) {
        // Without a known shooter, friend and enemy can't be told apart, so nobody is damaged and
        // the shot counts as a miss.
        if (!shooter || vehicle == shooter || VehicleController::AreFriends(shooter, vehicle)) continue;
        // Set anew before each InflictDamage, so that the distance belongs to the vehicle being
        // damaged; 7.9 m becomes 7.
        AoeDistance = Truncate(glm::distance(Object().Position(), vehicle->Object().Position()));
        sum += InflictDamage(*vehicle, hit, false);
        ++count;
    }
    if (count == 0) {
        AnnounceMiss();
    } else {
        // The average is a whole number: 50 and 25 give 37. The count is above zero here, so the
        // division holds.
        Dispatcher::Send(EventId::AoeAverageDamagePerHit, EventInfo_II(ownerId, sum / count));
    }
    // Several vehicles may be hit, so the explosion follows none of them.
    return nullptr;
}

float ShellWithSplash::CalculateEffectScale() const { return Ratio(DamageRadius, DamageRadiusForOneEffectScale); }

SceneObject* ShellWithSplash::PlayEffect(bool hitsVehicle, ColliderMark::MaterialType materialType,
                                         const Vector3& position, const Quaternion& rotation,
                                         VehicleController* victim) {
    SceneObject* effect = Shell::PlayEffect(hitsVehicle, materialType, position, rotation, victim);
    if (effect) effect->SetLocalScale(Vector3(CalculateEffectScale()));
    return effect;
}

} // namespace game
