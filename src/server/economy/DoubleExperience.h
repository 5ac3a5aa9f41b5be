#pragma once
#include "server/Call.h"

namespace server {

/// Once a day, each vehicle of a player earns double experience: in the first battle that it fights to the end.
struct DoubleExperience {
    /// For all that he owns now.
    static void Renew(Call& call);
    static bool IsDue(const Call& call, int vehicle);
    static void UseUp(Call& call, int vehicle);
};

} // namespace server
