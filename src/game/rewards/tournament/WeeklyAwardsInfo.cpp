/*
 * Reads the prize tables of the tournament and shows those of one area. AwardsFromJSONPrefs serves
 * two sources, the options and the prizes a player has won, and only the table from the options is
 * cached, by WeeklyAwards(). ShowWeeklyAwardsInfoPage looks its area up there, fills the rows, and
 * keeps the area for the share button.
 */
#include "game/rewards/tournament/WeeklyAwardsInfo.h"

#include "engine/text/Case.h"
#include "engine/text/Compare.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameData.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

using namespace engine;
using Models::WeeklyAwardsArea;

const WeeklyAwardsInfo::Awards& WeeklyAwardsInfo::WeeklyAwards() {
    std::optional<Awards>& table = *weeklyAwards;
    // Parsed at the first request, so a later change of the options does not alter the table.
    if (!table) table = AwardsFromJSONPrefs(**GameData::tournamentAwardsJSONPrefs);
    return *table;
}

WeeklyAwardsInfo::Awards WeeklyAwardsInfo::AwardsFromJSONPrefs(const JsonPrefs& weeklyAwardsJsonPrefs) {
    Awards awards;
    for (const WeeklyAwardsArea area : ValuesOf<WeeklyAwardsArea>()) {
        for (const Value& entry : weeklyAwardsJsonPrefs.ValueObjectList(Lower(NameOf(area)))) {
            // The try stands inside the loop, so one faulty entry costs only itself and not the
            // rest of its area.
            try {
                const Models::WeeklyAward award(area, entry);
                // An area enters the map with its first valid prize. Areas without one stay
                // absent, and the page relies on that when it asks contains().
                awards[area].push_back(award);
            } catch (const std::invalid_argument& fault) {
                Log::Error("Weekly award, {}", fault.what());
            }
        }
    }
    return awards;
}

std::optional<WeeklyAwardsArea> WeeklyAwardsInfo::WeeklyAwardAreaFromKey(std::string_view key) {
    for (const WeeklyAwardsArea area : ValuesOf<WeeklyAwardsArea>()) {
        // A key that names none of the four areas, such as "friends", gives nullopt, and the page
        // then stays closed.
        if (EqualsIgnoreCase(NameOf(area), key)) return area;
    }
    return std::nullopt;
}

std::string WeeklyAwardsInfo::PostAbout(WeeklyAwardsArea area) {
    // For Region the key is "textTournamentRegionPost".
    return Localizer::GetText(fmt::format("textTournament{}Post", NameOf(area)));
}

void WeeklyAwardsInfo::ShowWeeklyAwardsInfoPage(std::optional<int> place, const std::string& area,
                                                const std::string& areaName) {
    constexpr std::size_t SHARED_ROW = 3;
    weeklyAwardsAreaKey = WeeklyAwardAreaFromKey(area);
    if (!weeklyAwardsAreaKey || !WeeklyAwards().contains(*weeklyAwardsAreaKey)) return;
    ShowHeader(*selectedArea, area, areaName);
    if (place) playerPlace->SetParameter(std::to_string(*place));
    playerPlace->Object().SetActive(place.has_value());

    const auto& awards = WeeklyAwards().at(*weeklyAwardsAreaKey);
    const int placesPaid = (*GameData::tournamentAwardsJSONPrefs)->ValueInt("placesPaid", 10);
    // The fourth row stands for all remaining paid places. With placesPaid at 10 it reads "4 -
    // 10".
    const std::string sharedPlaces = fmt::format("{} - {}", SHARED_ROW + 1, placesPaid);
    // Runs over the rows and not the prizes. Rows without a prize are hidden, because an area
    // shown earlier may have filled them, and prizes beyond the last row are not shown.
    for (std::size_t i = 0; i < awardsForPlaces.size(); ++i) {
        Models::AwardForPlace& row = awardsForPlaces[i];
        if (i < awards.size()) row.Show(i == SHARED_ROW ? sharedPlaces : std::to_string(i + 1), awards[i].Award);
        row.awardContainer->SetActive(i < awards.size());
    }
    // Clears the text from an earlier showing, as the timer is written from elsewhere.
    if (lblTimer) lblTimer->SetText("");
    GUIPager::SetActivePage(PAGE, false);
    Realign();
    if (mainCharacterTexture) mainCharacterTexture->SetupCharacterTexture(false);
}

void WeeklyAwardsInfo::OnOKButtonPress() { GUIPager::Back(); }

void WeeklyAwardsInfo::OnShareButtonPress() {
    // Without a known area there is no text to choose, and nothing is posted.
    if (weeklyAwardsAreaKey) Start(Share(PostAbout(*weeklyAwardsAreaKey)));
}

} // namespace game
