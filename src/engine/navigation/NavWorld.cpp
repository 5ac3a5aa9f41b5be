/*
 * Answers searches by carving obstacles only where an answer would touch them. A search first
 * rebuilds the ground if it changed, then takes out the holes of obstacles that moved or left. It
 * then asks the tiles, carves what the answer touches and asks again, until an answer touches
 * nothing uncarved. An obstacle is carved at most once per search, which ends the loop. Removing a
 * carved obstacle leaves its entry behind without a pointer, so that the next search can close the
 * hole.
 */
#include "engine/navigation/NavWorld.h"

#include "engine/core/App.h"
#include "engine/math/Angles.h"
#include "engine/math/Numbers.h"
#include "engine/navigation/NavGround.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/Collider.h"

namespace engine {

namespace {

// What drives is carved anew only when it moved or turned further than this.
constexpr float CARVED_MOVE = 0.5f;  // metres
constexpr float CARVED_TURN = 15.0f; // degrees

// The comparison is with the block as last carved, not as last seen, so small moves add up: twice
// 0.3 m makes 0.6 and exceeds 0.5.
bool IsClose(const NavTiles::Block& a, const NavTiles::Block& b) {
    return a.isRound == b.isRound && NearlyEqual(a.extents, b.extents) &&
           glm::distance(a.center, b.center) <= CARVED_MOVE &&
           (a.isRound || std::abs(DeltaAngle(a.yaw, b.yaw)) <= CARVED_TURN);
}

/// Seen from above.
bool Touches(std::span<const Vector3> corners, const Vector3& center, float radius) {
    const auto flat = [&](const Vector3& corner) { return Vector2(corner.x - center.x, corner.z - center.z); };
    for (std::size_t i = 0; i < corners.size(); ++i) {
        const Vector2 from = flat(corners[i]);
        // The last corner pairs with itself, so a single point is tested as well.
        const Vector2 way = flat(corners[std::min(i + 1, corners.size() - 1)]) - from;
        // Gives the point of the segment nearest to the center, which is now the origin: from (-2,
        // 1) to (2, 1) this is Ratio(8, 16), halfway, at distance 1.
        const float share = Ratio(-glm::dot(from, way), glm::dot(way, way));
        if (glm::length(Lerp(from, from + way, share)) <= radius) return true;
    }
    return false;
}

} // namespace

void NavWorld::SetGround(NavGround* newGround) {
    // An equal priority replaces the old ground, and null always gets through.
    if (ground && newGround && newGround->priority < ground->priority) return;
    ground = newGround;
    mustBuild = true;
}

void NavWorld::RemoveGround(const NavGround& oldGround) {
    if (ground == &oldGround) SetGround(nullptr);
}

void NavWorld::Add(NavObstacle& obstacle) { obstacles.push_back({&obstacle, {}, {}, false}); }

void NavWorld::Remove(const NavObstacle& obstacle) {
    std::erase_if(obstacles, [&](const Carved& each) { return each.obstacle == &obstacle && !each.isCarved; });
    for (Carved& each : obstacles) {
        if (each.obstacle == &obstacle) each.obstacle = nullptr;
    }
}

void NavWorld::OnSceneEnded() { hasWarned = false; }

void NavWorld::Measure() {
    if (!std::exchange(mustBuild, false)) return;
    tiles = nullptr;
    for (Carved& each : obstacles) {
        // The numbers belonged to the dropped tiles and mean nothing in new ones.
        each.pieces.clear();
        each.isCarved = false;
    }
    if (!ground) return;
    std::vector<Vector3> corners;
    for (const Collider* collider : ground->Object().GetAllBelow<Collider>()) {
        if (!collider->IsRunning() || collider->IsTrigger() || collider->Body()) continue;
        const std::vector<Vector3> surface = collider->Surface();
        corners.insert(corners.end(), surface.begin(), surface.end());
    }
    const Vector2 reach = ground->size == Vector2() ? Vector2(INFINITY) : ground->size / 2.0f;
    tiles = NavTiles::Build(corners, ground->agent, ground->center - reach, ground->center + reach);
}

NavTiles::Block NavWorld::BlockOf(const NavObstacle& obstacle) {
    const SceneObject& at = obstacle.Object();
    const Vector3 extents = glm::abs(obstacle.size * at.WorldScale()) * 0.5f;
    const Vector3 ahead = at.Forward();
    // Only the heading is kept and tilt is dropped: facing (1, 0, 0) gives 90.
    return {at.PointToWorld(obstacle.center), extents, std::atan2(ahead.x, ahead.z) * DEGREES_PER_RADIAN,
            obstacle.form == NavObstacle::Form::Capsule};
}

bool NavWorld::Refresh() {
    Measure();
    if (!tiles && !std::exchange(hasWarned, true)) Log::Warning("this scene has no ground to find ways on");
    if (!tiles) return false;
    for (Carved& each : obstacles) {
        if (!each.isCarved || (each.obstacle && IsClose(BlockOf(*each.obstacle), each.block))) continue;
        tiles->Remove(each.pieces);
        each.isCarved = false;
    }
    // This comes after the loop, which still needs the pieces, and before `CarveAlong`, which
    // relies on each pointer being set.
    std::erase_if(obstacles, [](const Carved& each) { return !each.obstacle; });
    tiles->Update();
    return true;
}

bool NavWorld::CarveAlong(std::span<const Vector3> corners) {
    bool hasCarved = false;
    for (Carved& each : obstacles) {
        if (each.isCarved) continue;
        const NavTiles::Block block = BlockOf(*each.obstacle);
        const float reach = block.isRound ? block.extents.x : std::hypot(block.extents.x, block.extents.z);
        // Widening a box by the agent's radius moves its corners out by up to 1.41 times that,
        // which 1.5 covers.
        if (!Touches(corners, block.center, reach + ground->agent.radius * (block.isRound ? 1 : 1.5f))) continue;
        each.block = block;
        each.pieces = tiles->Add(block);
        // Set even if no piece came back, or the search would repeat forever.
        each.isCarved = hasCarved = true;
    }
    tiles->Update();
    return hasCarved;
}

NavPath NavWorld::FindPath(const Vector3& from, const Vector3& to, std::uint32_t areas) {
    if (!Refresh()) return {};
    while (true) {
        NavPath path = tiles->FindPath(from, to, areas);
        if (!CarveAlong(path.corners)) return path;
    }
}

std::optional<Vector3> NavWorld::NearestPoint(const Vector3& point, float radius, std::uint32_t areas) {
    if (!Refresh()) return std::nullopt;
    while (true) {
        const std::optional<Vector3> nearest = tiles->NearestPoint(point, radius, areas);
        if (!nearest || !CarveAlong({&*nearest, 1})) return nearest;
    }
}

} // namespace engine
