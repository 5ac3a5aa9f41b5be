/*
 * Shows the zoom overlay while the camera is zoomed and takes it away on the player's death or at
 * the end of the battle. It starts hidden and is driven by events from then on.
 */
#include "game/battle/ui/sights/siblings/ZoomScreen.h"

#include "game/battle/camera/BattleCamera.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void ZoomScreen::OnCreated() {
    InterfaceModuleBase::OnCreated();
    Hide();
    Dispatcher::Subscribe(EventId::ZoomStateChanged, On<&ZoomScreen::OnZoomStateChanged>(this));
    Dispatcher::Subscribe(EventId::TankKilled, On<&ZoomScreen::OnTankKilled>(this));
    Dispatcher::Subscribe(EventId::OnStatTableChangeVisibility, On<&ZoomScreen::OnStatTableChangeVisibility>(this));
    Dispatcher::Subscribe(EventId::BattleEnd, On<&ZoomScreen::HideScreen>(this));
}

void ZoomScreen::OnZoomStateChanged() {
    // Asks the camera rather than the event; without a camera or a vehicle of the player's own,
    // the screen stays as it was.
    if (BattleCamera::HasInstance() && BattleController::MyVehicle()) SetActive(BattleCamera::Instance()->IsZoomed());
}

void ZoomScreen::OnTankKilled(EventId /*id*/, const EventInfo* info) {
    if (As<EventInfo_III>(info).int1 == BattleController::MyPlayerId()) Hide();
}

void ZoomScreen::OnStatTableChangeVisibility(EventId /*id*/, const EventInfo* info) {
    if (BattleController::BattleAccomplished()) {
        Hide();
    } else if (As<EventInfo_B>(info).bool1 && BattleCamera::HasInstance() && BattleCamera::Instance()->IsZoomed()) {
        // Opening the table asks for a zoom change and does not hide the screen itself. The check
        // for zoom keeps the request from being sent when the view is not zoomed.
        Dispatcher::Send(EventId::ChangeZoomState, EventInfo_SimpleEvent());
    }
}

} // namespace game
