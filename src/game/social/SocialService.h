/*
 * Gives callers an object to talk to while no network is active. Sharing and inviting lead to the
 * link page, while login, payment and joining a group do nothing. None of its methods raises the
 * inherited events, so nobody should wait for one after a call. SocialSettings installs such an
 * object at its start and again after a logout.
 */
#pragma once
#include "game/social/ISocialService.h"
#include "game/social/SocialPrice.h"

namespace game {

/// Stands for no network at all: it identifies nobody, and whoever wants to share something is asked to link an
/// account.
class SocialService : public ISocialService {
public:
    bool IsLoggedIn() const override { return false; }
    // Stays false for good. SocialSettings keeps this object out of its list of services, where it
    // would hold back GoOnWhenAllStarted.
    bool IsInitialized() const override { return false; }
    SocialPlatform Platform() const override { return SocialPlatform::Undefined; }
    SocialCurrency Currency() const override { return SocialCurrency::Mailik; }
    std::shared_ptr<Models::Player> Player() const override { return nullptr; }

    void Login() override {}
    void Logout() override {}
    std::string Uid() const override { return {}; }
    std::string AvatarUrl() const override { return {}; }
    void InviteFriend() override { OpenLinkPage(); }
    void ShowPayment(const std::string& /*itemId*/) override {}
    engine::OrderedMap<std::string, std::string> GetAuthParams() const override { return {}; }
    void PostNewLevelToWall() override { OpenLinkPage(); }
    void Post(const std::string& /*text*/, const std::shared_ptr<engine::Texture>& /*picture*/) override {
        OpenLinkPage();
    }
    void PostAchievement(int /*achievement*/, const std::string& /*text*/) override { OpenLinkPage(); }
    std::vector<std::string> GetFriendsAppUsersIds() const override { return {}; }
    void UpdateSocialActivity() override {}
    void JoinGroup(const std::string& /*groupId*/) override {}
    std::vector<std::shared_ptr<SocialNetworkGroup>> AllSocialGroups() const override { return {}; }

    static void OpenSettingsSocialTab() { OpenLinkPage(); }
    // The same price for whatever item, while GetPriceStringById gives an empty text.
    static SocialPrice GetPriceById(const std::string& /*itemId*/) { return {1, SocialCurrency::Dollar}; }
    static std::string GetPriceStringById(const std::string& /*itemId*/) { return {}; }

private:
    static void OpenLinkPage();
};

} // namespace game
