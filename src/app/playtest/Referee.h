#pragma once
#include <array>
#include <map>
#include <set>
#include <string>

#include "engine/math/Vectors.h"

namespace game {
class VehicleController;
} // namespace game

namespace playtest {

class Stage;

/// Watches a battle on all clients that are in it, without touching it.
class Referee {
public:
    static constexpr double LONGEST_IDLE = 30; ///< seconds
    /// Seconds for which two scoreboards may differ in one line, while the news is under way.
    static constexpr double LONGEST_DIFFERENCE = 3;

    /// After each frame.
    void Watch(Stage& stage);
    /// Until then the boards may differ: somebody is cut off, and not everybody knows it yet.
    void Excuse(double until) { excusedUntil = until; }

    int Kills() const;

    int mostVehicles = 0;
    std::set<int> idle;   ///< bots that, alive, neither moved 5 m nor fired for `LONGEST_IDLE`
    std::set<int> fallen; ///< vehicles that got below the ground or out of the map
    bool doBoardsAgree = true;
    std::uint64_t hash = 14695981039346656037u; ///< of all positions and scores
    std::vector<std::string> findings;          ///< what exactly was wrong

private:
    using Line = std::array<int, 3>; ///< score, kills, deaths
    using Board = std::map<int, Line>;
    struct Activity {
        engine::Vector3 place{};
        double time = 0;
    };

    Board WatchClient(double now);
    void WatchOwned(game::VehicleController& vehicle, double now);
    void Compare(const std::vector<Board>& boards, double now);
    template <class T>
    void Hash(const T& value);

    double excusedUntil = 0;
    std::map<int, Activity> lastActivity;
    std::map<int, double> differentSince;
    std::map<int, int> kills; ///< also of those who have left
};

} // namespace playtest
