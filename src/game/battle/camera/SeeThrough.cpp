#include "game/battle/camera/SeeThrough.h"

#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scenery/Terrain.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

namespace {

/// What must be seen, in halves of the vehicle's width and height from its middle: its parts, and the ground beside it,
/// over which a camera at its shoulder looks. Each look is at one of them.
constexpr std::array<Vector2, 6> POINTS{{{0, 0}, {-0.8f, 0.2f}, {0, 0.8f}, {0.8f, 0.2f}, {0, -0.5f}, {2.4f, -0.9f}}};
constexpr double INTERVAL = 0.04; ///< seconds between looks, at any frame rate
constexpr double MEMORY = 0.4;    ///< seconds: longer than it takes to look at all of them

/// Whether the vehicle with these colliders hides the middle of the own one. Its arms, guns and head reach far beyond
/// them, also before the eye when it stands right behind that.
bool IsBetween(const Vector3& eye, const Vector3& own, const Bounds& vehicle) {
    constexpr float REACH = 3.5f; // metres to each side
    constexpr float HEAD = 2.5f;  // metres above
    const Vector3 way = own - eye;
    const Vector3 toVehicle = vehicle.center - eye;
    const Vector3 level(1, 0, 1);
    const float along = Ratio(glm::dot(toVehicle, way * level), glm::dot(way, way * level));
    const Vector3 apart = toVehicle - way * along;
    return along > -0.2f && along < 0.85f && glm::length(apart * level) < REACH &&
           std::abs(apart.y) < vehicle.extents.y + HEAD;
}

/// All that is shown by the object of the collider, or by the nearest one above that shows something.
std::vector<MeshRenderer*> ShownWith(const Collider& collider) {
    std::vector<MeshRenderer*> shown;
    if (collider.Object().Get<Terrain>()) return shown; // all that stands on it is shown above it
    for (const SceneObject* object = &collider.Object(); object && shown.empty(); object = object->Parent()) {
        shown = object->GetAllBelow<MeshRenderer>();
    }
    return shown;
}

} // namespace

void SeeThrough::OnFrame() {
    for (nextLook = std::max(nextLook, Time::Now() - MEMORY); nextLook <= Time::Now(); nextLook += INTERVAL) {
        LookForObstacles();
    }
    for (const auto& [renderer, lastInWay] : obstacles) {
        if (!renderer) continue;
        const float wanted = Time::Now() - lastInWay < MEMORY ? opacity : 1;
        renderer->opacity = MoveTowards(renderer->opacity, wanted, Ratio(Time::Delta(), fadeTime));
    }
    std::erase_if(obstacles, [](const Obstacle& obstacle) {
        return !obstacle.renderer || (obstacle.renderer->opacity == 1 && Time::Now() - obstacle.lastInWay >= MEMORY);
    });
}

void SeeThrough::LookForObstacles() {
    const VehicleController* own = BattleController::MyVehicle();
    if (!own || !own->IsAvailable()) return;
    const Vector3 eye = Object().Position();
    const Bounds box = own->GetEntireAimBounds();
    const Vector2 side = POINTS[nextPoint++ % POINTS.size()] * Vector2(box.extents);
    const Vector3 point = box.center + Object().Right() * side.x + UP * side.y;
    for (const RayHit& hit : Physics::RayCastAll(point, eye - point, glm::distance(eye, point),
                                                 BattleController::ObstacleMask(), Triggers::Ignore)) {
        Note(ShownWith(*hit.collider));
    }

    const float nearby = 2 * glm::distance(eye, box.center); // the colliders of all others need not be asked
    for (const auto& [id, other] : *BattleController::allVehicles) {
        if (!other || other.Get() == own || glm::distance(eye, other->Object().Position()) > nearby) continue;
        if (IsBetween(eye, box.center, other->GetEntireAimBounds())) Note(other->Object().GetAllBelow<MeshRenderer>());
    }
}

void SeeThrough::Note(const std::vector<MeshRenderer*>& inWay) {
    for (MeshRenderer* renderer : inWay) {
        const auto known = std::ranges::find_if(obstacles, [&](const auto& each) { return each.renderer == renderer; });
        if (known == obstacles.end()) {
            obstacles.push_back({renderer, Time::Now()});
        } else {
            known->lastInWay = Time::Now();
        }
    }
}

} // namespace game
