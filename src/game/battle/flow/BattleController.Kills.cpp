// Whose a kill is, and what counts as one: to destroy oneself or a mate brings no kill and no points. Every client
// hears of it; the victim's owner books the death, the attacker's owner the kill and its score.
#include "game/battle/flow/BattleController.h"

#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/flow/ScoreCounter.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/StatTable.h"
#include "game/battle/ui/Notifier.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/BattleServer.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/shells/DamageMessage.h"

namespace game {

using namespace engine;

namespace {

// Yields null for a vehicle that is missing or no longer available, so that a kill reported for a
// wreck is not booked again.
VehicleController* FindLivingVehicle(int playerId) {
    VehicleController* vehicle = BattleController::FindVehicle(playerId);
    return vehicle && vehicle->IsAvailable() ? vehicle : nullptr;
}

// The victim's row may have gone from the statistics; then no notice appears.
void ShowKillNotice(int victimId) {
    const auto row = BattleController::GameStat().find(victimId);
    if (row != BattleController::GameStat().end()) Notifier::ShowBonus("Kill", 0, {row->second->playerName});
}

} // namespace

/// It is his who fired the last shot, however little that took.
void VehicleController::CountKillIfDestroyed(const DamageMessage& lastHit) {
    // Armour below 1 means destroyed. The test of isAvailable keeps further hits on a wreck from
    // raising another death.
    if (isAvailable && Armor() < 1) CallDeathEvent(lastHit.attackerId, lastHit.shellType);
}

void BattleController::OnTankKilled(EventId, const EventInfo* info) {
    const auto& kill = As<EventInfo_III>(info);
    // int1 is the victim and int2 the attacker, the same order as in OnHelicopterKilled.
    OnVehicleKilled(kill.int1, kill.int2);
}

// Every client that gets the message explodes the victim, but books only for the vehicles it owns.
// That way each death and each kill is counted by one client, however many hear of it.
void BattleController::OnVehicleKilled(int victimId, int attackerId) {
    VehicleController* victim = FindLivingVehicle(victimId);
    if (!victim) return;
    // Searched without asking whether he is alive, since a shell may kill after its owner has been
    // destroyed.
    VehicleController* attacker = FindVehicle(attackerId); // he may have left while his shell flew
    victim->ExplodeOnKill();
    if (victim->IsMine()) OnMySideVictim(*victim, attacker);
    // Both sides can apply on one client, for example when a player destroys a bot that his own
    // client runs.
    if (attacker && attacker->IsMine()) OnMySideAttacker(*victim, *attacker);
}

void BattleController::OnMySideVictim(VehicleController& victim, const VehicleController* attacker) {
    if (victim.IsBot() || !victim.IsCrashing()) ScoreCounter::DeathInto(victim, 1); // else at the start of its crash
    // A bot's death goes into the score only: it has no offender to pay back and no record on the
    // server.
    if (victim.IsBot()) return;
    // 0 stands for nobody, here when the attacker has left. The server gets 0 as the profile in
    // the same case.
    RememberOffender(attacker ? attacker->PlayerId() : 0);
    BattleServer::Instance().Death(attacker ? attacker->data->profileId : 0);
}

void BattleController::OnMySideAttacker(VehicleController& victim, VehicleController& attacker) {
    // Returns before anything is booked, so a shot at oneself or a friend brings no experience
    // either.
    if (&victim == &attacker || VehicleController::AreFriends(&victim, &attacker)) return;
    // Worked out once, so that the server, the score and the event all get the same amount.
    const int experience = BonusDispatcher::ExperienceBonusAmount(victim, attacker, true);
    if (!attacker.IsBot()) BattleServer::Instance().Kill(victim.data->profileId, experience);
    ScoreCounter::KillInto(attacker, 1);
    ScoreCounter::ScoreInto(attacker, experience);
    if (attacker.IsBot()) return;
    // In the lessons the kill and its score still count, but there is neither revenge nor a
    // notice.
    if (!ProfileInfo::IsBattleTutorial()) {
        TakeRevenge(victim.PlayerId());
        ShowKillNotice(victim.PlayerId());
    }
    Dispatcher::Send(EventId::ExperienceAcquired, EventInfo_I(experience));
}

/// A helicopter crashes by itself, and only players' kills count.
void BattleController::OnHelicopterKilled(EventId, const EventInfo* info) {
    const int victimId = As<EventInfo_IIV>(info).int1;
    const int attackerId = As<EventInfo_IIV>(info).int2;
    VehicleController* victim = FindLivingVehicle(victimId);
    if (!victim || victimId == attackerId) return;

    // The own death is booked now, at the start of the crash. OnMySideVictim leaves out the score
    // for a victim that is crashing, so it is not counted twice.
    if (victimId == myPlayerId) {
        RememberOffender(attackerId);
        ScoreCounter::DeathInto(*victim, 1);
        const VehicleController* attacker = FindVehicle(attackerId);
        if (!attacker) return Log::Error("Attacker {} not found in all helicopters.", attackerId);
        return BattleServer::Instance().Death(attacker->data->profileId);
    }

    // Apart from the victim, only the attacker's own client goes on; bots never get here, as their
    // ids differ from myPlayerId.
    if (attackerId != myPlayerId || ProfileInfo::IsBattleTutorial()) return;
    const int experience = BonusDispatcher::ExperienceBonusAmount(*victim, *myVehicle, true);
    BattleServer::Instance().Kill(victim->data->profileId, experience);
    // The server has heard of the kill by now, but without experience there is no score, revenge,
    // kill count or notice.
    if (experience == 0) return;
    ScoreCounter::ScoreInto(*myVehicle, experience);
    TakeRevenge(victimId);
    Dispatcher::Send(EventId::ExperienceAcquired, EventInfo_I(experience));
    ScoreCounter::KillInto(*myVehicle, 1);
    ShowKillNotice(victimId);
}

// Explodes a living vehicle without naming an attacker, so neither a kill nor a death is booked
// here. The scoreboard opens only for the own vehicle.
void BattleController::OnVehicleKilledZEL(int victimId) {
    VehicleController* victim = FindLivingVehicle(victimId);
    if (!victim) return;
    victim->Explode();
    if (victimId == myPlayerId) StatTable::Show(GameStat(), myPlayerId, StatTable::TableState::AfterDeath);
}

} // namespace game
