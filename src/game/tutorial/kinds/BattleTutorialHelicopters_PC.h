#pragma once
#include "game/tutorial/kinds/BattleTutorialHelicopters.h"

namespace game {

class StretchImageByText;

/// The helicopter's lessons for keys. It is a tutorial of its own and has no keyboard part, so its template stands
/// beside the one for touch.
class BattleTutorialHelicopters_PC : public BattleTutorialHelicopters {
public:
    engine::Ref<StretchImageByText> imageStretcher = engine::needed; ///< of the message's frame
    engine::Ref<engine::Ui2dSprite> spr = engine::needed;            ///< is put behind the text
    float sprXPadding = 20;

    std::string KeyMove() const override { return "tutorialMessageKey_6"; }
    std::string KeyUpDown() const override { return "tutorialMessageKey_7"; }
    std::string KeyFire() const override { return "tutorialMessageKey_9"; }
    std::string KeyUseDefense() const override { return "tutorialMessageKey_10"; }

    Routine HideTutorMessage() override;
    Routine MoveLesson() override;
    Routine UpDownLesson() override;
    Routine FireLesson() override;
    Routine UsingDefenceLesson() override;
    void SetBtnsSprite(std::string_view spriteName);

    void OnStarted() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(BattleTutorialHelicopters_PC, (BattleTutorialHelicopters), (imageStretcher, spr, sprXPadding),
                         (), ())

private:
    Routine WithPicture(std::string spriteName, Routine practice);

    float defaultAddToTextLength = 0;
};

} // namespace game
