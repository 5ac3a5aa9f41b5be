/*
 * Drives the wrapper's visibility from several sources that all end in SetActive, which switches
 * the wrapper and then calls the AfterStateChange hook. Real changes of the wrapper come back
 * separately through OnWrapperStateChanged.
 */
#include "game/battle/ui/InterfaceModuleBase.h"

#include "engine/core/SceneObject.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void InterfaceModuleBase::SubscribeEachOnce(const std::vector<EventId>& ids,
                                            const Dispatcher::EventSubscribeHandler& handler) {
    for (auto id = ids.begin(); id != ids.end(); ++id) {
        // The search covers only the ids before this one, so of A, B, A the last finds the first
        // and is skipped.
        if (std::find(ids.begin(), id, *id) == id) Dispatcher::Subscribe(*id, handler);
    }
}

void InterfaceModuleBase::SetActive(bool en) {
    wrapper->Object().SetActive(en);
    AfterStateChange();
}

bool InterfaceModuleBase::IsActive() const { return wrapper->Object().IsSwitchedOn(); }

void InterfaceModuleBase::OnCreated() {
    if (setInitialStateOnAwake) SetActive(initialState);
    // Added after the initial state is set, so that the handler doesn't hear of it.
    wrapper->StateChanged.Add(On<&InterfaceModuleBase::OnWrapperStateChanged>(this));
    SubscribeEachOnce(eventsToShow, On<&InterfaceModuleBase::Show>(this));
    SubscribeEachOnce(eventsToHide, On<&InterfaceModuleBase::Hide>(this));
}

void InterfaceModuleBase::OnStarted() {
    if (setInitialStateOnStart) SetActive(initialState);
}

void InterfaceModuleBase::OnDestroyed() {
    // The wrapper may already be gone when the module is destroyed.
    if (wrapper) wrapper->StateChanged.Remove(On<&InterfaceModuleBase::OnWrapperStateChanged>(this));
}

void InterfaceModuleBase::MirrorStatTable() {
    Dispatcher::Subscribe(EventId::OnStatTableChangeVisibility, On<&InterfaceModuleBase::MirrorVisibility>(this));
}

void InterfaceModuleBase::MirrorVisibility(EventId /*id*/, const EventInfo* info) {
    // Closing the scoreboard shows the module even if it was hidden before the scoreboard opened.
    SetActive(!As<EventInfo_B>(info).bool1);
}

} // namespace game
