/*
 * Requests a player's card from the server, fills the page from the answer, and handles the page's
 * buttons. Show only sends the request; the answer sets the id, and then FillData opens the page
 * and writes the labels. Friendship requests also answer later, so their callbacks compare the id
 * they were made for with the one shown.
 */
#include "game/community/PlayerInfo.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/community/ClansManager.h"
#include "game/community/scores/FriendsManager.h"
#include "game/community/scores/ScoresController.h"
#include "game/core/json/JsonNumbers.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/social/avatars/Avatar.h"
#include "game/ui/MessageBox.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

namespace {

void ShowLoadingError() { MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("PlayerInfoLoadingError")); }

} // namespace

void PlayerInfo::Show(int playerId, const std::string& playerName) {
    // Fetched before the request, because FillData and its helpers put it wherever the card has no
    // value.
    noDataCaption = Localizer::GetText("NoData");
    const auto request = Http::Manager::CreateRequest("/player/info");
    request->Form.Add("playerId", std::to_string(playerId));
    // The id and name are captured by value, since the answer comes after Show has returned.
    const auto show = [this, playerId, playerName](const Http::Response& response) {
        const Value& card = response.Prefs().Value(PLAYER_KEY);
        // Leaves before the page or the id is touched, so a card already shown stays whole.
        if (!card.IsTable()) return ShowLoadingError();
        // Set only now, so that the buttons act on the old card until the new one arrives, and
        // before FillData, which compares it with the own profile's id.
        id = playerId;
        FillData(JsonPrefs(card), playerName);
        Models::Player fresh = player;
        // The scores get the id that was asked for, whatever the card itself carries.
        fresh.Id = playerId;
        if (ScoresController::HasInstance()) ScoresController::Instance()->UpdatePlayer(fresh);
    };
    Http::Manager::StartForPlayer(request, With(this, show), With(this, [] { ShowLoadingError(); }));
}

void PlayerInfo::FillData(const JsonPrefs& card, const std::string& playerName) {
    GUIPager::SetActivePage("PlayerInfo");
    player = Models::Player::Create(card);
    // The default of -1 tells missing experience from a real 0, and leaves the level label blank.
    experience = card.ValueInt(EXPERIENCE_KEY, -1);
    levelValueLabel->SetText(
        experience == -1 ? "" : Localizer::GetText("Level", ProfileInfo::LevelForExperience(experience)));
    // The name comes from the caller, not from the card.
    nicknameValueLabel->SetText(playerName);
    clanInfoBtn->SetActive(player.Clan.has_value());
    if (player.Clan) {
        clan = player.Clan;
        clanName->SetText(fmt::format("[{}]", clan->Name));
        ShowClanEmblem(*clanIco, *clan);
    }
    statusValueLabel->SetText(Localizer::GetText(player.IsOnline() ? "OnlineStatus" : "OfflineStatus"));
    countryValueLabel->SetText(card.ValueString(COUNTRY_KEY, noDataCaption));
    regionValueLabel->SetText(card.ValueString(REGION_KEY, noDataCaption));
    tanksValueLabel->SetText(BuildVehiclesList(card));
    FillFriendButtons(card.ValueBool(FRIENDSHIP_STATUS_KEY));
    avatar->Init(player);
    avatar->DownloadAvatar(0);
    FillBattleStats(card);
}

void PlayerInfo::FillFriendButtons(bool isFriend) {
    const bool isSocialFriend = FriendsManager::IsSocialFriend(player);
    // A friend from the social network can be neither added nor removed here, so both buttons are
    // off. For others the friendship picks one of the two, and on one's own card adding is off.
    btnFriend->SetActivated(!isFriend && !isSocialFriend && id != *ProfileInfo::profileId);
    btnUnfriend->SetActivated(isFriend && !isSocialFriend);
}

void PlayerInfo::FillBattleStats(const JsonPrefs& card) {
    // The keys must match the card's spelling exactly, odd ones included.
    const std::pair<const char*, Label> figures[] = {
        {"battlesCount", battlesCountValueLabel}, {"maxKillsInARow", maxKillsInARowValueLabel},
        {"totalShoots", shootsValueLabel},        {"totalHits", hitsValueLabel},
        {"overralAccuracy", accuracyValueLabel},  {"totalFrags", fragsValueLabel},
        {"totalMileage", mileageValueLabel},      {"totalDeaths", deathsValueLabel},
    };
    const Value& stats = card.Value(BATTLE_STATS_KEY);
    for (const auto& [key, label] : figures)
        label->SetText(stats.IsTable() ? ToText(stats[key]).value_or("0") : noDataCaption);
}

std::string PlayerInfo::BuildVehiclesList(const JsonPrefs& card) const {
    const Value::List& owned = card.ValueObjectList(VEHICLES_KEY);
    if (owned.empty()) return noDataCaption;
    std::string names;
    for (const Value& element : owned) {
        const auto text = ToText(element);
        if (!text) {
            Log::Warning("Vehicle list parsing failed. Exception: an element is no id");
            return noDataCaption;
        }
        // Ids are compared as text. Names follow the order of the owned list, joined by commas
        // without spaces, and an id that the catalogue lacks adds nothing.
        for (const auto& vehicle : *GameData::vehiclesSortedByPosition) {
            if (std::to_string(vehicle->Id()) == *text) names += (names.empty() ? "" : ",") + vehicle->vehicleName;
        }
    }
    return names;
}

Callback<> PlayerInfo::OnFriendship(bool isFriend) {
    // Remembers the id at the time of the click. If player 5 was asked about and card 8 is shown
    // when the answer comes, the buttons are left alone.
    return With(this, [this, isFriend, askedFor = id] {
        if (id == askedFor) FillFriendButtons(isFriend);
    });
}

void PlayerInfo::Close() { GUIPager::Back(); }
void PlayerInfo::Friend() { FriendsManager::AddToFriends(id, OnFriendship(true)); }
void PlayerInfo::Unfriend() { FriendsManager::RemoveFromFriends(id, OnFriendship(false)); }

void PlayerInfo::ShowClanInfo() {
    if (clan && ClansManager::HasInstance()) ClansManager::Instance()->OpenParticularClanWebPage(*clan);
}

} // namespace game
