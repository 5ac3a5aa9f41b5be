#pragma once
#include <cstddef>

/// What keeps one peer from taking the room server away from the others. A battle stays far below each of these.
namespace engine::room_limits {

constexpr int CONNECTIONS_PER_ADDRESS = 64; ///< unless the server is started with another number
/// Bytes sent to a peer that he has not confirmed; above what a joiner is replayed.
constexpr std::size_t WAITING_BYTES = 6 << 20;

// A peer's allowance, in bytes: those of his messages and of their answers, and a flat cost for the work.
constexpr double ALLOWANCE = 16 << 20;
constexpr double ALLOWANCE_PER_SECOND = 1 << 20;
constexpr double COST_OF_MESSAGE = 256;
constexpr double COST_OF_SEARCHING_ONE_KEPT = 8;

// What is kept for later joiners.
constexpr std::size_t KEPT_MESSAGES = 2000;
constexpr std::size_t KEPT_BYTES = 4 << 20;
constexpr std::size_t KEPT_BYTES_OF_ALL_ROOMS = 128 << 20;
constexpr std::size_t KEPT_BYTES_GRANTED = 64 << 10; ///< to each room, whatever the others keep

constexpr std::size_t LISTED_BYTES = 1024; ///< of a room's properties in the lobby's list
constexpr std::size_t EMPTY_ROOMS = 256;
constexpr int EMPTY_ROOMS_PER_ADDRESS = 4;
constexpr int JOINS_PER_ADDRESS = 100; ///< of one room: each uses up one of its player ids

} // namespace engine::room_limits
