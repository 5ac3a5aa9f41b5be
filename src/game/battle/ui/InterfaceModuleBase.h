#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/state/IActivatable.h"
#include "game/ui/state/StateEventSender.h"

namespace game {

/// Base of the self-contained elements of the battle screen. What the player sees stands under the wrapper, which is
/// switched by an initial state, by bus events that content lists, and by code. The last call wins.
class InterfaceModuleBase : public engine::Component, public IActivatable {
public:
    engine::Ref<StateEventSender> wrapper = engine::needed;
    bool initialState = false;
    bool setInitialStateOnAwake = true;
    bool setInitialStateOnStart = false;
    std::vector<EventId> eventsToHide; ///< an id in both lists ends hidden
    std::vector<EventId> eventsToShow;

    void SetActive(bool en) final;
    /// The wrapper's own switch, whatever its parents are.
    bool IsActive() const final;
    void Show() { SetActive(true); }
    void Hide() { SetActive(false); }
    void Toggle() { SetActive(!IsActive()); }

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(InterfaceModuleBase, (engine::Component),
                         (wrapper, initialState, setInitialStateOnAwake, setInitialStateOnStart, eventsToHide,
                          eventsToShow),
                         (), ())

protected:
    /// After every `SetActive`, also when nothing changed.
    virtual void AfterStateChange() {}
    /// The wrapper really appeared or went, also through a parent. Not told of the initial state at creation.
    virtual void OnWrapperStateChanged(StateEventSender& /*sender*/, bool /*en*/) {}

    /// From now on the module steps aside while the scoreboard is shown.
    void MirrorStatTable();

private:
    void MirrorVisibility(EventId id, const EventInfo* info);
    void SubscribeEachOnce(const std::vector<EventId>& ids, const Dispatcher::EventSubscribeHandler& handler);
};

} // namespace game
