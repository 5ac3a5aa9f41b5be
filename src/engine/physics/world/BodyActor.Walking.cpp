#include <btBulletDynamicsCommon.h>

#include "engine/core/App.h"
#include "engine/core/Layers.h"
#include "engine/math/Angles.h"
#include "engine/physics/Walking.h"
#include "engine/physics/world/BodyActor.h"
#include "engine/physics/world/BulletMath.h"
#include "engine/physics/world/BulletWorld.h"
#include "engine/physics/world/PhysicsWorld.h"

namespace engine {

namespace {

constexpr float DEEPEST_FOOT = 0.3f; ///< metres below the ground from which a walker is put back on it

bool IsWalkable(const Vector3& normal) {
    // Half a degree more, so that ground at the very limit counts.
    return normal.y >= std::cos((Walking::STEEPEST_SLOPE + 0.5f) * RADIANS_PER_DEGREE);
}

} // namespace

/// The solver alone would turn a walker's drive against any leaning face into a climb, and let it slide on slopes.
void BodyActor::Walk() {
    btVector3 min;
    btVector3 max;
    rigid->getAabb(min, max);
    if (LiftOutOfGround(min.y(), max.y())) return;

    std::optional<Vector3> ground; // the flattest
    std::vector<Vector3> walls;    // level normals
    std::optional<Vector3> fixedWall;
    bool isBetweenWalls = false; // fixed ones
    for (const Touch& touch : Touches()) {
        if (IsWalkable(touch.normal)) {
            if (!ground || touch.normal.y > ground->y) ground = touch.normal;
        } else if (!IsStep(touch, min.y())) {
            walls.push_back(Normalized(ProjectOnPlane(touch.normal, UP)));
            if (!touch.other->isStaticObject()) continue;
            if (!fixedWall) fixedWall = walls.back();
            isBetweenWalls |= glm::dot(walls.back(), *fixedWall) < 0;
        }
    }

    Vector3 velocity = ToVector(rigid->getLinearVelocity());
    for (const Vector3& wall : walls) velocity -= wall * std::min(glm::dot(velocity, wall), 0.0f);
    // One that turns meets a wall and a post beside it a little aslant, and would be held between them for good.
    const float aslant = body->isRotationFrozen ? 0 : 0.1f * std::hypot(velocity.x, velocity.z);
    const bool isCornered =
        std::ranges::any_of(walls, [&](const Vector3& wall) { return glm::dot(velocity, wall) < -0.01f - aslant; });
    if (isCornered) velocity = {0, velocity.y, 0};
    if (!body->isRotationFrozen) {
        // One that leans is driven along its nose, which the foot of a cliff turns upwards.
        if (!walls.empty()) velocity.y = std::min(velocity.y, 0.0f);
        // Rubbing against two walls it would work its way up between them.
        rigid->setFriction(settings.hasFriction && !isBetweenWalls ? std::sqrt(friction) : 0);
    }
    if (ground) {
        // Downhill it keeps to the ground instead of hopping.
        const float downhill = -(velocity.x * ground->x + velocity.z * ground->z) / ground->y;
        if (downhill < 0) velocity.y = std::min(velocity.y, downhill);
        if (settings.hasGravity)
            rigid->applyCentralForce(ToBullet(-ProjectOnPlane(PhysicsWorld::GRAVITY, *ground) * settings.mass));
    }
    rigid->setLinearVelocity(ToBullet(velocity));
}

/// As the last step has left them; the normals point to this body.
std::vector<BodyActor::Touch> BodyActor::Touches() const {
    std::vector<Touch> touches;
    btDispatcher& dispatcher = *world->getDispatcher();
    for (int i = 0; i < dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& manifold = *dispatcher.getManifoldByIndexInternal(i);
        const bool isFirst = manifold.getBody0() == rigid;
        if (!isFirst && manifold.getBody1() != rigid) continue;
        const btCollisionObject& other = *(isFirst ? manifold.getBody1() : manifold.getBody0());
        if (!other.hasContactResponse()) continue;
        for (int j = 0; j < manifold.getNumContacts(); ++j) {
            const btManifoldPoint& point = manifold.getContactPoint(j);
            const Vector3 normal = ToVector(point.m_normalWorldOnB);
            const btVector3& at = isFirst ? point.getPositionWorldOnB() : point.getPositionWorldOnA();
            touches.push_back({{ToVector(at), isFirst ? normal : -normal}, &other});
        }
    }
    return touches;
}

/// A round foot meets the edge of a step like a steep slope; what lies just behind the edge tells them apart.
bool BodyActor::IsStep(const ContactPoint& touch, float footHeight) const {
    constexpr float BEHIND = 0.1f;
    constexpr float ABOVE = 0.2f;
    if (touch.point.y - footHeight > Walking::HIGHEST_STEP + 0.01f) return false;
    const Vector3 start = touch.point - Normalized(ProjectOnPlane(touch.normal, UP)) * BEHIND + UP * ABOVE;
    const auto top =
        body->HomeApp().Use<PhysicsWorld>().RayCast(start, -UP, 2 * ABOVE, {Layers::SEEN, Triggers::Ignore, body});
    return top && IsWalkable(top->normal);
}

/// Terrain is only a surface: what a kinematic body has pressed through it, or what was placed too low, would fall for
/// ever.
bool BodyActor::LiftOutOfGround(float footHeight, float topHeight) {
    const float middle = (footHeight + topHeight) / 2;
    // One that leans with a slope has its lowest corner below the ground under its middle: half of it must have sunk.
    const auto [from, to] = body->isRotationFrozen ? std::pair(middle, footHeight + DEEPEST_FOOT)
                                                   : std::pair((middle + topHeight) / 2, middle);
    const auto hit = body->HomeApp().Use<PhysicsWorld>().RayCast(
        {before.x, from, before.z}, -UP, from - to, {Layers::Bit(Layers::Terrain), Triggers::Ignore, body});
    if (!hit) return false;
    before.y += hit->point.y - footHeight;
    rigid->getWorldTransform().setOrigin(ToBullet(before));
    rigid->setLinearVelocity(ToBullet(ProjectOnPlane(ToVector(rigid->getLinearVelocity()), UP)));
    return true;
}

} // namespace engine
