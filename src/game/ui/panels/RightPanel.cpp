/*
 * Shows or hides the button column according to two conditions: no message box is shown and the
 * list of hiders is empty. Both event handlers end in UpdateVisibility, which works the answer out
 * afresh, so the order in which events arrive doesn't matter.
 */
#include "game/ui/panels/RightPanel.h"

#include "engine/core/SceneObject.h"
#include "engine/ui2d/Ui2dScrollArea.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/MessageBox.h"
#include "game/ui/state/ChangeElementStateRequestInfo.h"

namespace game {

using namespace engine;

bool RightPanel::IsSwiping() {
    const Ui2dScrollArea* area = HasInstance() ? Instance()->rightPanel->scrollableArea.Get() : nullptr;
    return area && area->IsSwiping();
}

void RightPanel::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::MessageBoxChangeVisibility, On<&RightPanel::UpdateVisibility>(this));
    Dispatcher::Subscribe(EventId::ChangeElementStateRequest, On<&RightPanel::OnHideRequest>(this));
}

void RightPanel::OnDestroyed() { ReleaseInstance(); }

void RightPanel::OnHideRequest(EventId /*id*/, const EventInfo* info) {
    const auto* request = As<EventInfo_U>(info)[0].Unbox<ChangeElementStateRequestInfo>();
    // Requests for other element types are passed over, and visibility is recomputed only when
    // ChangeHiders returns true.
    if (request && request->ForMe(typeid(RightPanel)) && request->ChangeHiders(panelHiders)) UpdateVisibility();
}

void RightPanel::UpdateVisibility() {
    const bool isShown = !MessageBox::IsShown() && panelHiders.empty();
    SceneObject& panel = rightPanel->Object();
    // Skips SetActive when the panel is already in the wanted state.
    if (panel.IsSwitchedOn() != isShown) panel.SetActive(isShown);
}

} // namespace game
