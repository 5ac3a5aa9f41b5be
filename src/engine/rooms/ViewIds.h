#pragma once

namespace engine {

// Ids of network views: 1 to 99 placed in scenes, 100 to 9,999 made at run time for the room, then player × 10,000 + n.
constexpr int FIRST_ROOM_VIEW = 100;
constexpr int VIEWS_OF_ONE = 10'000;

/// The player who owns the view; 0 when it is the room's.
constexpr int OwnerOfView(int view) { return view / VIEWS_OF_ONE; }
constexpr bool IsMadeAtRunTime(int view) { return view >= FIRST_ROOM_VIEW; }

} // namespace engine
