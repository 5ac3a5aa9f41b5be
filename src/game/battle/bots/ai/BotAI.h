#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"
#include "game/battle/bots/ai/BotState.h"
#include "game/data/BonusType.h"
#include "game/data/BotBehaviours.h"

namespace game {

class BonusItem;
class BotBehaviour;
class EventInfo;
class RoutineController;
class TankData;
class VehicleController;
enum class ConsumableEffectType : int;
enum class EventId : int;

/// The mind of one bot. It never moves its vehicle: it works the controls that the vehicle reads in place of a
/// player's. Subclasses find the way, steer and pull the trigger.
/// It is a component beside its vehicle, so that its routines and handlers end with it.
class BotAI : public engine::Component {
public:
    /// Gives a vehicle a new mind of this class; the one that it had goes.
    template <class AI, class Vehicle>
    static AI& Create(Vehicle& vehicle, BotBehaviours behaviour) {
        auto ai = std::make_unique<AI>(vehicle);
        AI& made = *ai;
        Install(vehicle.Object(), std::move(ai), engine::CALLBACKS_OF<AI>);
        made.Init(behaviour);
        return made;
    }

    explicit BotAI(VehicleController& vehicleController);

    // --- Life
    virtual void Init(BotBehaviours botBehaviour);
    void StartBotAIRoutines();
    engine::Routine DelayAndStartBot();
    /// Each frame on the master.
    virtual void MyBotUpdate();
    /// Each frame on the other clients.
    void OthersBotUpdate();
    /// False when its time is up; it then leaves as soon as it is left in peace.
    bool CheckBotLifetime();
    void OnBotDestroy();

    // --- The controls, from -1 to 1
    float XAxisControl() const { return botXAxisControl; }
    float YAxisControl() const { return botYAxisControl; }
    float XAxisAltControl() const { return botXAxisAltControl; }
    float YAxisAltControl() const { return botYAxisAltControl; }
    bool FireButtonPressed() const { return botFireButtonPressed; }
    float TurretAxisControl = 0; ///< written by the vehicle
    void SetSpeed(float value) { botYAxisControl = value; }
    void SetRotation(float value) { botXAxisControl = value; }

    // --- Handlers of the bus, which go to its behaviour
    void OnBotBehaviourTakesDamage(EventId id, const EventInfo* info);
    void OnBotBehaviourVehicleKilled(EventId id, const EventInfo* info);
    void OnBotBehaviourVehicleLeft(EventId id, const EventInfo* info);
    void OnBotBehaviourBonusDestroyed(EventId id, const EventInfo* info);

    // --- Its vehicle
    VehicleController& ThisVehicle() const { return thisVehicle; }
    const TankData& VehicleData() const;
    float WeaponReloadingProgress() const; ///< 1: ready
    void ReloadWeapons();
    void TakeBonus(BonusType type, int amount);

    // --- Consumables
    static bool CanStartUsingConsumable();
    void CheckForUseConsumable(ConsumableEffectType type);
    /// Another enemy than its target has come into its sight.
    void OnTargetAimed();
    void OnBotTakesDamage(EventId id, const EventInfo* info);

    // --- Whom it fights
    VehicleController* Target() const;
    void SetTarget(VehicleController* value);
    /// Whether its target is in its sight and nearly straight ahead of the gun.
    bool BotTargetAimed() const;
    /// One that is very near becomes the target.
    VehicleController* GetClosestEnemyVehicle();
    VehicleController* FindWeakestEnemyVehicle() const;
    virtual bool IsWeaponReloaded();
    /// One pull of the trigger.
    virtual engine::Routine Fire() = 0;

    engine::Event<VehicleController*> TargetChanged;
    engine::Ref<VehicleController> ClosestEnemyVehicle;
    float StopSqrDistanceToOtherVehicles = 0;

    // --- Where it goes
    virtual BonusItem* GetClosestBonus();
    /// Sets out for a place near its target.
    void GetDirectionsToTarget();
    virtual void FindPositionToMove() = 0;
    virtual engine::Vector3 FindRandomPointNearPosition(const engine::Vector3& position, int radius) = 0;
    /// True when the path reaches `PositionToMove`.
    virtual bool FindPath() = 0;
    /// One step of steering along the path.
    virtual void Move(bool forwards) = 0;
    virtual void Move(float speed, float rotSpeed) = 0;
    /// Turns on the spot; true when it faces the corner.
    virtual bool RotateToWaypoint() = 0;

    engine::Vector3 PositionToMove{};
    int CurrentWaypoint = 0; ///< the corner of the path that it steers to
    engine::Vector3 CurrentWaypointPos{};
    engine::Ref<BonusItem> ClosestBonus;
    std::vector<engine::Ref<BonusItem>> inaccessibleBonuses; ///< no path led to them

    // --- States
    /// With `saveCurrentState` the present state is kept for later. Without, the state that was kept last is entered
    /// in place of `newState`, if there is one. Only the master changes states, and only while he has a vehicle.
    virtual void SetState(BotState& newState, bool saveCurrentState);
    bool IsIn(const BotState& state) const { return CurrentState == &state; }
    /// The first thing that every state does.
    virtual void OnStateChange() = 0;
    /// Null before the routines are started.
    RoutineController* Controller(BotRoutine routine) const;
    void ResetUpdatingRoutine(engine::Routine updater);

    BotState NormalState;
    BotState StuckState;
    BotState StopState;
    game::TakingBonusState TakingBonusState;
    BotState RevengeState;
    BotState OneShotKillState;
    BotState* CurrentState = &NormalState;

    // --- Character
    void SetBotBehaviour(std::shared_ptr<BotBehaviour> behaviour) { CurrentBehaviour = std::move(behaviour); }
    /// For a bot that changes its character every half minute.
    engine::Routine RandomlyChangingBehaviour();
    /// For a bot whose gun jams now and then: keeps `isWeaponReady`.
    engine::Routine FireLagging();

    BotBehaviours CreatedBehavior = BotBehaviours::Target;
    std::shared_ptr<BotBehaviour> CurrentBehaviour;
    std::shared_ptr<BotBehaviour> TargetBehaviour;
    std::shared_ptr<BotBehaviour> FighterBehaviour;
    std::shared_ptr<BotBehaviour> AgressorBehaviour;
    std::shared_ptr<BotBehaviour> TutorialBehaviour;

protected:
    virtual engine::Routine PathUpdating() = 0;
    virtual engine::Routine CheckingIfStuck() = 0;
    virtual engine::Routine FindingPosition() = 0;
    virtual engine::Routine Aiming();
    virtual engine::Routine Shooting();

    virtual engine::Routine NormalStateUpdating() = 0;
    virtual engine::Routine OneShotStateUpdating() = 0;
    virtual engine::Routine RevengeStateUpdating() = 0;
    virtual engine::Routine StopStateUpdating() = 0;
    virtual engine::Routine StuckStateUpdating() = 0;
    virtual engine::Routine TakingBonusStateUpdating() = 0;

    /// Runs `FindPath` when it is safe to.
    virtual void FindPathExecutor() = 0;
    virtual void CheckIfFireNeed();
    virtual void OnTargetChanged(VehicleController* /*newTarget*/) {}

    /// A fighter who has his target in sight holds his course for a moment.
    void StopIfFighterAims();
    /// The next place for when it is not after a bonus.
    engine::Vector3 ChoosePosition();
    void GiveUpBonus();
    /// Draws another one in place of a goal that is not a number.
    void MendPositionToMove();
    /// The middle of the other team.
    engine::Vector3 OpposingEpicenter() const;

    engine::Vector3 OwnPosition() const { return Object().Position(); }
    float SqrDistanceTo(const engine::Vector3& position) const;

    float stuckTime = 0; ///< seconds between two looks whether it is stuck
    float botXAxisControl = 0;
    float botYAxisControl = 0;
    float botXAxisAltControl = 0;
    float botYAxisAltControl = 0;
    bool botFireButtonPressed = false;
    bool isWeaponReady = true;

private:
    static void Install(engine::SceneObject& vehicle, std::unique_ptr<BotAI> ai, const engine::Callbacks& callbacks);
    std::shared_ptr<BotBehaviour> BehaviourOf(BotBehaviours kind) const;

    engine::Routine GettingClosestVehicle();
    engine::Routine GettingClosestBonus();
    engine::Routine FindingOneShotEnemyVehicle();
    engine::Routine FindingTarget();
    engine::Routine CheckForUseBoostSpeed();
    bool IsLivingEnemy(const VehicleController* vehicle) const;
    bool CheckIfHumanTargetPreference(const VehicleController& vehicle) const;
    template <class Measure>
    VehicleController* FindEnemyWithLeast(const Measure& measure) const;
    VehicleController* FindOneShotVictim() const;
    bool IsChasing() const;

    VehicleController& thisVehicle;
    engine::Ref<VehicleController> target;
    std::vector<BotState*> botStateStack;
    std::array<std::shared_ptr<RoutineController>, BOT_ROUTINE_COUNT> controllers;
    engine::RoutineHandle updatingRoutine;
    int stateChanges = 0;
    double lastDamageTime = 0;
    int lastAttackerId = -1; ///< the first one since a pause in the hits
    engine::RoutineHandle checkingBoostSpeed;
};

} // namespace game
