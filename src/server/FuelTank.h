#pragma once
#include "server/Call.h"

namespace server {

/// Fuel is burnt and refilled by the game, by the time since the last visit; the server keeps it and sells it.
struct FuelTank {
    /// Larger with VIP, or with the vehicle that carries more.
    static void FitSize(Call& call);
    /// From the data of a save.
    static void TakeOver(Call& call, const engine::Value& saved);
    static void BuyFull(Call& call);
};

} // namespace server
