#pragma once
#include "engine/core/Component.h"
#include "engine/value/OrderedMap.h"
#include "game/core/events/EventId.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/HangarVehicle.h"

namespace game {

class EventInfo;

/// Has a holder for each vehicle of the catalogue, and keeps only that of the selected one active.
class VehicleStorage : public engine::Component, public Singleton<VehicleStorage, SecondCopy::Replaces> {
public:
    /// None without a storage or such a vehicle.
    static engine::Ref<HangarVehicle> Find(int vehicleId);

    engine::OrderedMap<int, engine::Ref<HangarVehicle>> hangarVehicles; ///< by vehicle id

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(VehicleStorage, (engine::Component), (), (), ())

private:
    void OnVehicleSelected(EventId id, const EventInfo* info);
};

} // namespace game
