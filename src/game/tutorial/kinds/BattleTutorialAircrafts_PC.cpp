/*
 * Pairs the aeroplane's move, throttle and fire lessons with key messages, voices and key
 * pictures, while the practice itself comes from the served touch tutorial.
 */
#include "game/tutorial/kinds/BattleTutorialAircrafts_PC.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/tutorial/kinds/BattleTutorialAircrafts.h"

namespace game {

using namespace engine;

Routine BattleTutorialAircrafts_PC::MoveLesson() {
    return Teach({BattleLessons::move, KEY_MOVE, VoiceEventKey::FlightMoveLessonButtons, "arrowBtns"},
                 battleTutorial->PractiseMoving());
}

Routine BattleTutorialAircrafts_PC::ThrottleLesson() {
    auto& tutorial = Served<BattleTutorialAircrafts>();
    // The throttle on the screen blinks here too, and the check ends that blinking once the
    // distance is flown.
    return Teach(
        {BattleLessons::throttle, KEY_THROTTLE, VoiceEventKey::ThrottleLessonButtons, "", "wsBtns"},
        tutorial.WithBlinking(GUIControlSpriteGroups::ThrottleLevelSprites(), tutorial.CheckIfThrottleLessonIsDone()));
}

Routine BattleTutorialAircrafts_PC::FireLesson() {
    // The false tells the drill that the player steers by keys.
    return Teach({BattleLessons::fire, KeyFire(), VoiceEventKey::AircraftMissileLessonButtons, "", "spaceBtn"},
                 Served<BattleTutorialAircrafts>().MissileDrill(false));
}

} // namespace game
