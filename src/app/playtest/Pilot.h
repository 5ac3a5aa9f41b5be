#pragma once
#include <set>
#include <vector>

#include "engine/input/Keys.h"
#include "engine/math/Vectors.h"

namespace game {
class VehicleController;
} // namespace game

namespace playtest {

/// Plays a battle at a desk by the default keys alone, in any kind of vehicle: makes for the nearest enemy and fires
/// when he sees him. It is a player's `beforeFrame`.
class Pilot {
public:
    using Keys = std::set<engine::Key>;
    using Vehicle = game::VehicleController;

    void operator()();
    /// Presses these and lets go of all others.
    void Hold(const Keys& wanted);
    /// To fight.
    Keys KeysFor(const Vehicle& vehicle);
    /// To drive or fly through that place.
    Keys KeysToReach(const Vehicle& vehicle, const engine::Vector3& place);

private:
    Keys Walk(const Vehicle& robot, const Vehicle& enemy);
    Keys Drive(const Vehicle& vehicle, const Vehicle& enemy);
    /// Degrees to the right, to the next corner of a driver's way.
    float TurnOfWay(const Vehicle& vehicle, const engine::Vector3& place);
    void DriveTo(const Vehicle& vehicle, const engine::Vector3& place, Keys& keys);
    Keys Fly(const Vehicle& aircraft, const Vehicle& enemy) const;
    Keys Hover(const Vehicle& helicopter, const Vehicle& enemy) const;
    /// Holds the key of a gun that fires on, and taps that of any other.
    void Fire(const Vehicle& vehicle, Keys& keys) const;
    /// For a while after it has not come from its place.
    bool IsBackingOut(const engine::Vector3& place);
    engine::Vector3 NextCorner(const engine::Vector3& from, const engine::Vector3& goal, float reach);

    Keys held;
    std::vector<engine::Vector3> way; ///< the corners still ahead
    double nextSearch = 0;
    engine::Vector3 lastPlace{};
    double lastPlaceTime = 0;
};

} // namespace playtest
