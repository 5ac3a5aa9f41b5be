/*
 * Keeps the button's countdown and its call for attention in step with the wheel's state, which it
 * asks of FortunePage. UpdateElements runs on each timer tick, on each profile load and when the
 * component is enabled. It reads everything afresh, so no state is kept here.
 */
#include "game/rewards/daily/ButtonOpenFortunePage.h"

#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/daily/FortunePage.h"
#include "game/ui/indicators/Indicator.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

using namespace engine;

void ButtonOpenFortunePage::OnCreated() {
    ClaimInstance();
    lblTime->Object().SetActive(false);
    for (const EventId id : {EventId::TimerTick, EventId::ProfileInfoLoadedFromServer}) {
        Dispatcher::Subscribe(id, On<&ButtonOpenFortunePage::UpdateElements>(this));
    }
}

void ButtonOpenFortunePage::UpdateElements() {
    if (!Object().IsActive() || !HangarController::IsReady()) return;
    const bool isWaiting = FortunePage::IsWaitingForNextAttempt();
    lblTime->SetText(isWaiting ? Clock::GetTimerString(FortunePage::TimeToNextAttempt(), false) : "");
    lblTime->Object().SetActive(isWaiting);
    // An award still to be taken calls just as a free spin does.
    const bool calls = !FortunePage::IsAwardObtained() || FortunePage::CanSpinTheRoulett();
    if (tweenAlphaScript) tweenAlphaScript->SetActiveAnimation(calls);
    // Tested last, so that a button without an indicator still gets its countdown and tween.
    if (!indicator) return Log::Info("<color=yellow>Indicator not found</color>");
    indicator->SetValue(calls ? "!" : "");
}

void ButtonOpenFortunePage::OnClick() { GUIPager::SetActivePage(FortunePage::PAGE_NAME); }

} // namespace game
