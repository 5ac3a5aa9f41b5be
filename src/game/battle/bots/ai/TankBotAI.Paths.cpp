/*
 * Chooses goals for a ground bot and keeps a path to them up to date. FindingPosition picks a goal
 * at intervals and PathUpdating checks whether the path still serves; both ask FindPathExecutor
 * for a search. That runs as a routine which lifts the bot's own obstacle, waits, calls FindPath
 * and puts the obstacle back. FindPath stores the corners that Move follows, and a failed or
 * useless path leads to the error count or the stuck state.
 */
#include "game/battle/bots/ai/TankBotAI.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/physics/Physics.h"
#include "engine/random/Random.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/map/SpawnPoints.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/TankData.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// --- Where to go

Routine TankBotAI::FindingPosition() {
    co_yield NextFrame;
    while (true) {
        FindPositionToMove();
        co_yield Seconds(CurrentBehaviour->FindingPosDelay());
    }
}

void TankBotAI::FindNewPointAndPath() {
    FindPositionToMove();
    // Needed for a bot that is fetching a bonus: the call above then keeps the goal and may ask
    // for no search.
    FindPathExecutor();
}

void TankBotAI::FindPositionToMove() {
    if (!IsIn(TakingBonusState)) {
        PositionToMove = ChoosePosition();
        FindPathExecutor();
    } else if (!IsPath() || !ClosestBonus) { // it has lost sight of it
        GiveUpBonus();
    }
}

Vector3 TankBotAI::FindRandomPointNearPosition(const Vector3& position, int radius) {
    // The first attempts keep to a narrow fan, the last ones look behind; the later, the nearer they may fall.
    constexpr int NARROW_ATTEMPTS = 9;
    constexpr int FORWARD_ATTEMPTS = 12;
    constexpr int ATTEMPTS = 15;

    const SceneObject* enemy = Target() ? &Target()->Object() : nullptr;
    // With a target this points from the enemy to the bot. Added to the enemy's position it gives
    // a place on the bot's side of it; added to the bot's own position, one farther away.
    const Vector3 ahead = ProjectOnPlane(enemy ? OwnPosition() - enemy->Position() : Object().Forward(), UP);
    const Vector3 right = (enemy ? *enemy : Object()).Right();
    Vector3 center = position;
    if (enemy) center = CurrentBehaviour->WantRunAwayFromTarget() ? OwnPosition() : enemy->Position();
    const auto reach = static_cast<float>(std::max(radius, MIN_RADIUS_FOR_FIND_RANDOM_POINT_NEAR_POSITION));

    for (int attempt = 1; attempt <= ATTEMPTS; ++attempt) {
        const float spread = enemy && attempt <= NARROW_ATTEMPTS ? MIDDLE_AREA_ANGLE : BIG_AREA_ANGLE;
        const Vector3 side = Random::Range(0, 100) < 50 ? right : -right;
        const Vector3 direction =
            attempt <= FORWARD_ATTEMPTS ? Normalized(RotateTowards(ahead, side, Random::Range(0.0f, spread))) : -ahead;
        // With a reach of 30 the first attempt falls between about 27 and 30 metres (30 / 1.1),
        // the fifteenth between 12 and 30 (30 / 2.5).
        const float distance = Random::Range(reach / (static_cast<float>(attempt) * 0.1f + 1), reach);
        const auto place = Navigation::NearestPoint(center + direction * distance,
                                                    SAMPLE_POSITION_RADIUS_FOR_RANDOM_POINT_FIND, walkableMask);
        if (place) return *place;
    }
    return SpawnPoints::Instance()->GetSimpleSpawnPoint();
}

bool TankBotAI::IsTargetReasonable(const VehicleController& vehicle) const {
    return vehicle.IsAvailable() && &vehicle != &ThisVehicle() &&
           !VehicleController::AreFriends(&ThisVehicle(), &vehicle);
}

Vector3 TankBotAI::FindPointRandomVehicle() const {
    std::vector<Vector3> places;
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (vehicle && IsTargetReasonable(*vehicle)) places.push_back(vehicle->Object().Position());
    }
    if (places.empty()) return SpawnPoints::Instance()->GetRandomPoint(VehicleData().teamId, false).Position();
    return places[static_cast<std::size_t>(Random::Range(0, static_cast<int>(places.size())))];
}

// --- How to get there

Routine TankBotAI::PathUpdating() {
    co_yield NextFrame;
    if (!ThisVehicle().IsAvailable()) co_yield NextFrame;
    while (true) {
        if (NeedsNewPath()) FindPathExecutor();
        co_yield Seconds(BotSettings::Loaded().pathUpdateDelays.Min());
    }
}

bool TankBotAI::NeedsNewPath() const {
    constexpr float ARRIVED = 0.5f; // metres
    // The test for an empty path must stay first, because back() needs at least one corner.
    // Arrival counts only on the last corner, at a squared distance below 0.25.
    return Path.corners.empty() ||
           (CurrentWaypoint + 1 == std::ssize(Path.corners) &&
            SqrDistanceTo(Path.corners.back()) < ARRIVED * ARRIVED) ||
           Physics::CheckSphere(OwnPosition(), BARRIERS_ON_PATH_FIND_RADIUS, ThisVehicle().OthersLayerMask());
}

void TankBotAI::FindPathExecutor() {
    // One at a time: an earlier search would put the obstacle back in the way of each later one. The search that is
    // due takes the newest goal.
    if (!ThisVehicle().IsAvailable() || isSearchDue) return;
    // A search stopped here may have left the obstacle lifted. That does no harm, as the new one
    // lifts it again and restores it at its own end.
    pathSearch.Stop();
    pathSearch = Start(SearchPath());
}

Routine TankBotAI::SearchPath() {
    const Ref<NavObstacle> obstacle = ThisVehicle().SelfObstacle;
    if (obstacle) obstacle->SetEnabled(false);
    // True only until the path has been searched. Requests made in these two frames are dropped,
    // and since PositionToMove is read in FindPath, a goal changed meanwhile still counts.
    isSearchDue = true;
    co_yield NextFrame;
    co_yield NextFrame;
    isSearchDue = false;
    FindPath();
    co_yield NextFrame;
    co_yield NextFrame;
    // A vehicle that has become unavailable during the waits does not get its obstacle back.
    if (obstacle) obstacle->SetEnabled(ThisVehicle().IsAvailable());
}

bool TankBotAI::FindPath() {
    const Ref<NavObstacle>& obstacle = ThisVehicle().SelfObstacle;
    if (ThisVehicle().IsAvailable() && obstacle && obstacle->IsEnabled()) return false;
    MendPositionToMove();
    // The index belongs to the old corners, so it has to start over together with the new path.
    CurrentWaypoint = 0;
    Path = Navigation::FindPath(OwnPosition(), PositionToMove, walkableMask);
    // A partial path has corners too, so it clears the error count although the method then
    // returns false.
    if (!Path.corners.empty()) {
        pathErrorsCounter = 0;
    } else if (BattleConnectManager::IsMasterClient() && !ProfileInfo::IsBattleTutorial()) {
        OnPathError();
    }
    if (IsMarooned() && !IsIn(StuckState)) SetState(StuckState, true);
    return IsPath();
}

} // namespace game
