#pragma once
#include <vector>

#include "engine/math/Colors.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game::Http {
struct BattleResult;
} // namespace game::Http

namespace game {

class AfterBattleIncomeFrame;
class AfterBattleStatisticFrame;
class EventInfo;
class UniAlignerBase;
enum class EventId : int;
struct Price;

/// The hangar's page after a battle: the outcome, the player's figures and his income, as the server judged them.
class AfterBattleStatistic : public engine::Component, public Singleton<AfterBattleStatistic, SecondCopy::Replaces> {
public:
    using Objects = std::vector<engine::Ref<engine::SceneObject>>;

    engine::Ref<AfterBattleStatisticFrame> battleStatisticFrame = engine::needed;
    engine::Ref<AfterBattleIncomeFrame> commonIncomeFrame = engine::needed;
    engine::Ref<AfterBattleIncomeFrame> vipIncomeFrame = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblBattleResult = engine::needed;
    engine::Ref<engine::SceneObject> winnerReward = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblWinnerReward = engine::needed;
    engine::Ref<engine::Ui2dSprite> lblWinnerRewardCurrency;
    // In the place of columns that are empty.
    engine::Ref<engine::SceneObject> noFiguresNote = engine::needed;
    engine::Ref<engine::SceneObject> noIncomeNote = engine::needed;
    Objects objectsActivatedIfVip;
    Objects objectsDisactivatedIfVip;
    engine::Ref<engine::SceneObject> objectsWhenYouVipOffer;
    std::vector<engine::Ref<UniAlignerBase>> aligners;
    Objects winObjects;
    Objects defeatObjects;
    // Of the outcome.
    engine::Color lblBattleResult_DeathmatchColor = engine::Colors::WHITE;
    engine::Color lblBattleResult_TeamMode_WinColor = engine::Colors::WHITE;
    engine::Color lblBattleResult_TeamMode_DefeatColor = engine::Colors::WHITE;
    engine::Ref<engine::SceneObject> btnGetDoubleRewardForAdsViewing = engine::needed;

    /// Adds the battle to the lifetime statistics, fills the page and opens it. A further call only opens it.
    void Show();

    void OnOkClick();
    void BtnGetDoubleRewardForAdsViewingOnClick();
    void OnShareButtonPress();

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(AfterBattleStatistic, (engine::Component),
                         (battleStatisticFrame, commonIncomeFrame, vipIncomeFrame, lblBattleResult, winnerReward,
                          lblWinnerReward, lblWinnerRewardCurrency, noFiguresNote, noIncomeNote, objectsActivatedIfVip,
                          objectsDisactivatedIfVip, objectsWhenYouVipOffer, aligners, winObjects, defeatObjects,
                          lblBattleResult_DeathmatchColor, lblBattleResult_TeamMode_WinColor,
                          lblBattleResult_TeamMode_DefeatColor, btnGetDoubleRewardForAdsViewing, OnOkClick,
                          BtnGetDoubleRewardForAdsViewingOnClick, OnShareButtonPress),
                         (), ())

private:
    void Fill();
    void ShowOutcome(const Http::BattleResult& result);
    void ShowPlace(const Http::BattleResult& result);
    void ShowTeamOutcome(const Http::BattleResult& result);
    void ShowAward(const Price& award);
    void OpenNextPage();
    void OnWatchedRewardedVideo(EventId, const EventInfo* info);

    bool isFilled = false;
    bool isResultOwed = false; ///< by the server, when the page was filled
    bool wasNextPageOpened = false;
    bool playMoneySound = false; ///< an award is shown
};

} // namespace game
