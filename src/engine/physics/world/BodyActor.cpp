/*
 * Mirrors a `RigidBody` as a Bullet body and carries values both ways around each step.
 * `BeforeStep` takes over changed settings, applies forces, wheels and walking, and notes the
 * velocity the body would have without contacts. `AfterStep` then trims what the solver has made
 * of it and writes velocity and pose back. Bullet's origin is the centre of mass, so every pose
 * that crosses over gains or loses the rotated `centerOfMass`. `before` and `turnBefore` keep the
 * start of the step for the limits and for `ShowBetween`, and `shown` remembers a pose that is
 * only for the eye.
 */
#include "engine/physics/world/BodyActor.h"

#include <btBulletDynamicsCommon.h>

#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/physics/WheelCollider.h"
#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/BulletWorld.h"
#include "engine/physics/world/Chassis.h"
#include "engine/physics/world/PhysicsWorld.h"

namespace engine {

namespace {

constexpr float STEP = Time::FIXED_DELTA;
constexpr float LIGHTEST = 0.001f;    ///< kilograms
constexpr float SLEEP_SPEED = 0.1f;   ///< metres or radians a second, for two seconds
constexpr float FASTEST_TURN = 8;     ///< radians a second: a kinematic body that turns faster jumps
constexpr float LONGEST_NUDGE = 0.5f; ///< metres: a longer move of a body that is shown between steps is a jump

/// Where a collider sits on its body: in the body's axes, from its object's position.
btTransform LocalPose(const Collider& collider, const Vector3& offset, const SceneObject& bodyObject) {
    Vector3 position = collider.Center();
    Quaternion rotation = NO_ROTATION;
    // The body's object must be the collider's own or one above it, as the walk ends nowhere else.
    // A centre at (0, 1, 0) on an unrotated child at (2, 0, 0) with scale 2 comes out at (2, 2,
    // 0).
    for (const SceneObject* at = &collider.Object(); at != &bodyObject; at = at->Parent()) {
        position = at->LocalPosition() + at->LocalRotation() * (at->LocalScale() * position);
        rotation = at->LocalRotation() * rotation;
    }
    // The loop stops before the body's own scale, so it is applied here. The offset is turned but
    // not scaled, as in `PoseOf`.
    return btTransform(ToBullet(rotation), ToBullet(position * bodyObject.WorldScale() + rotation * offset));
}

} // namespace

BodyActor::BodyActor(BulletWorld& world, RigidBody& owner, std::vector<Collider*> solids)
    : Actor(world, owner, std::move(solids)), compound(std::make_unique<btCompoundShape>()) {
    // A body without parts is filed under its own layer, but its partners stay 0, so it touches
    // nothing.
    std::uint32_t layers = parts.empty() ? Layers::Bit(owner.Object().Layer()) : 0;
    std::uint32_t partners = 0;
    float bounce = 0;
    for (const Collider* part : parts) {
        shapes.push_back(part->shape.shape);
        // The place is filled in by `Arrange`, which needs the children to exist, in the order of
        // `parts`.
        compound->addChildShape(btTransform::getIdentity(), shapes.back().get());
        layers |= Layers::Bit(part->Object().Layer());
        partners |= Layers::CollidingWith(part->Object().Layer());
        // The plain average, 0.4 for parts of 0.2 and 0.6; the root is taken where it is handed to
        // Bullet.
        friction += std::max(part->friction, 0.0f) / static_cast<float>(parts.size());
        bounce += std::max(part->bounce, 0.0f) / static_cast<float>(parts.size());
    }
    // The mass of 1 only makes the body a dynamic one until `Apply` sets the real value.
    auto made = std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(1, nullptr, compound.get()));
    rigid = made.get();
    object = std::move(made);
    rigid->setUserPointer(this);
    rigid->setRestitution(std::sqrt(bounce));
    rigid->setSleepingThresholds(SLEEP_SPEED, SLEEP_SPEED);
    // Else adding the body to the world would overwrite the gravity that `Apply` has chosen for
    // it.
    rigid->setFlags(rigid->getFlags() | BT_DISABLE_WORLD_GRAVITY);
    // The order counts: `Arrange` finds the inertia that `Apply` needs and the centre that `Place`
    // needs. All of it happens before the body enters the world, so that it never appears at the
    // origin.
    Arrange();
    Apply(Wanted());
    Place();
    WriteVelocity();
    world->addRigidBody(rigid, static_cast<int>(layers), static_cast<int>(partners));
    WakeNeighbours();
}

BodyActor::~BodyActor() {
    WakeNeighbours();
    world->removeRigidBody(rigid);
    // Bullet's body points to `compound`, which dies before the members of the base class, so it
    // is released first. The empty pointer also tells `~Actor` that nothing is left to remove.
    object.reset();
}

// Works out the centre of mass, the places of the parts around it, the inertia and the thickness.
// Each part counts by the volume of its bounding box: volumes of 1 at x = 0 and 3 at x = 4 put the
// centre at x = 3.
void BodyActor::Arrange() {
    const SceneObject& at = body->Object();
    std::vector<btTransform> poses;
    Vector3 middle{0};
    float all = 0;
    // Infinity gives way to the first part; 0 keeps `StopAtWalls` from acting on a body without
    // parts.
    thickness = parts.empty() ? 0 : INFINITY;
    for (const Collider* part : parts) {
        poses.push_back(LocalPose(*part, part->shape.offset, at));
        btVector3 min;
        btVector3 max;
        part->shape.shape->getAabb(btTransform::getIdentity(), min, max);
        const btVector3 size = max - min;
        // The lower limit keeps flat shapes from making the sum 0, by which `middle` is divided.
        const float volume = std::max(size.x() * size.y() * size.z(), 1e-6f);
        middle += ToVector(poses.back().getOrigin()) * volume;
        all += volume;
        // Half the smallest side: a box of 1 by 2 by 0.4 gives 0.2.
        thickness = std::min(thickness, 0.5f * size[size.minAxis()]);
    }
    const Vector3 oldCenter = centerOfMass;
    centerOfMass = body->centerOfMass ? *body->centerOfMass : parts.empty() ? Vector3(0) : middle / all;
    for (std::size_t i = 0; i < poses.size(); ++i) {
        poses[i].getOrigin() -= ToBullet(centerOfMass);
        // The bounds are left alone here and worked out once after the loop.
        compound->updateChildTransform(static_cast<int>(i), poses[i], false);
    }
    compound->recalculateLocalAabb();
    ChooseShape();
    btVector3 perKilogram(0.1f, 0.1f, 0.1f); // a ball half a metre wide, for a body without colliders
    // For one kilogram; `Apply` multiplies it by the mass, so a new mass alone needs no new
    // arrangement.
    if (!parts.empty()) compound->calculateLocalInertia(1, perKilogram);
    inertia = ToVector(perKilogram);
    if (settings.mass == 0) return; // still being made
    Apply(settings);
    if (centerOfMass != oldCenter) Place();
}

/// A single part in the middle needs no compound, which costs a third more.
void BodyActor::ChooseShape() {
    const bool isPlain = parts.size() == 1 && compound->getChildTransform(0) == btTransform::getIdentity();
    btCollisionShape* shape = isPlain ? shapes[0].get() : compound.get();
    if (shape == rigid->getCollisionShape()) return;
    rigid->setCollisionShape(shape);
    // Null while the constructor runs, when there are no pairs to drop.
    btBroadphaseProxy* proxy = rigid->getBroadphaseHandle();
    if (proxy) world->getPairCache()->cleanProxyFromPairs(proxy, world->getDispatcher()); // made for the old shape
}

// Repeats the sum of `Arrange` and compares exactly, so an unmoved part gives the same numbers and
// the smallest move shows. The collider must be one of `parts`, else the number points past the
// last child.
bool BodyActor::Fits(const Collider& part) const {
    const auto number = std::find(parts.begin(), parts.end(), &part) - parts.begin();
    btTransform pose = LocalPose(part, part.shape.offset, body->Object());
    pose.getOrigin() -= ToBullet(centerOfMass);
    return pose == compound->getChildTransform(static_cast<int>(number));
}

BodyActor::Settings BodyActor::Wanted() const {
    // Written this way round, a mass that is no number also ends at `LIGHTEST`. The result is
    // never 0, which Bullet would take for an immovable body.
    return {body->mass > LIGHTEST ? body->mass : LIGHTEST, body->isKinematic, body->isRotationFrozen, body->hasGravity,
            body->hasFriction};
}

void BodyActor::Apply(const Settings& wanted) {
    // Compares with the old settings, so it has to come before they are replaced. Speed is lost
    // only on the change, not each time something else is applied.
    if (wanted.isKinematic && !settings.isKinematic) body->velocity = body->angularVelocity = Vector3(0);
    if (wanted.isRotationFrozen && !settings.isRotationFrozen) body->angularVelocity = Vector3(0);
    settings = wanted;
    if (settings.isKinematic) {
        // Bullet marks a body without mass as static, so that flag is taken off again in favour of
        // the kinematic one.
        rigid->setMassProps(0, btVector3(0, 0, 0));
        rigid->setCollisionFlags((rigid->getCollisionFlags() & ~btCollisionObject::CF_STATIC_OBJECT) |
                                 btCollisionObject::CF_KINEMATIC_OBJECT);
    } else {
        rigid->setCollisionFlags(rigid->getCollisionFlags() & ~btCollisionObject::CF_KINEMATIC_OBJECT);
        rigid->setMassProps(settings.mass, ToBullet(inertia * settings.mass));
        WriteVelocity();
    }
    // Bullet turns this acceleration into a force with the mass it knows, so the mass is set
    // first.
    rigid->setGravity(settings.hasGravity ? ToBullet(PhysicsWorld::GRAVITY) : btVector3(0, 0, 0));
    rigid->setFriction(settings.hasFriction ? std::sqrt(friction) : 0);
    rigid->setAngularFactor(settings.isRotationFrozen ? 0 : 1);
    rigid->updateInertiaTensor();
    rigid->activate(true);
}

void BodyActor::Place() {
    const SceneObject& at = body->Object();
    const btTransform& old = rigid->getWorldTransform();
    // A difference from `shown` means that somebody has moved the object since `ShowBetween`
    // placed it. Without `shown` the object's transform is taken as it is.
    const bool hasTurned = !shown || shown->rotation != at.Rotation();
    const bool hasMoved = !shown || shown->position != at.Position();
    const Quaternion oldRotation = ToQuaternion(old.getRotation());
    const Quaternion rotation = hasTurned ? at.Rotation() : oldRotation;
    // A nudge counts from the true place, which lies ahead of the shown one: else it would undo the last step.
    const Vector3 nudge = shown ? at.Position() - shown->position : Vector3(0);
    // If the true place is x = 10, the shown one 9.8 and the object is set to 10.1, the nudge is
    // 0.3 and the body goes to 10.3. A longer move takes the object's position as the new true
    // place.
    const bool isNudged = shown && glm::length(nudge) <= LONGEST_NUDGE;
    const Vector3 position = isNudged ? ToVector(old.getOrigin()) - oldRotation * centerOfMass + nudge : at.Position();
    const btTransform pose(ToBullet(rotation), ToBullet(position + rotation * centerOfMass));
    // Rounding can make the pose differ although nobody has touched the object; the second test
    // catches that.
    if (pose == old || !(hasTurned || hasMoved)) return;
    if (!IsFinite(pose)) {
        if (!std::exchange(body->hasWarned, true)) Log::Warning("the place of the body '{}' is no number", at.name);
        return;
    }
    // Without a broadphase entry there are no bounds to update or to search for neighbours.
    const bool isInWorld = rigid->getBroadphaseHandle() != nullptr;
    if (isInWorld) WakeNeighbours();
    rigid->setWorldTransform(pose);
    // The start of the step moves along, so a nudge is not taken for movement and a jump is not
    // drawn as a glide.
    before = isNudged ? before + nudge : ToVector(pose.getOrigin());
    if (shown) shown = {at.Position(), at.Rotation()};
    if (hasTurned) turnBefore = rotation;
    // A kinematic body's speed comes from the difference of the two.
    if (!settings.isKinematic || !isInWorld) rigid->setInterpolationWorldTransform(pose);
    rigid->updateInertiaTensor();
    rigid->activate(true);
    if (!isInWorld) return;
    UpdateBounds();
    WakeNeighbours();
}

void BodyActor::WriteVelocity() {
    if (settings.isKinematic) return;
    rigid->setLinearVelocity(ToBullet(body->velocity));
    rigid->setAngularVelocity(ToBullet(body->angularVelocity));
    rigid->activate(true);
}

// Gives a body that was moved by its transform a speed with which it can push. Bullet derives that
// speed from the interpolation transform and the present one over a step, so the former is set
// back to where the body would have been one step ago. A move of 0.3 m in 0.03 s is 10 m/s, so
// with a step of 0.02 s it starts 0.2 m behind.
void BodyActor::MoveKinematic() {
    // It was moved in the last frame. Frames are longer or shorter than steps, and than one another.
    const double moved = Time::Now() - Time::Delta();
    // A second step in the same frame finds no time passed and counts one step.
    const auto seconds = std::max(static_cast<float>(moved - std::exchange(movedAt, moved)), STEP);
    const btTransform& to = rigid->getWorldTransform();
    btTransform from = rigid->getInterpolationWorldTransform();
    if (from == to) return;
    btVector3 speed;
    btVector3 turn;
    btTransformUtil::calculateVelocity(from, to, seconds, speed, turn);
    const bool hasJumped = speed.length() > body->maxPushSpeed || turn.length() > FASTEST_TURN;
    // After a jump both transforms are equal, which means no speed, so nobody is pushed.
    from = to;
    if (!hasJumped) btTransformUtil::integrateTransform(to, speed, turn, -STEP, from);
    rigid->setInterpolationWorldTransform(from);
}

void BodyActor::BeforeStep() {
    if (const Settings wanted = Wanted(); !(wanted == settings)) Apply(wanted);
    before = ToVector(rigid->getWorldTransform().getOrigin());
    if (body->interpolation != RigidBody::Interpolation::None) {
        turnBefore = ToQuaternion(rigid->getWorldTransform().getRotation());
    }
    RigidBody::Pending& pending = body->pending;
    if (settings.isKinematic) {
        // Forces asked for before it became kinematic must not act when it is released.
        pending = {};
        return MoveKinematic();
    }
    const bool isPushed = !(pending == RigidBody::Pending());
    const bool isDriven = std::any_of(body->wheels.begin(), body->wheels.end(),
                                      [](const WheelCollider* wheel) { return wheel->motorTorque != 0; });
    // Has to come before the test below, or a sleeping body would never receive its push.
    if (isPushed || isDriven) rigid->activate(true);
    if (!rigid->isActive()) return;

    // Stops at 0, since a drag above one over the step would otherwise turn the motion round.
    rigid->setLinearVelocity(rigid->getLinearVelocity() * std::max(1 - body->drag * STEP, 0.0f));
    rigid->setAngularVelocity(rigid->getAngularVelocity() * std::max(1 - body->angularDrag * STEP, 0.0f));
    if (isPushed) {
        rigid->applyCentralForce(ToBullet(pending.force + pending.acceleration * settings.mass));
        rigid->applyTorque(ToBullet(pending.torque));
        if (pending.angularAcceleration != Vector3(0)) {
            // Torque is inertia times angular acceleration. Bullet keeps the inverse, and the test
            // above saves inverting it when nothing was asked for.
            rigid->applyTorque(rigid->getInvInertiaTensorWorld().inverse() * ToBullet(pending.angularAcceleration));
        }
        pending = {};
    }
    // The wheels read the total force, so the collected pushes must already be in it.
    if (!body->wheels.empty()) RollWheels();
    if (body->isWalker) Walk();
    // Comes last, to include all that was applied above. Bullet's gravity is an acceleration here
    // and is not divided by the mass.
    const btVector3 acceleration = rigid->getTotalForce() * rigid->getInvMass() + rigid->getGravity();
    freeVelocity = ToVector(rigid->getLinearVelocity() + acceleration * STEP);
    freeTurn = ToVector(rigid->getAngularVelocity());
}

void BodyActor::RollWheels() {
    const btMatrix3x3& inverse = rigid->getInvInertiaTensorWorld();
    Chassis chassis;
    chassis.center = before;
    chassis.mass = settings.mass;
    for (int i = 0; i < 3; ++i) chassis.inverseInertia[i] = ToVector(inverse.getColumn(i));
    // With no inverse inertia, no torque can turn the chassis in its own sums either.
    if (settings.isRotationFrozen) chassis.inverseInertia = glm::mat3(0);
    chassis.velocity = ToVector(rigid->getLinearVelocity());
    chassis.angularVelocity = ToVector(rigid->getAngularVelocity());
    chassis.acceleration = ToVector(rigid->getTotalForce()) / settings.mass;
    chassis.angularAcceleration = chassis.inverseInertia * ToVector(rigid->getTotalTorque());
    if (settings.hasGravity) {
        chassis.acceleration += PhysicsWorld::GRAVITY;
        chassis.weight = settings.mass * glm::length(PhysicsWorld::GRAVITY);
    }
    const Chassis::Push push = chassis.Roll(body->HomeApp().Use<PhysicsWorld>(), *body, body->wheels, STEP);
    // The wheels answer with the impulse of the whole step; dividing by its length gives the force
    // that Bullet multiplies by it again.
    rigid->applyCentralForce(ToBullet(push.impulse / STEP));
    rigid->applyTorque(ToBullet(push.turn / STEP));
}

bool BodyActor::AfterStep() {
    const bool isAwake = rigid->isActive();
    // One that has just fallen asleep passes once more, so that its last pose and velocity are
    // written; after that it reports no change.
    if ((!isAwake && !wasAwake) || settings.isKinematic) return false;
    wasAwake = isAwake;

    const btTransform& pose = rigid->getWorldTransform();
    if (!IsFinite(pose) || !std::isfinite(rigid->getAngularVelocity().length2())) {
        if (!std::exchange(body->hasWarned, true)) {
            Log::Error("the body of '{}' was pushed out of all bounds and is put back", body->Object().name);
        }
        body->velocity = body->angularVelocity = Vector3(0);
        rigid->clearForces();
        rigid->setWorldTransform(btTransform::getIdentity()); // differs from any place with numbers
        // The object still has the last pose that was written to it, and the body returns there.
        // The velocity is cleared before, as `WriteVelocity` copies it.
        Place();
        WriteVelocity();
        return true;
    }
    // `LimitMove` expects a place from the velocity, so that is limited first; the walls are
    // checked last, against the final place.
    LimitPush();
    LimitMove();
    if (body->detection != RigidBody::Detection::Discrete) StopAtWalls();
    body->velocity = ToVector(rigid->getLinearVelocity());
    body->angularVelocity = ClampLength(ToVector(rigid->getAngularVelocity()), body->maxAngularSpeed);
    if (isAwake) rigid->setAngularVelocity(ToBullet(body->angularVelocity));
    ShowPose();
    return true;
}

/// Squeezed between a pusher and a wall it would shoot out sideways, much faster than anybody in the crowd comes.
void BodyActor::LimitPush() {
    const float speed = rigid->getLinearVelocity().length();
    // The limit starts at the speed the body would have had alone and rises to the fastest contact
    // point among those that press together.
    float most = glm::length(freeVelocity);
    if (speed <= most) return;
    bool isPushed = false;
    const int crowd = rigid->getIslandTag(); // a kinematic body has none
    btDispatcher& dispatcher = *world->getDispatcher();
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        const btCollisionObject& a = *manifold.getBody0();
        const btCollisionObject& b = *manifold.getBody1();
        if (a.isStaticObject() || b.isStaticObject()) continue;
        // One side in the crowd is enough, so a kinematic pusher, which has no tag, counts through
        // those it touches.
        if (a.getIslandTag() != crowd && b.getIslandTag() != crowd) continue;
        for (int j = 0; j < manifold.getNumContacts(); ++j) {
            const Vector3 point = ToVector(manifold.getContactPoint(j).getPositionWorldOnB());
            for (const btCollisionObject* side : {&a, &b}) {
                isPushed |= side == rigid;
                // The cast holds because single colliders are static objects and were skipped
                // above.
                most = std::max(most, static_cast<const BodyActor*>(OfOrNone(side))->SpeedAt(point));
            }
        }
    }
    // The direction stays: with a speed of 12 and a limit of 4, the velocity is cut to a third. A
    // body without such a contact of its own keeps its speed.
    if (isPushed && speed > most) rigid->setLinearVelocity(rigid->getLinearVelocity() * (most / speed));
}

/// Not what the solver has just given it: those that are squeezed together would allow each other any speed.
float BodyActor::SpeedAt(const Vector3& point) const {
    const btVector3 arm = ToBullet(point) - rigid->getWorldTransform().getOrigin();
    // No free velocity is noted for a kinematic body; its speed comes from how it was moved.
    if (settings.isKinematic) return rigid->getVelocityInLocalPoint(arm).length();
    return glm::length(freeVelocity + glm::cross(freeTurn, ToVector(arm)));
}

/// The solver pushes a body out of what it overlaps on top of its velocity.
void BodyActor::LimitMove() {
    // Where the velocity alone would have led; the rest of the way was added by the solver. At 1
    // m/s and a step of 0.02 s, 2 cm of that rest remain.
    const btVector3 expected = ToBullet(before) + rigid->getLinearVelocity() * STEP;
    const btVector3 extra = rigid->getWorldTransform().getOrigin() - expected;
    const float length = extra.length();
    const float longest = body->maxDepenetrationSpeed * STEP;
    if (length <= longest || length < 1e-4f) return;
    rigid->getWorldTransform().setOrigin(expected + extra * (longest / length));
}

/// The library looks for contacts only where a step ends, and its own remedy leaves out compound shapes.
void BodyActor::StopAtWalls() {
    const btVector3 to = rigid->getWorldTransform().getOrigin();
    const Vector3 way = ToVector(to) - before;
    const float length = glm::length(way);
    // A move no longer than half the smallest side is left to the normal contacts. Past this test
    // `length` is above 0 and can be divided by.
    if (length <= thickness || thickness <= 0) return;
    const auto free =
        body->HomeApp().Use<PhysicsWorld>().FreeWay(*this, before, 0.5f * thickness, way / length, length);
    // With a way of 2 m and 0.5 m free, the body stops after a quarter. Its velocity stays, so the
    // next step can bring it into real contact.
    if (free < length) rigid->getWorldTransform().setOrigin(ToBullet(before + way * (free / length)));
}

void BodyActor::ShowPose() {
    const btTransform& pose = rigid->getWorldTransform();
    const Quaternion rotation = ToQuaternion(pose.getRotation());
    SceneObject& at = body->Object();
    at.SetPosition(ToVector(pose.getOrigin()) - rotation * centerOfMass);
    at.SetRotation(rotation);
    // The object has the true pose again, so the next `Place` takes its transform whole instead of
    // as a nudge.
    shown.reset();
}

// Moves only the object, not Bullet's body. Half a step after the last one, Interpolate shows the
// middle between its start and its end, while otherwise the pose runs on by half a step's
// velocity.
void BodyActor::ShowBetween(float seconds) {
    const btTransform& pose = rigid->getWorldTransform();
    Vector3 center = ToVector(pose.getOrigin());
    Quaternion rotation = ToQuaternion(pose.getRotation());
    if (body->interpolation == RigidBody::Interpolation::Interpolate) {
        center = Lerp(before, center, seconds / STEP);
        rotation = Nlerp(turnBefore, rotation, seconds / STEP);
    } else {
        const Vector3 turn = body->angularVelocity * seconds;
        center += body->velocity * seconds;
        rotation = Product(AngleAxis(glm::degrees(glm::length(turn)), turn), rotation);
    }
    SceneObject& at = body->Object();
    at.SetPosition(center - rotation * centerOfMass);
    at.SetRotation(rotation);
    // Read back from the object, because `Place` compares exactly with what the object returns.
    shown = {at.Position(), at.Rotation()};
}

bool BodyActor::IsAwake() const { return rigid->isActive(); }

void BodyActor::Wake(bool awake) {
    // With `true` Bullet also wakes kinematic bodies, which it would otherwise skip.
    if (awake) return rigid->activate(true);
    rigid->forceActivationState(ISLAND_SLEEPING);
}

} // namespace engine
