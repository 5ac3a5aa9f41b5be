#pragma once
#include "engine/value/Value.h"
#include "game/data/MapId.h"

namespace game {

/// A battle map of the server's list.
class MapInfo {
public:
    MapInfo(const engine::Value::Table& dictionary, int order);
    MapInfo(MapId id, bool enabled, int level, bool isTutorial, int fuel)
        : id(id), isEnabled(enabled), mapLevel(level), isTutorialMap(isTutorial), fuelRequired(fuel) {}

    bool IsAvailableByLevel() const;

    MapId id = MapId::LoadingScene; ///< its name is the scene's
    bool isEnabled = false;
    int mapLevel = 0; ///< the player's level from which it is open
    bool isTutorialMap = false;
    int fuelRequired = 0;
    int order = 0; ///< place in the server's list
};

} // namespace game
