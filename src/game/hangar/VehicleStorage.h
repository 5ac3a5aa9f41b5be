#pragma once
#include "engine/core/Component.h"
#include "engine/value/OrderedMap.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// A vehicle's model in the hangar.
class HangarVehicle : public engine::Component {};

/// The hangar's vehicles, one of which is shown.
class VehicleStorage : public engine::Component, public Singleton<VehicleStorage, SecondCopy::Replaces> {
public:
    // LATER(VehicleStorage): fill it; ProfileInfo::InstalledHangarVehicle reads it
    engine::OrderedMap<int, engine::Ref<HangarVehicle>> hangarVehicles; ///< by vehicle id

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }
};

} // namespace game
