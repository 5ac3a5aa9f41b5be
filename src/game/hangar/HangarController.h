#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace engine {
class Renderer;
class Ui2dCamera;
} // namespace engine

namespace game {

/// The hangar scene's root. For now what start-up and the profile need of it.
class HangarController : public engine::Component {
public:
    /// None outside the hangar.
    static HangarController* Instance() { return (*instance).Get(); }
    static bool HasInstance() { return static_cast<bool>(*instance); }
    /// The hangar is there and its start-up is over.
    static bool IsReady() { return HasInstance() && Instance()->IsInitialized; }
    /// Until the hangar was left for the first time.
    static bool FirstEnter() { return *firstEnter; }

    /// Fuel for the seconds that have passed.
    void RefuelByTime(double seconds);
    engine::Ui2dCamera* Ui2dGuiCamera() const;

    bool IsInitialized = false;
    engine::Ref<engine::Ui2dCamera> ui2dGuiCamera; ///< draws the interface
    engine::Ref<engine::Renderer> mainMenuBottomPanelRenderer;

    void OnCreated() override { *instance = this; }
    void OnDestroyed() override;

private:
    static inline engine::PerApp<engine::Ref<HangarController>> instance;
    static inline engine::PerApp<bool> firstEnter{true};
};

} // namespace game
