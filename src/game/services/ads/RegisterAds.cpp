/*
 * Hands the advertising components to the engine's type list in one call, so a caller needs only
 * the `engine::Types` reference and none of their headers.
 */
#include "engine/content/Describe.h"
#include "game/services/ads/ChartboostService.h"
#include "game/services/ads/RewardedVideoController.h"
#include "game/services/ads/TapjoyHangar.h"
#include "game/services/ads/TapjoyItem.h"
#include "game/services/ads/ThirdPartyAdsManager.h"

namespace game {

void RegisterAds(engine::Types& types) {
    types.Add<ChartboostService, EngineAdsService, RewardedVideoController, TapjoyHangar, TapjoyItem,
              ThirdPartyAdsManager>();
}

} // namespace game
