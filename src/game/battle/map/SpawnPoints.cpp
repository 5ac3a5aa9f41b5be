/*
 * Chooses where a vehicle enters and tries to keep it clear of the others. Creation leaves only
 * the object for the current mode active and fills two parallel tables, the points and their last
 * use, both by team and index. The usual search starts at a random point, passes over those used
 * lately or with a vehicle near, and can stamp its choice; the forced search goes through all
 * teams in order and neither reads nor sets the stamps. Either result is then fitted to the ground
 * for the vehicle.
 */
#include "game/battle/map/SpawnPoints.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/flight/FlightController.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* NO_FREE_POINT = "There are no available spawn points!";

SpawnPoints::Place PlaceOn(const SceneObject& point, const VehicleController& vehicle) {
    return {SpawnPoints::GetCorrectPosition(vehicle, &point), point.Rotation()};
}

} // namespace

void SpawnPoints::OnCreated() {
    // The object for the other mode switches itself off before it could claim the instance.
    if (!Object().name.ends_with(GameFacts::IsTeamMode() ? "_T" : "_D")) return Object().SetActive(false);
    if (ClaimInstance()) CollectPoints();
}

void SpawnPoints::CollectPoints() {
    const SceneObject* teams[] = {Object().Child("0"), Object().Child("1")};
    if (!teams[0] || (!teams[1] && GameFacts::IsTeamMode())) {
        return Log::Error(
            "SpawnPoints Parent not found! The object SpawnPoints must contains object <0> in both modes "
            "and object <1> only in team mode.");
    }
    for (const SceneObject* team : teams) {
        // Only team 1 can be missing here, as object 0 was required above, so the indices still
        // match the team ids.
        if (!team) continue;
        const std::vector<SceneObject*> children = team->Children();
        points.emplace_back(children.begin(), children.end());
        pointsLastUsingTime.emplace_back(children.size());
    }
}

SceneObject& SpawnPoints::GetRandomPoint(int teamId, bool markAsUsed) {
    // The tutorial's first point is the player's alone.
    const bool isTutorial = ProfileInfo::IsBattleTutorial();
    // The first call in a tutorial returns this point whatever the team, without checking or
    // stamping it. Later calls leave index 0 out if the team has other points.
    if (isTutorial && !std::exchange(didSpawnForTutorial, true)) return *points.at(0).at(0);
    const auto& teamPoints = points.at(teamId);
    const int first = isTutorial && teamPoints.size() > 1 ? 1 : 0;
    const int count = static_cast<int>(teamPoints.size()) - first;
    const int start = MiscTools::random->Range(0, count);
    for (int step = 0; step < count; ++step) {
        // Tries each candidate once, wrapping around. With 5 points in the tutorial, first is 1
        // and count 4; a start of 2 gives the order 3, 4, 1, 2.
        const int index = first + (start + step) % count;
        if (CheckPointAccessibility(teamId, index, markAsUsed)) return *teamPoints[index];
    }
    Log::Error("{}", NO_FREE_POINT);
    // With everything taken, the point drawn first is used all the same, and is not stamped.
    return *teamPoints.at(first + start);
}

SpawnPoints::Place SpawnPoints::GetRandomPoint(const VehicleController& vehicle, int teamId) {
    return PlaceOn(GetRandomPoint(teamId, true), vehicle);
}

SpawnPoints::Place SpawnPoints::GetRandomPointForced(const VehicleController& vehicle, int) {
    return PlaceOn(GetForcedRespawnPoint(), vehicle);
}

SceneObject& SpawnPoints::GetForcedRespawnPoint() {
    std::vector<Ref<SceneObject>> all;
    for (const auto& team : points) all.insert(all.end(), team.begin(), team.end());
    // The index moves on only past a taken point, so a free one is returned again next time. After
    // a full round it is back where it began, and that point is returned although taken. With no
    // points at all, at() throws.
    for (std::size_t tried = 0; tried < all.size(); ++tried) {
        SceneObject& point = *all[currentDebugPointIndex];
        if (FastCheckPointAccessibility(point.Position())) {
            Log::Info("Choose spawn point '{}'({}/{}).", point.name, currentDebugPointIndex + 1, all.size());
            return point;
        }
        Log::Info("Spawn point '{}' hasn't pass availability check. Skipping it...", point.name);
        currentDebugPointIndex = (currentDebugPointIndex + 1) % all.size();
    }
    Log::Error("{}", NO_FREE_POINT);
    return *all.at(currentDebugPointIndex);
}

Vector3 SpawnPoints::GetSimpleSpawnPoint() const {
    const auto& team = points.at(MiscTools::random->Range(0, static_cast<int>(points.size())));
    return team.at(MiscTools::random->Range(0, static_cast<int>(team.size())))->Position();
}

bool SpawnPoints::CheckPointAccessibility(int teamId, int index, bool markAsUsed) {
    double& lastUse = pointsLastUsingTime.at(teamId).at(index);
    // A stamp of 0 means never used. Without the first test, every point would count as just used
    // during the first two seconds of game time.
    if (lastUse >= 0.1 && Time::Now() - lastUse < SPAWN_POINT_CD) return false;
    if (!FastCheckPointAccessibility(points[teamId][index]->Position())) return false;
    // Stamped only after both checks have passed, so a refused point doesn't start its wait anew.
    if (markAsUsed) lastUse = Time::Now();
    return true;
}

void SpawnPoints::OnSpawnAnnounced(const Vector3& position) {
    constexpr float ON_POINT = 1; // metres beside it
    SpawnPoints* self = Instance();
    for (std::size_t team = 0; self && team < self->points.size(); ++team) {
        for (std::size_t index = 0; index < self->points[team].size(); ++index) {
            const Vector3 offset = self->points[team][index]->Position() - position;
            // Height is left out, because GetCorrectPosition moves a place away from its point
            // only in y.
            if (std::hypot(offset.x, offset.z) < ON_POINT) self->pointsLastUsingTime[team][index] = Time::Now();
        }
    }
}

bool SpawnPoints::FastCheckPointAccessibility(const Vector3& position) {
    // A vehicle that is itself in the list counts too, so it finds no free point within 10 metres
    // of where it is now. Exactly 10 metres is free.
    return std::ranges::none_of(*BattleController::allVehicles, [&](const auto& entry) {
        return entry.second && glm::distance(entry.second->Object().Position(), position) < CHECK_RADIUS;
    });
}

Vector3 SpawnPoints::GetCorrectPosition(const VehicleController& vehicle, const Transform* point) {
    constexpr float RAY_LENGTH = 100;
    constexpr float CLEARANCE = 0.05f;
    const Vector3 position = point ? point->Position() : vehicle.Object().Position();
    // Flying vehicles keep the height of the point itself.
    if (dynamic_cast<const FlightController*>(&vehicle)) return position;
    // The ray starts 1 metre higher, so that a point lying level with the ground or slightly under
    // it still finds the surface.
    const auto ground =
        Physics::RayCast(position + Vector3(0, 1, 0), {0, -1, 0}, RAY_LENGTH, BattleController::TerrainLayerMask());
    if (!ground) return position;
    // The distance from the vehicle's origin to its lowest edge. With the origin at 3 and the edge
    // at 1.2 it is 1.8, so on ground at 5 the vehicle is placed at 6.85.
    const float legHeight = std::abs(vehicle.Object().Position().y - vehicle.GetEntireAimBounds().Min().y);
    return {position.x, ground->point.y + legHeight + CLEARANCE, position.z};
}

std::uint32_t SpawnPoints::OtherTanksMask() {
    return BattleController::CommonVehicleMask() & ~Layers::Bit(Layers::Player);
}

bool SpawnPoints::CorrectPointForSafeSpawn(Transform& transform) {
    const Vector3 above = transform.Position() + Vector3(0, SPAWN_POINT_SHIFT, 0);
    // The ray covers the 4 metres of the lift and 1 metre below the present position.
    const auto hits = Physics::RayCastAll(above, {0, -1, 0}, SPAWN_POINT_SHIFT + 1, OtherTanksMask());
    // The vehicle's own colliders don't count. This works only if the given transform is the root
    // of its vehicle.
    const auto isAnother = [&](const RayHit& hit) { return &hit.collider->Object().Root() != &transform; };
    if (std::ranges::none_of(hits, isAnother)) return false;
    Log::Warning("Точка спауна уже занята, приподнимаем танк");
    transform.SetPosition(above);
    return true;
}

} // namespace game
