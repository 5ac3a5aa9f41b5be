/*
 * Builds a bot's mind, starts its routines and switches its states. Create() attaches the mind
 * through Install and then calls Init, which makes the characters; StartBotAIRoutines and
 * DelayAndStartBot set it going. SetState picks the state to enter, with a stack of states to come
 * back to, and ResetUpdatingRoutine sees to it that only the newest updater goes on. Battle events
 * are passed on to CurrentBehaviour.
 */
#include "game/battle/bots/ai/BotAI.h"

#include "engine/core/Time.h"
#include "engine/random/Random.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/bots/ai/TutorialBehaviour.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/battle/net/TankData.h"
#include "game/core/time/RoutineController.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// clang-format off
BotAI::BotAI(VehicleController& vehicleController)
    //                        updater                            routines that rest
    : NormalState     (*this, &BotAI::NormalStateUpdating,      {}),
      StuckState      (*this, &BotAI::StuckStateUpdating,       {BotRoutine::GettingClosestBonus,
                                                                 BotRoutine::FindingPosition,
                                                                 BotRoutine::PathUpdating}),
      StopState       (*this, &BotAI::StopStateUpdating,        {BotRoutine::GettingClosestBonus,
                                                                 BotRoutine::GettingClosestVehicle}),
      TakingBonusState(*this, &BotAI::TakingBonusStateUpdating, {BotRoutine::FindingPosition}),
      RevengeState    (*this, &BotAI::RevengeStateUpdating,     {BotRoutine::GettingClosestBonus,
                                                                 BotRoutine::GettingClosestVehicle,
                                                                 BotRoutine::FindingOneShotEnemy}),
      OneShotKillState(*this, &BotAI::OneShotStateUpdating,     {BotRoutine::GettingClosestBonus,
                                                                 BotRoutine::GettingClosestVehicle,
                                                                 BotRoutine::FindingOneShotEnemy,
                                                                 BotRoutine::FindTarget}),
      thisVehicle(vehicleController) {}
// clang-format on

void BotAI::Install(SceneObject& vehicle, std::unique_ptr<BotAI> ai, const Callbacks& callbacks) {
    // The former mind must be unsubscribed and its routines stopped before the new one is
    // attached, or two minds would work for one vehicle.
    if (BotAI* former = vehicle.Get<BotAI>()) {
        former->OnBotDestroy();
        Destroy(*former);
    }
    vehicle.Attach(std::move(ai), callbacks);
}

void BotAI::Init(BotBehaviours botBehaviour) {
    TargetChanged.Add(On<&BotAI::OnTargetChanged>(this));
    StopSqrDistanceToOtherVehicles = BotSettings::Loaded().stopSqrDistanceToOtherVehicles.RandWithinRange();
    stuckTime = BotSettings::Loaded().timesToStuck.RandWithinRange();
    // These members bear the names of their classes, so inside BotAI the class needs its game::
    // prefix.
    TargetBehaviour = std::make_shared<game::TargetBehaviour>(*this);
    FighterBehaviour = std::make_shared<game::FighterBehaviour>(*this);
    AgressorBehaviour = std::make_shared<game::AgressorBehaviour>(*this);
    TutorialBehaviour = std::make_shared<game::TutorialBehaviour>(*this);
    // All four get the draw, not just the present one, so a character that is switched to later
    // has a preference of its own.
    for (const auto& each : {TargetBehaviour, FighterBehaviour, AgressorBehaviour, TutorialBehaviour}) {
        each->StartSettingHumanTargetPreference();
    }
    CreatedBehavior = botBehaviour;
    CurrentBehaviour = BehaviourOf(botBehaviour);
    lastDamageTime = Time::Now();
}

// A kind without a case of its own, Target included, gives the easy prey.
std::shared_ptr<BotBehaviour> BotAI::BehaviourOf(BotBehaviours kind) const {
    switch (kind) {
        case BotBehaviours::Fighter: return FighterBehaviour;
        case BotBehaviours::Agressor: return AgressorBehaviour;
        case BotBehaviours::Tutorial: return TutorialBehaviour;
        default: return TargetBehaviour;
    }
}

void BotAI::StartBotAIRoutines() {
    // Controller() uses the BotRoutine value as an index into controllers, so this order must
    // match the order of that enum. A swap here would make a state rest the wrong routine.
    Routine routines[BOT_ROUTINE_COUNT] = {PathUpdating(),
                                           CheckingIfStuck(),
                                           Aiming(),
                                           GettingClosestVehicle(),
                                           GettingClosestBonus(),
                                           FindingOneShotEnemyVehicle(),
                                           FindingTarget(),
                                           Shooting(),
                                           FindingPosition()};
    for (std::size_t i = 0; i < BOT_ROUTINE_COUNT; ++i) StartRoutineEx(*this, std::move(routines[i]), controllers[i]);
}

Routine BotAI::DelayAndStartBot() {
    co_yield Seconds(1);
    // The bot may have begun to leave during the second of waiting, and must not enter a state
    // then.
    if (!IsLeaving()) SetState(NormalState, false);
}

void BotAI::OnBotDestroy() {
    BotDispatcher::BotUnsubscribes(this);
    StopRoutines();
}

const TankData& BotAI::VehicleData() const { return *thisVehicle.data; }

void BotAI::TakeBonus(BonusType type, int amount) { thisVehicle.TakeBonus(type, amount); }

// --- Each frame

void BotAI::MyBotUpdate() {
    if (thisVehicle.IsAvailable()) {
        ReloadWeapons();
        CheckIfFireNeed();
        // IsDone keeps a second boost check from starting while one still runs.
        if (thisVehicle.HasSpeedConsumable && checkingBoostSpeed.IsDone() && IsChasing()) {
            checkingBoostSpeed = Start(CheckForUseBoostSpeed());
        }
    }
    // Stands outside the test above, so the bot's time also runs out while its vehicle is not
    // available.
    CheckBotLifetime();
}

void BotAI::OthersBotUpdate() {
    if (thisVehicle.IsMine()) return;
    thisVehicle.MoveClone();
    if (thisVehicle.IsAvailable()) thisVehicle.AnimateClone();
    thisVehicle.StoreCloneRotation();
}

// --- States

void BotAI::SetState(BotState& newState, bool saveCurrentState) {
    // A refused change is silent: CurrentState and the stack stay as they were, and the caller is
    // not told.
    if (!BattleController::MyVehicle() || !BattleConnectManager::IsMasterClient()) return;
    BotState* entered = &newState;
    if (saveCurrentState) {
        botStateStack.push_back(CurrentState);
    } else if (!botStateStack.empty()) {
        // One saved state is taken off per call, and it wins over the one asked for. After
        // SetState(OneShotKillState, true) from NormalState, a call of SetState(StopState, false)
        // enters NormalState.
        BotState* saved = botStateStack.back();
        botStateStack.pop_back();
        // The exception: when NormalState is asked for, a saved TakingBonusState is dropped, so
        // the bot does not go back to the bonus.
        if (!(entered == &NormalState && saved == &TakingBonusState)) entered = saved;
    }
    // Set before OnStart, so that IsIn() already answers for the new state while it starts.
    CurrentState = entered;
    entered->OnStart();
}

RoutineController* BotAI::Controller(BotRoutine routine) const {
    return controllers[static_cast<std::size_t>(routine)].get();
}

void BotAI::ResetUpdatingRoutine(Routine updater) {
    updatingRoutine.Stop();
    // Tells whether this method was entered again while Start ran. Say change is 5: if the
    // updater's first step leads back here, the inner call raises stateChanges to 6 and stores its
    // own handle. The outer call then finds 5 against 6 and stops its own routine. Storing that
    // handle instead would lose the newer one, which could then no longer be stopped.
    const int change = ++stateChanges;
    const RoutineHandle started = Start(std::move(updater));
    // Its first step may already have led on to another state.
    if (change == stateChanges) {
        updatingRoutine = started;
    } else {
        started.Stop();
    }
}

// --- Character

void BotAI::OnBotBehaviourTakesDamage(EventId id, const EventInfo* info) {
    // The character is looked up at each event, so these handlers can stay subscribed when
    // SetBotBehaviour puts in another one.
    CurrentBehaviour->OnBotTakesDamage(id, info);
}
void BotAI::OnBotBehaviourVehicleKilled(EventId id, const EventInfo* info) {
    CurrentBehaviour->OnVehicleKilled(id, info);
}
void BotAI::OnBotBehaviourVehicleLeft(EventId id, const EventInfo* info) {
    CurrentBehaviour->OnVehicleLeftTheGame(id, info);
}
void BotAI::OnBotBehaviourBonusDestroyed(EventId id, const EventInfo* info) {
    CurrentBehaviour->OnBonusDestroyed(id, info);
}

/// Nothing calls it: a bot keeps its character.
Routine BotAI::RandomlyChangingBehaviour() {
    while (true) {
        co_yield Seconds(Random::Range(30, 40));
        const BotBehaviours kind = BotDispatcher::SelectRandomBotType();
        if (kind != BotBehaviours::Tutorial) SetBotBehaviour(BehaviourOf(kind));
    }
}

} // namespace game
