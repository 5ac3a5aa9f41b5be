/*
 * Holds the states of a drone and the rules for passing between them. Each state acts on the drone
 * through `IBattleTurret` and asks the controller for the next state, often from within its own
 * `OnEnter`, so one call may pass through several states. The owner's client runs the loop of
 * searching, attacking and waiting, while other clients stay in a single state that follows the
 * announced target. The offline state is entered from outside by `SwitchOff()` and has no way out.
 */
#include "game/weapons/drones/BattleTurretStatesController.h"

#include "engine/core/Time.h"
#include "engine/physics/Physics.h"
#include "engine/random/Random.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/time/RepeatingOptimizer.h"
#include "game/core/time/UnscaledTimer.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/drones/IBattleTurret.h"

namespace game {

using namespace engine;

namespace {

class BaseBattleTurretState : public IState {
public:
    struct Context {
        IStateMachineController<BattleTurretStates>& controller;
        IBattleTurret& turret;
    };
    explicit BaseBattleTurretState(const Context& context) : controller(context.controller), turret(context.turret) {}

    void OnEnter(IState*) override {}
    void OnExit(IState*) override {}

protected:
    /// Turns to the target, and fires when it looks at it and has reloaded.
    void Engage(RepeatingOptimizer& reloader) {
        // The target is not tested here, so callers must have had true from
        // `HasAccessibleTarget()` in the same update.
        const VehicleController& target = *turret.Target();
        // The reloader is asked only once the aim is right, so a volley that is ready is not used
        // up while the drone is still turning.
        if (!turret.RotateToPoint(TurretPointOf(target)) || !reloader.AskPermission()) return;
        turret.Attack(glm::distance(turret.TurretTransform().Position(), target.Object().Position()));
    }

    IStateMachineController<BattleTurretStates>& controller;
    IBattleTurret& turret;
};

class BattleTurretAppearing : public BaseBattleTurretState {
public:
    using BaseBattleTurretState::BaseBattleTurretState;
    std::string Name() const override { return "Appearing"; }

    void OnEnter(IState*) override { turret.RunAppearingRoutine(); }
    void UpdateState() override {
        if (!turret.IsAppeard()) return;
        // Only the owner's client may choose targets; everyone else's copy waits for its
        // announcements.
        controller.SetState(turret.NetworkViewIsMine() ? BattleTurretStates::SearchingId
                                                       : BattleTurretStates::CloneRegularId);
    }
};

class BattleTurretSearching : public BaseBattleTurretState {
public:
    BattleTurretSearching(const Context& context, float period) : BaseBattleTurretState(context), repeater(period) {}
    std::string Name() const override { return "SearchingTarget"; }

    // Clearing the target is announced too, so the copies stop firing as well. The direct update
    // makes the first search at once, without waiting for the next frame.
    void OnEnter(IState*) override {
        turret.SetTarget(nullptr);
        repeater.Reset(0, 0);
        UpdateState();
    }
    void UpdateState() override {
        turret.ReturnToNormalRotation();
        VehicleController* found = repeater.AskPermission() ? turret.ChooseTarget() : nullptr;
        if (!found) return;
        // The target is set only by the remote call. If that has not arrived when the attack
        // begins, the attack state passes to waiting, which returns to the attack as soon as the
        // target is there.
        turret.SetTarget(found);
        controller.SetState(BattleTurretStates::AttackId);
    }

private:
    RepeatingOptimizer repeater;
};

class BattleTurretAttack : public BaseBattleTurretState {
public:
    BattleTurretAttack(const Context& context, float reloadTime)
        : BaseBattleTurretState(context), reloader(reloadTime) {}
    std::string Name() const override { return "Attack"; }

    // The first update checks the sight of the target immediately. If it changes the state,
    // control still comes back here, and the last line only touches this state's own timer.
    void OnEnter(IState*) override {
        visibilityRefresher.Reset(0, 0);
        UpdateState();
        visibilityRefresher.Reset(Random::Range(0.0f, 0.15f), 0); // several drones look in different frames
    }
    void UpdateState() override {
        // This cheap test runs every frame, while the check of radius and sight runs only when the
        // refresher allows it. A target that is lost here may come back, so the drone waits for it
        // for a while.
        if (!turret.HasAccessibleTarget()) {
            controller.SetState(BattleTurretStates::WaitingTargetId);
        } else if (visibilityRefresher.AskPermission() && !turret.CanCatch(turret.Target())) {
            // The target is alive but too far away or hidden, so the drone looks for another one
            // without waiting.
            controller.SetState(BattleTurretStates::SearchingId);
        } else {
            Engage(reloader);
        }
    }

private:
    // Not reset on entry, so changing targets does not shorten the reload.
    RepeatingOptimizer reloader;
    RepeatingOptimizer visibilityRefresher{0.25f};
};

class BattleTurretWaitTarget : public BaseBattleTurretState {
public:
    BattleTurretWaitTarget(const Context& context, float period) : BaseBattleTurretState(context), timer(period) {}
    std::string Name() const override { return "WaitingTarget"; }

    // The wait starts afresh on each entry, and the time from an earlier wait does not count.
    void OnEnter(IState*) override { timer.Start(); }
    void UpdateState() override {
        if (turret.HasAccessibleTarget()) {
            controller.SetState(BattleTurretStates::AttackId);
        } else if (timer.IsTimeElapsed()) {
            controller.SetState(BattleTurretStates::SearchingId);
        }
    }

private:
    UnscaledTimer timer;
};

// Never changes the state or the target by itself. It does not check radius or sight either, but
// relies on the owner's client to announce a new target or none.
class BattleTurretCloneRegular : public BaseBattleTurretState {
public:
    BattleTurretCloneRegular(const Context& context, float reloadTime)
        : BaseBattleTurretState(context), reloader(reloadTime) {}
    std::string Name() const override { return "CloneRegular"; }

    void OnEnter(IState*) override { UpdateState(); }
    void UpdateState() override {
        if (turret.HasAccessibleTarget()) {
            Engage(reloader);
        } else {
            turret.ReturnToNormalRotation();
        }
    }

private:
    // Each client times its volleys with its own reloader; the shots are not triggered by the
    // owner's announcement.
    RepeatingOptimizer reloader;
};

class BattleTurretOffline : public BaseBattleTurretState {
public:
    using BaseBattleTurretState::BaseBattleTurretState;
    std::string Name() const override { return "Offline"; }

    void OnEnter(IState*) override {
        constexpr float LONGEST_FALL = 20;
        const Vector3 position = turret.TurretTransform().Position();
        const auto ground = Physics::RayCast(position, -UP, LONGEST_FALL, BattleController::HitMask());
        // Without ground in reach the drone still gets an end to its fall: from a height of 30 it
        // comes down to 10 and dies there.
        groundPosition = ground ? ground->point : position - UP * LONGEST_FALL;
        fallingRotEuler = Random::UnitVector();
        // The routines must end before the fall, or hovering would go on moving the body.
        turret.StopAllRoutine();
        AudioDispatcher::PlayClipAtPosition(turret.DisablingSound(), turret.TurretTransform());
    }
    void UpdateState() override {
        constexpr float TUMBLE = 10; // degrees for each metre
        SceneObject& body = turret.TurretTransform();
        // The speed grows after the step, so the first step is zero. With an acceleration of 10
        // and frames of 0.02 s, the second step is 0.2 * 0.02 = 0.004 m and turns the body by 0.04
        // degrees.
        const float step = fallingSpeed * Time::Delta();
        body.SetPosition(MoveTowards(body.Position(), groundPosition, step));
        body.Rotate(fallingRotEuler * (step * TUMBLE), Transform::Axes::World);
        fallingSpeed += turret.FallingAcceleration() * Time::Delta();
        // Death waits until the body has reached the point found on entry; a drone already lying
        // there dies in its first update.
        if (!NearlyEqual(body.Position(), groundPosition)) return;
        AudioDispatcher::Stop(turret.DisablingSound());
        turret.Death();
    }

private:
    Vector3 fallingRotEuler{0};
    Vector3 groundPosition{0};
    float fallingSpeed = 0;
};

} // namespace

BattleTurretStatesController::BattleTurretStatesController(IBattleTurret& turret,
                                                           std::unique_ptr<IStateMachine> machine, float reloadTime,
                                                           float targetSearchPeriod, float waitingTargetPeriod)
    : stateMachine(std::move(machine)) {
    using enum BattleTurretStates;
    // The states only store these references while they are built. None may call the controller
    // yet, since its machine has no states before the last line.
    const BaseBattleTurretState::Context context{*this, turret};
    IStateMachine::States states;
    const auto add = [&](BattleTurretStates id, std::unique_ptr<IState> state) {
        // The key is the number of the enum value, the same cast that `SetState()` makes. An id
        // without an entry here would make the machine throw.
        states[static_cast<int>(id)] = std::move(state);
    };
    add(AppearingId, std::make_unique<BattleTurretAppearing>(context));
    add(SearchingId, std::make_unique<BattleTurretSearching>(context, targetSearchPeriod));
    add(AttackId, std::make_unique<BattleTurretAttack>(context, reloadTime));
    add(WaitingTargetId, std::make_unique<BattleTurretWaitTarget>(context, waitingTargetPeriod));
    add(CloneRegularId, std::make_unique<BattleTurretCloneRegular>(context, reloadTime));
    add(OfflineId, std::make_unique<BattleTurretOffline>(context));
    stateMachine->InitiateStateMachine(std::move(states));
}

} // namespace game
