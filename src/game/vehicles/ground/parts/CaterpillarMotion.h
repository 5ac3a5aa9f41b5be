#pragma once
#include <array>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/core/SceneObject.h"
#include "game/core/events/BusSubscriptions.h"

namespace engine {
class Material;
} // namespace engine

namespace game {

class VehicleController;

/// Scrolls the pictures of a vehicle's tracks and turns its road wheels, each side at its own speed.
class CaterpillarMotion : public engine::Component {
public:
    struct TrackSpeeds {
        float left, right;
    };

    engine::Ref<engine::SceneObject> caterpillarLeft, caterpillarRight;
    engine::Ref<engine::SceneObject> caterpillarLeftLOD, caterpillarRightLOD;
    engine::Ref<engine::SceneObject> wheelsLeft, wheelsRight; ///< their children are the road wheels
    bool perpendicular = false;                               ///< the track runs across its picture, not up it
    float trackSpinSpeed = 0.4f;                              ///< pictures for a metre
    float turningGain = 4;                                    ///< metres of track for a radian of the vehicle
    float wheelSpinSpeed = 80;                                ///< degrees for a metre

    /// Under way only the outer track gains; standing, the two run against each other.
    TrackSpeeds SpeedsFor(float forwardSpeed, float turnRate) const;

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override { bus.Clear(); }

    BOOST_DESCRIBE_CLASS(CaterpillarMotion, (engine::Component),
                         (caterpillarLeft, caterpillarRight, caterpillarLeftLOD, caterpillarRightLOD, wheelsLeft,
                          wheelsRight, perpendicular, trackSpinSpeed, turningGain, wheelSpinSpeed),
                         (), ())

private:
    struct Side {
        std::array<engine::Asset<engine::Material>, 2> tracks;
        std::vector<engine::Ref<engine::SceneObject>> wheels;
    };

    void CacheMaterials();
    void Run(const Side& side, float metres) const;

    engine::Ref<VehicleController> vehicleController;
    Side left, right;
    BusSubscriptions bus;
};

} // namespace game
