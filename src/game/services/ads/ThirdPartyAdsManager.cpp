#include "game/services/ads/ThirdPartyAdsManager.h"

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

void ThirdPartyAdsManager::SetupService(std::string_view serviceName, const Value::Table& settings) {
    CollectionExtensions::Extract(settings, "freeAdsDays", *GameData::adsFreeDaysQuantity, false);
    Log::Warning("There is no advertising service with the key '{}'", serviceName);
}

void ThirdPartyAdsManager::Show(AdsShowingMode /*targetPlace*/, const Callback<>& closingCallback) {
    closingCallback();
}

} // namespace game
