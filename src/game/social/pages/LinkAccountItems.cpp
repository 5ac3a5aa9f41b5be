/*
 * Fills the items from which LinkAccountPage builds its lists: a login button, the logged-in user
 * with a logout button, and a group to join or visit. Each item gets its service or group through
 * Initialize, which must come before any click, and listens to that object's events to switch what
 * it shows. The login and logout items then raise an event of their own, by which the page
 * rebuilds itself. The waiting indicator is shared by the whole game, so the login item remembers
 * whether it has a request open.
 */
#include "game/social/pages/LinkAccountItems.h"

#include "engine/device/Device.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/localization/Localizer.h"
#include "game/social/SocialNetworkGroup.h"
#include "game/social/avatars/Avatar.h"

namespace game {

using namespace engine;

namespace {

Vector3 LayoutSize(const SceneObject& object) {
    const auto* layout = object.Get<Ui2dLayout>();
    // An object without a layout counts as having no size.
    return layout ? layout->MaxBounds() - layout->MinBounds() : Vector3(0);
}

} // namespace

void SocialUserInfoView::Initialize(const ISocialService& service) {
    // A service can be logged in while its player is still null, so both are checked. Without a
    // player the view keeps its former name and picture.
    const auto user = service.IsLoggedIn() ? service.Player() : nullptr;
    if (!user || !user->Social) return;
    nameLabel->SetText(user->Social->FirstName + " " + user->Social->LastName);
    avatar->Init(*user);
    avatar->DownloadAvatar();
}

void LinkAccountPageLoginItem::OnCreated() { loginButton->OnClick.Add(On<&LinkAccountPageLoginItem::OnClick>(this)); }

void LinkAccountPageLoginItem::Initialize(std::shared_ptr<ISocialService> service) {
    socialService = std::move(service);
    loginRequestSended = false;
    const SocialPlatform platform = socialService->Platform();
    for (const auto& label : socialNetworkName) label->SetText(SocialSettings::GetPlatformName(platform));
    for (const auto& icon : socialNetworkIcons)
        icon->SetSprite(SocialSettings::GetSocialNetworkLogo(platform, iconType));
    // Call Initialize once for each item, as LinkAccountPage does: each call adds the handlers to
    // the service it is given.
    socialService->LoginSucceed.Add(On<&LinkAccountPageLoginItem::OnLogin>(this));
    socialService->LoginFail.Add(On<&LinkAccountPageLoginItem::StopWaiting>(this));
    loginGroup->SetActive(!socialService->IsLoggedIn());
}

float LinkAccountPageLoginItem::LoginItemHeight() const { return LayoutSize(Object()).y; }
// Measures the login group alone, while the height is that of the whole item.
float LinkAccountPageLoginItem::LoginItemWidth() const { return LayoutSize(*loginGroup).x; }

void LinkAccountPageLoginItem::OnClick() {
    // Further presses are ignored until StopWaiting clears the flag.
    if (std::exchange(loginRequestSended, true)) return;
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    // The indicator and the timer come before Login, because an answer may arrive within that
    // call: StopWaiting must then find them to take them back.
    After(LONGEST_WAIT, On<&LinkAccountPageLoginItem::StopWaiting>(this));
    socialService->Login();
}

void LinkAccountPageLoginItem::OnLogin() {
    loginGroup->SetActive(!socialService->IsLoggedIn());
    StopWaiting();
    // Raised last: the page answers by removing this very item.
    LoginSucceed.Raise();
}

void LinkAccountPageLoginItem::StopWaiting() {
    // Without this an old timer would cut a new wait short: after a press at second 0, a failure
    // at 5 and a press at 6, it would fire at 20, only 14 seconds into the second wait.
    CancelTimed();
    // Only an item with an open request hides the indicator, so destroying an idle one doesn't
    // disturb another's wait.
    if (std::exchange(loginRequestSended, false)) BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
}

void LinkAccountPageLogoutItem::OnCreated() {
    logoutButton->OnClick.Add(On<&LinkAccountPageLogoutItem::OnClick>(this));
}

void LinkAccountPageLogoutItem::Initialize(std::shared_ptr<ISocialService> service) {
    socialService = std::move(service);
    socialService->LogoutSucceed.Add(On<&LinkAccountPageLogoutItem::OnLogout>(this));
    Refresh();
}

float LinkAccountPageLogoutItem::LogoutItemHeight() const { return LayoutSize(Object()).y; }

void LinkAccountPageLogoutItem::Refresh() {
    logoutGroup->SetActive(socialService->IsLoggedIn());
    // After a logout this leaves the old name in place, but the group around it is hidden by then.
    socialUserInfoView->Initialize(*socialService);
}

void LinkAccountPageLogoutItem::OnClick() {
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("lblLogoutConfirmText"),
                     With(this, [this](MessageBox::Answer answer) {
                         // The item isn't changed here; OnLogout does that when the service
                         // announces the logout.
                         if (answer == MessageBox::Answer::Yes) socialService->Logout();
                     }));
}

void LinkAccountPageLogoutItem::OnLogout() {
    Refresh();
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    // Comes after the item's own changes, since the page removes the item in answer.
    LogoutSucceed.Raise();
}

void LinkAccountPageGroupItem::OnCreated() {
    joinGroupButton->OnClick.Add(On<&LinkAccountPageGroupItem::OnJoinClick>(this));
    linkButton->OnClick.Add(On<&LinkAccountPageGroupItem::OnLinkClick>(this));
}

void LinkAccountPageGroupItem::Initialize(std::shared_ptr<SocialNetworkGroup> group) {
    socialNetworkGroup = std::move(group);
    // Membership may change while the item is shown; this swaps the two buttons without rebuilding
    // the page.
    socialNetworkGroup->Joined.Add(On<&LinkAccountPageGroupItem::Refresh>(this));
    const SocialNetworkGroupInfo& info = socialNetworkGroup->Info();
    for (const auto& label : nameLabels) label->SetText(info.Name);
    for (const auto& icon : socialNetworkIcons)
        icon->SetSprite(SocialSettings::GetSocialNetworkLogo(info.Platform, iconType));
    Refresh();
}

void LinkAccountPageGroupItem::Refresh() {
    // Just one of the two roots is active at a time, as both follow the same answer.
    joinGroupRoot->SetActive(!socialNetworkGroup->IsMember());
    linkGroupRoot->SetActive(socialNetworkGroup->IsMember());
}

// Changes nothing on the screen by itself: the buttons are swapped when the group raises Joined.
void LinkAccountPageGroupItem::OnJoinClick() { socialNetworkGroup->Join(); }

void LinkAccountPageGroupItem::OnLinkClick() { Device::OpenUrl(socialNetworkGroup->Info().Url); }

} // namespace game
