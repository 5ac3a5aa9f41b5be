/*
 * Runs the flight lessons for keys by mixing two sources: the move, throttle and fire lessons are
 * its own, while the greeting, bonus, kill and reminder lessons come from the served tutorial. Its
 * own lessons give Teach a message, a voice and key pictures, and borrow the practice from the
 * tutorial.
 */
#include "game/tutorial/kinds/BattleTutorialFlights_PC.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "game/tutorial/kinds/BattleTutorialFlights.h"

namespace game {

using namespace engine;

Routine BattleTutorialFlights_PC::Lessons() {
    auto& tutorial = Served<BattleTutorialFlights>();
    // ThrottleLesson does not switch the throttle on itself here, unlike the touch version, so it
    // is wrapped.
    return tutorial.OneAfterAnother(tutorial.GreetingsCommander(), MoveLesson(),
                                    tutorial.WithThrottle(true, ThrottleLesson()), tutorial.PickUpBonusLesson(),
                                    FireLesson(), tutorial.KillEnemiesLesson(), tutorial.ShowReminder());
}

Routine BattleTutorialFlights_PC::MoveLesson() {
    return Teach({BattleLessons::move, KEY_MOVE, VoiceEventKey::FlightMoveLessonButtons, "arrowBtns", "AD_Btns"},
                 battleTutorial->PractiseMoving());
}

Routine BattleTutorialFlights_PC::ThrottleLesson() {
    return Teach({BattleLessons::throttle, KEY_THROTTLE, VoiceEventKey::ThrottleLessonButtons, "", "WS_Btns"},
                 Served<BattleTutorialFlights>().CheckIfThrottleLessonIsDone());
}

Routine BattleTutorialFlights_PC::FireLesson() {
    // The fire button on the screen blinks along with the picture of the key.
    return Teach({BattleLessons::fire, KeyFire(), VoiceEventKey::FireLessonJoystick, "", "spaceBtn"},
                 battleTutorial->WithBlinking(GUIControlSpriteGroups::PrimaryFireBtnSprites(),
                                              battleTutorial->CheckIfFireLessonIsDone()));
}

} // namespace game
