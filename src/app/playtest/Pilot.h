#pragma once
#include <set>
#include <vector>

#include "engine/input/Keys.h"
#include "engine/math/Vectors.h"

namespace game {
class VehicleController;
} // namespace game

namespace playtest {

/// Plays a battle at a desk by the default keys alone: walks to the nearest enemy and fires when he sees him.
/// It is a player's `beforeFrame`.
class Pilot {
public:
    void operator()();

private:
    std::set<engine::Key> KeysFor(const game::VehicleController& vehicle);
    engine::Vector3 NextCorner(const engine::Vector3& from, const engine::Vector3& goal);

    std::set<engine::Key> held;
    std::vector<engine::Vector3> way; ///< the corners still ahead
    double nextSearch = 0;
};

} // namespace playtest
