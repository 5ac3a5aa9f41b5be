#include "game/tutorial/battle/BattleTutorial_PC_Part.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/tutorial/battle/BattleTutorial.h"
#include "game/ui/layout/StretchImageByText.h"

namespace game {

using namespace engine;

void BattleTutorial_PC_Part::OnStarted() {
    if (imageStretcher) defaultAddToTextLength = imageStretcher->addToTextLength;
}

void BattleTutorial_PC_Part::SetBtnsSprite(Ui2dSprite& sprite, std::string_view spriteName) {
    sprite.Object().SetActive(true);
    sprite.SetSprite(spriteName);
    Align(battleTutorial->lblTutorMessage->text);
}

void BattleTutorial_PC_Part::Align(const std::string& tutorMessage) {
    if (!imageStretcher) return;
    const float textWidth = battleTutorial->lblTutorMessage->EstimateBounds(tutorMessage).Size().x;
    const float halfWidth = spr->Object().IsSwitchedOn() ? spr->LocalBounds().Size().x / 2 : 0;
    spr->Object().SetLocalPosition({sprXPadding + textWidth + halfWidth, 0, 0});
    imageStretcher->addToTextLength += halfWidth + sprXPadding / 2;
    imageStretcher->StretchImage();
}

Routine BattleTutorial_PC_Part::HideTutorMessage() {
    const auto hiding = battleTutorial->Start(battleTutorial->HideTutorMessage());
    co_yield Until(hiding);
    spr->Object().SetActive(false);
    sprAlt->Object().SetActive(false);
    if (imageStretcher) imageStretcher->addToTextLength = defaultAddToTextLength;
}

Routine BattleTutorial_PC_Part::MoveLesson() {
    const Ref tutorial = battleTutorial;
    BattleTutorial::SetCurrentBattleLesson(BattleLessons::move);
    auto step = tutorial->Start(tutorial->ShowTutorMessage(tutorial->KeyMove(), VoiceEventKey::TankMoveLessonButtons));
    co_yield Until(step);
    SetBtnsSprite("arrowBtns");
    BattleTutorial::SwitchMoveJoystickOn();
    step = tutorial->Start(tutorial->OneAfterAnother(tutorial->CheckIfMoveLessonIsDone(), HideTutorMessage()));
    co_yield Until(step);
}

} // namespace game
