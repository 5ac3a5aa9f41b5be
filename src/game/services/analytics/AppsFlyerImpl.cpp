/*
 * Starts the attribution library when the component becomes the single instance, then forwards
 * events to it. The static senders depend on that instance having been created first.
 */
#include "game/services/analytics/AppsFlyerImpl.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/ports/Attribution.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/Deployment.h"

namespace game {

using namespace engine;

void AppsFlyerImpl::OnCreated() {
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object());
    // Comes before the start so that the start itself already runs in debug mode.
    if (Device::Facts().isDevelopmentBuild) Attribution::SetDebug(true);
    Attribution::Start(Deployment::ServiceSetting(DEVELOPER_KEY));
    Attribution::SetApplicationId(appId);
    Attribution::LoadConversionData();
}

void AppsFlyerImpl::TrackRichEvent(const std::string& eventName,
                                   const OrderedMap<std::string, std::string>& eventValues) {
    // An event without an instance is logged and dropped, not kept for later.
    if (!HasInstance()) {
        Log::Error("AppsFlyerImpl.TrackRichEvent(). Instance == NULL!!! The event {} cannot be sent.", eventName);
        return;
    }
    // This joined text serves the log alone, as in "a = 1, b = 2"; the map itself is what gets
    // sent.
    std::string values;
    for (const auto& [key, value] : eventValues)
        values += fmt::format("{}{} = {}", values.empty() ? "" : ", ", key, value);
    Log::Info("TrackRichEvent, {}\neventValues = {}", eventName, values);
    Attribution::TrackRichEvent(eventName, eventValues);
}

void AppsFlyerShortSender::LevelUp() {
    const int level = ProfileInfo::Level();
    // Levels up to 10 have a name each and higher ones share one: 7 gives "level_up_7", 11 gives
    // "level_up_10+".
    AppsFlyerImpl::TrackRichEvent(AFInAppEventType::LEVEL_UP + (level <= 10 ? std::to_string(level) : "10+"));
}

} // namespace game
