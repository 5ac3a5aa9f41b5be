#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"
#include "game/core/events/BusSubscriptions.h"

namespace game {

class ISkidmarksHittable;
class VehicleController;

/// Draws the strip of the nearest wheel that has none yet, as its vehicle tells it to.
class SkidmarksPoint : public engine::Component {
public:
    static constexpr int DEFAULT_SKIDMARK_ID = -1;
    static constexpr float GROUND_OFFSET = 0.01f;

    bool CheckGroundContact();
    /// To the contact that was last found.
    void Draw();
    void Chop() { lastSkidmarkId = DEFAULT_SKIDMARK_ID; }

    void OnCreated() override;
    void OnDestroyed() override { bus.Clear(); }

    BOOST_DESCRIBE_CLASS(SkidmarksPoint, (engine::Component), (), (), ())

private:
    void ClaimClosestWheel();
    void OnTankKilled(EventId id, const EventInfo* info);
    void OnTankRespawned(EventId id, const EventInfo* info);

    engine::Ref<VehicleController> vehicleController;
    engine::Ref<ISkidmarksHittable> closestWheel;
    int lastSkidmarkId = DEFAULT_SKIDMARK_ID;
    engine::Vector3 hitPoint{0}, hitNormal{0};
    BusSubscriptions bus;
};

} // namespace game
