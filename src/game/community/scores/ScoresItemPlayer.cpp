/*
 * Fills a player's row from his record: name with place, score, flag, avatar and state mark. Init
 * stores the record and the other methods read it, so they count on Init having run. For the
 * player's own row the VIP state comes from the profile, for others from the record. UpdateData
 * later refreshes a few fields without touching place, score or name.
 */
#include "game/community/scores/ScoresItemPlayer.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/Verbatim.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/social/SocialSettings.h"
#include "game/social/avatars/Avatar.h"
#include "game/ui/sprites/CountryFlag.h"

namespace game {

using namespace engine;

ScoresItemPlayer& ScoresItemPlayer::Init(const Models::Player& shown, int newPlace, const std::string& countryCode,
                                         ScoresMenuBehaviourPlayer* menuBehaviour) {
    player = shown;
    scoresMenuBehaviourPlayer = menuBehaviour;
    if (deltaParent) deltaParent->SetActive(false);
    ShowState();
    SetPlace(newPlace);
    SetScore(player.Score);
    SetCountryCode(countryCode);
    if (IsHighlightedItem()) {
        // Only the player's own row listens, since GetPlayerState reads the live profile for that
        // row alone; the others change through UpdateData.
        Dispatcher::Subscribe(EventId::VipStatusUpdated, On<&ScoresItemPlayer::ShowState>(this));
        if (GameFacts::IsGame(Game::Gathmor | Game::Lumisk)) nameLabel->color = scoreLabel->color = Colors::WHITE;
    }
    ShowAvatar(player);
    return *this;
}

void ScoresItemPlayer::UpdateData(const Models::Player& fresh) {
    player.LastActivityTimestamp = fresh.LastActivityTimestamp;
    player.Social = fresh.Social;
    player.IsVip = fresh.IsVip;
    ShowState();
    ShowAvatar(fresh);
}

void ScoresItemPlayer::ShowAvatar(const Models::Player& record) {
    // Without a login to a social network the player's own avatar is left as it stands.
    if (IsHighlightedItem() && !SocialSettings::IsLoggedIn()) return;
    avatar->Init(record);
    avatar->DownloadAvatar();
}

bool ScoresItemPlayer::IsHighlightedItem() const { return player.Id == *ProfileInfo::profileId; }

// The player's own row yields Self, joined with Vip when the profile says so.
PlayerVisualState ScoresItemPlayer::GetPlayerState() const {
    if (!IsHighlightedItem()) return player.IsVip ? PlayerVisualState::Vip : PlayerVisualState::None;
    return ProfileInfo::IsPlayerVIP() ? PlayerVisualState::Self | PlayerVisualState::Vip : PlayerVisualState::Self;
}

void ScoresItemPlayer::ShowState() {
    if (playerStateVisualizer) playerStateVisualizer->SetState(GetPlayerState());
}

void ScoresItemPlayer::SetCountryCode(const std::string& code) {
    sprFlag->Object().SetActive(!code.empty());
    if (!code.empty()) ShowCountryFlag(*sprFlag, code);
}

void ScoresItemPlayer::SetPlace(int newPlace) {
    ScoresItem::SetPlace(newPlace);
    UpdateNameLabel(player.NickName);
}

void ScoresItemPlayer::UpdateNameLabel(std::string name) {
    // Stored, so that a later SetPlace, which passes player.NickName back in, writes the new name
    // and not the old one.
    player.NickName = std::move(name);
    nameLabel->SetText(fmt::format("{}{}. {}", ColoredPlace(), NameColor(), Verbatim(player.NickName, NameColor())));
}

void ScoresItemPlayer::ClickUIItemHandler() {
    if (scoresMenuBehaviourPlayer) scoresMenuBehaviourPlayer->ShowContextMenu(UiItem(), Layout(), player);
}

} // namespace game
