/*
 * Turns four battle events into flat sounds. Kills and target locks count only if the player's own
 * id caused them. Locks and overheating also pass a rest timer, each with its own time stamp, and
 * the end of the battle picks its clip from the final standing.
 */
#include "game/audio/BattleSounds.h"

#include "engine/core/Time.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

namespace {

// Stores the new time even when it answers no, so the silence is measured from the last call and
// not from the last sound. Calls at 5.0, 5.6 and 6.2 s sound once, at 5.0; the next to sound must
// come at 7.2 s or later.
bool HasRested(double& lastTime) {
    const double now = Time::Now();
    return now - std::exchange(lastTime, now) >= BattleSounds::REST;
}

} // namespace

void BattleSounds::OnCreated() {
    Dispatcher::Subscribe(EventId::TankKilled, On<&BattleSounds::OnKilled>(this));
    Dispatcher::Subscribe(EventId::TargetAimed, On<&BattleSounds::OnTargetAimed>(this));
    Dispatcher::Subscribe(EventId::WeaponOverheated, On<&BattleSounds::OnOverheated>(this));
    Dispatcher::Subscribe(EventId::BattleEnd, On<&BattleSounds::OnBattleEnd>(this));
}

void BattleSounds::OnKilled(EventId /*id*/, const EventInfo* info) {
    const auto& death = As<EventInfo_III>(info);
    // `int2` is compared with the player as the killer; the second test keeps his own death by his
    // own hand silent.
    if (death.int2 == BattleController::MyPlayerId() && death.int1 != death.int2) AudioDispatcher::PlayClip(kill);
}

void BattleSounds::OnTargetAimed(EventId /*id*/, const EventInfo* info) {
    const auto& aim = As<EventInfo_IIB>(info);
    const bool isLock = aim.bool1 && aim.int1 == BattleController::MyPlayerId();
    // `isLock` goes first so that the aiming of others does not restart the player's rest time.
    if (isLock && HasRested(lastLockTime)) AudioDispatcher::PlayClip(targetLocked);
}

/// Each try to fire tells of it.
void BattleSounds::OnOverheated() {
    if (HasRested(lastOverheatTime)) AudioDispatcher::PlayClip(overheated);
}

void BattleSounds::OnBattleEnd(EventId /*id*/, const EventInfo* info) {
    const auto cause = static_cast<BattleController::EndBattleCause>(As<EventInfo_I>(info).int1);
    if (cause == BattleController::EndBattleCause::Timeouted) AudioDispatcher::PlayClip(Outcome());
}

const BattleSounds::Clip& BattleSounds::Outcome() const {
    if (!*StatTable::IsEnoughPlayers) return timeUp;
    const int place = *StatTable::MyVehicleRank;
    // In team mode every place but `PLACE_LOST` is a win; otherwise only place 1 is, and place 2
    // already gets `timeUp`.
    if (BattleController::IsTeamMode()) return place == StatTable::PLACE_LOST ? defeat : victory;
    return place == 1 ? victory : timeUp;
}

} // namespace game
