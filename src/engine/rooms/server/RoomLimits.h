#pragma once
#include <cstddef>

/// What keeps one peer from taking the room server away from the others. A battle stays far below each of these.
namespace engine::room_limits {

constexpr int CONNECTIONS_PER_ADDRESS = 64; ///< unless the server is started with another number
/// When fewer places are free, or an address has no more, a connection that is begun and not finished within a second
/// or two loses its place: anybody can begin one in any other's name. Otherwise players on a bad line have all their
/// time.
constexpr std::size_t SPARE_PLACES = 512;
/// Bytes sent to a peer that he has not confirmed; above what a joiner is replayed.
constexpr std::size_t WAITING_BYTES = 6 << 20;

// What a peer costs, in bytes: those of his messages, of all that goes out for them to each receiver, and flat costs
// for the work. He has an income, and a reserve that all of his address share, so that nobody gets more by coming
// again.
constexpr double INCOME = 256 << 10; ///< a second, of which he can keep that of one
/// For each 16 connections that an address may have; above what a joiner is replayed.
constexpr double RESERVE = 6 << 20;
constexpr double DEBT = 5 * INCOME; ///< at most, of an address: others there may come again after some seconds
constexpr double COST_OF_MESSAGE = 256;
constexpr double COST_OF_RECEIVER = 256;
constexpr double COST_OF_ENTRY = 64;        ///< of a table
constexpr double COST_OF_SEARCHING_ONE = 8; ///< of the kept messages, or rooms
constexpr double COST_OF_LINE = 16 << 10;   ///< in the log

// Lines in the log, which would fill the disk, for each connection that an address may have.
constexpr double LINE_INTERVAL = 60; ///< seconds
constexpr int LINES_AT_ONCE = 32;

// What is kept for later joiners.
constexpr std::size_t KEPT_MESSAGES = 2000;
constexpr std::size_t KEPT_BYTES = 4 << 20;
/// What part of both the guests of one address may use, and all guests of the room's properties: else one of them could
/// leave nothing for the others, who would not be seen by later joiners, or for the master.
constexpr std::size_t SHARE_OF_GUESTS = 2;
constexpr std::size_t KEPT_BYTES_OF_ALL_ROOMS = 128 << 20;
constexpr std::size_t KEPT_BYTES_GRANTED = 64 << 10; ///< to each room, whatever the others keep

constexpr std::size_t NAME_BYTES = 256;    ///< of a room, a player, a version
constexpr std::size_t LISTED_BYTES = 1024; ///< of a room's properties in the lobby's list
constexpr std::size_t EMPTY_ROOMS = 256;
constexpr int EMPTY_ROOMS_PER_ADDRESS = 4;
/// Of one room: each uses up one of its player ids. Ten friends behind one router come some 220 times in the two hours
/// for which it takes players.
constexpr int JOINS_PER_ADDRESS = 300;

} // namespace engine::room_limits
