#pragma once
#include <string>

#include "engine/math/Colors.h"
#include "engine/math/Vectors.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class EventInfo;
enum class EventId : int;

/// The top of the battle screen: the clock, the player's name and money, the Gold Rush, and near the end the offer of
/// more time. Its static operations do nothing without one.
class TopPanelValues : public engine::Component, public Singleton<TopPanelValues, SecondCopy::Replaces> {
public:
    /// Begins or ends the offer; the price is gold.
    static void ShowCriticalTime(bool showCritTime, int displayedPrice);
    static bool CriticalTime() { return HasInstance() && Instance()->criticalTime; }
    static void SetGoldRushAward(int award);
    static void SwitchGoldRush(bool enable);
    // The player's balances; 0 during the battle tutorial.
    static void SetEarnedGold(int gold);
    static void SetEarnedSilver(int silver);
    static std::string NickName();
    static void SetNickName(const std::string& name);
    static std::string Timer();
    static void SetTimer(const std::string& text);

    engine::Ref<engine::Ui2dTextMesh> earnedExperience = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> earnedGold = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> earnedSilver = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> timer = engine::needed;
    engine::Ref<engine::SceneObject> goldRushSection;
    engine::Ref<engine::Ui2dTextMesh> goldRushAward;
    engine::Ref<engine::Ui2dTextMesh> goldRushTimer;
    engine::Ref<engine::SceneObject> btnProlongGame; ///< none: the object of the sprite
    engine::Ref<engine::Ui2dSprite> sprProlongGame = engine::needed;
    float prolongGameAnimationMinAlpha = 0.3f;
    float prolongGameAnimationMaxAlpha = 0.7f; ///< the swing above the lowest alpha
    float prolongButtonBlinkTime = 1;          ///< seconds for a change of alpha by 1
    engine::Ref<engine::Ui2dTextMesh> lblProlongGamePrompt = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblProlongGamePrice = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> countryFlag = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> nickName = engine::needed;
    bool nickPosFrozen = false; ///< else it takes the place of a hidden flag

    engine::SceneObject& BtnProlongGame() const;
    void OnProlongGameClick();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(TopPanelValues, (engine::Component),
                         (earnedExperience, earnedGold, earnedSilver, timer, goldRushSection, goldRushAward,
                          goldRushTimer, btnProlongGame, sprProlongGame, prolongGameAnimationMinAlpha,
                          prolongGameAnimationMaxAlpha, prolongButtonBlinkTime, lblProlongGamePrompt,
                          lblProlongGamePrice, countryFlag, nickName, nickPosFrozen, OnProlongGameClick),
                         (), ())

private:
    void OnMainTankAppeared();
    void OnExperienceAcquired(EventId, const EventInfo* info);
    void OnProfileMoneyChange(EventId, const EventInfo* info);
    void ApplyAvatarOption();
    /// Makes clock and button look as `criticalTime` says; again whenever the panel comes back.
    void AnimateOffer();
    engine::Routine BlinkTimer();
    engine::Routine PulseButton();

    engine::Vector3 defNickLocPosition{};
    engine::Color normTimerColor{};
    int prevTimeRemaining = -1;
    int earnedExperienceInt = 0;
    bool criticalTime = false;
};

} // namespace game
