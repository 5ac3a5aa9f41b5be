/*
 * Drives the buttons that depend on the social network of the current platform: one with its logo,
 * one that leads to the linking page, one with two looks and an item that invites a friend. The
 * first two subscribe to login and logout in `OnStarted` and follow later changes by themselves.
 * The invite item listens only between `OnEnabled` and `OnDisabled`. Network and login state come
 * from `SocialSettings`, rewards from the profile and the game data.
 */
#include "game/social/pages/SocialButtons.h"

#include "engine/ui2d/Ui2dScrollArea.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/data/options/GameData.h"
#include "game/social/SocialSettings.h"
#include "game/social/pages/LinkAccountPage.h"
#include "game/ui/panels/RightPanel.h"

namespace game {

using namespace engine;

namespace {

std::string ButtonLogo() {
    return SocialSettings::GetCurPlatformSocialNetworkLogo(SocialSettings::SocialNetworkIconType::socialButton);
}

} // namespace

void SocialButton::OnStarted() {
    if (!SocialSettings::HasNetwork()) {
        // The midpoint of both: a neighbour at x = 100 and this button at x = 200 leave the
        // neighbour at 150.
        if (neighbour) neighbour->SetPosition((neighbour->Position() + Object().Position()) * 0.5f);
        return Object().SetActive(false);
    }
    ChangeLogo();
    if (auto* settings = SocialSettings::Instance()) {
        settings->LoginSucceed.Add(On<&SocialButton::ChangeLogo>(this));
        settings->LogoutSucceed.Add(On<&SocialButton::ChangeLogo>(this));
    }
}

void SocialButton::ChangeLogo() {
    if (!socialNetworkLogo) {
        return Log::Error("Social sprite not assigned on object {}", MiscTools::GetFullTransformName(&Object()));
    }
    const bool hasNetwork = SocialSettings::IsLoggedIn();
    socialNetworkLogo->SetSprite(ButtonLogo());
    // With both logos assigned exactly one is active. Without the logged-out one the network's
    // logo stays in either state, so the button is not left blank.
    socialNetworkLogo->Object().SetActive(hasNetwork || !socialNotLoggedInLogo);
    if (socialNotLoggedInLogo) socialNotLoggedInLogo->SetActive(!hasNetwork);
    if (!hasNetwork && !GameData::IsHangarScene()) SetActivated(false);
}

void SocialLoginButton::ShowLinkReward(Ui2dTextMesh* amount, Ui2dSprite* icon) {
    const std::optional<Price>& reward = *GameData::socialActivationReward;
    // Without a reward both fields keep what they showed before.
    if (!reward) return;
    if (amount) {
        amount->SetText(reward->LocalizedValue());
        MiscTools::SetMoneySpecificColorIfCan(amount, reward);
    }
    if (icon) icon->SetSprite(reward->SpriteName());
}

void SocialLoginButton::OnStarted() {
    const bool hasReward = ProfileInfo::IsNeededToShowRewardForLinkSocial();
    if (activateGO) activateGO->SetActive(hasReward);
    if (loginGO) loginGO->SetActive(!hasReward);
    if (lActivationRewardMoney) {
        ShowLinkReward(lActivationRewardMoney.Get(), moneyIcon.Get());
        // Has to follow `ShowLinkReward`, which sets the sprite whose size is read here.
        if (moneyIcon) moneyIcon->dimensions = moneyIcon->UntrimmedSize();
    }
    if (auto* settings = SocialSettings::Instance()) {
        settings->LoginSucceed.Add(On<&SocialLoginButton::Hide>(this));
        settings->LogoutSucceed.Add(On<&SocialLoginButton::Show>(this));
    }
    // A login that came before the subscription raises no event here, so the state is checked once
    // by hand.
    if (SocialSettings::IsLoggedIn() || SocialSettings::AvailableSocialServices().empty()) Hide();
}

void SocialLoginButton::OpenSettingsSocialTab() {
    if (const RightPanel* panel = RightPanel::Instance()) {
        const auto& area = panel->rightPanel->scrollableArea;
        // A click that ends a swipe of the panel is no wish to open the page.
        if (area && area->IsSwiping()) return;
    }
    LinkAccountPage::OpenPageStatic();
}

void SocialLoginButton::Show() { Object().SetActive(true); }
void SocialLoginButton::Hide() { Object().SetActive(false); }

// Both are optional, as switching the look does not touch them; their absence is only logged.
void FbLoginButton::OnCreated() {
    if (!lFbRewardMoney) Log::Error("lFbRewardMoney is null!");
    if (!moneyIcon) Log::Error("moneyIcon is null");
}

void FbLoginButton::SetIsActivateMode(bool activate) {
    // Kept so that `OnEnabled` and `OnStarted` can apply the same look again.
    isActivate = activate;
    activateGO->SetActive(activate);
    loginGO->SetActive(!activate);
}

void InviteItem::OnEnabled() {
    platformLogo->SetSprite(ButtonLogo());
    bonusValue->SetText(fmt::format("+{}", ProfileInfo::MaxFuel()));
    SocialSettings::OnLastInviteChanged->Add(On<&InviteItem::UpdateBonusObjects>(this));
    // Catches up with changes made while the item was disabled and not subscribed.
    UpdateBonusObjects();
}

void InviteItem::OnDisabled() {
    SocialSettings::OnLastInviteChanged->Remove(On<&InviteItem::UpdateBonusObjects>(this));
}

void InviteItem::UpdateBonusObjects() {
    for (const auto& object : bonusObjects) object->SetActive(SocialSettings::IsBonusForInviteAvailable());
}

void InviteItem::InviteClicked() {
    // Without a service the click does nothing.
    if (const auto service = SocialSettings::GetSocialService()) service->InviteFriend();
}

} // namespace game
