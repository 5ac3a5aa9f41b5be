/*
 * Turns server rows into player rows and later updates single rows found by player id, either from
 * a fresh record or when the player changes his nickname. An id without a row on this board is
 * passed over.
 */
#include "game/community/scores/ScoresPagePlayers.h"

#include "game/community/scores/ScoresController.h"
#include "game/community/scores/ScoresItemPlayer.h"
#include "game/community/scores/ScoresMenuBehaviourPlayer.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

void ScoresPagePlayers::Init() {
    ScoresPage::Init();
    Dispatcher::Subscribe(EventId::NickNameChanged, On<&ScoresPagePlayers::ChangePlayersNickName>(this));
}

void ScoresPagePlayers::AddItem(const Value& row) {
    const JsonPrefs prefs(row);
    const auto player = Models::Player::Create(prefs);
    // PlaceKey has to be set before rows are added. On other boards the empty code hides the flag.
    const std::string country = PlaceKey == ScoresController::WORLD ? prefs.ValueString("countryCode") : "";
    dynamic_cast<ScoresItemPlayer&>(AddRow(player.Id))
        .Init(player, prefs.ValueInt("place"), country,
              dynamic_cast<ScoresMenuBehaviourPlayer*>(scoresMenuBehaviour.Get()));
}

ScoresItemPlayer* ScoresPagePlayers::RowOf(int playerId) const {
    const auto found = PageItems().find(playerId);
    return found == PageItems().end() ? nullptr : dynamic_cast<ScoresItemPlayer*>(found->second.Get());
}

void ScoresPagePlayers::UpdatePlayer(const Models::Player& player) {
    if (ScoresItemPlayer* row = RowOf(player.Id)) row->UpdateData(player);
}

void ScoresPagePlayers::ChangePlayersNickName() {
    // Found by the profile's id, so it works even before Reposition has set the highlighted row.
    if (ScoresItemPlayer* row = RowOf(*ProfileInfo::profileId)) row->UpdateNameLabel(ProfileInfo::PlayerName());
}

} // namespace game
