/*
 * Works out, frame by frame, which keys a player would hold in battle, and sends them to the input
 * devices. A call picks the nearest enemy, leaves the choice of keys to the routine for that kind
 * of vehicle, and feeds just the changes since the last frame. Ground vehicles follow a path kept
 * between calls and back out when they stay in one place, while aircraft head straight for their
 * goal. The path, its search time and the last place describe a single vehicle, so a Pilot is not
 * to be shared between several.
 */
#include "app/playtest/Pilot.h"

#include "engine/core/App.h"
#include "engine/input/Devices.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "game/battle/flow/BattleController.h"
#include "game/vehicles/flight/HelicopterController.h"
#include "game/vehicles/ground/CarController.h"
#include "game/vehicles/ground/TankControllerZR.h"
#include "game/vehicles/robot/RobotController.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

constexpr float FIRING_DISTANCE = 70; ///< metres
constexpr float NEAR_ENOUGH = 25;
constexpr float AIM_TOLERANCE = 4; ///< degrees

Vector3 Level(const Vector3& way) { return {way.x, 0, way.z}; }

/// Degrees to the right, seen from above.
float TurnTo(const SceneObject& facing, const Vector3& way) {
    return SignedAngle(Level(facing.Forward()), Level(way), UP);
}

// Both ends of the line are raised by the eye height, so low ground between them does not hide the
// enemy. The distance is compared first, which spares the line cast for those too far off.
bool Sees(const Vector3& here, const Vector3& there, float eyeHeight) {
    const Vector3 eyes = UP * eyeHeight;
    return glm::distance(here, there) < FIRING_DISTANCE &&
           !Physics::LineCast(here + eyes, there + eyes, BattleController::ObstacleMask());
}

// Within the tolerance neither key goes in, so the vehicle does not swing about its goal. With a
// tolerance of 4, an amount of -10 gives the negative key and 3 gives none.
void Steer(std::set<Key>& keys, float amount, float tolerance, Key negative, Key positive) {
    if (std::abs(amount) > tolerance) keys.insert(amount > 0 ? positive : negative);
}

// The goal is taken into the aircraft's own frame, so the angles hold when it is banked. A local
// goal of (10, 0, 10) lies 45 degrees to the right and gives D; one above the nose gives S.
void PointNose(std::set<Key>& keys, const SceneObject& aircraft, const Vector3& goal, float tolerance) {
    const Vector3 toGoal = aircraft.DirectionToLocal(goal - aircraft.Position());
    Steer(keys, glm::degrees(std::atan2(toGoal.x, toGoal.z)), tolerance, Key::A, Key::D);
    Steer(keys, glm::degrees(std::atan2(toGoal.y, glm::length(Level(toGoal)))), tolerance, Key::W, Key::S);
}

// Null when nobody is left to fight. Of two equally near, the one met first stays.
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
    // Walk uses the main camera without asking, so there must be one. When any of this fails, the
    // empty set lets go of whatever is still held.
    const bool isFighting =
        vehicle && vehicle->IsAvailable() && !BattleController::IsBattleFinished() && Camera::Main();
    Hold(isFighting ? KeysFor(*vehicle) : Keys());
}

// A key in both sets gets no event and so stays down: from {W, Q} to {W, E}, Q goes up and E goes
// down. Both loops compare with the old set, so it is replaced last.
void Pilot::Hold(const Keys& wanted) {
    Devices& devices = App::Current().Use<Devices>();
    for (const Key key : held) {
        if (!wanted.contains(key)) devices.Feed({DeviceEvent::Kind::KeyUp, static_cast<int>(key)});
    }
    for (const Key key : wanted) {
        if (!held.contains(key)) devices.Feed({DeviceEvent::Kind::KeyDown, static_cast<int>(key)});
    }
    held = wanted;
}

Pilot::Keys Pilot::KeysFor(const Vehicle& vehicle) {
    const Vehicle* enemy = NearestEnemy(vehicle);
    // E is the key with which Walk and Drive turn to the right.
    if (!enemy) return {Key::E};
    if (dynamic_cast<const RobotController*>(&vehicle)) return Walk(vehicle, *enemy);
    // Asked before FlightController, so that a vehicle which is both is hovered and not flown.
    if (dynamic_cast<const HelicopterController*>(&vehicle)) return Hover(vehicle, *enemy);
    if (dynamic_cast<const FlightController*>(&vehicle)) return Fly(vehicle, *enemy);
    return Drive(vehicle, *enemy);
}

Pilot::Keys Pilot::KeysToReach(const Vehicle& vehicle, const Vector3& place) {
    constexpr float TURNING_ROOM = 70; // metres; what lies nearer and aside is passed, and tried again
    const SceneObject& own = vehicle.Object();
    const Vector3 toPlace = place - own.Position();
    Keys keys;
    if (dynamic_cast<const HelicopterController*>(&vehicle)) {
        Steer(keys, TurnTo(own, toPlace), AIM_TOLERANCE, Key::A, Key::D);
        Steer(keys, toPlace.y, 1, Key::LeftControl, Key::LeftShift);
        // The speed allowed shrinks with the level distance, below 20 at 40 metres, so it slows
        // down as it comes near.
        const bool isSlowEnough = glm::length(vehicle.Velocity()) < glm::length(Level(toPlace)) / 2;
        if (std::abs(TurnTo(own, toPlace)) < 20 && isSlowEnough) keys.insert(Key::W);
    } else if (dynamic_cast<const FlightController*>(&vehicle)) {
        keys = {Key::F, Key::LeftControl};
        // Near and aside, the nose is left alone; the aircraft flies straight on until it has room
        // to turn back.
        if (glm::length(toPlace) > TURNING_ROOM || Angle(own.Forward(), toPlace) < 25) PointNose(keys, own, place, 1);
    } else {
        const float turn = TurnOfWay(vehicle, place);
        const bool hasWheels =
            dynamic_cast<const CarController*>(&vehicle) || dynamic_cast<const TankControllerZR*>(&vehicle);
        // Tracks turn on the spot; driving on through a sharp bend, they would circle their goal.
        if (std::abs(turn) >= 25 && !hasWheels) {
            Steer(keys, turn, 0, Key::A, Key::D);
            // Turning on the spot does not change the place, and without this IsBackingOut would
            // take it for being stuck.
            lastPlaceTime = Time::Now();
        } else {
            DriveTo(vehicle, place, keys);
        }
    }
    return keys;
}

void Pilot::Fire(const Vehicle& vehicle, Keys& keys) const {
    const Key trigger = dynamic_cast<const CarController*>(&vehicle) ? Key::LeftControl : Key::Space;
    // Here `held` is still the set of the last frame. A trigger that was down is left out now and
    // comes back in the next frame, which makes the taps.
    if (vehicle.continuousFire || !held.contains(trigger)) keys.insert(trigger);
}

// --- On the ground

Pilot::Keys Pilot::Walk(const Vehicle& robot, const Vehicle& enemy) {
    const Vector3 here = robot.Object().Position(), there = enemy.Object().Position();
    const bool sees = Sees(here, there, 4);
    const SceneObject& view = Camera::Main()->Object(); // it hangs to one side, and the sight with it
    // A visible enemy is aimed at from the camera, but a corner is measured from the robot, whose
    // way it is.
    const float turn = TurnTo(view, sees ? there - view.Position() : NextCorner(here, there, 3) - here);

    Keys keys;
    Steer(keys, turn, AIM_TOLERANCE, Key::Q, Key::E);
    // Unseen, the enemy is approached at any distance; seen, the robot stops at 25 metres.
    if (std::abs(turn) < 45 && (!sees || glm::distance(here, there) > NEAR_ENOUGH)) keys.insert(Key::W);
    if (sees && std::abs(turn) < 3 * AIM_TOLERANCE) Fire(robot, keys);
    return keys;
}

Pilot::Keys Pilot::Drive(const Vehicle& vehicle, const Vehicle& enemy) {
    const Vector3 here = vehicle.Object().Position(), there = enemy.Object().Position();
    const bool sees = Sees(here, there, 2);
    const float aim = TurnTo(*vehicle.ShotPoint(), there - here);
    Keys keys;
    Steer(keys, aim, 1, Key::Q, Key::E);
    if (sees && (vehicle.TargetAimed() || std::abs(aim) < 2)) Fire(vehicle, keys);
    // Within 50 metres it stands and shoots. The time is reset so that this halt does not count as
    // being stuck.
    if (sees && glm::distance(here, there) < 2 * NEAR_ENOUGH) {
        lastPlaceTime = Time::Now();
        return keys;
    }
    DriveTo(vehicle, there, keys);
    return keys;
}

float Pilot::TurnOfWay(const Vehicle& vehicle, const Vector3& place) {
    const SceneObject& own = vehicle.Object();
    // With the hull's own obstacle in place, each search would begin with a detour round it, and each on another side.
    NavObstacle* obstacle = Time::Now() >= nextSearch ? own.Get<NavObstacle>() : nullptr;
    // An obstacle that was already off must stay off afterwards.
    const bool lifts = obstacle && obstacle->IsRunning();
    if (lifts) obstacle->SetEnabled(false);
    const Vector3 corner = NextCorner(own.Position(), place, 4);
    if (lifts) obstacle->SetEnabled(true);
    return TurnTo(own, corner - own.Position());
}

void Pilot::DriveTo(const Vehicle& vehicle, const Vector3& place, Keys& keys) {
    const float turn = TurnOfWay(vehicle, place);
    const bool isBacking = IsBackingOut(vehicle.Object().Position());
    // In reverse the hull swings the other way, so a corner 30 degrees to the right is steered
    // with A while backing.
    Steer(keys, isBacking ? -turn : turn, 6, Key::A, Key::D);
    // Wheels turn nothing that stands, so it creeps through bends.
    if (isBacking || std::abs(turn) < 25 || glm::length(vehicle.Velocity()) < 3)
        keys.insert(isBacking ? Key::S : Key::W);
}

// Coming more than 2 metres from the last place within 3 seconds starts the count anew. Otherwise
// it backs from 3 to 4.5 seconds, whatever distance it covers, and then counts again. The call
// that ends the backing still gives true, as `standing` was taken before the reset.
bool Pilot::IsBackingOut(const Vector3& place) {
    constexpr double PATIENCE = 3; // seconds
    constexpr double BACKING = 1.5;
    const double standing = Time::Now() - lastPlaceTime;
    if (standing > PATIENCE + BACKING || (standing < PATIENCE && glm::distance(place, lastPlace) > 2)) {
        lastPlace = place;
        lastPlaceTime = Time::Now();
    }
    return standing > PATIENCE;
}

// Between searches the old corners are used even if the goal has moved, so a new goal may take up
// to 2 seconds to show. Corners nearer than `reach` on the level are dropped as passed. With none
// left, or no path found, the goal itself is given.
Vector3 Pilot::NextCorner(const Vector3& from, const Vector3& goal, float reach) {
    if (Time::Now() >= nextSearch) {
        nextSearch = Time::Now() + 2;
        way = Navigation::FindPath(from, goal).corners;
        if (!way.empty()) way.erase(way.begin());
    }
    while (!way.empty() && glm::length(Level(way.front() - from)) < reach) way.erase(way.begin());
    return way.empty() ? goal : way.front();
}

// --- In the air

Pilot::Keys Pilot::Fly(const Vehicle& aircraft, const Vehicle& enemy) const {
    constexpr float LOWEST = 80; // metres, above the hills
    const SceneObject& own = aircraft.Object();
    Vector3 goal = enemy.Object().Position();
    // An enemy on the ground at height 10 is aimed at as if at 80, which keeps the aircraft from
    // diving into the hills.
    goal.y = std::max(goal.y, LOWEST);
    Keys keys{Key::F, glm::distance(goal, own.Position()) > 150 ? Key::LeftShift : Key::LeftControl};
    PointNose(keys, own, goal, AIM_TOLERANCE);
    if (aircraft.TargetAimed()) Fire(aircraft, keys);
    return keys;
}

Pilot::Keys Pilot::Hover(const Vehicle& helicopter, const Vehicle& enemy) const {
    const Vector3 toEnemy = enemy.Object().Position() - helicopter.Object().Position();
    const float turn = TurnTo(helicopter.Object(), toEnemy);
    Keys keys;
    Steer(keys, turn, AIM_TOLERANCE, Key::A, Key::D);
    Steer(keys, toEnemy.y, 8, Key::LeftControl, Key::LeftShift);
    // It closes in to 140 metres and then stays, turning and matching height to within 8 metres.
    if (std::abs(turn) < 45 && glm::length(toEnemy) > 2 * FIRING_DISTANCE) keys.insert(Key::W);
    if (helicopter.TargetAimed()) Fire(helicopter, keys);
    return keys;
}

} // namespace playtest
