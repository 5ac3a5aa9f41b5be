#pragma once
#include <optional>

#include "server/Call.h"

namespace server {

/// A battle burns fuel, and time refills it: one can in each "refuellingTime" of options.json. The game counts the
/// refill too, to show it; what it saves is not believed.
struct FuelTank {
    /// Larger with VIP, or with the vehicle that carries more.
    static void FitSize(Call& call);
    /// Puts a game right whose save shows more than there is.
    static void Correct(Call& call, const engine::Value& saved);
    static void Add(Call& call, double amount);
    /// By the "fuelRequired" of the map. None, and nothing changes, when there is not so much. `start` is the game's
    /// report.
    static std::optional<int> BurnForBattle(Call& call, const engine::Value& start);
    /// Costs nothing when the tank is full already.
    static void BuyFull(Call& call);
};

} // namespace server
