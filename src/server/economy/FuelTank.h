#pragma once
#include "server/Call.h"

namespace server {

/// A battle burns fuel, and time refills it. The game counts the refill too, to show it; what it saves is not believed.
struct FuelTank {
    /// Larger with VIP, or with the vehicle that carries more.
    static void FitSize(Call& call);
    /// Puts a game right whose save shows more than there is.
    static void Correct(Call& call, const engine::Value& saved);
    static void Add(Call& call, double amount);
    /// False, and nothing changes, when there is not so much.
    static bool Burn(Call& call, double amount);
    /// Costs nothing when the tank is full already.
    static void BuyFull(Call& call);
};

} // namespace server
