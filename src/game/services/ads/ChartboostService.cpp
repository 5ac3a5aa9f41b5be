/*
 * Connects the advertising network to the common interface of the ad services. Initialize must
 * come first, as it sets the location used by the other calls and subscribes to the network's
 * notices. Those notices then flow through OnNotice, which splits them: rewarded videos become
 * events for listeners, while interstitials end in Close, with a result and a report. A timer
 * closes an interstitial about which the network stays silent.
 */
#include "game/services/ads/ChartboostService.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

using AdKind = AdNetwork::Kind;

void ReportAdvert(GAEvent::Action result) {
    ThirdPartyAdsService::ReportGAEvent(GAEvent::Subject::Chartboost, result, GAEvent::Label::Default);
}

} // namespace

bool ChartboostService::Initialize() {
    if (!IsSupportedOnCurrentPlatform()) {
        Log::Warning("Chartboost is not suported on platform {}", Device::Facts().platform);
        return false;
    }
    defaultLocation = AdNetwork::DEFAULT_LOCATION;
    AdNetwork::SetAutoCache(true);
    // Subscribed before the first request, so that the notices about that request are heard too.
    AdNetwork::Notified().Add(On<&ChartboostService::OnNotice>(this));
    AdNetwork::Cache(AdKind::RewardedVideo, defaultLocation);
    return true;
}

// The handler has to be built from the same method and object as in Initialize to match the one
// added there.
void ChartboostService::Terminate() { AdNetwork::Notified().Remove(On<&ChartboostService::OnNotice>(this)); }

void ChartboostService::Setup(const AdsSettings& newSettings) {
    ThirdPartyAdsService::Setup(newSettings);
    AdNetwork::SetCustomId(std::to_string(*ProfileInfo::profileId));
    // An interstitial is loaded ahead only if some moment for showing is set and none is waiting
    // yet.
    if (newSettings.ShowingMode != AdsShowingMode::Nowhere && !AdNetwork::Has(AdKind::Interstitial, defaultLocation)) {
        AdNetwork::Cache(AdKind::Interstitial, defaultLocation);
    }
}

bool ChartboostService::HasRewardedVideos() const { return AdNetwork::Has(AdKind::RewardedVideo, defaultLocation); }
void ChartboostService::ShowRewardedVideo() { AdNetwork::Show(AdKind::RewardedVideo, defaultLocation); }

void ChartboostService::ShowInterstitial() {
    // Whoever asked for the advertisement waits for it to close, so the refusal has to be reported
    // as well.
    if (!IsSupportedOnCurrentPlatform()) return Close(false);
    anyEventFired = false;
    // The flag is reset and the number raised before the network is called, so that even an
    // immediate notice counts for this showing.
    Start(EmergencyClosing(++showing));
    if (AdNetwork::Has(AdKind::Interstitial, defaultLocation)) {
        AdNetwork::Show(AdKind::Interstitial, defaultLocation);
    } else {
        AdNetwork::Cache(AdKind::Interstitial, defaultLocation);
    }
}

Routine ChartboostService::EmergencyClosing(int ownShowing) {
    co_yield Seconds(EMERGENCY_CLOSING_TIME);
    // If showing 1 is followed by showing 2 within the 10 seconds, the first timer wakes with 1
    // against 2 and ends without closing the newer one.
    if (anyEventFired || showing != ownShowing) co_return;
    Log::Warning("ChartboostService closing called because no useful Chartboost event was fired after {} seconds.",
                 EMERGENCY_CLOSING_TIME);
    Close(false);
}

void ChartboostService::OnNotice(AdNetwork::Notice& notice) {
    notice.mayDisplay = true;
    if (notice.kind == AdKind::Interstitial) {
        OnInterstitialNotice(notice);
    } else {
        OnRewardedVideoNotice(notice.what);
    }
}

void ChartboostService::OnInterstitialNotice(const AdNetwork::Notice& notice) {
    using enum AdNetwork::Happening;
    // These notices leave the flag alone, so they do not stop the emergency timer. The ending
    // itself is handled through Dismissed or Clicked.
    if (notice.what == Cached || notice.what == Closed || notice.what == Completed) return;
    anyEventFired = true;
    if (notice.what == AboutToDisplay) return ReportAdvert(GAEvent::Action::Displayed);
    if (notice.what == FailedToLoad) {
        Log::Error("Chartboost failed to load an interstitial: {}", notice.error);
        // Loading can also fail for an interstitial requested ahead in Setup, when nobody is
        // waiting for a closing.
        if (!WasArmed()) return Log::Error("Chartboost service closing callback is null!");
        Close(false);
        return ReportAdvert(GAEvent::Action::Failed);
    }
    // Only Clicked and Dismissed get this far. Both count as a successful showing, and only the
    // report tells them apart.
    Close(true);
    ReportAdvert(notice.what == Clicked ? GAEvent::Action::Finished : GAEvent::Action::Skipped);
}

void ChartboostService::OnRewardedVideoNotice(AdNetwork::Happening what) {
    using enum AdNetwork::Happening;
    switch (what) {
        case Cached: return OnRewardedVideoLoaded.Raise();
        case AboutToDisplay: return OnRewardedVideoShown.Raise();
        case Closed:
        // Both ways of ending raise the same event. Whether the video was watched to its end is
        // told separately, by Completed.
        case Dismissed: return OnRewardedVideoClosed.Raise();
        case FailedToLoad: return OnRewardedVideoFailedToLoad.Raise();
        case Completed: return OnRewardedVideoFinished.Raise();
        case Clicked: return;
    }
}

} // namespace game
