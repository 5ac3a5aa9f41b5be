/*
 * Turns a list of triangles into a navigation mesh of square tiles. Measuring cuts the ground to
 * the wanted area, sorts the triangles by tile and makes a grid of solid spans for each tile;
 * filters take away what cannot be walked on, and the rest becomes one layer per floor. Pack
 * prepares these layers for Detour's tile cache, which builds the mesh from them. The memory of a
 * packed tile belongs to Build until the cache accepts it.
 */
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include "engine/core/Log.h"
#include "engine/math/Bounds.h"
#include "engine/math/Numbers.h"
#include "engine/navigation/NavLibrary.h"

namespace engine {

namespace {

// Along one side, without the border: 14.4 m with cells of 0.3 m. Pack stores the size of a layer
// in a byte, so this has to stay below 256.
constexpr int TILE_CELLS = 48;
constexpr int MOST_TILES = 1 << 14;
constexpr int MOST_OBSTACLES = 1024;
constexpr int MOST_NODES = 8192; ///< looked at in one search
constexpr float FLATNESS = 0.2f; ///< height of a cell, metres

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

/// The work on the ground of one map.
class Measuring {
public:
    Measuring(const std::vector<Vector3>& corners, const NavAgent& agent, const Vector2& min, const Vector2& max)
        : corners(corners) {
        config.cs = agent.cellSize;
        config.ch = FLATNESS;
        config.walkableSlopeAngle = agent.slope;
        // Recast counts in cells. Height and radius round up and the step rounds down, so the
        // agent is taken rather too large than too small: 2 m give 10 cells, a step of 0.4 m gives
        // 2.
        config.walkableHeight = std::max(Ceil(agent.height / config.ch), 3);
        config.walkableClimb = Floor(agent.step / config.ch);
        config.walkableRadius = Ceil(agent.radius / config.cs);
        // Each tile is measured with a margin of its neighbours' ground. It is wider than the
        // radius, so that erosion at the edge sees the same ground as the tile next door.
        config.borderSize = config.walkableRadius + 3;
        config.width = config.height = TILE_CELLS + 2 * config.borderSize;
        tileSide = TILE_CELLS * config.cs;

        const auto within = [&](const Vector3& corner) {
            // The limits are flat vectors: their y is the world's z. Heights stay uncut.
            return Vector3(std::clamp(corner.x, min.x, max.x), corner.y, std::clamp(corner.z, min.y, max.y));
        };
        bounds = Bounds{within(corners[0])};
        for (const Vector3& corner : corners) bounds.Encapsulate(within(corner));
        columns = std::max(Ceil(bounds.Size().x / tileSide), 1);
        rows = std::max(Ceil(bounds.Size().z / tileSide), 1);
    }

    // In 64 bits, since the product may not fit an int. To be asked before Sort, which makes a
    // list for each tile.
    bool IsTooLarge() const { return static_cast<std::int64_t>(columns) * rows > MOST_TILES; }

    // Files each triangle under the tiles that its bounding rectangle touches, borders included.
    // With tiles of 14.4 m and a border of 1.5 m, one from x = 14 to 15 goes to columns Floor(12.5
    // / 14.4) = 0 to Floor(16.5 / 14.4) = 1. One far beyond the grid leaves the loops empty.
    void Sort() {
        byTile.resize(static_cast<std::size_t>(columns) * rows);
        const float border = config.borderSize * config.cs;
        for (std::size_t i = 0; i + 2 < corners.size(); i += 3) {
            const Vector3 min = glm::min(corners[i], glm::min(corners[i + 1], corners[i + 2])) - bounds.Min();
            const Vector3 max = glm::max(corners[i], glm::max(corners[i + 1], corners[i + 2])) - bounds.Min();
            const int lastColumn = std::min(Floor((max.x + border) / tileSide), columns - 1);
            const int lastRow = std::min(Floor((max.z + border) / tileSide), rows - 1);
            for (int row = std::max(Floor((min.z - border) / tileSide), 0); row <= lastRow; ++row) {
                for (int column = std::max(Floor((min.x - border) / tileSide), 0); column <= lastColumn; ++column) {
                    std::vector<int>& tile = byTile[static_cast<std::size_t>(row) * columns + column];
                    for (int corner = 0; corner < 3; ++corner) tile.push_back(static_cast<int>(i) + corner);
                }
            }
        }
    }

    /// The floors of one tile, one above the other, as the tile cache takes them.
    Owned<rcHeightfieldLayerSet> Measure(int column, int row) {
        Owned<rcHeightfieldLayerSet> layers(rcAllocHeightfieldLayerSet(), &rcFreeHeightfieldLayerSet);
        const std::vector<int>& triangles = byTile[static_cast<std::size_t>(row) * columns + column];
        if (triangles.empty()) return layers;
        const Vector3 border(config.borderSize * config.cs, 0, config.borderSize * config.cs);
        const Vector3 min = bounds.Min() + Vector3(column, 0, row) * tileSide - border;
        Vector3 max = min + Vector3(tileSide, 0, tileSide) + 2.0f * border;
        // One cell on top, or level ground would give a box of no height.
        max.y = bounds.Max().y + config.ch;

        rcContext context(false);
        const int count = static_cast<int>(triangles.size()) / 3;
        const int cornerCount = static_cast<int>(corners.size());
        const float* places = &corners[0].x;
        std::vector<unsigned char> areas(static_cast<std::size_t>(count));
        // Marks the triangles that are flat enough; the others keep the 0 of the vector, which is
        // RC_NULL_AREA.
        rcMarkWalkableTriangles(&context, config.walkableSlopeAngle, places, cornerCount, triangles.data(), count,
                                areas.data());
        const Owned<rcHeightfield> solid(rcAllocHeightfield(), &rcFreeHeightField);
        const Owned<rcCompactHeightfield> open(rcAllocCompactHeightfield(), &rcFreeCompactHeightfield);
        if (!rcCreateHeightfield(&context, *solid, config.width, config.height, &min.x, &max.x, config.cs, config.ch) ||
            !rcRasterizeTriangles(&context, places, cornerCount, triangles.data(), areas.data(), count, *solid,
                                  config.walkableClimb)) {
            return layers;
        }
        // Comes first, as it can make a span walkable again, such as a kerb no higher than a step;
        // the filters after it only take away.
        rcFilterLowHangingWalkableObstacles(&context, config.walkableClimb, *solid);
        FilterInsides(triangles, *solid);
        FilterBeyondBounds(*solid);
        rcFilterLedgeSpans(&context, config.walkableHeight, config.walkableClimb, *solid);
        rcFilterWalkableLowHeightSpans(&context, config.walkableHeight, *solid);
        // Erosion moves the edges in by the agent's radius, so that a path can be searched for its
        // middle as though it had no width.
        if (rcBuildCompactHeightfield(&context, config.walkableHeight, config.walkableClimb, *solid, *open) &&
            rcErodeWalkableArea(&context, config.walkableRadius, *open)) {
            rcBuildHeightfieldLayers(&context, *open, config.borderSize, config.walkableHeight, *layers);
        }
        return layers;
    }

    // Borrowed, and read again by Sort and Measure, so the list must outlive this object.
    const std::vector<Vector3>& corners;
    rcConfig config{};
    Bounds bounds;
    float tileSide = 0;
    int columns = 0;
    int rows = 0;

private:
    void FilterBeyondBounds(rcHeightfield& solid) const {
        for (int z = 0; z < solid.height; ++z) {
            for (int x = 0; x < solid.width; ++x) {
                // At the height of the centre, so that only x and z decide. As this runs before
                // the erosion, ways keep the agent's radius from these bounds too.
                const Vector3 middle(solid.bmin[0] + (x + 0.5f) * solid.cs, bounds.center.y,
                                     solid.bmin[2] + (z + 0.5f) * solid.cs);
                if (bounds.Contains(middle)) continue;
                for (rcSpan* span = solid.spans[x + z * solid.width]; span; span = span->next)
                    span->area = RC_NULL_AREA;
            }
        }
    }

    /// Only surfaces are measured, so the floor inside a rock looks like a room. But a real roof is seen from its
    /// underside: where the first thing overhead faces upwards, the floor lies inside something.
    void FilterInsides(const std::vector<int>& triangles, rcHeightfield& solid) const {
        rcContext context(false);
        const Owned<rcHeightfield> roofs(rcAllocHeightfield(), &rcFreeHeightField);
        if (!rcCreateHeightfield(&context, *roofs, solid.width, solid.height, solid.bmin, solid.bmax, solid.cs,
                                 solid.ch)) {
            return;
        }
        for (std::size_t i = 0; i < triangles.size(); i += 3) {
            const Vector3* corner = &corners[static_cast<std::size_t>(triangles[i])];
            if (Normalized(glm::cross(corner[1] - corner[0], corner[2] - corner[0])).y > 0.01f) continue;
            rcRasterizeTriangle(&context, &corner[0].x, &corner[1].x, &corner[2].x, RC_NULL_AREA, *roofs);
        }
        // In both lists the spans run from the bottom up, so `roof` only moves on. If the next
        // span above a floor starts at 10, an underside at 10 or 11 keeps the floor; with one at
        // 12, or none, it is cleared. The topmost span has nothing overhead and is left alone.
        for (int cell = 0; cell < solid.width * solid.height; ++cell) {
            const rcSpan* roof = roofs->spans[cell];
            for (rcSpan* floor = solid.spans[cell]; floor && floor->next; floor = floor->next) {
                while (roof && roof->smin < floor->next->smin) roof = roof->next;
                if (!roof || roof->smin > floor->next->smin + 1) floor->area = RC_NULL_AREA;
            }
        }
    }

    std::vector<std::vector<int>> byTile; ///< corners of the triangles that touch it
};

// No destructor frees `data`: the cache or Build has to do it.
struct Tile {
    unsigned char* data;
    int size;
    int column;
    int row;
};

void Pack(const rcHeightfieldLayerSet& layers, int column, int row, NavCompressor& compressor,
          std::vector<Tile>& tiles) {
    for (int i = 0; i < layers.nlayers; ++i) {
        const rcHeightfieldLayer& layer = layers.layers[i];
        dtTileCacheLayerHeader header{};
        header.magic = DT_TILECACHE_MAGIC;
        header.version = DT_TILECACHE_VERSION;
        header.tx = column;
        header.ty = row;
        header.tlayer = i;
        std::copy_n(layer.bmin, 3, header.bmin);
        std::copy_n(layer.bmax, 3, header.bmax);
        header.width = static_cast<unsigned char>(layer.width);
        header.height = static_cast<unsigned char>(layer.height);
        header.minx = static_cast<unsigned char>(layer.minx);
        header.maxx = static_cast<unsigned char>(layer.maxx);
        header.miny = static_cast<unsigned char>(layer.miny);
        header.maxy = static_cast<unsigned char>(layer.maxy);
        header.hmin = static_cast<unsigned short>(layer.hmin);
        header.hmax = static_cast<unsigned short>(layer.hmax);
        Tile tile{nullptr, 0, column, row};
        // Allocates tile.data on success; a floor that cannot be packed is left out.
        if (dtStatusSucceed(dtBuildTileCacheLayer(&compressor, &header, layer.heights, layer.areas, layer.cons,
                                                  &tile.data, &tile.size))) {
            tiles.push_back(tile);
        }
    }
}

} // namespace

// The tile cache calls this for each tile it builds. Detour's usual filter passes over polygons
// without flags, so each gets a bit.
void NavAreas::process(dtNavMeshCreateParams* mesh, unsigned char* areas, unsigned short* flags) {
    std::fill_n(areas, mesh->polyCount, static_cast<unsigned char>(0));
    std::fill_n(flags, mesh->polyCount, static_cast<unsigned short>(1));
}

std::unique_ptr<NavTiles> NavTiles::Build(const std::vector<Vector3>& corners, const NavAgent& agent,
                                          const Vector2& min, const Vector2& max) {
    // Written with `!` so that not-a-number is refused as well. Measuring reads corners[0] and
    // divides by the cell size.
    if (corners.empty() || !(min.x <= max.x && min.y <= max.y) || !(agent.cellSize > 0)) return nullptr;
    Measuring ground(corners, agent, min, max);
    if (ground.IsTooLarge()) {
        Log::Error("the ground is too large to find ways on: {:.0f} x {:.0f} m", ground.bounds.Size().x,
                   ground.bounds.Size().z);
        return nullptr;
    }
    ground.Sort();
    auto parts = std::make_unique<Parts>();
    parts->agent = agent;
    parts->tileSide = ground.tileSide;
    std::vector<Tile> tiles;
    for (int row = 0; row < ground.rows; ++row) {
        for (int column = 0; column < ground.columns; ++column) {
            Pack(*ground.Measure(column, row), column, row, parts->compressor, tiles);
        }
    }
    if (tiles.empty()) return nullptr;

    // The corner of the first tile without its border. Cache and mesh need the same one, or their
    // tiles would not line up.
    const Vector3 origin = ground.bounds.Min();
    dtTileCacheParams cache{};
    std::copy_n(&origin.x, 3, cache.orig);
    cache.cs = ground.config.cs;
    cache.ch = ground.config.ch;
    cache.width = cache.height = TILE_CELLS;
    // In metres here, while Recast's config counts cells.
    cache.walkableHeight = agent.height;
    cache.walkableRadius = agent.radius;
    cache.walkableClimb = agent.step;
    cache.maxSimplificationError = 1.3f;
    cache.maxTiles = static_cast<int>(tiles.size());
    cache.maxObstacles = MOST_OBSTACLES;
    // Tiles and their polygons share 22 bits of a number.
    int tileBits = 0;
    while ((std::size_t(1) << tileBits) < tiles.size()) ++tileBits;
    dtNavMeshParams mesh{};
    std::copy_n(&origin.x, 3, mesh.orig);
    mesh.tileWidth = mesh.tileHeight = ground.tileSide;
    // 1000 tiles take 10 bits and leave 12, so 4096 polygons for each.
    mesh.maxTiles = 1 << tileBits;
    mesh.maxPolys = 1 << (22 - tileBits);
    // The cache keeps pointers to the allocator, the compressor and the areas; they live in Parts,
    // which stays in place when its owner is moved. The query comes last, since it needs the
    // initialized mesh.
    const bool isReady =
        dtStatusSucceed(parts->cache->init(&cache, &parts->memory, &parts->compressor, &parts->areas)) &&
        dtStatusSucceed(parts->mesh->init(&mesh)) && dtStatusSucceed(parts->query->init(parts->mesh.get(), MOST_NODES));
    // Runs even when the setup failed, to free the tiles.
    for (const Tile& tile : tiles) {
        dtCompressedTileRef added = 0;
        // The flag gives the data to the cache, but only once it accepts the tile; otherwise it is
        // freed below.
        if (isReady &&
            dtStatusSucceed(parts->cache->addTile(tile.data, tile.size, DT_COMPRESSEDTILE_FREE_DATA, &added))) {
            parts->cache->buildNavMeshTile(added, parts->mesh.get());
        } else {
            dtFree(tile.data);
        }
    }
    return isReady ? std::unique_ptr<NavTiles>(new NavTiles(std::move(parts))) : nullptr;
}

} // namespace engine
