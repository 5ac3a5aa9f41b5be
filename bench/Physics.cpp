/*
 * Times physics steps and batches of ray casts, in the engine and in bare Bullet. OurBattle and
 * BareBattle build their worlds from the same helpers and both offer Step(), which sets the drive
 * of the cars and advances the world, so the Steps template can run either. Each world settles for
 * 250 steps before anything is timed. The ray benchmarks then leave the world as it is, cast the
 * same 800 rays in each round and report the hits, so that the two counts can be compared.
 */
#include <BulletDynamics/Vehicle/btRaycastVehicle.h>
#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

#include "engine/core/App.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/WheelCollider.h"

using namespace engine;

namespace {

// Both sides drive cars in circles over the same hills, between the same boxes.

constexpr int CELLS = 100; ///< a side; two triangles each
constexpr float CELL = 4;  ///< metres
constexpr int BOXES = 300;
constexpr float CAR_SPEED = 6; ///< metres a second; faster ones roll over
constexpr float TORQUE = 300;
constexpr float STEER = 0.3f; ///< radians
const Vector3 CHASSIS{1.8f, 0.6f, 4};

struct Hills {
    std::vector<Vector3> vertices;
    std::vector<std::uint32_t> indices;
};

Hills MakeHills() {
    Hills hills;
    // Counting up to and including CELLS gives 101 vertices a side, since a row of 100 cells has
    // 101 edges. The hills span -200 to 200 m and stay within 1 m of height 0.
    for (int z = 0; z <= CELLS; ++z) {
        for (int x = 0; x <= CELLS; ++x) {
            const float height = std::sin(static_cast<float>(x) * 0.3f) * std::cos(static_cast<float>(z) * 0.4f);
            hills.vertices.push_back(
                {static_cast<float>(x - CELLS / 2) * CELL, height, static_cast<float>(z - CELLS / 2) * CELL});
        }
    }
    for (std::uint32_t z = 0; z < CELLS; ++z) {
        for (std::uint32_t x = 0; x < CELLS; ++x) {
            // A row holds 101 vertices, so the one above lies 101 further. The cell at x 2, z 1
            // has the corners 103 and 204 and yields the triangles 103, 204, 205 and 103, 205,
            // 104.
            const std::uint32_t at = z * (CELLS + 1) + x;
            const std::uint32_t above = at + CELLS + 1;
            hills.indices.insert(hills.indices.end(), {at, above, above + 1, at, above + 1, at + 1});
        }
    }
    return hills;
}

/// Spread over the hills; boxes stand between the cars.
Vector3 PlaceOf(int number, float height) {
    // Eighteen places to a row, 20 m apart. Number 20 is in column 2 of row 1, at x -140 and z
    // -160; the division has to stay one of integers.
    return {static_cast<float>(number % 18 - 9) * 20, height, static_cast<float>(number / 18 - 9) * 20};
}
// Wheels 0 and 1 sit at z 1.3 and are the ones that both sides steer; odd numbers get the positive
// x.
Vector3 WheelPlace(int number) { return {number % 2 ? 0.8f : -0.8f, -0.2f, number < 2 ? 1.3f : -1.3f}; }

struct OurBattle {
    explicit OurBattle(int carCount) {
        Hills hills = MakeHills();
        app.Create("hills").Add<MeshCollider>().SetTriangles(
            std::make_shared<CollisionMesh>(std::move(hills.vertices), std::move(hills.indices)));
        for (int i = 0; i < BOXES; ++i) {
            SceneObject& box = app.Create("box");
            box.SetPosition(PlaceOf(i, 2) + Vector3(10, 0, 10));
            box.Add<BoxCollider>();
            box.Add<RigidBody>().mass = 20;
        }
        for (int i = 0; i < carCount; ++i) {
            SceneObject& top = app.Create("car");
            top.SetPosition(PlaceOf(i * 5, 2));
            top.Add<BoxCollider>().SetSize(CHASSIS);
            cars.push_back(&top.Add<RigidBody>());
            cars.back()->mass = 1000;
            for (int k = 0; k < 4; ++k) {
                SceneObject& at = app.Create("wheel", &top);
                at.SetLocalPosition(WheelPlace(k));
                auto& wheel = at.Add<WheelCollider>();
                wheel.radius = 0.4f;
                wheel.suspension.target = 0.77f; // as high above the ground as the other side's
                // The engine's wheel takes degrees here, while Bullet gets the same constant in
                // radians.
                if (k < 2) wheel.steerAngle = glm::degrees(STEER);
                wheels.push_back(&wheel);
            }
        }
    }
    void Step() {
        for (std::size_t i = 0; i < wheels.size(); ++i) {
            // The constructor pushes four wheels per car, so wheel 9 belongs to car 2. Cutting the
            // torque at CAR_SPEED keeps the cars from gaining ever more speed.
            wheels[i]->motorTorque = glm::length(cars[i / 4]->Velocity()) < CAR_SPEED ? TORQUE : 0;
        }
        app.Frame();
    }

    App app;
    // Has to stay below the app it refers to: members are built in this order and destroyed in
    // reverse.
    App::Scope scope{app};
    std::vector<RigidBody*> cars;
    std::vector<WheelCollider*> wheels;
};

struct BareBattle {
    // The view keeps pointers into the vectors of hills instead of copying them, and the ground
    // reads through the view. So hills, view and ground must be declared in this order, and the
    // vectors must not grow later. The 12 is the size in bytes of a triangle, three indices of 4
    // bytes.
    explicit BareBattle(int carCount)
        : hills(MakeHills()),
          view(static_cast<int>(hills.indices.size() / 3), reinterpret_cast<int*>(hills.indices.data()), 12,
               static_cast<int>(hills.vertices.size()), &hills.vertices.data()->x, sizeof(Vector3)),
          ground(&view, true) {
        world.setGravity({0, -9.81f, 0});
        // Bullet then skips the bounds of bodies that are not active, such as sleeping boxes.
        world.setForceUpdateAllAabbs(false);
        Add(0, &ground, {0, 0, 0});
        for (int i = 0; i < BOXES; ++i) Add(20, &crate, PlaceOf(i, 2) + Vector3(10, 0, 10));
        for (int i = 0; i < carCount; ++i) {
            btRigidBody* body = Add(1000, &chassis, PlaceOf(i * 5, 2));
            btRaycastVehicle::btVehicleTuning tuning;
            // Held by pointer, since the world keeps the address of each car and the vector moves
            // its elements when it grows.
            cars.push_back(std::make_unique<btRaycastVehicle>(tuning, body, &caster));
            btRaycastVehicle& car = *cars.back();
            // The axes for right, up and forward: x, y and z.
            car.setCoordinateSystem(0, 1, 2);
            for (int k = 0; k < 4; ++k) {
                const Vector3 at = WheelPlace(k);
                car.addWheel({at.x, at.y, at.z}, {0, -1, 0}, {-1, 0, 0}, 0.3f, 0.4f, tuning, k < 2);
                car.getWheelInfo(k).m_suspensionStiffness = 35;
                if (k < 2) car.setSteeringValue(STEER, k);
            }
            world.addAction(&car);
        }
    }
    btRigidBody* Add(float mass, btCollisionShape* shape, const Vector3& at) {
        btVector3 inertia(0, 0, 0);
        // For Bullet a mass of 0 means a body that never moves. The ground is such a body, and a
        // triangle mesh has no inertia to calculate.
        if (mass > 0) shape->calculateLocalInertia(mass, inertia);
        bodies.push_back(std::make_unique<btRigidBody>(mass, nullptr, shape, inertia));
        // Set before the body joins the world, which enters it into the broadphase with the bounds
        // of its current place.
        bodies.back()->setWorldTransform(btTransform(btQuaternion::getIdentity(), {at.x, at.y, at.z}));
        world.addRigidBody(bodies.back().get());
        return bodies.back().get();
    }
    void Step() {
        for (const auto& car : cars) {
            const bool isSlow = car->getRigidBody()->getLinearVelocity().length() < CAR_SPEED;
            // Bullet wants a force where the engine's wheel takes a torque, so it is divided by
            // the wheel's radius: 300 / 0.4 gives 750 newtons a wheel.
            for (int k = 0; k < 4; ++k) car->applyEngineForce(isSlow ? TORQUE / 0.4f : 0, k);
            // Bullet does not move a sleeping body, so a car that had come to rest would not start
            // again.
            if (isSlow) car->getRigidBody()->activate();
        }
        // With 0 as the most substeps, Bullet makes one step of just this length and does not
        // interpolate.
        world.stepSimulation(0.02f, 0);
    }

    Hills hills;
    btTriangleIndexVertexArray view;
    btBvhTriangleMeshShape ground;
    btBoxShape chassis{{0.9f, 0.3f, 2}};
    btBoxShape crate{{0.5f, 0.5f, 0.5f}};
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    btDefaultVehicleRaycaster caster{&world};
    std::vector<std::unique_ptr<btRigidBody>> bodies;
    std::vector<std::unique_ptr<btRaycastVehicle>> cars;
};

template <class Battle, int CARS>
void Steps(benchmark::State& state) {
    Battle battle(CARS);
    for (int i = 0; i < 250; ++i) battle.Step(); // until the boxes sleep and the cars are under way
    for (auto _ : state) battle.Step();
}
BENCHMARK(Steps<OurBattle, 10>)->Name("physics10/ours");
BENCHMARK(Steps<BareBattle, 10>)->Name("physics10/yardstick");
BENCHMARK(Steps<BareBattle, 10>)->Name("battle/yardstick");
BENCHMARK(Steps<OurBattle, 64>)->Name("physics64/ours");
BENCHMARK(Steps<BareBattle, 64>)->Name("physics64/yardstick");

constexpr int CASTS = 800;
constexpr float CAST_LENGTH = 100;

std::pair<Vector3, Vector3> CastOf(int number) {
    const float angle = static_cast<float>(number) * 0.7f;
    // The rays start at one of the 18 * 18 places and turn by 0.7 radians from one to the next.
    // They sink by 3 m over their 100 m, so that many meet a hill.
    return {PlaceOf(number % 324, 2.5f), {std::cos(angle), -0.03f, std::sin(angle)}};
}

void CastsOurs(benchmark::State& state) {
    OurBattle battle(20);
    for (int i = 0; i < 250; ++i) battle.Step();
    const std::uint32_t layers = Layers::Mask({"Default", "Terrain", "Enemy"});
    for (auto _ : state) {
        int hits = 0;
        for (int i = 0; i < CASTS; ++i) {
            const auto [origin, direction] = CastOf(i);
            hits += Physics::RayCast(origin, direction, CAST_LENGTH, layers) ? 1 : 0;
        }
        // Overwritten in each round, so the report shows the hits of one round and not a sum.
        state.counters["hits"] = hits;
    }
}
BENCHMARK(CastsOurs)->Name("raycast/ours");

void CastsYardstick(benchmark::State& state) {
    BareBattle battle(20);
    for (int i = 0; i < 250; ++i) battle.Step();
    for (auto _ : state) {
        int hits = 0;
        for (int i = 0; i < CASTS; ++i) {
            const auto [origin, direction] = CastOf(i);
            const Vector3 end = origin + direction * CAST_LENGTH;
            const btVector3 from(origin.x, origin.y, origin.z);
            const btVector3 to(end.x, end.y, end.z);
            btCollisionWorld::ClosestRayResultCallback ray(from, to);
            // Bullet puts bodies with a mass into the default group and static ones into the
            // static group; without the second the rays would pass through the hills.
            ray.m_collisionFilterMask = btBroadphaseProxy::DefaultFilter | btBroadphaseProxy::StaticFilter;
            battle.world.rayTest(from, to, ray);
            hits += ray.hasHit() ? 1 : 0;
        }
        state.counters["hits"] = hits;
    }
}
BENCHMARK(CastsYardstick)->Name("raycast/yardstick");

} // namespace
