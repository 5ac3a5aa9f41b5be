/*
 * Drives the readouts at the top of the battle screen. The remaining time is polled every frame,
 * while money, experience and the flag option arrive as events. Several handlers go through the
 * same static setters that outside callers use, and these reach the panel through the singleton
 * instance. `criticalTime` is the state behind the offer of more time: `ShowCriticalTime` sets it,
 * `AnimateOffer` turns it into colour, visibility and two endless routines, and a click on the
 * button counts only while it is set.
 */
#include "game/battle/ui/indicators/TopPanelValues.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/stats/BattleReports.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/ui/sprites/CountryFlag.h"

namespace game {

using namespace engine;

namespace {

constexpr int NICK_LETTERS = 14;
constexpr double TIMER_BLINK_TIME = 0.4;

void ShowBalance(Ui2dTextMesh& label, int amount) {
    label.SetText(ProfileInfo::TutorialIndex() == 0 ? "0" : MiscTools::GetCultureSpecificFormatOfNumber(amount));
}

} // namespace

void TopPanelValues::OnCreated() {
    nickName->characterLimit = NICK_LETTERS;
    BtnProlongGame().SetActive(false);
    ClaimInstance();
    // `AnimateOffer` puts this colour back whenever the time is not critical.
    normTimerColor = timer->color;
    defNickLocPosition = nickName->Object().LocalPosition();
    if (ProfileInfo::IsBattleTutorial()) timer->Object().SetActive(false);

    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&TopPanelValues::OnMainTankAppeared>(this), 4);
    Dispatcher::Subscribe(EventId::ExperienceAcquired, On<&TopPanelValues::OnExperienceAcquired>(this));
    Dispatcher::Subscribe(EventId::ProfileMoneyChange, On<&TopPanelValues::OnProfileMoneyChange>(this));
    Dispatcher::Subscribe(EventId::FlagSettingsChanged, On<&TopPanelValues::ApplyAvatarOption>(this));
}

void TopPanelValues::OnEnabled() { AnimateOffer(); }

void TopPanelValues::OnDestroyed() { ReleaseInstance(); }

void TopPanelValues::OnFrame() {
    const int remaining = BattleController::TimeRemaining();
    // The text is rebuilt only when the count of seconds changes, not on every frame.
    if (remaining == prevTimeRemaining || ProfileInfo::IsBattleTutorial()) return;
    prevTimeRemaining = remaining;
    // Minutes are not carried into hours: 125 gives "02:05" and 3725 gives "62:05". A negative
    // time leaves the last text standing.
    if (remaining >= 0) SetTimer(fmt::format("{:02}:{:02}", remaining / 60, remaining % 60));
}

void TopPanelValues::SetGoldRushAward(int award) {
    if (HasInstance() && Instance()->goldRushAward) Instance()->goldRushAward->SetText(std::to_string(award));
}

void TopPanelValues::SwitchGoldRush(bool enable) {
    if (HasInstance() && Instance()->goldRushSection) Instance()->goldRushSection->SetActive(enable);
}

void TopPanelValues::SetEarnedGold(int gold) {
    if (HasInstance()) ShowBalance(*Instance()->earnedGold, gold);
}

void TopPanelValues::SetEarnedSilver(int silver) {
    if (HasInstance()) ShowBalance(*Instance()->earnedSilver, silver);
}

std::string TopPanelValues::NickName() { return HasInstance() ? Instance()->nickName->text : ""; }

void TopPanelValues::SetNickName(const std::string& name) {
    if (HasInstance()) Instance()->nickName->SetText(name);
}

std::string TopPanelValues::Timer() { return HasInstance() ? Instance()->timer->text : ""; }

void TopPanelValues::SetTimer(const std::string& text) {
    if (!HasInstance()) return;
    Instance()->timer->SetText(text);
    if (Instance()->goldRushTimer) Instance()->goldRushTimer->SetText(text);
}

void TopPanelValues::OnMainTankAppeared() {
    ApplyAvatarOption();
    SetGoldRushAward(GoldRush::Award());
    SwitchGoldRush(GoldRush::Leader() == BattleController::MyPlayerId());
}

void TopPanelValues::OnExperienceAcquired(EventId, const EventInfo* info) {
    // The event carries a gain, not a total, so the sum is kept here.
    earnedExperienceInt = WrapAdd(earnedExperienceInt, As<EventInfo_I>(info).int1);
    earnedExperience->SetText(MiscTools::GetCultureSpecificFormatOfNumber(earnedExperienceInt));
}

void TopPanelValues::OnProfileMoneyChange(EventId, const EventInfo* info) {
    SetEarnedGold(As<EventInfo_II>(info).int1);
    SetEarnedSilver(As<EventInfo_II>(info).int2);
}

void TopPanelValues::ApplyAvatarOption() {
    const bool hasFlag = !*ProfileInfo::isHideMyFlag && *ProfileInfo::avatarOption != AvatarOption::showOnlyAvatars;
    SceneObject& nick = nickName->Object();
    if (!nickPosFrozen && hasFlag) nick.SetLocalPosition(defNickLocPosition);
    // Only x changes: the name moves to the left edge of the flag's world bounds. The way back
    // uses the local position saved in `OnCreated`.
    if (!nickPosFrozen && !hasFlag)
        nick.SetPosition({countryFlag->WorldBounds().Min().x, nick.Position().y, nick.Position().z});
    countryFlag->Object().SetActive(hasFlag);
    if (hasFlag) ShowCountryFlag(*countryFlag, ProfileInfo::FlagSprite());
}

SceneObject& TopPanelValues::BtnProlongGame() const {
    return btnProlongGame ? *btnProlongGame : sprProlongGame->Object();
}

void TopPanelValues::ShowCriticalTime(bool showCritTime, int displayedPrice) {
    TopPanelValues* panel = Instance();
    if (!panel) return;
    panel->lblProlongGamePrice->SetText(std::to_string(displayedPrice));
    // Seconds become whole minutes and the rest is dropped, so 150 is offered as 2 minutes.
    const int minutes = Truncate(*GameData::prolongTimeAddition / 60);
    panel->lblProlongGamePrompt->SetText(
        Localizer::GetText("lblProlongGamePrompt", minutes, Localizer::GetText("TimeMinutes")));
    // While the offer runs, a repeated call refreshes only price and prompt; going on would
    // restart the blinking each time.
    if (showCritTime && panel->criticalTime) return;
    panel->criticalTime = showCritTime;
    panel->AnimateOffer();
}

void TopPanelValues::AnimateOffer() {
    // Without this, a second call would leave two routines toggling the same clock. The clock is
    // then enabled again, since blinking may have stopped in its dark half.
    StopRoutines();
    timer->SetEnabled(true);
    timer->color = criticalTime ? Colors::RED : normTimerColor;
    BtnProlongGame().SetActive(criticalTime);
    // Routines are not started on a panel that isn't running; `OnEnabled` calls again when it
    // comes back.
    if (!criticalTime || !IsRunning()) return;
    sprProlongGame->Object().SetActive(true);
    Start(BlinkTimer());
    Start(PulseButton());
}

Routine TopPanelValues::BlinkTimer() {
    for (;;) {
        timer->SetEnabled(!timer->IsEnabled());
        co_yield Seconds(TIMER_BLINK_TIME);
    }
}

Routine TopPanelValues::PulseButton() {
    // With the default values alpha starts just above 0.6, reaches 1 after 0.4 seconds, then
    // swings between 1 and 0.3, taking 0.7 seconds each way.
    for (float running = prolongGameAnimationMinAlpha;;) {
        running += Ratio(Time::Delta(), prolongButtonBlinkTime);
        const float alpha = prolongGameAnimationMinAlpha + PingPong(running, prolongGameAnimationMaxAlpha);
        sprProlongGame->color.a = alpha;
        if (!GameData::IsGame(Game::Lumisk | Game::Gathmor)) lblProlongGamePrice->color.a = alpha;
        co_yield NextFrame;
    }
}

void TopPanelValues::OnProlongGameClick() {
    const int price = BattleController::CurrentProlongPrice(); // the prolongation raises it
    // The order matters: a click after the offer has ended must stop before the write-off, or the
    // player would pay for nothing. A refused write-off ends here too, with nothing prolonged or
    // reported.
    if (!criticalTime || !ProfileInfo::WriteoffBalance(Price::Gold(price))) return;
    BattleController::ProlongGameForMoney();
    BattleServer::Instance().BuyGameProlongation(price);
    BattleReports::GoldSpent(GAEvent::Category::GameProlongationBuying, price);
    BattleReports::Purchase(GAEvent::Category::GameProlongationBuying);
}

} // namespace game
