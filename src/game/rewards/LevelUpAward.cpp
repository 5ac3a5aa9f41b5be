/*
 * Leads the player through the unpaid awards one at a time: first the gold kit, then each level
 * from lastLevelUpAward + 1 up to the present one. Events lead to CheckForLevelUpPopup, which
 * queues the page, refreshes it or closes it. BeforeActivation picks the award and its amounts,
 * and clicks step through gold, silver and fuel until the last one sends a single claim. The
 * answer reaches OnClaimed, which checks again for what is still due.
 */
#include "game/rewards/LevelUpAward.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/HttpResponse.h"
#include "game/services/analytics/AppsFlyerImpl.h"
#include "game/services/analytics/CustomEventHitBuilder.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/services/analytics/GAEvent.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/social/SocialSettings.h"
#include "rules/Levels.h"

namespace game {

using namespace engine;

namespace {

void ReportLevelUp() {
    using namespace GAEvent;
    DTDShortSender::LevelUp();
    AppsFlyerShortSender::LevelUp();
    if (ProfileInfo::Level() == 2) DTDShortSender::BegginerStep(BegginerStep::LvlTwoUp);
    const std::pair<Subject, int> facts[] = {{Subject::VehicleID, ProfileInfo::InstalledVehicle()},
                                             {Subject::GoldAmount, ProfileInfo::Gold()},
                                             {Subject::SilverAmount, ProfileInfo::Silver()}};
    // Each fact goes out as an event of its own, all with the same player level.
    for (const auto& [subject, value] : facts) {
        GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                             .SetParameter(Category::LevelUp)
                                             .SetParameter<Action>()
                                             .SetSubject(Subject::PlayerLevel, ProfileInfo::Level())
                                             .SetParameter<Label>()
                                             .SetSubject(subject, value));
    }
}

} // namespace

void LevelUpAward::OnCreated() {
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&LevelUpAward::CheckForLevelUpPopup>(this));
    Dispatcher::Subscribe(EventId::PlayerLevelChanged, On<&LevelUpAward::OnLevelChanged>(this));
    Dispatcher::Subscribe(EventId::ShopManagerItemsLoaded, On<&LevelUpAward::OnOptionsChanged>(this));
}

/// By a battle's reward that comes late, for example. When the queue gets to it, the whole reply has been read.
void LevelUpAward::OnLevelChanged() { GUIPager::EnqueueAction(On<&LevelUpAward::CheckForLevelUpPopup>(this)); }

void LevelUpAward::OnOptionsChanged() {
    if (GUIPager::ActivePageName() == PAGE_NAME) BeforeActivation();
}

// A failed claim sets isGoldKitPutOff, which keeps the kit from being offered again at once and
// holding up the levels behind it.
bool LevelUpAward::IsGoldKitWaiting() const { return !*ProfileInfo::goldKitAwardIsObtained && !isGoldKitPutOff; }

void LevelUpAward::CheckForLevelUpPopup() {
    const bool isShown = GUIPager::ActivePageName() == PAGE_NAME;
    if (ProfileInfo::Level() > *ProfileInfo::lastLevelUpAward || IsGoldKitWaiting()) {
        // An open page is not queued again but filled anew, so the player passes from one award to
        // the next without its closing.
        isShown ? BeforeActivation() : GUIPager::EnqueuePage(PAGE_NAME, false);
    } else if (isShown) {
        GUIPager::ToMainMenu();
    }
}

void LevelUpAward::BeforeActivation() {
    // With lastLevelUpAward at 4 and the player at level 6, this gives 5; level 6 has its turn
    // once lastLevelUpAward is 5.
    level = *ProfileInfo::lastLevelUpAward + 1;
    if (IsGoldKitWaiting()) return Setup(Award::GoldKit);
    // Stands after the gold kit's check, since the kit can be due when no level is.
    if (*ProfileInfo::lastLevelUpAward >= ProfileInfo::Level()) return;
    silverAward = rules::SilverForLevel(level, *GameData::levelUpAwardCoefficientSilver);
    goldAward = rules::GoldForLevel(level, *GameData::levelUpAwardCoefficientGold);
    Setup(Award::Gold);
    if (SocialSettings::IsWebPlatform()) SocialSettings::GetSocialService()->PostNewLevelToWall();
    ReportLevelUp();
}

void LevelUpAward::Setup(Award award) {
    currentAward = award;
    sprFuel->Object().SetActive(award == Award::Fuel);
    sprCurrency->Object().SetActive(award != Award::Fuel);
    if (award == Award::Fuel) {
        levelUpAwardValue->SetText(Localizer::GetText("lblFullTank"));
    } else {
        const Price money = award == Award::Silver
                                ? Price::Silver(silverAward)
                                : Price::Gold(award == Award::Gold ? goldAward : *ProfileInfo::goldKitAwardVal);
        sprCurrency->SetSprite(GameData::IsGame(Game::Polvrek) ? "bonus_" + money.SpriteName()
                                                               : money.SpriteName() + "_2");
        levelUpAwardValue->SetText(MiscTools::GetCultureSpecificFormatOfNumber(money.value));
    }
    lblHeader->key = award == Award::GoldKit ? "lblGoldKitAwardHeader" : "lblLevelUp";
    lblHeader->SetParameter(std::to_string(level));
    lblHeader->LocalizeLabel();
}

// The clicks at gold and silver only change what is shown; the claim goes out with the click at
// fuel and is for the level as a whole.
void LevelUpAward::OnButtonClick() {
    switch (currentAward) {
        case Award::Gold: return Setup(Award::Silver);
        case Award::Silver: return Setup(Award::Fuel);
        case Award::Fuel: return RequestAwardFromServer(On<&LevelUpAward::OnClaimed>(this));
        case Award::GoldKit: return RequestAwardForGoldKitFromServer(On<&LevelUpAward::OnClaimed>(this));
    }
}

void LevelUpAward::Claim(const char* path, const FinishCallback& finished) {
    // A second click before the answer is dropped, so two claims are not under way at the same
    // time.
    if (std::exchange(isSaving, true)) return;
    const auto finish = [this, finished](bool isPaid, const Http::Response& response) {
        // Cleared before finished runs, so that the callback may start another claim.
        isSaving = false;
        finished(response, isPaid);
    };
    const std::string terms = GameData::Terms({"GameData/levelUpAwardCoeffSilver", "GameData/levelUpAwardCoeffGold"});
    // With the level, a server whose earlier reply was lost does not pay the one after it.
    Http::Manager::Send(path, {{"terms", terms}, {"level", std::to_string(level)}}, With(this, finish));
}

// A refused level leaves the popup at fuel, where another click repeats the claim. A refused gold
// kit is put off instead, and the check at the end goes on to the levels or closes the page.
void LevelUpAward::OnClaimed(const Http::Response& /*response*/, bool isPaid) {
    if (currentAward == Award::GoldKit) {
        (isPaid ? *ProfileInfo::goldKitAwardIsObtained : isGoldKitPutOff) = true;
    } else if (!isPaid) {
        return;
    }
    if (isPaid) SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    CheckForLevelUpPopup();
}

} // namespace game
