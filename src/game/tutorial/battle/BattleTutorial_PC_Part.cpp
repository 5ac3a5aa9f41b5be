/*
 * Adds pictures of keys to the tutorial's messages. Teach() runs a lesson from message to pictures
 * to practice, and HideTutorMessage() then clears what it showed. In between, the frame behind the
 * text is widened for the picture, and its first width is put back at the end.
 */
#include "game/tutorial/battle/BattleTutorial_PC_Part.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/ui/layout/StretchImageByText.h"

namespace game {

using namespace engine;

void BattleTutorial_PC_Part::OnStarted() {
    // Kept before Align() first adds to it, as HideTutorMessage() restores this value.
    if (imageStretcher) defaultAddToTextLength = imageStretcher->addToTextLength;
}

void BattleTutorial_PC_Part::Show(Ui2dSprite& sprite, std::string_view spriteName) {
    sprite.SetSprite(spriteName);
    // The sprite's children are named after pictures; just those of the current one stay on.
    for (SceneObject* letters : sprite.Object().Children()) letters->SetActive(letters->name == spriteName);
    sprite.Object().SetActive(true);
}

void BattleTutorial_PC_Part::SetBtnsSprite(Ui2dSprite& sprite, std::string_view spriteName) {
    Show(sprite, spriteName);
    if (imageStretcher) Align(*spr, *battleTutorial->lblTutorMessage, *imageStretcher, sprXPadding);
}

void BattleTutorial_PC_Part::Align(Ui2dSprite& picture, Ui2dTextMesh& label, StretchImageByText& frame, float padding) {
    const float textWidth = label.EstimateBounds(label.text).Size().x;
    const float halfWidth = picture.Object().IsSwitchedOn() ? picture.LocalBounds().Size().x / 2 : 0;
    // With a text 300 wide, a picture 80 wide and a padding of 20, the picture's centre lies at 20
    // + 300 + 40 = 360, and the frame grows by 40 + 10 = 50. A hidden picture counts as 0 wide.
    picture.Object().SetLocalPosition({padding + textWidth + halfWidth, 0, 0});
    frame.addToTextLength += halfWidth + padding / 2;
    frame.StretchImage();
}

Routine BattleTutorial_PC_Part::HideTutorMessage() {
    const auto hiding = battleTutorial->Start(battleTutorial->HideTutorMessage());
    co_yield Until(hiding);
    // Pictures and frame change only after the panel has left, so the player doesn't see them
    // jump.
    spr->Object().SetActive(false);
    sprAlt->Object().SetActive(false);
    if (imageStretcher) imageStretcher->addToTextLength = defaultAddToTextLength;
}

Routine BattleTutorial_PC_Part::Teach(KeyLesson what, Routine practice) {
    const Ref tutorial = battleTutorial;
    BattleTutorial::SetCurrentBattleLesson(what.lesson);
    auto step = tutorial->Start(tutorial->ShowTutorMessage(what.message, what.voice));
    co_yield Until(step);
    if (!what.picture.empty()) SetBtnsSprite(what.picture);
    if (!what.altPicture.empty()) SetBtnsSprite(*sprAlt, what.altPicture);
    step = tutorial->Start(tutorial->OneAfterAnother(std::move(practice), HideTutorMessage()));
    co_yield Until(step);
}

Routine BattleTutorial_PC_Part::MoveLesson() {
    return Teach({BattleLessons::move, battleTutorial->KeyMove(), VoiceEventKey::TankMoveLessonButtons, "arrowBtns"},
                 battleTutorial->PractiseMoving());
}

} // namespace game
