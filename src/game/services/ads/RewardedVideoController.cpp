/*
 * Ties the reward buttons to one advertising service, looked up at start by the platform named in
 * the profile. `ShowVideo` notes the place in `state` and starts the video; the service's finished
 * and closed events then become server requests that name this place. The server's answer to
 * "finished" goes on to the rest of the game as an event.
 */
#include "game/services/ads/RewardedVideoController.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"
#include "game/services/ads/ThirdPartyAdsManager.h"
#include "game/services/ads/ThirdPartyAdsService.h"

namespace game {

using namespace engine;

namespace {

// Just two screens are told apart: any state other than `AfterBattle`, `Idle` included, is sent as
// "delivery".
std::shared_ptr<Http::Request> WatchingRequest(const char* path, RewardedVideoController::State state) {
    auto request = Http::Manager::CreateRequest(path);
    request->Form.Add("screen", state == RewardedVideoController::State::AfterBattle ? "afterBattle" : "delivery");
    return request;
}

} // namespace

bool RewardedVideoController::ServiceHasAds() {
    return HasInstance() && instance->service && instance->service->HasRewardedVideos();
}

void RewardedVideoController::OnStarted() {
    service = ThirdPartyAdsManager::GetServiceWithName(*ProfileInfo::adsPlatform);
    // Without a matching service nothing is subscribed, and `ShowVideo` and `ServiceHasAds` treat
    // the null as "no video".
    if (!service) return;
    service->OnRewardedVideoClosed.Add(On<&RewardedVideoController::OnRewardedVideoClosed>(this));
    service->OnRewardedVideoFinished.Add(On<&RewardedVideoController::OnRewardedVideoFinished>(this));
}

void RewardedVideoController::OnDestroyed() {
    if (service) {
        service->OnRewardedVideoClosed.Remove(On<&RewardedVideoController::OnRewardedVideoClosed>(this));
        service->OnRewardedVideoFinished.Remove(On<&RewardedVideoController::OnRewardedVideoFinished>(this));
    }
    ReleaseInstance();
}

void RewardedVideoController::ShowVideo(State place) {
    if (!service || !service->HasRewardedVideos()) return;
    // Set before the video starts, because both event handlers read it: a service that ended at
    // once would otherwise be reported under the previous place.
    state = place;
    service->ShowRewardedVideo();
    Dispatcher::Send(EventId::RewardedVideoClicked, EventInfo_I(static_cast<int>(state)));
}

void RewardedVideoController::OnRewardedVideoFinished() {
    Http::Manager::StartAsyncRequest(
        WatchingRequest("/ads/watching/finished", state), With(this, [this](const Http::Response&) {
            Dispatcher::Send(EventId::WatchedRewardedVideoServerResponse, EventInfo_U({static_cast<int>(state)}));
        }));
}

// Also after a video that was watched to its end: the server pays for "finished" alone.
void RewardedVideoController::OnRewardedVideoClosed() {
    Http::Manager::StartAsyncRequest(WatchingRequest("/ads/watching/canceled", state));
}

} // namespace game
