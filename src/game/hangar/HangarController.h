#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace game {

/// The hangar scene's root. For now what the profile needs of it.
class HangarController : public engine::Component {
public:
    /// None outside the hangar.
    static inline engine::PerApp<engine::Ref<HangarController>> Instance;
    static inline engine::PerApp<bool> FirstEnter{true}; ///< until the hangar was left for the first time
    /// The hangar is there and its start-up is over.
    static bool IsReady() { return *Instance && (*Instance)->IsInitialized; }

    /// Fuel for the seconds that have passed.
    void RefuelByTime(double seconds);

    void OnCreated() override { *Instance = this; }
    void OnDestroyed() override;

    bool IsInitialized = false;
};

} // namespace game
