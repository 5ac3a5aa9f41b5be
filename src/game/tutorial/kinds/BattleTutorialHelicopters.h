#pragma once
#include "game/tutorial/battle/BattleTutorial.h"

namespace game {

/// The battle tutorial of helicopters: fly, climb, pick up, fire, release flares, win.
class BattleTutorialHelicopters : public BattleTutorial {
public:
    int goalIRCM = 1;                   ///< flares
    float goalDistanceUpDownLesson = 0; ///< metres, up and down together

    std::string KeyMove() const override { return "tutorialMessage_6"; }
    std::string KeyReminder() const override { return "tutorialMessage_12"; }
    VoiceEventKey KeyVoiceReminder() const override { return VoiceEventKey::HelicopterHealthbarLesson; }
    virtual std::string KeyUseDefense() const { return "tutorialMessage_10"; }

    void SetUpArrow() override { SetUpArrowOnFlightCamera(); }
    virtual Routine UpDownLesson();
    virtual Routine CheckIfUpDownLessonIsDone();
    virtual Routine UsingDefenceLesson();

    BOOST_DESCRIBE_CLASS(BattleTutorialHelicopters, (BattleTutorial), (goalIRCM, goalDistanceUpDownLesson), (), ())

protected:
    Routine Lessons() override;
    Routine PractiseClimbing(bool showsControl);
    Routine PractiseDefence();

private:
    Sprites verticalControl; ///< the one that blinks: the setting may change during the lesson
};

} // namespace game
