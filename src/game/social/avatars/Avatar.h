#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "game/community/Player.h"
#include "game/social/avatars/AvatarRecord.h"
#include "game/ui/state/StateVisualizer.h"

namespace game {

class PlayerStateVisualizer;

/// A player's picture from his social network, or a placeholder, with the marks of his state.
class Avatar : public engine::Component {
public:
    static constexpr const char* PREFS_AVATAR_PREFIX = "UserPicture_";
    using OnAvatarLoadedCallback = engine::Callback<engine::Texture*>;

    /// Shows the placeholder; the picture comes with `DownloadAvatar`.
    void Init(const Models::Player& shown);
    /// Does nothing for a player without a social network. Neither argument has an effect.
    void DownloadAvatar(float waitBeforeDownload = 0, const OnAvatarLoadedCallback& callback = {});
    void Hide();
    void Show();

    PlayerVisualState GetPlayerState();
    bool IsSocialUser() const { return player && player->Social; }
    std::string UserpicPrefsKey() const;

    engine::Ref<engine::Ui2dSprite> avatarTexture = engine::needed;
    engine::Ref<engine::Ui2dSprite> unknownAvatarSprite;
    engine::Ref<PlayerStateVisualizer> playerStateVisualizer;
    bool loadAvatarOnEnable = false; ///< has no effect

    void OnCreated() override;
    void OnEnabled() override { RefreshState(); }
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Avatar, (engine::Component),
                         (avatarTexture, unknownAvatarSprite, playerStateVisualizer, loadAvatarOnEnable), (), ())

private:
    void OnAvatar(bool success, const SocialNetworks::Avatars::IAvatarRecord& record);
    bool IsOfPlayer(const SocialNetworks::Avatars::AvatarRecord& record) const;
    void ShowParts(bool picture, bool placeholder);
    void RefreshState();

    std::optional<Models::Player> player;
    SocialNetworks::Avatars::IAvatarRecord avatarRec;
    bool isSubscribed = false;
};

} // namespace game
