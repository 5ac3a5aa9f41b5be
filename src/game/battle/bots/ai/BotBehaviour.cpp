/*
 * Holds what the characters have in common when a vehicle or a bonus goes, and how long each waits
 * between decisions. The handlers let go of a lost target or bonus and ask the AI for NormalState;
 * the delays are drawn anew from the settings at each call.
 */
#include "game/battle/bots/ai/BotBehaviour.h"

#include "engine/random/Random.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/BotAI.h"
#include "game/core/events/EventInfo.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/Weapon.h"

namespace game {

using namespace engine;

namespace {

// A vehicle without a usual gun gives 0.
float ReloadTimeOf(VehicleController& vehicle) {
    const Weapon* gun = vehicle.GetWeapon(GunShellInfo::ShellType::Usual);
    return gun ? gun->ReloadingTimeSeconds() : 0;
}

const BotSettings& Tuning() { return BotSettings::Loaded(); }

} // namespace

// The reload time is read just once, so the vehicle needs its gun before its characters are made.
BotBehaviour::BotBehaviour(BotAI& botAI) : MainWeaponReloadTime(ReloadTimeOf(botAI.ThisVehicle())), botAI(botAI) {}

// A chance of 30 succeeds on draws from 0 to 29; a chance of 0 never does.
bool BotBehaviour::Roll(float percent) { return static_cast<float>(Random::Range(0, 100)) < percent; }

// --- What happens in the battle

void BotBehaviour::OnVehicleKilled(EventId, const EventInfo* info) { DropTargetIfItIs(As<EventInfo_III>(info).int1); }

void BotBehaviour::OnVehicleLeftTheGame(EventId, const EventInfo* info) {
    // In other states a target who leaves is not dropped here, unlike one who is killed.
    if (botAI.IsIn(botAI.OneShotKillState) || botAI.IsIn(botAI.RevengeState)) {
        DropTargetIfItIs(As<EventInfo_I>(info).int1);
    }
}

void BotBehaviour::DropTargetIfItIs(int playerId) {
    if (!botAI.Target() || botAI.Target()->PlayerId() != playerId) return;
    botAI.SetTarget(nullptr);
    // Without saving, so a state kept earlier may be entered instead of NormalState.
    botAI.SetState(botAI.NormalState, false);
}

void BotBehaviour::OnBonusDestroyed(EventId, const EventInfo* info) {
    const int bonusId = As<EventInfo_II>(info).int2;
    // A bonus that is already gone counts as the destroyed one, or the bot would stay in
    // TakingBonusState with no goal.
    if (botAI.IsIn(botAI.TakingBonusState) && (!botAI.ClosestBonus || botAI.ClosestBonus->Id() == bonusId)) {
        botAI.SetState(botAI.NormalState, false);
    }
    std::erase_if(botAI.inaccessibleBonuses,
                  [&](const Ref<BonusItem>& bonus) { return !bonus || bonus->Id() == bonusId; });
}

// --- How quick the characters are

float TargetBehaviour::FindingTargetDelay() const { return Tuning().findingTargetDelaysTarget.RandWithinRange(); }
float TargetBehaviour::FindingPosDelay() const { return Tuning().findingPosDelaysTarget.RandWithinRange(); }
float FighterBehaviour::FindingTargetDelay() const { return Tuning().findingTargetDelaysFighter.RandWithinRange(); }
float FighterBehaviour::FindingPosDelay() const { return Tuning().findingPosDelaysFighter.RandWithinRange(); }
float AgressorBehaviour::FindingTargetDelay() const { return Tuning().findingTargetDelaysAgressor.RandWithinRange(); }
float AgressorBehaviour::FindingPosDelay() const { return Tuning().findingPosDelaysAgressor.RandWithinRange(); }

} // namespace game
