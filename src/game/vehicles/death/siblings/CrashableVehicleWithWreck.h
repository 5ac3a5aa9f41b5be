#pragma once
#include "engine/math/Rotations.h"
#include "game/core/events/BusSubscriptions.h"
#include "game/vehicles/death/CrashableVehicleBase.h"

namespace game {

class CrashTransformVehicle;

/// A vehicle that carries its wreck hidden below it. At the death the wreck is left in the world, and it is taken back
/// by the respawn at the latest.
class CrashableVehicleWithWreck : public CrashableVehicleBase {
public:
    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(CrashableVehicleWithWreck, (CrashableVehicleBase), (), (), ())

protected:
    /// Shows the wreck, apart from the vehicle.
    virtual void Crash();
    /// Puts it back, hidden.
    virtual void Restore();
    /// Only crashes: the kind decides when its death is over.
    void OnTankKilled(EventId id, const EventInfo* info) override;
    virtual void OnMainTankAppeared() { Restore(); }
    /// Restores it and, for the player's own, lets the scoreboard come.
    void EndDeath();

    engine::Ref<CrashTransformVehicle> crashObject;

private:
    void OnTankRespawned(EventId id, const EventInfo* info);

    BusSubscriptions subscriptions;
    engine::Ref<engine::SceneObject> initialParent;
    engine::Vector3 initialLocalPosition{};
    engine::Quaternion initialLocalRotation = engine::NO_ROTATION;
};

} // namespace game
