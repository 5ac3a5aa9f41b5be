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
    static VehicleStorage* Instance() { return (*instance).Get(); }

    engine::OrderedMap<int, engine::Ref<HangarVehicle>> hangarVehicles; ///< by vehicle id

    void OnCreated() override { *instance = this; }
    void OnDestroyed() override {
        if (*instance == this) *instance = nullptr;
    }

private:
    static inline engine::PerApp<engine::Ref<VehicleStorage>> instance;
};

} // namespace game
