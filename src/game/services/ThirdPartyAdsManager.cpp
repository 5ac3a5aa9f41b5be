/*
 * Takes the number of ad-free days from a service's settings into the game data, and logs a
 * warning for whatever service name it is given, since no service is started here.
 */
#include "game/services/ThirdPartyAdsManager.h"

#include "engine/core/Log.h"
#include "game/core/CollectionExtensions.h"
#include "game/data/GameData.h"

namespace game {

using namespace engine;

void ThirdPartyAdsManager::SetupService(std::string_view serviceName, const engine::Value::Table& settings) {
    CollectionExtensions::Extract(settings, "freeAdsDays", *GameData::adsFreeDaysQuantity, false);
    engine::Log::Warning("There is no advertising service with the key '{}'", serviceName);
}

} // namespace game
