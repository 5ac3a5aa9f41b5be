#pragma once
#include <cstdint>

namespace rules {

/// Sold by the device's store, not for silver or gold.
constexpr bool IsVehicleForReal(std::int64_t id) { return id > 20; }

} // namespace rules
