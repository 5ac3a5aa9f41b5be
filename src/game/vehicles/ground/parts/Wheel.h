#pragma once
#include <span>

#include "engine/core/SceneObject.h"
#include "engine/math/Curve.h"
#include "engine/physics/RayHit.h"
#include "engine/value/Enum.h"
#include "game/vehicles/ground/parts/ISkidmarksHittable.h"

namespace game {

class VehicleController;

/// A visible wheel that carries nothing: it feels for the ground, follows it and steers. When it is created it puts
/// wrappers above itself and above its track joint, so paths to those change.
class Wheel : public engine::Component, public ISkidmarksHittable {
public:
    FLAG_ENUM_IN_CLASS(Mode, int, Undefined = 0, Driven = 1, Driving = 2, Turning = 4)
    enum class SuspensionPerfomanceType { None, RaycastOnly, RaycastAndAnimation };

    static constexpr float STEERING_RATIO = 7.f / 18; ///< a full turn value steers by 35 degrees
    static constexpr float SMOOTHING = 0.05f;
    static constexpr float DEFAULT_RADIUS = 0.33f;
    static constexpr std::string_view JOINT_WRAPPER_PREFIX = "JointWrapper_";
    static constexpr std::string_view STEERING_WRAPPER_PREFIX = "SteeringWrapper_";
    static constexpr std::string_view SUSPENSION_JOINTS_PATH = "Suspension/Joints";

    Mode mode = Mode::Driven;
    bool raycastEnabled = true;
    float raycastLength = 0.8f;     ///< metres that it feels beyond tyre and track
    float suspensionLength = 0.15f; ///< metres that it may hang below its rest
    float trackThickness = 0.065f;
    float dampSmoothing = 15;    ///< share of the way to the ground, a second
    bool useMyTransform = false; ///< it feels from where it is, and stays there

    /// It has any of these bits.
    bool CheckMode(Mode bits) const { return (mode & bits) != Mode::Undefined; }
    engine::Vector3 InitialCenter() const; ///< its rest, in the world
    engine::Vector3 WheelEndPoint() const;
    SuspensionPerfomanceType SuspensionPerfomance() const;
    virtual float CalulateRayCastLenght() const { return radius + raycastLength + trackThickness; }
    bool HasCaterpillars() const { return static_cast<bool>(caterpillarJointWrapper); }
    /// -1 to 1.
    void Turn(float value);

    bool IsHitGround() const override { return isHitGround; }      ///< terrain is within the reach of its ray
    bool IsTouchedSomething() const { return isTouchedSomething; } ///< anything is within the reach of its tyre
    bool TryGetGroundTouchHit(engine::Vector3& hitPoint, engine::Vector3& hitNormal) override;
    bool CheckHitBetweenOtherWheel(const Wheel& other) const;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Wheel, (engine::Component),
                         (mode, raycastEnabled, raycastLength, suspensionLength, trackThickness, dampSmoothing,
                          useMyTransform),
                         (), ())

private:
    engine::SceneObject* FindTrackJoint() const;
    engine::SceneObject& Wrap(engine::SceneObject& part, std::string_view prefix) const;
    /// Returns where the wheel belongs.
    engine::Vector3 Probe();

    engine::Ref<VehicleController> vehicle;
    engine::Ref<engine::SceneObject> rootTransform, caterpillarJointWrapper, steeringWrapper;
    engine::Vector3 initialCenterLocalToParent{0};
    engine::RayHit hit;
    float radius = DEFAULT_RADIUS;
    float storedTurnValue = 0;
    float currentTurnValue = 0;
    bool isHitGround = false;
    bool isTouchedSomething = false;
};

/// A wheel whose ray is shortened by a level that a curve gives.
class SmartWheelZP : public Wheel {
public:
    engine::Curve mutationOverTimeWithoutGroun; ///< the level, over seconds in the air
    float mutationLevel = 0;                    ///< 0 to 1

    void CalculateMutationLevel(float timeWithoutGroundContact);
    float CalulateRayCastLenght() const override;

    BOOST_DESCRIBE_CLASS(SmartWheelZP, (Wheel), (mutationOverTimeWithoutGroun, mutationLevel), (), ())
};

namespace WheelExtensions {
/// Some wheel feels the ground or, when asked, the vehicle sits on a ridge between two of them.
bool CheckHits(std::span<const engine::Ref<Wheel>> wheels, bool needCheckBetweenWheels);
} // namespace WheelExtensions

namespace SmartWheelZPExtensions {
void ReloadMutationLevel(std::span<const engine::Ref<SmartWheelZP>> wheels, float timeWithoutGroundContact);
} // namespace SmartWheelZPExtensions

} // namespace game
