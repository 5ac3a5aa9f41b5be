/*
 * Starts the networks' services, tells the rest of the game when start-up may go on, and switches
 * the active service. OnStarted subscribes to each service; their events or the time limit lead to
 * Announce. A login replaces the placeholder SocialService and sets the static platform; a logout
 * puts a placeholder back and returns to the loading scene. The active service is asked to look
 * for rewarded activity after a login in the hangar, on entering it, and after each report.
 */
#include "game/social/SocialSettings.h"

#include "engine/content/Scenes.h"
#include "engine/core/SceneObject.h"
#include "engine/text/Case.h"
#include "game/boot/Loading.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/net/server/HttpManager.h"
#include "game/social/CallbackProcessor.h"
#include "game/social/SocialService.h"
#include "game/social/SocialServiceComponent.h"
#include "game/social/networks/Facebook.h"
#include "game/social/networks/OkMobile.h"
#include "game/social/vk/VkMobile.h"

namespace game {

using namespace engine;

namespace {

std::vector<std::shared_ptr<ISocialService>> AddDeviceServices(SceneObject& owner) {
    // The scene object owns them, and lives as long as the game.
    const auto lend = [](ISocialService& network) { return std::shared_ptr<ISocialService>(&network, [](auto*) {}); };
    return {lend(owner.Add<VkMobile>()), lend(owner.Add<SocialNetworks::Facebook>()),
            lend(owner.Add<SocialNetworks::OkMobile>())};
}

} // namespace

void SocialSettings::OnStarted() {
    // A second copy stops here, before it makes services or subscribes to anything.
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object().Root());
    // UpdateSocialActivity uses the service without a null check, so the placeholder must be there
    // before the scene handler is added.
    service = std::make_shared<SocialService>();
    Scenes::Current().activeChanged.Add(On<&SocialSettings::OnSceneChanged>(this));
    Object().Add<CallbackProcessor>();
    // A maker that was set beforehand takes the place of the device's three services.
    services = allServices = *makeServices ? (*makeServices)(Object()) : AddDeviceServices(Object());
    for (const auto& network : services) {
        network->InitializationFinished.Add(On<&SocialSettings::OnServiceStarted>(this));
        network->LoginSucceed.Add(On<&SocialSettings::OnServiceLogin>(this));
        network->LoginFail.Add(On<&SocialSettings::OnServiceLoginFail>(this));
        network->LogoutSucceed.Add(On<&SocialSettings::OnServiceLogout>(this));
    }
    // Services may be initialized already, or there may be none: `all_of` holds for an empty list,
    // so start-up goes on at once.
    GoOnWhenAllStarted();
    StartTask(LimitStart());
}

void SocialSettings::OnDestroyed() { ReleaseInstance(); }

std::shared_ptr<ISocialService> SocialSettings::GetSocialService() {
    return *instance ? (*instance)->service : nullptr;
}

std::vector<std::shared_ptr<ISocialService>> SocialSettings::AvailableSocialServices() {
    return *instance ? (*instance)->services : std::vector<std::shared_ptr<ISocialService>>();
}

bool SocialSettings::HasNetwork() {
    const auto isOffered = [](const auto& service) { return SocialServiceComponent::IsOffered(service->Platform()); };
    return IsLoggedIn() || std::ranges::any_of(AvailableSocialServices(), isOffered);
}

bool SocialSettings::IsBonusForInviteAvailable() {
    return HangarController::HasInstance() && *ProfileInfo::isFuelForInviteAvailable;
}

std::string SocialSettings::GetPlatformName(SocialPlatform platform) {
    if (platform == SocialPlatform::Vkontakte) return "ВКонтакте";
    if (platform == SocialPlatform::Odnoklassniki) return "Одноклассники";
    return NameOf(platform);
}

std::string SocialSettings::GetSocialNetworkLogo(SocialPlatform platform, SocialNetworkIconType icon) {
    // For example, `linkPanel` and `Vkontakte` give "linkPanel_vkontakte".
    return NameOf(icon) + "_" + Lower(NameOf(platform));
}

void SocialSettings::OnServiceStarted(ISocialService& started, SocialInitializationState state) {
    if (state == SocialInitializationState::Error) {
        // Removed before the check below, where a service that never gets initialized would hold
        // start-up back until the time limit.
        std::erase_if(services, [&](const auto& network) { return network.get() == &started; });
    }
    GoOnWhenAllStarted();
}

/// Start-up goes on without a network when every service has started and none has a login that it is still loading.
void SocialSettings::GoOnWhenAllStarted() {
    const bool isReady = std::ranges::all_of(services, [](const auto& network) { return network->IsInitialized(); });
    // With two services ready and one of them logged in, nothing is announced yet: its
    // LoginSucceed announces with the platform already set, its LoginFail puts it on the failed
    // list and checks again.
    const bool hasLogin = std::ranges::any_of(services, [&](const auto& network) {
        return network->IsLoggedIn() && std::ranges::count(failedLogins, network.get()) == 0;
    });
    if (isReady && !hasLogin && !isAnnounced) Announce();
}

Task<> SocialSettings::LimitStart() {
    co_yield RealSeconds(startTimeLimit);
    if (isAnnounced) co_return;
    Log::Warning("The social services did not start within {} s", startTimeLimit);
    Announce();
}

void SocialSettings::Announce() {
    // Set before sending, so that a handler that leads back to GoOnWhenAllStarted can't announce a
    // second time.
    isAnnounced = true;
    Dispatcher::Send(EventId::AfterWebPlatformDefined, EventInfo_SimpleEvent());
}

void SocialSettings::OnServiceLogin(ISocialService& loggedIn) {
    const auto network = std::ranges::find(services, &loggedIn, [](const auto& candidate) { return candidate.get(); });
    // A service that was dropped after an error can't become the active one.
    if (network == services.end()) return;
    // Service and platform change first, because listeners to the two events below may read them.
    service = *network;
    *platform = service->Platform();
    // Does not look at `isAnnounced`: a login after the time limit is still accepted and sends the
    // event again.
    Announce();
    LoginSucceed.Raise();
    // Elsewhere the search for activity waits until OnSceneChanged finds the hangar.
    if (!GameData::IsHangarScene()) return;
    ProfileInfo::SaveToServer(With(this, [this] { UpdateSocialActivity(); })); // carries the new identity
}

void SocialSettings::OnServiceLoginFail(ISocialService& failed) {
    // Once start-up has been announced the list no longer matters, since GoOnWhenAllStarted then
    // does nothing.
    if (!isAnnounced) failedLogins.push_back(&failed);
    GoOnWhenAllStarted();
}

void SocialSettings::OnServiceLogout() {
    // Listeners to LogoutSucceed already find the placeholder and an undefined platform.
    service = std::make_shared<SocialService>();
    *platform = SocialPlatform::Undefined;
    LogoutSucceed.Raise();
    *IsHangarReloadRequired = true;
    Loading::GotoLoadingScene();
}

void SocialSettings::OnSceneChanged() {
    if (GameData::IsHangarScene()) UpdateSocialActivity();
}

void SocialSettings::UpdateSocialActivity() {
    if (*GameData::isBonusForSocialActivityEnabled) service->UpdateSocialActivity();
}

void SocialSettings::ReportSocialActivity(const std::string& action) {
    if (SocialAction named{}; HelpTools::TryParseToEnum(action, named, false)) {
        ReportSocialActivity(named);
    } else {
        Log::Error("There is no social action '{}'", action);
    }
}

void SocialSettings::ReportSocialActivity(SocialAction action) {
    const auto request = Http::Manager::CreateRequest("/player/socialActivity");
    request->Form.Add("action", NameOf(action));
    // The action enters the local list only after the request and then the profile save have
    // called back. The service looks for activity last, so that it finds the action there, as
    // WasJoiningReported does with `joined`.
    Http::Manager::StartAsyncRequest(request, With(this, [this, action] {
                                         ProfileInfo::SaveToServer(With(this, [this, action] {
                                             ProfileInfo::socialActivity->push_back(action);
                                             service->UpdateSocialActivity();
                                         }));
                                     }));
}

} // namespace game
