/*
 * Sets up the Facebook page group and the invitation reward for Windows store builds with the
 * static helpers of the Facebook class. LoginCallback prepares the group first and then raises
 * LoginSucceed.
 */
#include "game/social/networks/FacebookUWP.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/net/server/Deployment.h"

namespace game::SocialNetworks {

using namespace engine;

std::string FacebookUWP::WinAppID(Game product) { return Deployment::ServiceSetting("windowsAppId" + NameOf(product)); }

void FacebookUWP::LoginCallback() {
    GetMyInfo();
    CheckIfCanInitializeAppPage();
    Log::Error("GetFriendsAppUsersIds() NOT LOGGED IN");
    LoginSucceed.Raise(*this);
}

void FacebookUWP::CheckIfCanInitializeAppPage() {
    // Outside the hangar the page id has to wait for the server's data.
    if (GameFacts::IsHangarScene()) return InitAppPage();
    Dispatcher::Subscribe(EventId::ServerDataReceived, On<&FacebookUWP::InitAppPage>(this));
}

void FacebookUWP::InitAppPage() {
    const std::string pageId = GameGroupId("fb");
    // The page is entered as liked, since nothing is asked of the network here.
    if (!pageId.empty()) allSocialGroups = Facebook::AppPage(*this, pageId, true);
}

void FacebookUWP::FriendsInviteCallback(const Value& answer) {
    if (!answer.IsNone()) InviteSuccess();
}

} // namespace game::SocialNetworks
