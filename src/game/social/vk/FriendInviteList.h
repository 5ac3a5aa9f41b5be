#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "game/core/scene/Singleton.h"
#include "game/social/pages/SocialButtons.h"
#include "game/social/vk/VkUser.h"

namespace engine {
class Renderer;
class Ui2dLayout;
class Ui2dScrollArea;
} // namespace engine

namespace game {

class Avatar;

/// One friend with the button that invites him.
class FriendToInvite : public engine::Component {
public:
    void Init(const Vkontakte::VkUser& user);
    void Invite();
    float ItemHeight() const;
    const Vkontakte::VkUser& Friend() const { return shown; }

    engine::Ref<engine::Ui2dTextMesh> Name = engine::needed;
    engine::Ref<Avatar> avatar = engine::needed;
    engine::Ref<engine::Ui2dLayout> layout;   ///< gives the height
    engine::Ref<engine::Renderer> bgRenderer; ///< gives it without a layout

    BOOST_DESCRIBE_CLASS(FriendToInvite, (engine::Component), (Name, avatar, layout, bgRenderer, Invite), (), ())

private:
    Vkontakte::VkUser shown;
};

/// The rows, as the content of a scroll area.
class FriendToInviteList : public engine::Component {
public:
    void Clear();
    void Add(const Vkontakte::VkUser& user) { CreateItem().Init(user); }
    FriendToInvite& CreateItem();
    void Reposition();

    engine::Template<FriendToInvite> FriendPrefab = engine::needed;
    engine::Ref<engine::Ui2dScrollArea> ScrollableArea = engine::needed;
    float startOffset = 0; ///< above the first row
    float gap = 8;

    BOOST_DESCRIBE_CLASS(FriendToInviteList, (engine::Component), (FriendPrefab, ScrollableArea, startOffset, gap), (),
                         ())

private:
    std::vector<engine::Ref<FriendToInvite>> list;
};

/// The page on which the player invites his friends on VK.
class FriendInviteListController : public engine::Component,
                                   public Singleton<FriendInviteListController, SecondCopy::Replaces> {
public:
    static constexpr const char* PAGE_NAME = "VkFriendInvitation";

    void Fill();
    void OnOkClick();

    engine::Ref<FriendToInviteList> FriendsToInvite = engine::needed;

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(FriendInviteListController, (engine::Component), (FriendsToInvite, OnOkClick), (), ())
};

class FriendInviteSocialButton : public SocialButton {
    BOOST_DESCRIBE_CLASS(FriendInviteSocialButton, (SocialButton), (), (), ())
};

} // namespace game
