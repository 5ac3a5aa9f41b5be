/*
 * Gives the helicopter lessons key messages and a picture of the keys, and reuses the practice
 * routines of the touch version. WithPicture puts the picture up as a lesson's practice starts,
 * and HideTutorMessage takes it down with the message. Between the two, the message's frame is
 * fitted to text and picture together.
 */
#include "game/tutorial/kinds/BattleTutorialHelicopters_PC.h"

#include "engine/input/DeviceInput.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/tutorial/battle/BattleTutorial_PC_Part.h"
#include "game/ui/layout/StretchImageByText.h"

namespace game {

using namespace engine;

// Kept before a picture is aligned, so that HideTutorMessage can bring the frame back to it.
void BattleTutorialHelicopters_PC::OnStarted() { defaultAddToTextLength = imageStretcher->addToTextLength; }

void BattleTutorialHelicopters_PC::OnFrame() {
    if (DeviceInput::KeyDown(Key::A)) imageStretcher->StretchImage();
}

Routine BattleTutorialHelicopters_PC::MoveLesson() {
    return Lesson(BattleLessons::move, KeyMove(), VoiceEventKey::HelicopterMoveLessonButtons,
                  WithPicture("arrowBtns", PractiseMoving()));
}

Routine BattleTutorialHelicopters_PC::UpDownLesson() {
    // With false no control on the screen blinks, as the picture shows the keys instead.
    return Lesson(BattleLessons::upDown, KeyUpDown(), VoiceEventKey::HelicopterUpDownLessonButtons,
                  WithPicture("wasdBtns", PractiseClimbing(false)));
}

Routine BattleTutorialHelicopters_PC::FireLesson() {
    return Lesson(BattleLessons::fire, KeyFire(), VoiceEventKey::FireLessonButtons,
                  WithPicture("spaceBtn", CheckIfFireLessonIsDone()));
}

Routine BattleTutorialHelicopters_PC::UsingDefenceLesson() {
    return Lesson(BattleLessons::useDefense, KeyUseDefense(), VoiceEventKey::UsingDefenceLessonButtons,
                  WithPicture("enterBtn", PractiseDefence()));
}

// The picture is set inside the routine and not where it is built, since Lessons builds all
// lessons beforehand and the last picture would win.
Routine BattleTutorialHelicopters_PC::WithPicture(std::string spriteName, Routine practice) {
    SetBtnsSprite(spriteName);
    const auto step = Start(std::move(practice));
    co_yield Until(step);
}

void BattleTutorialHelicopters_PC::SetBtnsSprite(std::string_view spriteName) {
    BattleTutorial_PC_Part::Show(*spr, spriteName);
    // Comes after Show, so the alignment works with the new picture.
    BattleTutorial_PC_Part::Align(*spr, *lblTutorMessage, *imageStretcher, sprXPadding);
}

Routine BattleTutorialHelicopters_PC::HideTutorMessage() {
    const auto hiding = Start(BattleTutorial::HideTutorMessage());
    // The picture stays until the message has finished hiding. Resetting the length then keeps a
    // later message without a picture from getting a frame with room for one.
    co_yield Until(hiding);
    spr->Object().SetActive(false);
    imageStretcher->addToTextLength = defaultAddToTextLength;
}

} // namespace game
