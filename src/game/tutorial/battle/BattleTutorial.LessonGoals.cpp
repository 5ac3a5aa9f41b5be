/*
 * Implements battle lessons as routines that explain a task, watch the battle until its goal is
 * met and report the lesson as accomplished. Goals are checked by polling, against positions,
 * counters or flags that other methods set. For bonuses and enemies a second routine searches for
 * the nearest target at intervals, while the lesson's own routine keeps the arrow on whatever was
 * found last; the two share the target through a member.
 */
#include "game/tutorial/battle/BattleTutorial.h"

#include <limits>

#include "engine/math/Rotations.h"
#include "game/battle/bonuses/BonusDispatcher.h"
#include "game/battle/bonuses/BonusItem.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/ComponentExtensions.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

// Sets both the number of bots requested and the number of kills that ends the lesson, so the two
// stay in step.
constexpr int GOAL_BOT_KILLS = 2;

/// Of those that it is shown, the one nearest to the player's vehicle.
template <class T>
struct NearestToPlayer {
    T* found = nullptr;
    float distance = std::numeric_limits<float>::max();

    // Without a vehicle of the player's nothing is taken and found stays null. The comparison is
    // strict, so the first of equally near candidates wins: distances of 30, 12 and 12 leave the
    // second one.
    void Consider(T& candidate) {
        const VehicleController* own = BattleController::MyVehicle();
        if (!own) return;
        const float away = glm::distance(candidate.Object().Position(), own->Object().Position());
        if (away < distance) *this = {&candidate, away};
    }
};

} // namespace

Routine BattleTutorial::GreetingsCommander() {
    auto step = Start(ShowTutorMessage(KeyGreetings(), VoiceEventKey::GreetingsComander));
    co_yield Until(step);
    co_yield Seconds(1);
    step = Start(HideTutorMessage());
    co_yield Until(step);
    ReportAccomplished(BattleLessons::greetings);
}

Routine BattleTutorial::ShowReminder() {
    auto step = Start(ShowTutorMessage(KeyReminder(), KeyVoiceReminder()));
    co_yield Until(step);
    co_yield Seconds(10);
    step = Start(HideTutorMessage());
    co_yield Until(step);
    co_yield Seconds(PanelSeconds());
}

// --- Moving

Routine BattleTutorial::MoveLesson() {
    return Lesson(BattleLessons::move, KeyMove(), VoiceEventKey::TankMoveLessonJoystick,
                  WithBlinking(GUIControlSpriteGroups::MoveJoystickSprites(), PractiseMoving()));
}

Routine BattleTutorial::PractiseMoving() {
    SwitchJoystickOn(0);
    const auto goal = Start(CheckIfMoveLessonIsDone());
    co_yield Until(goal);
}

Routine BattleTutorial::CheckIfMoveLessonIsDone() {
    const Ref vehicle = BattleController::MyVehicle();
    // Without a vehicle the routine ends at once and doesn't report the lesson.
    if (!vehicle) co_return;
    Vector3 last = vehicle->Object().Position();
    for (float distance = 0; distance < goalDistanceMoveLesson;) {
        co_yield NextFrame;
        const Vector3 now = vehicle->Object().Position();
        // Adds up the path travelled over the ground, not the distance from the start: 5 forward
        // and 5 back count as 10. Height is left out, so falling or climbing alone adds nothing.
        distance += glm::length(Vector2(now.x - last.x, now.z - last.z));
        last = now;
    }
    EndBlinking(GUIControlSpriteGroups::MoveJoystickSprites());
    ReportAccomplished(BattleLessons::move);
}

// Measures against the turret's local rotation at the start, so turning its parent alone doesn't
// count. Swings don't add up either: with a goal of 30 degrees, 20 to the left and back again
// leave the lesson open.
Routine BattleTutorial::CheckIfTurretIsTurnedBy(float goalAngle) {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (!vehicle) co_return;
    const Ref turret = vehicle->Turret();
    const Quaternion start = turret->LocalRotation();
    while (Angle(turret->LocalRotation(), start) < goalAngle) co_yield NextFrame;
    ReportAccomplished(BattleLessons::turret);
}

// --- Picking up

Routine BattleTutorial::PickUpBonusLesson() {
    return Lesson(BattleLessons::pickUpBonus, KeyPickUpBonus(), VoiceEventKey::BonusPickUpLesson,
                  CheckIfPickUpBonusLessonIsDone());
}

Routine BattleTutorial::CheckIfPickUpBonusLessonIsDone() {
    const auto bonusFindingRoutine = Start(GetClosestBonus());
    Dispatcher::Subscribe(EventId::ItemTaken, On<&BattleTutorial::OnPickUpBonus>(this));
    SetUpArrow();
    while (!bonusLessonIsDone) {
        // The search routine sets closestBonus and the event handler sets the flag that ends the
        // loop; this loop only displays. While no bonus is known, the arrow has no target and the
        // mark is hidden.
        PointArrowAt(closestBonus ? &closestBonus->Object() : nullptr);
        bonusMark->SetActive(static_cast<bool>(closestBonus));
        if (closestBonus) bonusMark->SetPosition(closestBonus->Object().Position());
        co_yield NextPhysicsStep;
    }
    PointArrowAt(nullptr);
    bonusMark->SetActive(false);
    // The search ends by itself only when the bonus dispatcher is gone, so without this stop it
    // would go on after the lesson.
    bonusFindingRoutine.Stop();
    ReportAccomplished(BattleLessons::pickUpBonus);
    Dispatcher::Unsubscribe(EventId::ItemTaken, On<&BattleTutorial::OnPickUpBonus>(this));
}

void BattleTutorial::OnPickUpBonus(EventId /*id*/, const EventInfo* info) {
    // Items taken by other players raise the same event, so the id is compared before the lesson
    // counts as done.
    if (As<EventInfo_III>(info).int3 == BattleController::MyPlayerId()) bonusLessonIsDone = true;
}

Routine BattleTutorial::GetClosestBonus() {
    while (BonusDispatcher::HasInstance()) {
        NearestToPlayer<BonusItem> nearest;
        for (const auto& bonus : BonusDispatcher::Instance()->BonusItems()) {
            if (bonus && bonus->IsMapBonus()) nearest.Consider(*bonus);
        }
        // A search that finds nothing keeps the former bonus, unlike GetClosestEnemy, which clears
        // its target.
        if (nearest.found) closestBonus = nearest.found;
        co_yield Seconds(DIRECTION_CHECK_TIME);
    }
}

// --- Firing

Routine BattleTutorial::FireLesson() {
    return Lesson(BattleLessons::fire, KeyFire(), VoiceEventKey::FireLessonJoystick,
                  WithBlinking(GUIControlSpriteGroups::PrimaryFireBtnSprites(), CheckIfFireLessonIsDone()));
}

// The shot counter is compared as it stands, not from the start of the lesson, so shots that it
// already holds count towards the goal.
Routine BattleTutorial::CheckIfFireLessonIsDone() {
    GiveGuns();
    if (goalShoots == 0) co_yield Seconds(delayBetweenLessons); // only explains, with the keys that now show
    while (BattleStatisticsManager::BattleStats["Shoots"] < goalShoots) co_yield NextFrame;
    ReportAccomplished(BattleLessons::fire);
    EndBlinking(GUIControlSpriteGroups::PrimaryFireBtnSprites());
}

// --- Fighting

Routine BattleTutorial::KillEnemiesLesson() {
    SetCurrentBattleLesson(BattleLessons::killEnemies);
    auto step = Start(CreateBots());
    co_yield Until(step);
    // The handle is a member because the search is started here but stopped in PointAtEnemies.
    enemyFindingRoutine = Start(GetClosestEnemy());
    // The message stays up while the player fights: it is hidden only after PointAtEnemies has
    // returned, which takes until allBotsDead is set.
    step = Start(OneAfterAnother(ShowTutorMessage(KeyKillEnemies(), VoiceEventKey::KillEnemiesLesson), PointAtEnemies(),
                                 HideTutorMessage()));
    co_yield Until(step);
}

Routine BattleTutorial::PointAtEnemies() {
    SetUpArrow();
    while (!allBotsDead) {
        PointArrowAt(closestEnemy.Get());
        co_yield NextPhysicsStep;
    }
    PointArrowAt(nullptr);
    // GetClosestEnemy loops without an end of its own, so it has to be stopped from outside.
    enemyFindingRoutine.Stop();
    ReportAccomplished(BattleLessons::killEnemies);
}

Routine BattleTutorial::CreateBots() {
    constexpr int LONGEST_WAIT = 2; // seconds
    // Bots are requested strictly one after the other, the next only when the wait for the
    // previous one is over. Without a dispatcher the loop ends and no further bot is requested.
    for (int bot = 0; bot < GOAL_BOT_KILLS && BotDispatcher::HasInstance(); ++bot) {
        const auto creation = StartTask(BotDispatcher::Instance()->CreateBotForCurrentProject());
        const auto waiting = Start(ComponentExtensions::RunAsyncInRoutine(creation, LONGEST_WAIT));
        // Its failure is logged, but not taken over: the bot may still come, and the lesson can be skipped.
        while (!waiting.IsDone()) co_yield NextFrame;
    }
}

// Counts kills rather than surviving bots: the first gives 1 >= 2, which is false, and the second
// sets the flag that PointAtEnemies polls.
void BattleTutorial::CountBotKills() { allBotsDead = ++botKills >= GOAL_BOT_KILLS; }

Routine BattleTutorial::GetClosestEnemy() {
    while (true) {
        NearestToPlayer<VehicleController> nearest;
        for (const auto& [id, vehicle] : *BattleController::allVehicles) {
            if (vehicle && vehicle->IsAvailable() && !vehicle->IsMain()) nearest.Consider(*vehicle);
        }
        // Clears the target when no vehicle qualifies, so that the arrow doesn't stay on one that
        // is no longer available.
        closestEnemy = nearest.found ? &nearest.found->Object() : nullptr;
        co_yield Seconds(DIRECTION_CHECK_TIME);
    }
}

} // namespace game
