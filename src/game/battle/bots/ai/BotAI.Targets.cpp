// Whom a bot fights: people rather than bots for "targetHumanChance" percent of its time (options.json, "BotSettings"),
// no countrymen, and else whom its character picks. Who has just come back is spared.
#include "game/battle/bots/ai/BotAI.h"

#include "engine/physics/Physics.h"
#include "engine/random/Random.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/data/options/GameData.h"
#include "game/data/options/GameFacts.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

constexpr float MERCY_AFTER_RESPAWN = 2; ///< seconds in which bots hold their fire at a player

/// Random, so that the bots search in different frames.
Wait PauseBetweenSearches() { return Seconds(Random::Range(50, 100) * 0.1); }

} // namespace

// Returns the squared length, which spares a square root: an offset of (3, 0, 4) gives 25, not 5.
// Compare it with squared limits.
float BotAI::SqrDistanceTo(const Vector3& position) const {
    const Vector3 way = position - OwnPosition();
    return glm::dot(way, way);
}

// --- Enemies

bool VehicleController::ReadyForTakeDamage() const { return lifeTime > MERCY_AFTER_RESPAWN; }

VehicleController* BotAI::Target() const { return target.Get(); }

// std::exchange stores the new target before the comparison, so handlers of TargetChanged already
// see it through Target(). Setting the same target again raises nothing.
void BotAI::SetTarget(VehicleController* value) {
    if (std::exchange(target, value).Get() != value) TargetChanged.Raise(value);
}

// The null test must stay first, since the later tests use the vehicle. Friends are ruled out by
// AreFriends, countrymen by the present character's CheckIfBro.
bool BotAI::IsLivingEnemy(const VehicleController* vehicle) const {
    return vehicle && vehicle != &thisVehicle && vehicle->IsAvailable() &&
           !VehicleController::AreFriends(&thisVehicle, vehicle) && !CurrentBehaviour->CheckIfBro(*vehicle);
}

// True means that the vehicle is to be passed over: it is a bot, and the character's last draw was
// for people only.
bool BotAI::CheckIfHumanTargetPreference(const VehicleController& vehicle) const {
    return !GameFacts::IsTeamMode() && CurrentBehaviour->HumanTargetPreference && vehicle.IsBot();
}

// Returns null when nobody qualifies. The comparison is strict, so of two equal enemies the one
// met first in allVehicles stays.
template <class Measure>
VehicleController* BotAI::FindEnemyWithLeast(const Measure& measure) const {
    VehicleController* best = nullptr;
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (!IsLivingEnemy(vehicle.Get()) || CheckIfHumanTargetPreference(*vehicle)) continue;
        if (!best || measure(*vehicle) < measure(*best)) best = vehicle.Get();
    }
    return best;
}

// Besides returning the nearest enemy it stores it in ClosestEnemyVehicle, null included. It
// becomes the target only within StopSqrDistanceToOtherVehicles; both sides of that comparison are
// squares.
VehicleController* BotAI::GetClosestEnemyVehicle() {
    const auto sqrDistance = [&](const VehicleController& enemy) { return SqrDistanceTo(enemy.Object().Position()); };
    VehicleController* closest = FindEnemyWithLeast(sqrDistance);
    ClosestEnemyVehicle = closest;
    if (closest && sqrDistance(*closest) < StopSqrDistanceToOtherVehicles) SetTarget(closest);
    return closest;
}

VehicleController* BotAI::FindWeakestEnemyVehicle() const {
    return FindEnemyWithLeast([](const VehicleController& enemy) { return enemy.Armor(); });
}

VehicleController* BotAI::FindOneShotVictim() const {
    const float reach = BotSettings::Loaded().oneShotTargetCheckDistance;
    if (!Physics::CheckSphere(OwnPosition(), reach, ~0u)) return nullptr;
    // The first match in the order of allVehicles is taken, not the nearest or the weakest.
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        // The squared distance against the plain reach, and the victim's own attack: the bots' strength rests on both.
        if (IsLivingEnemy(vehicle.Get()) && SqrDistanceTo(vehicle->Object().Position()) <= reach &&
            vehicle->Armor() < vehicle->data->attack) {
            return vehicle.Get();
        }
    }
    return nullptr;
}

// Keeps ClosestEnemyVehicle fresh, which AgressorBehaviour::FindTarget reads without searching
// itself. Between rounds it may be some 5 to 10 seconds old.
Routine BotAI::GettingClosestVehicle() {
    co_yield NextFrame;
    while (true) {
        GetClosestEnemyVehicle();
        co_yield PauseBetweenSearches();
    }
}

Routine BotAI::FindingTarget() {
    co_yield NextFrame;
    while (true) {
        // CurrentBehaviour is read anew each round, so a change of character takes effect here
        // without a restart.
        CurrentBehaviour->FindTarget();
        co_yield Seconds(CurrentBehaviour->FindingTargetDelay());
    }
}

Routine BotAI::FindingOneShotEnemyVehicle() {
    co_yield NextFrame;
    while (true) {
        if (VehicleController* victim = FindOneShotVictim()) {
            SetTarget(victim);
            // The present state is kept to come back to, except StuckState. From that one nothing
            // is saved, and a state kept earlier is entered in place of OneShotKillState.
            SetState(OneShotKillState, !IsIn(StuckState));
            co_return;
        }
        co_yield PauseBetweenSearches();
    }
}

// --- Whom each character picks: the easy prey nobody, the others the weakest or the nearest

void FighterBehaviour::FindTarget() {
    // Both searches share one filter, so the second runs only when nobody qualifies. It then
    // yields null too, which clears ClosestEnemyVehicle along with the target.
    VehicleController* weakest = botAI.FindWeakestEnemyVehicle();
    botAI.SetTarget(weakest ? weakest : botAI.GetClosestEnemyVehicle());
}

// A target that it already has is left alone, however near another enemy comes.
void AgressorBehaviour::FindTarget() {
    if (!botAI.Target()) botAI.SetTarget(botAI.ClosestEnemyVehicle.Get());
}

// --- People rather than bots

void BotBehaviour::StartSettingHumanTargetPreference() {
    if (!GameData::IsTeamMode()) botAI.Start(SetTargetPreference());
}

Routine BotBehaviour::SetTargetPreference() {
    while (true) {
        // With a chance of 70, draws from 0 to 69 make it pass over bots until the next draw.
        HumanTargetPreference = Random::Range(0, 100) < *GameData::targetHumanChance;
        co_yield RealSeconds(BotSettings::Loaded().setTargetPreferenceDelay);
    }
}

// --- Not its countrymen, until one of them attacks it

bool BotBehaviour::CheckIfBro(const VehicleController& potentialTarget) const {
    // In team battles nobody counts as a bro. Otherwise a countryman is spared unless his id
    // stands in BroAttackers.
    return !GameData::IsTeamMode() && potentialTarget.data->country == botAI.VehicleData().country &&
           std::ranges::count(BroAttackers, potentialTarget.PlayerId()) == 0;
}

// OnDamage calls this before any revenge, so an attacking countryman already counts as an enemy
// when the bot turns on him.
void BotBehaviour::CheckAttacker(int attackerId) {
    const VehicleController* attacker = BattleController::FindVehicle(attackerId);
    if (!attacker || attacker->data->country != botAI.VehicleData().country) return;
    if (std::ranges::count(BroAttackers, attackerId) == 0) BroAttackers.push_back(attackerId);
    // Each further hit restarts the countdown, so forgiveness runs from the last hit, not the
    // first. Without the stop, an older countdown would forgive him too early.
    broForgivenessRoutines[attackerId].Stop();
    broForgivenessRoutines[attackerId] = botAI.Start(BroForgivenessRoutine(attackerId));
}

Routine BotBehaviour::BroForgivenessRoutine(int broId) {
    co_yield Seconds(BotSettings::Loaded().broForgivenessTimeout);
    ForgiveBro(broId);
}

void BotBehaviour::ForgiveBro(int broId) {
    std::erase(BroAttackers, broId);
    broForgivenessRoutines.erase(broId);
    // A forgiven bro may still be the target, and the searches only pass him over for new picks,
    // so he is let go here.
    if (botAI.Target() == BattleController::FindVehicle(broId)) botAI.SetTarget(nullptr);
}

} // namespace game
