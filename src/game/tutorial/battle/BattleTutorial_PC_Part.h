#pragma once
#include <string>

#include "engine/content/Describe.h"
#include "engine/core/Routine.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

class BattleTutorial;
class StretchImageByText;

/// The lessons for keys and mouse. They use the tutorial's panel and goals, run on its component, and show pictures of
/// the keys beside the message.
class BattleTutorial_PC_Part : public engine::Component {
public:
    engine::Ref<BattleTutorial> battleTutorial = engine::needed;
    engine::Ref<StretchImageByText> imageStretcher;          ///< of the message's frame
    engine::Ref<engine::Ui2dSprite> spr = engine::needed;    ///< is put behind the text
    engine::Ref<engine::Ui2dSprite> sprAlt = engine::needed; ///< stays where content has it
    float sprXPadding = 20;

    virtual engine::Routine Lessons() = 0;

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(BattleTutorial_PC_Part, (engine::Component),
                         (battleTutorial, imageStretcher, spr, sprAlt, sprXPadding), (), ())

protected:
    virtual std::string KeyFire() const { return "tutorialMessageKey_9"; }
    virtual engine::Routine MoveLesson();
    /// With its pictures.
    virtual engine::Routine HideTutorMessage();
    void SetBtnsSprite(std::string_view spriteName) { SetBtnsSprite(*spr, spriteName); }
    void SetBtnsSprite(engine::Ui2dSprite& sprite, std::string_view spriteName);

private:
    /// Each call widens the frame by half of the first picture.
    void Align(const std::string& tutorMessage);

    float defaultAddToTextLength = 0;
};

} // namespace game
