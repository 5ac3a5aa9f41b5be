#pragma once

namespace rules {

// How many cans of fuel the tank holds. How fast it refills, and what a battle burns, stands in options.json:
// "refuellingTime" and "fuelRequired".

inline constexpr int STANDART_FUEL_CAN_AMOUNT = 10;
inline constexpr int EXTRA_FUEL_CAN_AMOUNT = 2; ///< for VIP players, and for who owns the vehicle that carries more
inline constexpr int MAX_GAME_FUEL_AMOUNT = STANDART_FUEL_CAN_AMOUNT + EXTRA_FUEL_CAN_AMOUNT;
inline constexpr int EXTRA_FUEL_VEHICLE_ID = 6;

inline constexpr int GOLD_FOR_FULL_FUEL_TANK = 3; ///< however much is missing

} // namespace rules
