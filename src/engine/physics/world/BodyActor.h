#pragma once
#include "engine/physics/Contact.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/world/Actor.h"

class btCompoundShape;
class btRigidBody;

namespace engine {

/// The solid parts of a rigid body as one object of the library, whose origin is the centre of mass.
class BodyActor : public Actor {
public:
    BodyActor(BulletWorld& world, RigidBody& body, std::vector<Collider*> parts);
    ~BodyActor() override;

    /// Takes over where the colliders sit on the body, the centre of mass and with it the inertia.
    void Arrange();
    /// Whether a part still sits where it did.
    bool Fits(const Collider& part) const;
    void Place() override;
    void WriteVelocity();

    /// Settings, wheels, drag and collected forces.
    void BeforeStep();
    /// Velocity and pose back to the component and its object. False when it slept.
    bool AfterStep();
    /// Puts the object where the body is.
    void ShowPose();
    /// Puts it where it is seen this many seconds after a step.
    void ShowBetween(float seconds);

    bool IsAwake() const;
    void Wake(bool awake);
    const Vector3& CenterOfMass() const { return centerOfMass; }

private:
    /// The component's fields that the library has copies of.
    struct Settings {
        float mass = 0;
        bool isKinematic = false;
        bool isRotationFrozen = false;
        bool hasGravity = false;
        bool hasFriction = false;

        bool operator==(const Settings&) const = default;
    };
    struct Touch : ContactPoint {
        const btCollisionObject* other = nullptr;
    };

    Settings Wanted() const;
    void Apply(const Settings& wanted);
    void ChooseShape();
    void MoveKinematic();
    void RollWheels();
    void Walk();
    std::vector<Touch> Touches() const;
    bool IsStep(const ContactPoint& touch, float footHeight) const;
    bool LiftOutOfGround(float footHeight, float topHeight);
    void LimitPush();
    float SpeedAt(const Vector3& point) const;
    void LimitMove();
    void StopAtWalls();

    std::unique_ptr<btCompoundShape> compound;
    btRigidBody* rigid = nullptr;
    Settings settings;
    Vector3 centerOfMass{0};
    Vector3 inertia{0};
    Vector3 before{0}; ///< centre of mass before the step
    Quaternion turnBefore = NO_ROTATION;
    Vector3 freeVelocity{0}; ///< that it would have after the step if it touched nothing
    Vector3 freeTurn{0};     ///< radians a second
    double movedAt = 0;      ///< game time of a kinematic one's pose in the last step
    /// Where it is seen in place of its true pose: what the game leaves so has not moved.
    struct Shown {
        Vector3 position;
        Quaternion rotation;
    };
    std::optional<Shown> shown;
    float friction = 0;  ///< of the parts together
    float thickness = 0; ///< smallest half extent of a part: a longer move in one step may pass through walls
    bool wasAwake = true;
};

} // namespace engine
