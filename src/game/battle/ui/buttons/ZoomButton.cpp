/*
 * Sends the zoom request and mirrors its result. A press only sends ChangeZoomState; the look
 * follows when ZoomStateChanged arrives and is read from the camera, not from the press.
 * UpdateButton is an empty hook for derived classes.
 */
#include "game/battle/ui/buttons/ZoomButton.h"

#include "game/battle/camera/BattleCamera.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/StatTable.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

void ZoomButton::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::ZoomStateChanged, On<&ZoomButton::OnZoomStateChanged>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&ZoomButton::OnTankKilled>(this));
    sprZoom->OnDown.Add(On<&ZoomButton::ChangeZoomState>());
}

void ZoomButton::OnDestroyed() { ReleaseInstance(); }

void ZoomButton::ChangeZoomState() {
    if (!StatTable::OnScreen()) Dispatcher::Send(EventId::ChangeZoomState, EventInfo_SimpleEvent());
}

void ZoomButton::OnZoomStateChanged() {
    // The script is optional and the camera may be absent; the hook below runs in either case.
    if (activationScript && BattleCamera::HasInstance()) {
        activationScript->SetActivated(BattleCamera::Instance()->IsZoomed());
    }
    UpdateButton();
}

void ZoomButton::OnTankKilled(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_III>(info).int1 == BattleController::MyPlayerId()) UpdateButton();
}

} // namespace game
