/*
 * Reads a battle map from the server's dictionary and compares its level with the player's.
 */
#include "game/data/catalogue/MapInfo.h"

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

MapInfo::MapInfo(const engine::Value::Table& dictionary, int order) : order(order) {
    using CollectionExtensions::Extract;
    // The chain stops at the first key that fails. Without "mapLevel", neither "tutorMap" nor
    // "fuelRequired" is read, and their fields keep the defaults.
    const bool isComplete = Extract(dictionary, "mapId", id) && Extract(dictionary, "isEnabled", isEnabled) &&
                            Extract(dictionary, "mapLevel", mapLevel) &&
                            Extract(dictionary, "tutorMap", isTutorialMap) &&
                            Extract(dictionary, "fuelRequired", fuelRequired);
    if (!isComplete) engine::Log::Error("Hangar maps parsing errors!!!");
}

bool MapInfo::IsAvailableByLevel() const { return ProfileInfo::Level() >= mapLevel; }

} // namespace game
