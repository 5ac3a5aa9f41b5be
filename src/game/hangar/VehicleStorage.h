#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "engine/value/OrderedMap.h"

namespace game {

/// A vehicle's model in the hangar.
class HangarVehicle : public engine::Component {};

/// The hangar's vehicles, one of which is shown. For now only the list.
class VehicleStorage : public engine::Component {
public:
    static inline engine::PerApp<engine::Ref<VehicleStorage>> Instance;

    void OnCreated() override { *Instance = this; }
    void OnDestroyed() override {
        if (*Instance == this) *Instance = nullptr;
    }

    engine::OrderedMap<int, engine::Ref<HangarVehicle>> hangarVehicles; ///< by vehicle id
};

} // namespace game
