/*
 * Switches one player's display between his network picture and a placeholder, and keeps his state
 * mark current. Init stores the player and shows the placeholder, DownloadAvatar asks the
 * Registry, and the answer comes back through OnAvatar, which puts the picture on the sprite. The
 * record kept from that answer holds the atlas slot, so it is let go when the component is
 * destroyed or turns to another player.
 */
#include "game/social/avatars/Avatar.h"

#include "engine/text/Digest.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/community/StateMarks.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/social/avatars/Registry.h"

namespace game {

using namespace engine;
using namespace SocialNetworks::Avatars;

void Avatar::OnCreated() {
    // A row that was filled while it was switched off may have its picture already.
    if (!avatarRec) avatarTexture->Object().SetActive(false);
}

void Avatar::OnDestroyed() { avatarRec = nullptr; }

void Avatar::Init(const Models::Player& shown) {
    player = shown;
    // A record of the same player is kept, so a later Show can bring the picture back without a
    // new request.
    if (avatarRec && !IsOfPlayer(*avatarRec)) avatarRec = nullptr;
    ShowParts(false, true);
    RefreshState();
}

void Avatar::DownloadAvatar(float /*waitBeforeDownload*/, const OnAvatarLoadedCallback& /*callback*/) {
    if (!IsSocialUser()) return;
    Registry::Instance().GetAvatar(player->Social->Platform, player->Social->Uid, On<&Avatar::OnAvatar>(this));
}

void Avatar::OnAvatar(bool success, const IAvatarRecord& record) {
    // The answer may come after Init has turned to another player, so the record must match the
    // present one. Success is tested first because a refusal can carry a null record.
    if (!success || !IsOfPlayer(*record)) return;
    avatarRec = record;
    record->ShowOn(*avatarTexture);
    Show();
}

bool Avatar::IsOfPlayer(const AvatarRecord& record) const {
    return IsSocialUser() && player->Social->Platform == record.Platform && player->Social->Uid == record.Uid;
}

void Avatar::Hide() { ShowParts(false, false); }

void Avatar::Show() { ShowParts(avatarRec != nullptr, avatarRec == nullptr); }

void Avatar::ShowParts(bool picture, bool placeholder) {
    avatarTexture->Object().SetActive(picture);
    if (unknownAvatarSprite) unknownAvatarSprite->Object().SetActive(placeholder);
}

void Avatar::RefreshState() {
    if (playerStateVisualizer && player) playerStateVisualizer->SetState(GetPlayerState());
}

PlayerVisualState Avatar::GetPlayerState() {
    using enum PlayerVisualState;
    if (!player) return None;
    if (player->Id == *ProfileInfo::profileId) {
        // The exchange lets only the first pass subscribe, however often the state is refreshed.
        if (playerStateVisualizer && !std::exchange(isSubscribed, true)) {
            Dispatcher::Subscribe(EventId::VipStatusUpdated, On<&Avatar::RefreshState>(this));
        }
        return ProfileInfo::IsPlayerVIP() ? None | Online | Vip : None | Online;
    }
    const PlayerVisualState state = player->IsVip ? None | Vip : None;
    // A timestamp of 0 gives neither Online nor Offline: a VIP then has None | Vip.
    if (player->LastActivityTimestamp == 0) return state;
    return state | (player->IsOnline() ? Online : Offline);
}

std::string Avatar::UserpicPrefsKey() const {
    return IsSocialUser() ? NameOf(player->Social->Platform) + PREFS_AVATAR_PREFIX + player->Social->Uid : Md5Hex("");
}

} // namespace game
