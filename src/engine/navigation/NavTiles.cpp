/*
 * Finds ways and nearest places on a tiled Detour mesh, and cuts obstacles out of it through the
 * tile cache. A block is first widened to suit the agent, then split if it touches more tiles than
 * one obstacle may, and handed over as pieces whose numbers the caller keeps for removal.
 * Additions and removals queue up in the cache, and searches see them only once `Update` has
 * rebuilt the tiles. Both kinds of search pick their polygons with the same visitor, and all
 * lasting state lives in `parts`.
 */
#include "engine/navigation/NavTiles.h"

#include "engine/core/Log.h"
#include "engine/math/Angles.h"
#include "engine/math/Rotations.h"
#include "engine/navigation/NavLibrary.h"

namespace engine {

namespace {

// The library takes no more requests, and no more changed tiles, before an update.
constexpr int MOST_REQUESTS = 64;
constexpr int MOST_CHANGED_TILES = 64;

/// How far beside the ground the ends of a path may lie, metres.
float Sideways(const NavAgent& agent) { return std::max(2.0f, 3 * agent.radius); }

bool IsFinite(const Vector3& point) { return std::isfinite(point.x + point.y + point.z); }

// Only the lower 16 bits of `areas` count, so ALL_AREAS becomes 0xFFFF; with 0 no polygon passes.
dtQueryFilter FilterFor(std::uint32_t areas) {
    dtQueryFilter filter;
    filter.setIncludeFlags(static_cast<unsigned short>(areas));
    return filter;
}

/// The nearest place on the ground that is no further away than the limits.
class NearestPolygon : public dtPolyQuery {
public:
    NearestPolygon(const dtNavMeshQuery& query, const Vector3& point, float step, const dtQueryFilter& filter,
                   const Vector3& limits, float distance)
        : query(query), point(point), step(step), limits(limits), nearest(distance) {
        // The search runs within the constructor: Detour calls `process` with batches of polygons,
        // so every member must be set before this line.
        query.queryPolygons(&point.x, &limits.x, &filter, this);
    }

    void process(const dtMeshTile*, dtPoly**, dtPolyRef* refs, int count) override {
        for (int i = 0; i < count; ++i) {
            Vector3 on;
            bool isAbove = false;
            query.closestPointOnPoly(refs[i], &point.x, &on.x, &isAbove);
            const Vector3 way = on - point;
            // Detour picks polygons by their bounding boxes, so the place itself is checked
            // against the limits here.
            if (std::hypot(way.x, way.z) > limits.x || std::abs(way.y) > limits.y) continue;
            // What lies below is preferred to what is beside.
            const float distance = isAbove ? std::max(std::abs(way.y) - step, 0.0f) : glm::length(way);
            // With a step of 0.4, ground 1 m below scores 0.6 and beats a ledge 0.8 away. A place
            // exactly at the starting limit still counts while none is found; later ties keep the
            // first.
            if (distance > nearest || (polygon != 0 && distance == nearest)) continue;
            nearest = distance;
            polygon = refs[i];
            place = on;
        }
    }

    dtPolyRef polygon = 0; ///< 0: none
    Vector3 place{};

private:
    const dtNavMeshQuery& query;
    const Vector3 point;
    float step;
    const Vector3 limits; ///< sideways and in height
    float nearest;
};

dtTileCacheObstacle ShapeOf(const NavTiles::Block& block, const NavAgent& agent) {
    // Nobody comes nearer than an agent is wide, or passes below what hangs lower than it is high.
    const Vector3 extents = block.extents + Vector3(agent.radius, 0, agent.radius);
    // A center at 3 with half height 0.5 and an agent 2 high gives 0.5 to 3.5, so ground at 1 is
    // closed but ground at 0 stays open.
    const float bottom = block.center.y - extents.y - agent.height;
    const float top = block.center.y + extents.y;
    dtTileCacheObstacle shape{};
    if (block.isRound) {
        shape.type = DT_OBSTACLE_CYLINDER;
        shape.cylinder = {{block.center.x, bottom, block.center.z}, extents.x, top - bottom};
    } else {
        shape.type = DT_OBSTACLE_ORIENTED_BOX;
        // The rotation stays zero, as Detour takes the bounds from the longer side times 1.41,
        // whatever the yaw; `Add` passes the yaw itself.
        shape.orientedBox = {
            {block.center.x, (top + bottom) / 2, block.center.z}, {extents.x, (top - bottom) / 2, extents.z}, {}};
    }
    return shape;
}

} // namespace

NavTiles::NavTiles(std::unique_ptr<Parts> parts) : parts(std::move(parts)) {}
NavTiles::~NavTiles() = default;

const dtNavMesh& NavTiles::LibraryMesh() const { return *parts->mesh; }

int NavTiles::ObstacleCount() const {
    int count = 0;
    // This runs over every slot of the cache, used or free; a removed piece still counts until
    // `Update` has freed its slot.
    for (int i = 0; i < parts->cache->getObstacleCount(); ++i) {
        if (parts->cache->getObstacle(i)->state != DT_OBSTACLE_EMPTY) ++count;
    }
    return count;
}

void NavTiles::Reserve(int tileCount) {
    // Updating first empties both queues: at 60 changed tiles a request for 8 would make 68, so
    // the 60 are rebuilt and the count starts again at 8.
    if (parts->requests + 1 > MOST_REQUESTS || parts->changedTiles + tileCount > MOST_CHANGED_TILES) Update();
    ++parts->requests;
    parts->changedTiles += tileCount;
}

void NavTiles::Update() {
    if (parts->requests == 0) return;
    for (bool isCurrent = false; !isCurrent;) parts->cache->update(0, parts->mesh.get(), &isCurrent); // one tile each
    parts->requests = 0;
    parts->changedTiles = 0;
}

std::vector<NavTiles::Piece> NavTiles::Add(const Block& block) {
    std::vector<Piece> pieces;
    if (IsFinite(block.center) && IsFinite(block.extents) && std::isfinite(block.yaw)) Add(block, pieces);
    return pieces;
}

void NavTiles::Add(const Block& block, std::vector<Piece>& pieces) {
    const dtTileCacheObstacle shape = ShapeOf(block, parts->agent);
    Vector3 min;
    Vector3 max;
    parts->cache->getObstacleBounds(&shape, &min.x, &max.x);
    // One entry more than an obstacle may touch, so that a full array shows there are too many
    // tiles.
    dtCompressedTileRef touched[DT_MAX_TOUCHED_TILES + 1];
    int count = 0;
    parts->cache->queryTiles(&min.x, &max.x, touched, &count, DT_MAX_TOUCHED_TILES + 1);
    if (count == 0) return; // the library would never let go of it

    const bool isLongInX = block.extents.x > block.extents.z;
    const float longest = std::max(block.extents.x, block.extents.z);
    // The limit on the side ends the recursion, as each call halves the longer one.
    if (count > DT_MAX_TOUCHED_TILES && longest > parts->tileSide / 4) {
        // The rest would be left open, so it goes in halves; what is round and so large counts as a box.
        Block half = block;
        half.isRound = false;
        (isLongInX ? half.extents.x : half.extents.z) /= 2;
        const float yaw = block.isRound ? 0 : block.yaw;
        half.yaw = yaw;
        // A half extent of 20 becomes two of 10, centered 10 to each side, which together cover
        // the same length.
        const Vector3 aside = FromEuler(0, yaw, 0) * (isLongInX ? RIGHT : FORWARD) * (longest / 2);
        for (const float side : {-1.0f, 1.0f}) {
            half.center = block.center + aside * side;
            Add(half, pieces);
        }
        return;
    }

    count = std::min(count, DT_MAX_TOUCHED_TILES);
    // Room is made before the request, because the cache refuses one when its queue is full.
    Reserve(count);
    Piece piece{0, count};
    dtStatus status = DT_FAILURE;
    if (block.isRound) {
        status =
            parts->cache->addObstacle(shape.cylinder.pos, shape.cylinder.radius, shape.cylinder.height, &piece.number);
    } else {
        status = parts->cache->addBoxObstacle(shape.orientedBox.center, shape.orientedBox.halfExtents,
                                              block.yaw * RADIANS_PER_DEGREE, &piece.number);
    }
    if (dtStatusSucceed(status)) {
        pieces.push_back(piece);
    } else if (!std::exchange(parts->hasWarned, true)) {
        Log::Warning("too many obstacles: ways lead through the newest");
    }
}

void NavTiles::Remove(std::vector<Piece>& pieces) {
    for (const Piece& piece : pieces) {
        Reserve(piece.tileCount);
        parts->cache->removeObstacle(piece.number);
    }
    // Cleared so that no number is given back twice.
    pieces.clear();
}

std::optional<Vector3> NavTiles::NearestPoint(const Vector3& point, float radius, std::uint32_t areas) {
    if (!IsFinite(point) || !std::isfinite(radius)) return std::nullopt;
    const NearestPolygon found(*parts->query, point, 0, FilterFor(areas), Vector3(radius), radius);
    return found.polygon != 0 ? std::optional(found.place) : std::nullopt;
}

NavPath NavTiles::FindPath(const Vector3& from, const Vector3& to, std::uint32_t areas) {
    NavPath path;
    if (!IsFinite(from) || !IsFinite(to)) return path;
    const dtQueryFilter filter = FilterFor(areas);
    const float sideways = Sideways(parts->agent);
    const auto onGround = [&](const Vector3& point) {
        return NearestPolygon(*parts->query, point, parts->agent.step, filter, {sideways, parts->agent.reach, sideways},
                              INFINITY);
    };
    const NearestPolygon start = onGround(from);
    const NearestPolygon end = onGround(to);
    if (start.polygon == 0 || end.polygon == 0) return path;

    std::vector<dtPolyRef>& polygons = parts->polygons;
    int count = 0;
    parts->query->findPath(start.polygon, end.polygon, &start.place.x, &end.place.x, &filter, polygons.data(), &count,
                           static_cast<int>(polygons.size()));
    if (count == 0) return path;
    const dtPolyRef last = polygons[static_cast<std::size_t>(count) - 1];
    path.status = last == end.polygon ? NavPath::Status::Complete : NavPath::Status::Partial;
    Vector3 goal = end.place;
    // The way breaks off in the last polygon reached, so the goal moves to the point there nearest
    // to the wanted end.
    if (last != end.polygon) parts->query->closestPointOnPoly(last, &end.place.x, &goal.x, nullptr);

    Vector3 corners[256];
    int cornerCount = 0;
    const dtStatus status =
        parts->query->findStraightPath(&start.place.x, &goal.x, polygons.data(), count, &corners[0].x, nullptr, nullptr,
                                       &cornerCount, static_cast<int>(std::size(corners)));
    // Detour sets this when the 256 corners are used up: the way is then cut short, even if the
    // polygons reach the end.
    if (dtStatusDetail(status, DT_BUFFER_TOO_SMALL)) path.status = NavPath::Status::Partial;
    path.corners.assign(corners, corners + cornerCount);
    return path;
}

} // namespace engine
