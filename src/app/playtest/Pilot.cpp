#include "app/playtest/Pilot.h"

#include "engine/core/App.h"
#include "engine/input/Devices.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/VehicleController.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

constexpr float FIRING_DISTANCE = 70; ///< metres
constexpr float NEAR_ENOUGH = 25;
constexpr float AIM_TOLERANCE = 4; ///< degrees

Vector3 Level(const Vector3& way) { return {way.x, 0, way.z}; }

const VehicleController* NearestEnemy(const VehicleController& own) {
    const VehicleController* nearest = nullptr;
    const auto distance = [&](const VehicleController& other) {
        return glm::distance(other.Object().Position(), own.Object().Position());
    };
    for (const auto& [id, other] : *BattleController::allVehicles) {
        if (!other || other.Get() == &own || !other->IsAvailable() || VehicleController::AreFriends(&own, other.Get()))
            continue;
        if (!nearest || distance(*other) < distance(*nearest)) nearest = other.Get();
    }
    return nearest;
}

} // namespace

void Pilot::operator()() {
    const VehicleController* vehicle = BattleController::MyVehicle();
    const bool isFighting =
        vehicle && vehicle->IsAvailable() && !BattleController::IsBattleFinished() && Camera::Main();
    const std::set<Key> wanted = isFighting ? KeysFor(*vehicle) : std::set<Key>();
    Devices& devices = App::Current().Use<Devices>();
    for (const Key key : held) {
        if (!wanted.contains(key)) devices.Feed({DeviceEvent::Kind::KeyUp, static_cast<int>(key)});
    }
    for (const Key key : wanted) {
        if (!held.contains(key)) devices.Feed({DeviceEvent::Kind::KeyDown, static_cast<int>(key)});
    }
    held = wanted;
}

std::set<Key> Pilot::KeysFor(const VehicleController& vehicle) {
    const VehicleController* enemy = NearestEnemy(vehicle);
    if (!enemy) return {Key::E};
    const Vector3 here = vehicle.Object().Position(), there = enemy->Object().Position(), eyes(0, 4, 0);
    const float distance = glm::distance(here, there);
    const bool sees =
        distance < FIRING_DISTANCE && !Physics::LineCast(here + eyes, there + eyes, BattleController::ObstacleMask());
    const SceneObject& view = Camera::Main()->Object(); // it hangs to one side, and the sight with it
    const Vector3 heading = Level(sees ? there - view.Position() : NextCorner(here, there) - here);
    const float turn = SignedAngle(Level(view.Forward()), heading, {0, 1, 0});

    std::set<Key> keys;
    if (std::abs(turn) > AIM_TOLERANCE) keys.insert(turn > 0 ? Key::E : Key::Q);
    if (std::abs(turn) < 45 && (!sees || distance > NEAR_ENOUGH)) keys.insert(Key::W);
    if (sees && std::abs(turn) < 3 * AIM_TOLERANCE) keys.insert(Key::Space);
    return keys;
}

Vector3 Pilot::NextCorner(const Vector3& from, const Vector3& goal) {
    if (Time::Now() >= nextSearch) {
        nextSearch = Time::Now() + 2;
        way = Navigation::FindPath(from, goal).corners;
        if (!way.empty()) way.erase(way.begin());
    }
    while (!way.empty() && glm::length(Level(way.front() - from)) < 3) way.erase(way.begin());
    return way.empty() ? goal : way.front();
}

} // namespace playtest
