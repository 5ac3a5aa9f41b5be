/*
 * Keeps the services that could start and runs one full-screen showing at a time. `Show` queues
 * the caller's callback in `closing`, and a non-empty queue is what marks a showing.
 * `BeginShowing` gathers the services allowed at the place and starts the first; `OnServiceClosed`
 * moves on to the next or ends, and `EndShowing` calls everyone who waited.
 */
#include "game/services/ads/ThirdPartyAdsManager.h"

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/services/ads/ThirdPartyAdsService.h"

namespace game {

using namespace engine;

void ThirdPartyAdsManager::OnCreated() {
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object());
    // Empty references go too, so later loops may dereference without a test. The order of the
    // rest, which is their priority, is kept.
    std::erase_if(services,
                  [](const Ref<ThirdPartyAdsService>& service) { return !service || !service->Initialize(); });
}

void ThirdPartyAdsManager::OnDestroyed() {
    // A copy that never became the instance did not initialize its services, so it has none to
    // terminate.
    if (!IsInstance()) return;
    for (const Ref<ThirdPartyAdsService>& service : services) {
        if (service) service->Terminate();
    }
    closing.clear();
    ReleaseInstance();
}

ThirdPartyAdsService* ThirdPartyAdsManager::GetServiceWithName(std::string_view platform) {
    if (!HasInstance()) return nullptr;
    for (const Ref<ThirdPartyAdsService>& service : instance->services) {
        if (service->parsingKey == platform) return service.Get();
    }
    return nullptr;
}

void ThirdPartyAdsManager::SetupService(std::string_view serviceName, const Value::Table& settingsDict) {
    // Read before the lookup: the free days belong to the whole game, and an unknown service name
    // must not lose them.
    CollectionExtensions::Extract(settingsDict, "freeAdsDays", *GameData::adsFreeDaysQuantity, false);
    if (ThirdPartyAdsService* service = GetServiceWithName(serviceName)) {
        return service->Setup(ThirdPartyAdsService::AdsSettings::Parse(settingsDict));
    }
    Log::Warning(
        "All referenced ThirdPartyAdsService doesn't match received settings key \"{}\"! Try to assign proper parsing "
        "key for suitable ThirdPartyAdsService in ThirdPartyAdsManager or check incoming data.",
        serviceName);
}

void ThirdPartyAdsManager::Show(AdsShowingMode targetPlace, const Callback<>& closingCallback) {
    if (!HasInstance()) return closingCallback();
    // Must be read before the push, since `IsShowing` tests the very queue that the push fills.
    const bool wasShowing = IsShowing();
    instance->closing.push_back(closingCallback);
    if (!wasShowing) instance->BeginShowing(targetPlace);
}

void ThirdPartyAdsManager::BeginShowing(AdsShowingMode targetPlace) {
    if (ProfileInfo::IsBattleTutorial()) return EndShowing();
    showingServices.clear();
    for (const Ref<ThirdPartyAdsService>& service : services) {
        // `ShowingMode` is a set of bits: a service with `BeforeBattle | AfterBattle` shares none
        // with `OnQuit` and is passed over there.
        if ((service->Settings().ShowingMode & targetPlace) == AdsShowingMode::Nowhere) continue;
        // Every candidate is armed now, so `OnServiceClosed` can start a later one without further
        // preparation.
        service->SetClosingCallback(On<&ThirdPartyAdsManager::OnServiceClosed>(this));
        showingServices.push_back(service);
    }
    if (showingServices.empty()) {
        Log::Warning("showingServices.Count = 0 for targetPlace {}. Skip showing ads!", NameOf(targetPlace));
        return EndShowing();
    }
    Log::Info("Show Ads {}", showingServices.front()->parsingKey);
    showingServices.front()->ShowInterstitial();
}

void ThirdPartyAdsManager::OnServiceClosed(bool adShowed) {
    // With two candidates, a failure of the first finds a size of 2, removes it and tries the
    // second; a failure of that one finds 1 and ends the showing.
    if (adShowed || showingServices.size() < 2) return EndShowing();
    showingServices.erase(showingServices.begin());
    showingServices.front()->ShowInterstitial();
}

void ThirdPartyAdsManager::EndShowing() {
    // Taken first: whoever goes on may ask for the next showing.
    for (const Callback<>& callback : std::exchange(closing, {})) callback();
}

} // namespace game
