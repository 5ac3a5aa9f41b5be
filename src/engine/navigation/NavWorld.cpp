#include "engine/navigation/NavWorld.h"

#include "engine/core/App.h"
#include "engine/math/Angles.h"
#include "engine/navigation/NavGround.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/Collider.h"

namespace engine {

namespace {

// What drives is carved anew only when it moved or turned further than this.
constexpr float CARVED_MOVE = 0.5f;  // metres
constexpr float CARVED_TURN = 15.0f; // degrees

bool IsClose(const NavTiles::Block& a, const NavTiles::Block& b) {
    return a.isRound == b.isRound && NearlyEqual(a.extents, b.extents) &&
           glm::distance(a.center, b.center) <= CARVED_MOVE &&
           (a.isRound || std::abs(DeltaAngle(a.yaw, b.yaw)) <= CARVED_TURN);
}

} // namespace

void NavWorld::SetGround(NavGround* newGround) {
    ground = newGround;
    mustBuild = true;
}

void NavWorld::RemoveGround(const NavGround& oldGround) {
    if (ground == &oldGround) SetGround(nullptr);
}

void NavWorld::Add(NavObstacle& obstacle) { obstacles.push_back({&obstacle, {}, {}, false}); }

void NavWorld::Remove(const NavObstacle& obstacle) {
    for (Carved& each : obstacles) {
        if (each.obstacle == &obstacle) each.obstacle = nullptr;
    }
}

void NavWorld::OnSceneEnded() { hasWarned = false; }

void NavWorld::Build() {
    mustBuild = false;
    tiles = nullptr;
    for (Carved& each : obstacles) {
        each.pieces.clear();
        each.isKnown = false;
    }
    if (!ground) return;
    std::vector<Vector3> corners;
    for (const Collider* collider : ground->Object().GetAllBelow<Collider>()) {
        if (!collider->IsRunning() || collider->IsTrigger() || collider->Body()) continue;
        const std::vector<Vector3> surface = collider->Surface();
        corners.insert(corners.end(), surface.begin(), surface.end());
    }
    tiles = NavTiles::Build(corners, ground->agent);
}

NavTiles::Block NavWorld::BlockOf(const NavObstacle& obstacle) {
    const SceneObject& at = obstacle.Object();
    const Vector3 extents = glm::abs(obstacle.size * at.WorldScale()) * 0.5f;
    const Vector3 ahead = at.Forward();
    return {at.PointToWorld(obstacle.center), extents, std::atan2(ahead.x, ahead.z) * DEGREES_PER_RADIAN,
            obstacle.form == NavObstacle::Form::Capsule};
}

bool NavWorld::Refresh() {
    if (mustBuild) Build();
    if (!tiles && !std::exchange(hasWarned, true)) Log::Warning("this scene has no ground to find ways on");
    if (!tiles) return false;
    for (Carved& each : obstacles) {
        const NavTiles::Block block = each.obstacle ? BlockOf(*each.obstacle) : NavTiles::Block();
        if (each.obstacle && each.isKnown && IsClose(block, each.block)) continue;
        tiles->Remove(each.pieces);
        if (each.obstacle) each.pieces = tiles->Add(block);
        each.block = block;
        each.isKnown = true;
    }
    std::erase_if(obstacles, [](const Carved& each) { return !each.obstacle; });
    tiles->Update();
    return true;
}

NavPath NavWorld::FindPath(const Vector3& from, const Vector3& to, std::uint32_t areas) {
    return Refresh() ? tiles->FindPath(from, to, areas) : NavPath();
}

std::optional<Vector3> NavWorld::NearestPoint(const Vector3& point, float radius, std::uint32_t areas) {
    return Refresh() ? tiles->NearestPoint(point, radius, areas) : std::nullopt;
}

} // namespace engine
