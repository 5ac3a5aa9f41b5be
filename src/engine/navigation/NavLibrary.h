#pragma once
// Only for the .cpp files of this folder.
#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/DetourTileCache.h>
#include <recastnavigation/DetourTileCacheBuilder.h>

#include <cstring>

#include "engine/navigation/NavGround.h"
#include "engine/navigation/NavTiles.h"

namespace engine {

/// Keeps the tiles as they are: memory is cheap and unpacking is not.
struct NavCompressor : dtTileCacheCompressor {
    int maxCompressedSize(int size) override { return size; }
    dtStatus compress(const unsigned char* from, int size, unsigned char* to, int, int* toSize) override {
        std::memcpy(to, from, static_cast<std::size_t>(size));
        *toSize = size;
        return DT_SUCCESS;
    }
    dtStatus decompress(const unsigned char* from, int size, unsigned char* to, int mostBytes, int* toSize) override {
        if (size > mostBytes) return DT_FAILURE | DT_BUFFER_TOO_SMALL;
        return compress(from, size, to, mostBytes, toSize);
    }
};

/// All ground is of the area "Walkable": number 0, bit 0.
struct NavAreas : dtTileCacheMeshProcess {
    void process(dtNavMeshCreateParams* mesh, unsigned char* areas, unsigned short* flags) override;
};

struct NavTiles::Parts {
    NavAgent agent;
    float tileSide = 0; ///< metres
    NavCompressor compressor;
    dtTileCacheAlloc memory;
    NavAreas areas;
    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh{dtAllocNavMesh(), &dtFreeNavMesh};
    std::unique_ptr<dtTileCache, void (*)(dtTileCache*)> cache{dtAllocTileCache(), &dtFreeTileCache};
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query{dtAllocNavMeshQuery(), &dtFreeNavMeshQuery};
    int requests = 0;     ///< since the last update
    int changedTiles = 0; ///< at most
    bool hasWarned = false;
    std::vector<dtPolyRef> polygons = std::vector<dtPolyRef>(2048); ///< of the path that is being searched
};

} // namespace engine
