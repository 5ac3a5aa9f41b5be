/*
 * Times path queries across one map, once through the engine's navigation and once through a bare
 * Detour query. MakeMap builds the same ground and houses for both, and Way turns a running number
 * into a trip, so both go through the same sequence of trips. The navigation data is made before
 * the timed loop. A trip that does not reach its end is flagged as an error, so that a quick
 * failure cannot pass for a fast search.
 */
#include <benchmark/benchmark.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/core/App.h"
#include "engine/navigation/NavGround.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/NavTiles.h"
#include "engine/physics/BoxCollider.h"

using namespace engine;

namespace {

// Both sides cross the same map of 400 x 400 m: between 400 houses, round nine robots.

constexpr int HOUSES = 20; ///< a side
constexpr int ROBOTS = 9;
const Vector3 ROBOT{4, 6, 4};

// Number 5 stands at x 40 and z 20: 5 * 40 - 160, and 10 times the remainder 2.
Vector3 RobotPlace(int number) {
    return {static_cast<float>(number) * 40 - 160, 0, static_cast<float>(number % 3) * 10};
}
// Trips run from one edge to the other with z mirrored, so they all pass over the middle. Number 0
// goes from z -175 to 175, number 49 from 168 to -168, and number 50 repeats number 0.
std::pair<Vector3, Vector3> Way(int number) {
    const float aside = static_cast<float>(number % 50) * 7 - 175;
    return {{-198, 0, aside}, {198, 0, -aside}};
}

SceneObject& MakeMap(App& app) {
    SceneObject& map = app.Create("map");
    const auto add = [&](const Vector3& place, const Vector3& size) {
        SceneObject& box = app.Create("box", &map);
        box.SetPosition(place);
        box.Add<BoxCollider>().SetSize(size);
    };
    // Two metres thick around y -1, so its top lies at 0, the height at which trips start and end.
    add({0, -1, 0}, {400, 2, 400});
    // Houses stand 20 m apart and are at most 12 m wide, which leaves at least 8 m between them.
    // Number 23 is in column 3 of row 1, at x -130 and z -170, and measures 8 by 9 m.
    for (int i = 0; i < HOUSES * HOUSES; ++i) {
        add({static_cast<float>(i % HOUSES) * 20 - 190, 4, static_cast<float>(i / HOUSES) * 20 - 190}, // NOLINT: rows
            {static_cast<float>(6 + i % 7), 8, static_cast<float>(6 + i % 5)});
    }
    return map;
}

void OurPath(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    MakeMap(app).Add<NavGround>();
    for (int i = 0; i < ROBOTS; ++i) {
        SceneObject& robot = app.Create("robot");
        robot.SetPosition(RobotPlace(i));
        robot.Add<NavObstacle>().size = ROBOT;
    }
    Navigation::FindPath({}, {}); // measures the ground
    int number = 0;
    for (auto _ : state) {
        const auto [from, to] = Way(number++);
        const NavPath path = Navigation::FindPath(from, to);
        if (path.status != NavPath::Status::Complete) state.SkipWithError("no way through");
        benchmark::DoNotOptimize(path);
    }
}

void BarePath(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    std::vector<Vector3> corners;
    for (const Collider* collider : MakeMap(app).GetAllBelow<Collider>()) {
        const std::vector<Vector3> surface = collider->Surface();
        corners.insert(corners.end(), surface.begin(), surface.end());
    }
    const auto tiles = NavTiles::Build(corners, {});
    for (int i = 0; i < ROBOTS; ++i) tiles->Add({RobotPlace(i), ROBOT * 0.5f, 0, false});
    tiles->Update();

    dtNavMeshQuery query;
    query.init(&tiles->LibraryMesh(), 8192);
    const dtQueryFilter filter;
    // Half the size of the box in which Detour looks for the nearest polygon.
    const Vector3 reach(2, 4, 2);
    int number = 0;
    for (auto _ : state) {
        const auto [from, to] = Way(number++);
        dtPolyRef start = 0;
        dtPolyRef end = 0;
        Vector3 first;
        Vector3 last;
        query.findNearestPoly(&from.x, &reach.x, &filter, &start, &first.x);
        query.findNearestPoly(&to.x, &reach.x, &filter, &end, &last.x);
        dtPolyRef polygons[2048];
        int count = 0;
        query.findPath(start, end, &first.x, &last.x, &filter, polygons, &count, 2048);
        // Detour also returns a path when it cannot reach the goal, ending at the nearest polygon
        // it found, so the last polygon has to be compared with the wanted one.
        if (count == 0 || polygons[count - 1] != end) state.SkipWithError("no way through");
        float places[256 * 3];
        int cornerCount = 0;
        query.findStraightPath(&first.x, &last.x, polygons, count, places, nullptr, nullptr, &cornerCount, 256);
        benchmark::DoNotOptimize(places);
    }
}

BENCHMARK(OurPath)->Name("path/ours");
BENCHMARK(BarePath)->Name("path/yardstick");

} // namespace
