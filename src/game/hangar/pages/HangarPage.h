#pragma once
#include "engine/core/Component.h"
#include "game/hangar/pages/StateActiveChangeNotifier.h"
#include "game/ui/state/IActivatable.h"

namespace game {

/// Base of the hangar pages that have behaviour of their own. What the player sees stands under one child, the wrapper,
/// which `GUIPager` switches through this component.
class HangarPage : public engine::Component, public IActivatable {
public:
    bool assignCameraToAnchors = false;               ///< gives the interface camera to anchors without one
    engine::Ref<StateActiveChangeNotifier> m_wrapper; ///< none: the child "Wrapper" or "wrapper"

    void SetActive(bool en) final;
    bool IsActive() const final;

    virtual void Create() {}
    virtual void Destroy() {}
    virtual void Init() {} ///< once, when the hangar's start-up is over
    virtual void Show() {}
    virtual void Hide() {}
    /// The profile's data must be shown anew. While the page is hidden it waits for the next `Show`.
    virtual void ProfileChanged() {}

    void OnCreated() final;
    void OnStarted() override;
    void OnDestroyed() final;

    BOOST_DESCRIBE_CLASS(HangarPage, (engine::Component), (assignCameraToAnchors, m_wrapper), (), ())

private:
    void FindWrapper();
    void OnHangarInit();
    /// False when `Init` failed: the next show tries again.
    bool Initialise();
    void ProfileLoaded();
    void WrapperActiveStateChanged(bool isActive);

    bool hasHangarInitRun = false;
    bool isInitialising = false; ///< a page may open itself meanwhile; it is shown afterwards
    bool m_isInitiated = false;
    bool m_callProfileChanged = false;
};

} // namespace game
