/*
 * Replaces the fire and kill lessons of the flight tutorial for aeroplanes. MissileDrill places
 * the player and a bot in line, takes the steering away, waits for a launch in the battle
 * statistics and then gives the controls back; the touch and the key lessons share it.
 * KillEnemiesLesson brings in a further bot and runs the search for the closest enemy beside the
 * practice. Bots are created in the background, so the drill polls the battle's list of vehicles
 * until one appears.
 */
#include "game/tutorial/kinds/BattleTutorialAircrafts.h"

#include "engine/core/App.h"
#include "engine/core/Log.h"
#include "engine/math/Rotations.h"
#include "game/battle/bots/BotDispatcher.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/net/TankData.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/MiscTools.h"
#include "game/vehicles/flight/FlightController.h"

namespace game {

using namespace engine;

Routine BattleTutorialAircrafts::FireLesson() {
    return Lesson(BattleLessons::fire, KeyFire(), VoiceEventKey::AircraftMissileLessonTouch, MissileDrill(true));
}

Routine BattleTutorialAircrafts::MissileDrill(bool isByTouch) {
    const Ref own = dynamic_cast<FlightController*>(BattleController::MyVehicle());
    // Ends at once, with nothing reported, if the player's vehicle is not one that a
    // FlightController drives.
    if (!own) co_return;
    own->data->attack = 0;
    const Ref point = GetFireLessonSpawnPoint();
    const Ref<SceneObject> start = point ? point.Get() : &own->Object();
    own->MakeRespawn(start->Position(), start->Rotation(), true);
    co_yield NextFrame;

    SwitchSteering(false, isByTouch);
    GiveFireButton();
    CreateBot();
    // CreateBot merely starts a task, so the bot turns up some frames later.
    do co_yield NextFrame;
    while (!GetFirstBot() || !GetFirstBot()->IsInitialized()); // it refuses a respawn during its set-up

    const Ref bot = dynamic_cast<FlightController*>(GetFirstBot());
    const Vector3 ahead = own->Object().Forward();
    // Twice the full armour leaves a margin for a single hit: against a bot of 1000 the missile
    // gets 2000.
    own->data->rocketAttack = 2 * bot->MaxArmor();
    bot->MakeRespawn(own->Object().Position() + ahead * DRILL_DISTANCE, LookRotation(ahead), true);
    // With a least speed of 100 for the player the bot gets 107, so at their least speeds the
    // player does not run into it.
    bot->minSpeed = own->minSpeed * DRILL_BOT_SPEED;
    while (BattleStatisticsManager::BattleStats["Shoots_SACLOS"] < goalShoots) co_yield NextFrame;
    co_yield Seconds(SECONDS_AFTER_LAUNCH);

    SwitchSteering(true, isByTouch);
    own->MakeRespawn(true);
    // The bot may be destroyed or gone by now. One that survived with at least 1 of armour is
    // respawned, a dead one is left alone.
    if (bot && bot->Armor() >= 1) bot->MakeRespawn(false);
    ReportAccomplished(BattleLessons::fire);
}

Routine BattleTutorialAircrafts::KillEnemiesLesson() {
    CreateBot();
    co_yield NextFrame;
    enemyFindingRoutine = Start(GetClosestEnemy());
    const auto lesson = Start(
        Lesson(BattleLessons::killEnemies, KeyKillEnemies(), VoiceEventKey::KillEnemiesLesson, PractiseFighting()));
    co_yield Until(lesson);
}

Routine BattleTutorialAircrafts::PractiseFighting() {
    GiveFireButton();
    const auto goal = Start(PointAtEnemies());
    co_yield Until(goal);
}

// By keys, switching on touches no sprites at all: just the joysticks and the throttle themselves
// work again.
void BattleTutorialAircrafts::SwitchSteering(bool on, bool isByTouch) {
    using Groups = GUIControlSpriteGroups;
    if (isByTouch || !on) Groups::SetActiveSpriteGroups(Groups::ThrottleLevelSprites(), on);
    if (isByTouch) Groups::SetActiveSpriteGroups(Groups::MoveJoystickSprites(), on);
    SwitchAllJoysticks(on);
    SwitchThrottle(on);
}

void BattleTutorialAircrafts::GiveFireButton() {
    GUIControlSpriteGroups::SetActiveSpriteGroups(GUIControlSpriteGroups::PrimaryFireBtnSprites(), true);
    GiveGuns();
}

void BattleTutorialAircrafts::CreateBot() {
    if (BotDispatcher* bots = BotDispatcher::Instance()) StartTask(bots->CreateBotForCurrentProject());
}

// Takes the first bot in the order of the list, not the nearest, and passes over empty entries.
VehicleController* BattleTutorialAircrafts::GetFirstBot() {
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (vehicle && vehicle->IsBot()) return vehicle.Get();
    }
    return nullptr;
}

// Null is a valid answer: MissileDrill then starts from the place of the aeroplane itself.
SceneObject* BattleTutorialAircrafts::GetFireLessonSpawnPoint() const {
    const SceneObject* points = HomeApp().Find("SpawnPoints_Tutorial");
    if (!points || points->ChildCount() == 0) {
        Log::Error("The map has no SpawnPoints_Tutorial: the missile drill starts where the aeroplane is");
        return nullptr;
    }
    return points->Children()[MiscTools::random->Range(0, points->ChildCount() - 1)];
}

} // namespace game
