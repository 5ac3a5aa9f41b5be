// The box itself: when it is seen, its open state and size, and the tournament's clock.
#include "game/community/scores/ScoresController.h"

#include "engine/math/Numbers.h"
#include "engine/render/Renderer.h"
#include "engine/storage/Prefs.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/net/server/HttpManager.h"
#include "game/rewards/tournament/WeeklyAwardsInfo.h"
#include "game/ui/panels/PanelSwitch.h"
#include "game/ui/state/ActivationScriptBase.h"
#include "game/ui/state/ChangeElementStateRequestInfo.h"

namespace game {

using namespace engine;

namespace {

// Needs the hangar, whose interface camera gives the lower edge of the view.
float ScreenBottom() { return HangarController::Instance()->Ui2dGuiCamera()->ScreenExtents().yMin; }

} // namespace

void ScoresController::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&ScoresController::AfterHangarInitHandler>(this));
    Dispatcher::Subscribe(EventId::MessageBoxChangeVisibility,
                          On<&ScoresController::OnMessageBoxChangeVisibility>(this));
    Dispatcher::Subscribe(EventId::ChangeElementStateRequest, On<&ScoresController::OnChangeElementStateRequest>(this));
}

void ScoresController::OnDestroyed() { ReleaseInstance(); }

// Ticks are subscribed to here and not in OnCreated, so that none arrives before the hangar is
// ready.
void ScoresController::AfterHangarInitHandler() {
    Dispatcher::Subscribe(EventId::TimerTick, On<&ScoresController::OnTimerTick>(this));
}

// Aligns the box, shows the page under the switches and restores the open state.
void ScoresController::OnStarted() {
    VerticalAlign();
    topSwitcher->OnPanelChanged.Add(On<&ScoresController::PanelChanged>(this));
    leftSwitcher->OnPanelChanged.Add(On<&ScoresController::PanelChanged>(this));
    PanelChanged();
    const bool isNewcomer = HangarController::FirstEnter() && ProfileInfo::Level() <= *GameData::hideScoresTillLevel;
    // A stored state wins over the default. On a first visit at level 2, with hideScoresTillLevel
    // at 3, the box starts closed. SetActive stores that at once, so it stays closed on later
    // starts until something opens it.
    SetActive(Prefs::Int(REGKEY_SCORES_BOX_STATE, isNewcomer ? 0 : 1) != 0);
}

ScoresMenuBehaviourPlayer* ScoresController::PlayerMenuBehaviour() const { return playerMenuBehaviour.Get(); }

// Switches only the body, so the toggle button can stay in view. The event goes out after the body
// has changed, as the area that takes touches changes with it.
void ScoresController::SetActive(bool open) {
    mainLayout->Object().SetActive(open);
    Dispatcher::Send(EventId::TouchableAreaChanged);
    if (btnToggleMove) btnToggleMove->SetLocalPosition({open ? coordOpen : coordClose, 0});
    if (btnToggleArrow) {
        // A single arrow is turned by half a circle; without one, two separate arrows take turns.
        btnToggleArrow->SetLocalAngles({0, 0, open ? 180 : 0});
    } else {
        if (arrow_ActiveWhenOpened) arrow_ActiveWhenOpened->SetActive(open);
        if (arrow_ActiveWhenClosed) arrow_ActiveWhenClosed->SetActive(!open);
    }
    if (btnToggleActivationScript) btnToggleActivationScript->SetActivated(open);
    Prefs::SetInt(REGKEY_SCORES_BOX_STATE, open ? 1 : 0);
}

// The body's own active state is the only flag for open or closed, so the two cannot disagree.
void ScoresController::OnToggle() { SetActive(!mainLayout->Object().IsActive()); }

// Hides or shows the whole box and leaves the open state alone. All three conditions must hold, so
// a closing message box does not reveal a box that still lacks its scores or has hiders.
void ScoresController::UpdateVisibility() {
    Object().SetActive(IsScoresReceived && !MessageBox::IsShown() && panelHiders.empty());
}

// Hiders are collected in a list, so the box returns only when the last of them is gone, whatever
// their order.
void ScoresController::OnChangeElementStateRequest(EventId /*id*/, const EventInfo* info) {
    const auto* request = As<EventInfo_U>(info)[0].Unbox<ChangeElementStateRequestInfo>();
    if (request && request->ForMe(typeid(ScoresController)) && request->ChangeHiders(panelHiders)) UpdateVisibility();
}

// Moves the lower edge by what it is off. With the screen's bottom at -360, a panel of 100 and the
// box ending at -200, the shift is 100 - 360 + 200 = -60, which brings the edge to -260. Once
// aligned, the shift is 0 and a further call changes nothing.
void ScoresController::VerticalAlign() {
    const Ref<Renderer> bottomPanel = HangarController::Instance()->mainMenuBottomPanelRenderer;
    const float height =
        overrideBottomPanelHeight != 0 ? overrideBottomPanelHeight : bottomPanel->WorldBounds().Size().y;
    mainLayout->Reshape({0, height + ScreenBottom() - mainLayout->MinBounds().y, 0}, {});
}

// Aligns again only when the whole part of the screen's lower edge changes: -360.2 and -360.7 both
// give -360. The remembered value starts at 0, so the first frame aligns too unless the edge
// truncates to 0.
void ScoresController::OnLateFrame() {
    const int bottom = Truncate(ScreenBottom());
    if (std::exchange(lastCamHeight, bottom) != bottom) VerticalAlign();
}

void ScoresController::ShowWeeklyAwardsInfoPage() {
    const PanelSwitch::PanelOpts& area = topSwitcher->CurrentPanel();
    if (auto* page = WeeklyAwardsInfo::Instance())
        page->ShowWeeklyAwardsInfoPage(MyPlace(), area.key, area.secondLabel);
    // Fills in the time at once instead of at the next tick.
    ScoresWeeklyBonus();
}

void ScoresController::ScoresWeeklyBonus() {
    const double left = *GameData::weeklyTournamentEndTime - GameData::CorrectedCurrentTimeStamp();
    // Rounded up, so 0.2 seconds still show as 1 and zero is reached only when the time is really
    // over. A time already past gives 0, not a negative number.
    const auto secondsLeft = std::max<std::int64_t>(Ceil<std::int64_t>(left), 0);
    // True on each tick until a later end is known; AskForTournamentEnd lets only one request run
    // at a time.
    if (secondsLeft == 0) AskForTournamentEnd();

    const std::string text = Clock::GetTimerString(secondsLeft, false);
    if (timer && !text.empty()) timer->SetParameter(text);
    const WeeklyAwardsInfo* page = WeeklyAwardsInfo::Instance();
    // The awards page has its own label, which is written only while that page is the active one.
    if (page && page->lblTimer && GUIPager::ActivePageName() == WeeklyAwardsInfo::PAGE) page->lblTimer->SetText(text);
}

void ScoresController::AskForTournamentEnd() {
    // Sets the flag and returns if it was already set. Both callbacks reset it, so after a failure
    // a following tick asks again.
    if (std::exchange(isAskingForTournamentEnd, true)) return;
    const auto onSuccess = [this](const Http::Response& response) {
        isAskingForTournamentEnd = false;
        *GameData::weeklyTournamentEndTime = UnixSecond(response.Prefs().ValueLong("endTime"));
    };
    const auto onFailure = [this] {
        isAskingForTournamentEnd = false;
        Log::Error("Failed to get weeklyTournamentEndTime");
    };
    Http::Manager::StartAsyncRequest(Http::Manager::CreateRequest("/tournament/info"), With(this, onSuccess),
                                     With(this, onFailure));
}

} // namespace game
