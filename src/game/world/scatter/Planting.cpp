/*
 * Plants things on a terrain at start. Its tiles become temporary sources for the point cloud,
 * whose points then feed the Replicator, the GPUReplicator or both, whichever the object has.
 * Later frames only adjust the drawn density to the quality level.
 */
#include "game/world/scatter/Planting.h"

#include "engine/core/App.h"
#include "engine/random/Random.h"
#include "engine/render/Quality.h"
#include "game/world/scatter/GPUReplicator.h"
#include "game/world/scatter/Replicator.h"

namespace game {

using namespace engine;

void Planting::OnStarted() {
    const auto* terrain = Object().Root().GetBelow<Terrain>();
    if (terrain && !terrain->Tiles().empty()) {
        Plant(*terrain);
    } else {
        // Without terrain tiles there is nothing to plant on, so the object switches itself off.
        Object().SetActive(false);
    }
}

void Planting::Plant(const Terrain& terrain) {
    auto* cloud = Object().Get<PointCloud>();
    if (!cloud) return Log::Error("The planting {} has no PointCloud", Object().name);
    // The random stream is put back at the end, so planting does not shift the numbers that other
    // code draws.
    const RandomStream stream = Random::Stream();

    SceneObject& ground = HomeApp().Create("Ground");
    ground.SetActive(false);
    cloud->sources.clear();
    for (const Asset<Mesh>& tile : terrain.Tiles()) {
        SceneObject& source = HomeApp().Create("Tile", &ground);
        source.Add<MeshRenderer>().mesh = tile;
        cloud->sources.emplace_back(&source);
    }
    cloud->densityMap = terrain.MapOf(habitat, cloud->bounds);
    cloud->CalculatePoints();
    // The tiles must last until CalculatePoints has read them.
    DestroyNow(ground);

    if (auto* clones = Object().Get<Replicator>()) clones->Replicate();
    auto* batches = Object().Get<GPUReplicator>();
    drawing = Object().Get<GPUInstancing>();
    if (batches && drawing && drawing->instances) {
        // A copy: other plantings name the same file for its settings.
        drawing->instances = batches->instances = std::make_shared<SOInstancesBatches>(*drawing->instances);
        batches->UpdateReplicas();
        batches->ConvertToBatches();
        // Init comes last, since it builds its spheres and colours from the finished batches.
        drawing->Init();
    }
    Random::Stream() = stream;
}

void Planting::OnFrame() {
    // The share grows evenly with the level: with four names, level 0 gives a quarter and level 3
    // the full density.
    if (drawing) drawing->density = Ratio(Quality::Level() + 1, Quality::NAMES.size());
}

} // namespace game
