#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "game/social/ISocialService.h"
#include "game/social/SocialPrice.h"

namespace game {

/// Base of the networks' services. What a network does not override, it can't do: nothing happens.
class SocialServiceComponent : public engine::Component, public ISocialService {
public:
    using Groups = std::vector<std::shared_ptr<SocialNetworkGroup>>;
    using AuthParams = engine::OrderedMap<std::string, std::string>;
    using Picture = std::shared_ptr<engine::Texture>;

    bool IsLoggedIn() const override { return false; }
    bool IsInitialized() const override { return false; }
    std::shared_ptr<Models::Player> Player() const override { return player; }
    Groups AllSocialGroups() const override { return allSocialGroups; }

    void Login() override {}
    void Logout() override {}
    void InviteFriend() override {}
    void ShowPayment(const std::string& /*itemId*/) override {}
    void PostNewLevelToWall() override {}
    void Post(const std::string& /*text*/, const Picture& /*picture*/) override {}
    void PostAchievement(int /*achievement*/, const std::string& /*text*/) override {}
    void UpdateSocialActivity() override {}
    void JoinGroup(const std::string& /*groupId*/) override {}

    /// Nothing is sold through a network on the device.
    static std::optional<SocialPrice> GetPriceById(const std::string& /*itemId*/) { return std::nullopt; }
    static std::string GetPriceStringById(const std::string& itemId);

    /// The game's own group on the network "vk", "ok" or "fb", by the server's options; empty when there is none.
    static std::string GameGroupId(std::string_view network);
    /// Only a network where the game has a group is offered to the player.
    static bool IsOffered(SocialPlatform platform);

protected:
    static bool WasJoiningReported();
    static void ReportJoining();
    static std::string NewLevelText();
    static std::string AchievementName(int achievement);

    std::shared_ptr<Models::Player> player;
    Groups allSocialGroups;
};

} // namespace game
