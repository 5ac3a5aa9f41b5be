/*
 * Checks a battle from outside by looking into the running clients after each frame. `Watch`
 * collects their scoreboards by room, while `WatchClient` feeds positions and scores into the hash
 * and `WatchOwned` looks for bots that idle and vehicles that fell. The boards of the fullest room
 * then go to `Compare`, which tolerates short differences. Findings, kills and the hash add up
 * over the calls, so one referee serves for one battle.
 */
#include "app/playtest/Referee.h"

#include <bit>

#include "app/playtest/Stage.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/map/Map.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/vehicles/flight/FlightController.h"
#include "game/weapons/guns/Weapon.h"

namespace playtest {

using namespace engine;
using namespace game;

namespace {

// Fallen means no ground within 500 below a point 2 above the vehicle or, for one that doesn't
// fly, a place outside the map. Without a map's collider only the first test counts.
bool HasFallen(const VehicleController& vehicle) {
    const Vector3 place = vehicle.Object().Position();
    if (!Physics::RayCast(place + Vector3(0, 2, 0), {0, -1, 0}, 500, BattleController::ObstacleMask())) return true;
    if (dynamic_cast<const FlightController*>(&vehicle)) return false; // it is turned back only beyond the edge
    if (!Map::HasInstance() || !Map::Instance()->mapCollider) return false;
    const Bounds map = Map::Instance()->mapCollider->Bounds();
    // The height is replaced by that of the map's centre, so that only x and z decide.
    return !map.Contains({place.x, map.center.y, place.z});
}

} // namespace

template <class T>
void Referee::Hash(const T& value) {
    // The order of the bytes matters: two runs end with the same hash only if they feed the same
    // values in the same order.
    for (const unsigned char byte : std::bit_cast<std::array<unsigned char, sizeof(T)>>(value))
        hash = (hash ^ byte) * 1099511628211u;
}

void Referee::Watch(Stage& stage) {
    std::map<std::string, std::vector<Board>> boards; // by room
    for (const auto& player : stage.Players()) {
        if (!player->IsRunning() || player->line->isDown) continue;
        const App::Scope scope(player->Game());
        if (Rooms::InRoom() && BattleController::MyVehicle() && !BattleController::IsBattleFinished())
            boards[Rooms::Room().name].push_back(WatchClient(stage.Seconds()));
    }
    // Clearing the boards makes `Compare` forget running differences too, so their three seconds
    // start afresh once the excuse is over. Hash, kills and falls have been recorded all the same.
    if (stage.Seconds() < excusedUntil) {
        boards.clear();
        lastActivity.clear(); // bots stand while their master is silent
    }
    // Only one room is compared, since boards of different rooms have nothing in common. Among
    // equally full ones the first by name is taken.
    const auto fullest = std::ranges::max_element(boards, {}, [](const auto& room) { return room.second.size(); });
    Compare(fullest == boards.end() ? std::vector<Board>() : fullest->second, stage.Seconds());
}

Referee::Board Referee::WatchClient(double now) {
    // The master gives out the places. A joiner still sees the bot that makes way for him, until he hears of it.
    if (Rooms::IsMaster())
        mostVehicles = std::max(mostVehicles, static_cast<int>(BattleController::allVehicles->size()));
    for (const auto& [id, vehicle] : *BattleController::allVehicles) {
        if (!vehicle) continue;
        const Vector3 place = vehicle->Object().Position();
        Hash(std::array{place.x, place.y, place.z});
        // Judged only by the client that owns it, not by others who see it with a delay.
        if (vehicle->IsMine()) WatchOwned(*vehicle, now);
    }
    Board board;
    for (const auto& [id, line] : BattleController::GameStat()) {
        board[id] = {line->score, line->kills, line->deaths};
        // The highest count seen stays, so neither a client that lags behind nor a player who
        // leaves lowers the sum.
        kills[id] = std::max(kills[id], line->kills);
        Hash(board[id]);
    }
    return board;
}

void Referee::WatchOwned(VehicleController& vehicle, double now) {
    const int id = vehicle.PlayerId();
    const Vector3 place = vehicle.Object().Position();
    const auto find = [&](std::set<int>& list, const char* what) {
        // Each vehicle is reported once per list, however long its trouble lasts.
        if (!list.insert(id).second) return;
        findings.push_back(
            fmt::format("vehicle {} {} at {:.0f} {:.0f} {:.0f}, {:.0f} s", id, what, place.x, place.y, place.z, now));
    };
    if (vehicle.IsAvailable() && HasFallen(vehicle)) find(fallen, "fell");
    if (!vehicle.IsBot()) return;

    // A bot seen for the first time counts as active now, so its idle time starts here and not at
    // zero.
    Activity& last = lastActivity.try_emplace(id, Activity{place, now}).first->second;
    const Weapon* gun = vehicle.GetWeapon(vehicle.DefaultShellType());
    // The distance is taken from the last recorded place, not from the last frame: a bot creeping
    // at 0.5 m a second counts as active after 10 seconds. A gun that isn't loaded shows that it
    // has fired.
    if (!vehicle.IsAvailable() || glm::distance(place, last.place) >= 5 || (gun && !gun->IsReloaded))
        last = {place, now};
    if (now - last.time > LONGEST_IDLE) find(idle, "idles");
}

void Referee::Compare(const std::vector<Board>& boards, double now) {
    std::map<int, double> stillDifferent;
    for (const Board& board : boards) {
        for (const auto& entry : board) {
            const int id = entry.first;
            const auto hasIt = [&](const Board& other) { return other.contains(id) && other.at(id) == entry.second; };
            // A line that is missing from one board counts as different too.
            if (std::ranges::all_of(boards, hasIt)) continue;
            stillDifferent[id] = differentSince.contains(id) ? differentSince[id] : now;
            // A difference first seen at 10 s is reported after 13 s; had the boards agreed at 12
            // s, the count would have started again. `std::exchange` lets only the first lasting
            // difference through, as later ones are mostly its echo.
            if (now - stillDifferent[id] <= LONGEST_DIFFERENCE || !std::exchange(doBoardsAgree, false)) continue;
            for (const Board& each : boards) {
                findings.push_back(
                    fmt::format("line of {} at {:.0f} s: {}", id, now,
                                each.contains(id) ? fmt::to_string(fmt::join(each.at(id), " ")) : "none"));
            }
        }
    }
    // Ids whose lines agree again aren't carried over, which ends their count.
    differentSince = std::move(stillDifferent);
}

int Referee::Kills() const {
    int sum = 0;
    for (const auto& [id, count] : kills) sum += count;
    return sum;
}

} // namespace playtest
