#pragma once
#include <stdexcept>
#include <string>

#include "engine/content/Describe.h"
#include "engine/core/Routine.h"
#include "game/tutorial/battle/BattleTutorial.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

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
    /// Shows a picture of keys with what is written on them: the sprite's child of the picture's name.
    static void Show(engine::Ui2dSprite& sprite, std::string_view spriteName);
    /// Puts the picture behind the label's text. Each call widens the frame by half of it.
    static void Align(engine::Ui2dSprite& picture, engine::Ui2dTextMesh& label, StretchImageByText& frame,
                      float padding);

    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(BattleTutorial_PC_Part, (engine::Component),
                         (battleTutorial, imageStretcher, spr, sprAlt, sprXPadding), (), ())

protected:
    struct KeyLesson {
        BattleLessons lesson;
        std::string message;
        VoiceEventKey voice;
        std::string picture{}; ///< for `spr`; empty: none
        std::string altPicture{};
    };

    /// Throws when it serves the tutorial of another vehicle.
    template <class Tutorial>
    Tutorial& Served() const {
        auto* tutorial = dynamic_cast<Tutorial*>(battleTutorial.Get());
        if (!tutorial) throw std::runtime_error("The keyboard lessons belong to the tutorial of another vehicle");
        return *tutorial;
    }
    /// The message, after its delay the pictures, and both stay until `practice` has ended.
    engine::Routine Teach(KeyLesson what, engine::Routine practice);
    virtual std::string KeyFire() const { return "tutorialMessageKey_9"; }
    virtual engine::Routine MoveLesson();
    /// With its pictures.
    virtual engine::Routine HideTutorMessage();
    void SetBtnsSprite(std::string_view spriteName) { SetBtnsSprite(*spr, spriteName); }
    void SetBtnsSprite(engine::Ui2dSprite& sprite, std::string_view spriteName);

private:
    float defaultAddToTextLength = 0;
};

} // namespace game
