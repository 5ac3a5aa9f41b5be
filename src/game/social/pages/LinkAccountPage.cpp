/*
 * Shows either the ways to log in or, once a network is logged in, its user and groups. Initialize
 * rebuilds all of it from the current state of the services, and it runs again after a login, a
 * logout or a change of language. RemoveItems must come first each time, as it cuts the old items
 * and the old service off from the page. The instruction and the reward for linking are updated
 * apart from the items, also when the page is shown or a group is joined.
 */
#include "game/social/pages/LinkAccountPage.h"

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dLayout.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/social/SocialServiceComponent.h"
#include "game/social/pages/GameAccount.h"
#include "game/social/pages/LinkAccountItems.h"
#include "game/social/pages/SocialButtons.h"
#include "game/ui/layout/UniAlignerBase.h"

namespace game {

using namespace engine;

void LinkAccountPage::OpenPageStatic() {
    // Does nothing where there is no pager, so it can be called outside the hangar.
    if (GUIPager::HasInstance()) GUIPager::SetActivePage(PAGE_NAME, false);
}

void LinkAccountPage::OnBtnOpenGameAccountPageClick() { GUIPager::SetActivePage(GameAccount::PAGE_NAME); }

void LinkAccountPage::OnStarted() {
    HangarPage::OnStarted();
    Initialize();
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&LinkAccountPage::Initialize>(this));
    // A kept login may end after the hangar has opened, on a network that has no item in this language.
    if (auto* settings = SocialSettings::Instance()) settings->LoginSucceed.Add(On<&LinkAccountPage::Initialize>(this));
}

// The items are kept up to date by events, but the reward is skipped while the page is inactive
// and has to be caught up here.
void LinkAccountPage::Show() { UpdateRewardAndInstructions(false); }

void LinkAccountPage::Initialize() {
    // Must run before alreadyLoggedInService is set anew: it still needs the former service to
    // take the group handler off.
    RemoveItems();
    UpdateRewardAndInstructions(false);

    const auto services = SocialSettings::AvailableSocialServices();
    // If several services are logged in, the first in the list is the one shown.
    const auto loggedIn = std::ranges::find_if(services, &ISocialService::IsLoggedIn);
    alreadyLoggedInService = loggedIn == services.end() ? nullptr : *loggedIn;
    btnOpenGameAccount->Object().SetActive(!alreadyLoggedInService);
    if (loginStateSpecificObjects) loginStateSpecificObjects->SetActivated(alreadyLoggedInService != nullptr);
    if (alreadyLoggedInService) {
        AddLogoutAndGroupItems();
    } else {
        AddLoginItems();
    }
    // Aligned once at the end, when both lists are complete.
    socialButtonsAligner->Align();
    groupsAligner->Align();
}

/// May run inside an event of one of them: they live until the end of the frame, but no longer reach this page.
void LinkAccountPage::RemoveItems() {
    socialButtonsAligner->Clear();
    groupsAligner->Clear();
    // The counterpart of the Add in AddLogoutAndGroupItems. Without it each rebuild would leave
    // one more handler on the service.
    if (alreadyLoggedInService) alreadyLoggedInService->GroupJoined.Remove(On<&LinkAccountPage::OnGroupJoined>(this));
    // The list is emptied before the loop, so the page no longer holds items that are being
    // destroyed.
    for (const auto& item : std::exchange(items, {})) {
        // An item still lives until the end of the frame; with its event cleared it can't start
        // another rebuild.
        if (auto* login = item->Get<LinkAccountPageLoginItem>()) login->LoginSucceed.Clear();
        if (auto* logout = item->Get<LinkAccountPageLogoutItem>()) logout->LogoutSucceed.Clear();
        engine::Destroy(item);
    }
}

// Creates the item under the aligner's object, enters it in the aligner and keeps it in items for
// RemoveItems. The caller still has to initialize it.
template <class Item>
Item& LinkAccountPage::AddItem(const Template<Item>& original, UniAlignerBase& aligner) {
    Item& item = Content::Instantiate(original, &aligner.Object());
    SceneObject& object = item.Object();
    // The first item of an aligner gets no gap before it, each later one gets spaceBetweenItems.
    aligner.AddItem(object.Get<Ui2dLayout>(), aligner.GetItemsList().empty() ? 0 : spaceBetweenItems, 0, -1);
    items.emplace_back(&object);
    return item;
}

void LinkAccountPage::AddLoginItems() {
    // Belongs to the page and not to items, so RemoveItems takes it out of the aligner but doesn't
    // destroy it. As it is entered first, each login item after it gets the gap.
    socialButtonsAligner->AddItem(btnOpenGameAccount.Get(), 0, 0, -1);
    const bool isRussian = Localizer::Language() == Localizer::LocalizationLanguage::Russian;
    for (const auto& service : SocialSettings::AvailableSocialServices()) {
        const SocialPlatform platform = service->Platform();
        if (!SocialServiceComponent::IsOffered(platform)) continue;
        // These two networks are offered only in Russian. This is why a change of language has to
        // rebuild the list.
        if (!isRussian && (platform == SocialPlatform::Vkontakte || platform == SocialPlatform::Odnoklassniki))
            continue;
        auto& item = AddItem(loginItemViewTemplate, *socialButtonsAligner);
        item.Initialize(service);
        item.LoginSucceed.Add(On<&LinkAccountPage::Initialize>(this));
    }
}

void LinkAccountPage::AddLogoutAndGroupItems() {
    // Here the aligner is empty, so the user comes first and without a gap, with the groups below
    // him.
    auto& logout = AddItem(logoutItemViewTemplate, *groupsAligner);
    logout.Initialize(alreadyLoggedInService);
    logout.LogoutSucceed.Add(On<&LinkAccountPage::Initialize>(this));
    // Takes the groups known at this moment; OkMobile fills its list before it raises
    // LoginSucceed.
    for (const auto& group : alreadyLoggedInService->AllSocialGroups()) {
        AddItem(groupItemViewTemplate, *groupsAligner).Initialize(group);
    }
    alreadyLoggedInService->GroupJoined.Add(On<&LinkAccountPage::OnGroupJoined>(this));
}

void LinkAccountPage::UpdateRewardAndInstructions(bool forceHide) {
    // An inactive page is left as it is; Show brings it up to date.
    if (!IsActive()) return;
    const bool toShow = ProfileInfo::IsNeededToShowRewardForLinkSocial() && !forceHide;
    Log::Info(
        "UpdateRewardAndInstructions. toShow = {}, services = {}, activated = {}, isSocialActivated = {}, reward = {}",
        toShow, SocialSettings::AvailableSocialServices().size(),
        std::ranges::count(*ProfileInfo::socialActivity, SocialAction::activated) > 0, *ProfileInfo::isSocialActivated,
        (*GameData::socialActivationReward).value_or(Price()).value);
    if (goInstruction) goInstruction->SetActive(toShow);
    // The reward is filled in only when it is to be seen; otherwise its old value stays in place.
    if (toShow) SocialLoginButton::ShowLinkReward(rewardMoneyValue.Get(), rewardMoneyIcon.Get());
}

void LinkAccountPage::OnGroupJoined(const std::string& groupId) {
    const auto isGameGroup = [&](const char* network) {
        return groupId == SocialServiceComponent::GameGroupId(network);
    };
    // Joining the game's own group on either network hides the instruction, even if the profile
    // still asks for the reward. An empty id never counts as the game's group, and any other id
    // shows the instruction as the profile says.
    UpdateRewardAndInstructions(!groupId.empty() && (isGameGroup("vk") || isGameGroup("ok")));
}

} // namespace game
