#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/content/Describe.h"
#include "engine/core/Routine.h"
#include "game/audio/VoiceEventKey.h"
#include "game/battle/ui/GUIControlSpriteGroups.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/Singleton.h"
#include "game/tutorial/BattleLessons.h"

namespace engine {
class ClipPlayer;
class Ui2dAnchor;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class BattleTutorial_PC_Part;
class BonusItem;
class SkipLessonButton;
class SpriteFromRes;

/// A new player's first battle, fought offline: a guide teaches one control after the other, and each stays off until
/// its lesson. A class for each kind of vehicle gives the order of the lessons; without a touch screen its keyboard
/// part does, if it has one.
class BattleTutorial : public engine::Component, public Singleton<BattleTutorial, SecondCopy::Replaces> {
public:
    using BattleLessons = game::BattleLessons;
    using Routine = engine::Routine;
    using Sprites = GUIControlSpriteGroups::Group;
    enum class AnimDirections { straight = 0, reversed = 1 }; ///< of the panel: coming, going
    enum class BlinkingMode { hard = 0, smooth = 1 };

    static constexpr float BLINKING_INTERVAL = 0.2f; ///< seconds
    static constexpr float FADING_INTERVAL = 0.7f;
    static constexpr float DIRECTION_CHECK_TIME = 1; ///< between two searches for the arrow's target
    static constexpr engine::Vector3 HIDE_OFFSET{0, 10'000, 0};

    /// Outlasts the battle.
    static BattleLessons CurrentBattleLesson() { return *currentBattleLesson; }
    static void SetCurrentBattleLesson(BattleLessons lesson);
    static void ReportAccomplished(BattleLessons lesson);
    static bool IsCompleted();
    static engine::Vector3 ArrowPosition();          ///< below the battle's camera
    static void SwitchJoystickOn(std::size_t index); ///< 0 is the one that moves; a missing one is passed over
    static void SwitchAllJoysticks(bool on);
    static void GiveGuns(); ///< and their sight

    float goalDistanceMoveLesson = 0; ///< metres
    int goalShoots = 0;
    float delayBetweenLessons = 2; ///< seconds for which a new message stands before its lesson goes on
    std::vector<engine::Ref<engine::Ui2dAnchor>> anchors;
    engine::Ref<engine::SceneObject> arrow = engine::needed;
    engine::Ref<engine::SceneObject> bonusMark =
        engine::needed; ///< towers over the bonus, which the own vehicle can hide
    engine::Ref<engine::ClipPlayer> emersion = engine::needed;          ///< its one clip brings the panel in
    engine::Ref<engine::Ui2dTextMesh> lblTutorMessage = engine::needed; ///< its parent is the panel
    engine::Ref<SkipLessonButton> skipLessonButton;
    engine::Ref<BattleTutorial_PC_Part> battleTutorialPCPart;
    engine::Ref<SpriteFromRes> mainCharacterTexture;

    bool TutorMessageVisible = false;

    void Skip();

    // --- Keys of the messages
    virtual std::string KeyGreetings() const { return "tutorialMessage_5"; }
    virtual std::string KeyMove() const { return "tutorialMessage_86"; }
    virtual std::string KeyTurret() const { return "tutorialMessage_87"; }
    virtual std::string KeyUpDown() const { return "tutorialMessage_7"; }
    virtual std::string KeyPickUpBonus() const { return "tutorialMessage_8"; }
    virtual std::string KeyFire() const { return "tutorialMessage_9"; }
    virtual std::string KeyKillEnemies() const { return "tutorialMessage_11"; }
    virtual std::string KeyReminder() const { return "tutorialMessage_82"; }
    virtual VoiceEventKey KeyVoiceReminder() const { return VoiceEventKey::TanksAndFlightHealthbarLesson; }

    // --- What lessons are made of. All their routines are started on this component, so that a skip ends them
    template <class... Routines>
    Routine OneAfterAnother(Routines... routines) {
        std::vector<Routine> steps;
        (steps.push_back(std::move(routines)), ...);
        return RunSteps(std::move(steps));
    }
    /// Announces the lesson and shows its message, which stays until `practice` has ended.
    Routine Lesson(BattleLessons lesson, std::string lblName, VoiceEventKey voiceEventId, Routine practice);
    virtual void SetActiveControls(bool activate);
    /// Ends after `delay` seconds, or `delayBetweenLessons`; the message stays.
    virtual Routine ShowTutorMessage(std::string lblName, VoiceEventKey voiceEventId, std::optional<float> delay = {});
    virtual void SetTutorialMessage(const std::string& lblName, VoiceEventKey voiceEventId);
    virtual Routine HideTutorMessage();
    void SetAnimationDirection(AnimDirections direction);
    void InitBlinkingRoutines(const Sprites& sprites, BlinkingMode mode);
    void StopBlinkingRoutines(); ///< leaves the sprites as they are
    void ShowBlinking(const Sprites& sprites);
    /// The sprites blink from its start; `practice` ends that.
    Routine WithBlinking(Sprites sprites, Routine practice);
    void EndBlinking(const Sprites& sprites); ///< and makes them opaque
    virtual void SetUpArrow();

    // --- The lessons that all vehicles share, and their goals
    virtual Routine GreetingsCommander();
    virtual Routine MoveLesson();
    Routine PractiseMoving(); ///< switches the stick on, and waits for the goal
    virtual Routine CheckIfMoveLessonIsDone();
    /// Until the turret is that many degrees from where it is now.
    Routine CheckIfTurretIsTurnedBy(float goalAngle);
    Routine PickUpBonusLesson();
    Routine CheckIfPickUpBonusLessonIsDone();
    virtual Routine FireLesson();
    /// Gives the player his guns and their sight.
    Routine CheckIfFireLessonIsDone();
    virtual Routine KillEnemiesLesson();
    Routine ShowReminder();

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BattleTutorial, (engine::Component),
                         (goalDistanceMoveLesson, goalShoots, delayBetweenLessons, anchors, arrow, bonusMark, emersion,
                          lblTutorMessage, skipLessonButton, battleTutorialPCPart, mainCharacterTexture, Skip),
                         (), ())

protected:
    /// When the player's vehicle has appeared.
    virtual void Init();
    virtual Routine Lessons() = 0;
    virtual void SetupCharacterTexture();
    /// A tenth of the way in each call.
    void TurnArrow(const engine::SceneObject& target);
    void SetUpArrowOnFlightCamera();
    Routine GetClosestEnemy();
    /// Until they are dead; then it ends `enemyFindingRoutine`.
    Routine PointAtEnemies();

    engine::Ref<engine::SceneObject> closestEnemy;
    engine::RoutineHandle enemyFindingRoutine;
    bool allBotsDead = false;

private:
    Routine TutorialRoutine();
    Routine RunSteps(std::vector<Routine> steps);
    Routine Skipping();
    Routine GetClosestBonus();
    Routine CreateBots();
    void HangArrowOn(engine::SceneObject& camera);
    /// Hidden while there is no target.
    void PointArrowAt(const engine::SceneObject* target);
    const std::string& PanelClip() const;
    float PanelSeconds() const;
    void CountBotKills();
    void OnPickUpBonus(EventId id, const EventInfo* info);
    void OnStatTableChangeVisibility(EventId id, const EventInfo* info);
    void OnBattleEnd();
    void Complete();

    static inline engine::PerApp<BattleLessons> currentBattleLesson{BattleLessons::greetings};
    std::vector<engine::RoutineHandle> blinkingRoutines;
    engine::Ref<BonusItem> closestBonus;
    int botKills = 0; ///< the player's own death counts too
    bool bonusLessonIsDone = false;
    bool isMovedAway = false; ///< for the scoreboard
};

} // namespace game
