/*
 * Runs the results page after a battle and decides which page follows. The first Show completes
 * the statistics, saves the profile, fills the page and queues the step to the next one. The
 * server's result may still be owed then; OnFrame watches for it and fills the page again when it
 * arrives. isResultOwed links the two passes: it holds what the last Fill saw, and ShowOutcome and
 * the notes depend on it. OpenNextPage is reached from the OK button and from the queued action.
 */
#include "game/battle/stats/AfterBattleStatistic.h"

#include <algorithm>

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/VoiceEventKey.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/battle/stats/AfterBattleIncomeFrame.h"
#include "game/battle/stats/AfterBattleStatisticFrame.h"
#include "game/battle/stats/BattleReports.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/stats/ScoreboardPlaces.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/OfferKeyName.h"
#include "game/services/ads/RewardedVideoController.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/social/SocialSettings.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* RESULTS_PAGE = "AfterBattleScreen";
constexpr int BATTLES_BEFORE_LINK_OFFER = 3;

// The order matters: the offer's data is looked at only once an offer is known to exist.
bool HasVipOffer() {
    return ProfileInfo::HaveActualSpecialMarketOffer() &&
           ProfileInfo::SpecialMarketOfferData->KeyName() == OfferKeyName::VIP;
}

// The two special pages exclude each other through isFirstOffer. After the third battle, a player
// who is not logged in and not on a web platform gets the account page, unless the first-offer
// flag is set. With the flag set, a current offer other than VIP opens the offers page. The count
// is compared for equality, so the fourth battle does not ask again.
const char* PageAfterResults() {
    const bool isFirstOffer = *ProfileInfo::IsFirstLaunchSpecialMarketOffer;
    if (!SocialSettings::IsWebPlatform() && !SocialSettings::IsLoggedIn() && !isFirstOffer &&
        BattleStatisticsManager::BattlesCount() == BATTLES_BEFORE_LINK_OFFER) {
        return "LinkAccountPage";
    }
    if (ProfileInfo::HaveActualSpecialMarketOffer() && isFirstOffer && !HasVipOffer()) return "SpecialMarketOffersPage";
    return GUIPager::MAIN_MENU;
}

void AnnounceResults() {
    Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(VoiceEventKey::AfterBattleStatistic)));
}

} // namespace

void AfterBattleStatistic::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::WatchedRewardedVideoServerResponse,
                          On<&AfterBattleStatistic::OnWatchedRewardedVideo>(this));
}

void AfterBattleStatistic::Show() {
    // The exchange sets the flag and returns its old value, so later calls only bring the page
    // back, without saving, filling or queuing again.
    if (!std::exchange(isFilled, true)) {
        BattleStatisticsManager::CalcOverallBattleStatistics();
        ProfileInfo::SaveToServer(); // with them: the player may well end the game on this page
        Fill();
        GUIPager::EnqueueAction(On<&AfterBattleStatistic::OpenNextPage>(this)); // whichever way he leaves this one
    }
    GUIPager::SetActivePage(RESULTS_PAGE, false);
}

/// While the page is open, the result may still come. Who has left it is not spoken to of it any more.
void AfterBattleStatistic::OnFrame() {
    // Compares what the last Fill saw with the server's present state. Fill updates isResultOwed,
    // so one arrival leads to one refill.
    const bool hasCome = isResultOwed && !BattleServer::Instance().IsResultOwed();
    if (hasCome && GUIPager::ActivePageName() == RESULTS_PAGE) Fill();
}

// Can run twice, first with the result still owed and then with the real one, so each step has to
// cope with what the earlier pass left on the page.
void AfterBattleStatistic::Fill() {
    if (HasVipOffer() && ProfileInfo::IsCamouflageTutorialCompleted()) {
        if (objectsWhenYouVipOffer) objectsWhenYouVipOffer->SetActive(true);
    } else {
        MiscTools::CheckBtnVipState(objectsActivatedIfVip, objectsDisactivatedIfVip);
    }
    // Must be set before ShowOutcome, which reads the field to choose between the waiting text and
    // the result.
    isResultOwed = BattleServer::Instance().IsResultOwed();
    ShowOutcome(BattleServer::Instance().result);
    // Left out while the result is owed, so the figures are filled in on the pass that has it.
    if (!isResultOwed) battleStatisticFrame->FillStatisticFrame();
    battleStatisticFrame->CheckIfFrameIsEmpty();
    commonIncomeFrame->Init(false);
    vipIncomeFrame->Init(true);
    // The notes come after the frames are filled, because they ask whether these are empty. While
    // the result is owed both stay hidden, since empty frames say nothing yet.
    noFiguresNote->SetActive(!isResultOwed && !battleStatisticFrame->NotEmpty());
    noIncomeNote->SetActive(!isResultOwed && !commonIncomeFrame->NotEmpty() && !vipIncomeFrame->NotEmpty());
    // Aligned after the frames and notes have been switched, so that the layout takes their new
    // state into account.
    for (const Ref<UniAlignerBase>& aligner : aligners) {
        if (aligner) aligner->Align();
    }
    btnGetDoubleRewardForAdsViewing->SetActive(ProfileInfo::IsNeededToShowBtnGetDoubleRewardForAdsViewing());
}

void AfterBattleStatistic::ShowOutcome(const Http::BattleResult& result) {
    // Everything is put back to neutral first, as an earlier pass may have set another text,
    // colour or group of objects.
    winnerReward->SetActive(false);
    lblBattleResult->Object().SetActive(true);
    lblBattleResult->color = lblBattleResult_DeathmatchColor;
    MiscTools::SetObjectsActivity(winObjects, false);
    MiscTools::SetObjectsActivity(defeatObjects, false);

    // The order of the cases counts: an owed result is not examined at all, and a battle that
    // ended improperly or with too few players shows that reason instead of a place or a winner.
    if (isResultOwed) {
        lblBattleResult->SetText(Localizer::GetText("lblDownloading"));
    } else if (!result.isProperBattleEnd) {
        lblBattleResult->SetText(Localizer::GetText("lblNotEndBattle"));
    } else if (!result.isEnoughPlayers) {
        lblBattleResult->SetText(Localizer::GetText("lblNotEnoughPlayers"));
    } else if (GameData::IsMode(GameData::GameMode::Deathmatch)) {
        ShowPlace(result);
    } else if (GameData::IsTeamMode()) {
        ShowTeamOutcome(result);
    }
}

void AfterBattleStatistic::ShowPlace(const Http::BattleResult& result) {
    // Without an award the whole label is hidden, so the place is not shown either; the voice
    // below is still called for.
    if (result.award.value < 1) {
        lblBattleResult->Object().SetActive(false);
    } else {
        // A place beyond the room's size leaves the text empty while the award is still shown.
        // With 10 as maxPlayers, place 3 is named and place 11 is not.
        const bool isPlace = result.place <= *GameData::maxPlayers;
        lblBattleResult->SetText(isPlace ? Localizer::GetText("lblAwardAfterBattle", result.place) : "");
        ShowAward(result.award);
    }
    AnnounceResults();
}

void AfterBattleStatistic::ShowTeamOutcome(const Http::BattleResult& result) {
    // Who won comes from HasOwnTeamWon; the passed result supplies only the award.
    const bool hasWon = HasOwnTeamWon();
    lblBattleResult->SetText(Localizer::GetText(hasWon ? "lblTeamWin" : "lblTeamLoose"));
    lblBattleResult->color = hasWon ? lblBattleResult_TeamMode_WinColor : lblBattleResult_TeamMode_DefeatColor;
    MiscTools::SetObjectsActivity(hasWon ? winObjects : defeatObjects, true);
    // A defeat ends here, with neither award nor voice, even if the result carries an award.
    if (!hasWon) return;
    if (result.award.value >= 1) {
        ShowAward(result.award);
        MiscTools::SetMoneySpecificColorIfCan(lblWinnerReward.Get(), result.award);
    }
    AnnounceResults();
}

void AfterBattleStatistic::ShowAward(const Price& award) {
    winnerReward->SetActive(true);
    lblWinnerReward->SetText(award.LocalizedValue());
    if (lblWinnerRewardCurrency) lblWinnerRewardCurrency->SetSprite(award.SpriteName());
    // Remembered for OnOkClick, which plays the sound of money only when an award was shown.
    playMoneySound = true;
}

void AfterBattleStatistic::OnOkClick() {
    DTDShortSender::AfterBattleStatistic();
    if (playMoneySound) SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    OpenNextPage();
}

void AfterBattleStatistic::OpenNextPage() {
    // Only the first call works out a special page; later ones lead to the main menu. The flag
    // changes before SetActivePage runs, so a call made during the page change already counts as a
    // later one.
    GUIPager::SetActivePage(std::exchange(wasNextPageOpened, true) ? GUIPager::MAIN_MENU : PageAfterResults());
}

void AfterBattleStatistic::BtnGetDoubleRewardForAdsViewingOnClick() {
    // The controller may not exist; the click then has no effect.
    if (auto* videos = RewardedVideoController::Instance()) videos->BtnAfterBattleScreenOnClick();
}

// The first value of the event is the state as a number. Videos watched for other purposes send
// the same event, so only the after-battle state hides the button.
void AfterBattleStatistic::OnWatchedRewardedVideo(EventId, const EventInfo* info) {
    const auto state = static_cast<RewardedVideoController::State>(As<EventInfo_U>(info)[0].AsInt());
    if (state == RewardedVideoController::State::AfterBattle) btnGetDoubleRewardForAdsViewing->SetActive(false);
}

void AfterBattleStatistic::OnShareButtonPress() {
    DTDShortSender::AfterBattleStatistic();
    // Sharing runs as a routine of this component, so the click handler returns without waiting
    // for it.
    Start(BattleReports::ShareScreen("textBattleStatisticPost"));
}

} // namespace game
