#pragma once
#include <vector>

#include "game/social/SocialSettings.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class Avatar;

/// Name and picture of the user of a network.
class SocialUserInfoView : public engine::Component {
public:
    void Initialize(const ISocialService& service);

    engine::Ref<Avatar> avatar = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> nameLabel = engine::needed;

    BOOST_DESCRIBE_CLASS(SocialUserInfoView, (engine::Component), (avatar, nameLabel), (), ())
};

/// The button that logs in to one network.
class LinkAccountPageLoginItem : public engine::Component {
public:
    /// Seconds after which it can be pressed again without an answer; a later login still counts.
    static constexpr double LONGEST_WAIT = 20;

    void Initialize(std::shared_ptr<ISocialService> service);
    float LoginItemHeight() const;
    float LoginItemWidth() const;

    engine::Event<> LoginSucceed;

    engine::Ref<engine::SceneObject> loginGroup = engine::needed; ///< shown while it is not logged in
    engine::Ref<engine::Ui2dItem> loginButton = engine::needed;
    std::vector<engine::Ref<engine::Ui2dTextMesh>> socialNetworkName;
    std::vector<engine::Ref<engine::Ui2dSprite>> socialNetworkIcons;
    SocialSettings::SocialNetworkIconType iconType = SocialSettings::SocialNetworkIconType::linkPanel;

    void OnCreated() override;
    void OnDestroyed() override { StopWaiting(); }

    BOOST_DESCRIBE_CLASS(LinkAccountPageLoginItem, (engine::Component),
                         (loginGroup, loginButton, socialNetworkName, socialNetworkIcons, iconType), (), ())

private:
    void OnClick();
    void OnLogin();
    void StopWaiting();

    std::shared_ptr<ISocialService> socialService;
    bool loginRequestSended = false;
};

/// Who is logged in, with the button that logs him out.
class LinkAccountPageLogoutItem : public engine::Component {
public:
    void Initialize(std::shared_ptr<ISocialService> service);
    float LogoutItemHeight() const;

    engine::Event<> LogoutSucceed;

    engine::Ref<engine::SceneObject> logoutGroup = engine::needed; ///< shown while it is logged in
    engine::Ref<engine::Ui2dItem> logoutButton = engine::needed;
    engine::Ref<SocialUserInfoView> socialUserInfoView = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(LinkAccountPageLogoutItem, (engine::Component),
                         (logoutGroup, logoutButton, socialUserInfoView), (), ())

private:
    void Refresh();
    void OnClick();
    void OnLogout();

    std::shared_ptr<ISocialService> socialService;
};

/// One of the game's groups: to be joined, or visited by its member.
class LinkAccountPageGroupItem : public engine::Component {
public:
    void Initialize(std::shared_ptr<SocialNetworkGroup> group);

    engine::Ref<engine::Ui2dItem> joinGroupButton = engine::needed;
    engine::Ref<engine::SceneObject> joinGroupRoot = engine::needed;
    engine::Ref<engine::Ui2dItem> linkButton = engine::needed;
    engine::Ref<engine::SceneObject> linkGroupRoot = engine::needed;
    std::vector<engine::Ref<engine::Ui2dTextMesh>> nameLabels;
    std::vector<engine::Ref<engine::Ui2dSprite>> socialNetworkIcons;
    SocialSettings::SocialNetworkIconType iconType = SocialSettings::SocialNetworkIconType::linkPanel;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(LinkAccountPageGroupItem, (engine::Component),
                         (joinGroupButton, joinGroupRoot, linkButton, linkGroupRoot, nameLabels, socialNetworkIcons,
                          iconType),
                         (), ())

private:
    void Refresh();
    void OnJoinClick();
    void OnLinkClick();

    std::shared_ptr<SocialNetworkGroup> socialNetworkGroup;
};

} // namespace game
