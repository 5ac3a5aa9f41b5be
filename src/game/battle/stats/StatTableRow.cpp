/*
 * Fills one scoreboard line: figures, name, clan, flag and marks go straight into the labels and
 * sprites attached by content. The setters don't depend on each other, with one exception. In a
 * row without a clan label, SetClanName appends to the text that SetPlayerName left, so the name
 * has to be set anew before each clan, or the tags pile up.
 */
#include "game/battle/stats/StatTableRow.h"

#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/stats/PlayerStat.h"
#include "game/core/DT.h"
#include "game/core/HelpTools.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/sprites/CountryFlag.h"

namespace game {

using namespace engine;

void StatTableRow::OnCreated() {
    if (!lblRank || !lblPlayerName || !lblScore || !lblKills || !lblDeaths) {
        DT::LogError("Not enough data in StatTableRow. Disabled.");
        SetEnabled(false);
        return;
    }
    // A row whose clan is never set must not show the text that content left in the label.
    if (lblClanName) lblClanName->SetText({});
    // Taken from the field, so a SetIsOffender call that came earlier is kept.
    sprKiller->Object().SetActive(isOffender);
    if (hideThisBgInTeamMode && BattleController::IsTeamMode()) hideThisBgInTeamMode->SetEnabled(false);
}

void StatTableRow::SetRank(int rank) { lblRank->SetText(std::to_string(rank)); }
void StatTableRow::SetScore(int score) { lblScore->SetText(std::to_string(score)); }
void StatTableRow::SetKills(int kills) { lblKills->SetText(std::to_string(kills)); }
void StatTableRow::SetDeaths(int deaths) { lblDeaths->SetText(std::to_string(deaths)); }
void StatTableRow::SetPremium(bool isVip) { sprPremiumIcon->Object().SetActive(isVip); }
void StatTableRow::SetGoldRushLeader(bool isLeader) { sprGoldRushLeader->Object().SetActive(isLeader); }

const std::string& StatTableRow::PlayerName() const { return lblPlayerName->text; }

void StatTableRow::SetPlayerName(const std::string& name) {
    lblPlayerName->SetText(name);
    HelpTools::ClampLabelText(lblPlayerName.Get(), lblPlayerNameMaxWidth);
}

void StatTableRow::SetClanName(const std::string& clan) {
    if (lblClanName) {
        // The colour code stays empty here: by the default format, clan ABC becomes " [ABC]".
        lblClanName->SetText(clan.empty() ? "" : FormatText(clanNameFormatString, "", clan));
        HelpTools::ClampLabelText(lblClanName.Get(), lblClanNameMaxWidth);
    } else if (!clan.empty()) {
        const std::string color = HelpTools::ToUi2dColorFormatString(clanNameColor, "^C");
        // Through SetPlayerName, so name and clan together are clamped to the width of the name
        // label.
        SetPlayerName(PlayerName() + FormatText(clanNameFormatString, color, clan));
    }
}

void StatTableRow::SetFlag(PlayerStat* stat) {
    const bool isShown = stat && !stat->IsHidingFlag();
    if (isShown) ShowCountryFlag(*sprFlag, stat->CountryCode());
    sprFlag->Object().SetActive(isShown);
}

void StatTableRow::SetIsOffender(bool value) {
    isOffender = value;
    sprKiller->Object().SetActive(value);
}

void StatTableRow::SetupInterlacedBackgrounds(int num) {
    if (interlacedBackgrounds) interlacedBackgrounds->SetActivated(num % 2 == 0);
}

} // namespace game
