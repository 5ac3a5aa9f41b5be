/*
 * Adds the analytics components and the service settings to the type registry that it is given, in
 * a single call; a class left off this list is not registered here.
 */
#include "engine/content/Describe.h"
#include "game/services/analytics/AppsFlyerImpl.h"
#include "game/services/analytics/ConnectionStatManager.h"
#include "game/services/analytics/DevToDevAnalyticsWrapper.h"
#include "game/services/analytics/DevToDevDispatcher.h"
#include "game/services/analytics/GoogleAnalyticsDispatcher.h"
#include "game/services/analytics/ServiceSettings.h"

namespace game {

void RegisterAnalytics(engine::Types& types) {
    types.Add<AppsFlyerImpl, ConnectionStatManager, DevToDevAnalyticsWrapper, DevToDevDispatcher,
              GoogleAnalyticsDispatcher, ServiceSettings>();
}

} // namespace game
