/*
 * Holds what the networks share: reading their section of the server's options into a set of
 * places, reporting to the analytics, and telling the manager that an advert has ended.
 * `SetClosingCallback` arms a service before a showing, and `Close` uses that callback up, so a
 * network may signal the end more than once.
 */
#include "game/services/ads/ThirdPartyAdsService.h"

#include "engine/device/Device.h"
#include "engine/text/Compare.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"

namespace game {

using namespace engine;

ThirdPartyAdsService::AdsSettings ThirdPartyAdsService::AdsSettings::Parse(const Value::Table& settingsDict) {
    constexpr std::pair<const char*, AdsShowingMode> PLACES[] = {{"beforeBattle", AdsShowingMode::BeforeBattle},
                                                                 {"afterBattle", AdsShowingMode::AfterBattle},
                                                                 {"onQuit", AdsShowingMode::OnQuit}};
    const Value section = settingsDict;
    AdsSettings parsed;
    for (const auto& [key, place] : PLACES) {
        const Value& value = section[key];
        // Numbers count as on unless zero; other values must be a true boolean or the text "true"
        // in any case. So beforeBattle = 1, afterBattle = "True" and onQuit = 0 give `BeforeBattle
        // | AfterBattle`.
        const bool isOn =
            value.IsNumber() ? value.AsDouble() != 0 : value.AsBool() || EqualsIgnoreCase(value.AsText(), "true");
        if (isOn) parsed.ShowingMode = parsed.ShowingMode | place;
    }
    return parsed;
}

bool ThirdPartyAdsService::IsSupportedOnCurrentPlatform() const {
    // An empty list supports no platform.
    return std::ranges::count(supportedPlatforms, Device::Facts().platform) > 0;
}

void ThirdPartyAdsService::SetClosingCallback(Callback<bool> callback) {
    closingCallback = std::move(callback);
    // Arming again replaces the previous callback, even one that was never called.
    closingCallbackUsed = false;
}

void ThirdPartyAdsService::ReportGAEvent(GAEvent::Subject service, GAEvent::Action result, GAEvent::Label zone) {
    GoogleAnalyticsWrapper::LogEvent(CustomEventHitBuilder()
                                         .SetParameter(GAEvent::Category::Advertisement)
                                         .SetSubject(service)
                                         .SetParameter(result)
                                         .SetParameter(zone)
                                         .SetValue(ProfileInfo::Level()));
}

void ThirdPartyAdsService::Close(bool adShowed) {
    // Marked and copied first: the callback may begin the next showing, which arms the service anew.
    if (!std::exchange(closingCallbackUsed, true)) Callback<bool>{closingCallback}(adShowed);
}

} // namespace game
