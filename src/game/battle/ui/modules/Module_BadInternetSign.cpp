/*
 * Shows the connection warning while the ping alarm is on, and hides it at the end of the battle
 * or before a reconnection.
 */
#include "game/battle/ui/modules/Module_BadInternetSign.h"

#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/tweens/TweenBase.h"

namespace game {

using namespace engine;

void Module_BadInternetSign::OnCreated() {
    InterfaceModuleBase::OnCreated();
    Dispatcher::Subscribe(EventId::HighPingAlarm, On<&Module_BadInternetSign::OnHighPingAlarm>(this));
    Dispatcher::Subscribe(EventId::BattleEnd, On<&Module_BadInternetSign::Hide>(this));
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&Module_BadInternetSign::Hide>(this));
    // A tween set in content takes precedence over the one on the own object.
    if (!tweenScript) tweenScript = Object().Get<TweenBase>();
}

void Module_BadInternetSign::OnHighPingAlarm(EventId /*id*/, const EventInfo* info) {
    // An alarm may still come after the end of the battle; it must not bring the sign back.
    if (BattleController::IsBattleFinished()) {
        if (IsActive()) Hide();
        return;
    }
    const bool isSlow = As<EventInfo_B>(info).bool1;
    if (tweenScript) tweenScript->SetActiveAnimation(isSlow);
    SetActive(isSlow);
}

} // namespace game
