/*
 * Keeps the totals of all battles in OverallBattleStats. CalcOverallBattleStatistics adds the
 * counters of one battle to them and works out the accuracies anew, while
 * SetOverallBattleStatsDictionary replaces them with a stored JSON table. Load the stored totals
 * before adding a battle, or the load overwrites what was added. Add a battle once, when its
 * counters are complete, since each call sums the whole battle again.
 */
#include <algorithm>

#include "engine/math/Numbers.h"
#include "engine/value/Json.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/DT.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/localization/Localizer.h"

namespace game {
namespace {

// clang-format off
/// In the order in which they are stored.
constexpr const char* LIFETIME_KEYS[] = {
    "TotalEarnedReloadSpeedBoosters", "TotalEarnedMoveSpeedBoosters", "TotalEarnedAttackBoosters", "TotalEarnedHeals",
    "TotalEarnedMines", "TotalEarnedGold", "TotalEarnedSilver", "TotalEarnedExperience",
    "TotalShoots", "TotalShoots_SACLOS", "TotalShoots_IRCM", "TotalShoots_ATGW", "TotalShoots_AGS", "TotalShoots_MachineGun",
    "TotalHits", "TotalHits_SACLOS", "TotalHits_ATGW", "TotalHits_AGS", "TotalHits_MachineGun",
    "TotalGivenDemage", "TotalGivenDamage_SACLOS", "TotalGivenDamage_ATGW", "TotalGivenDamage_AGS",
    "TotalGivenDamage_MachineGun", "TotalGivenDamage_Drone",
    "TotalDrone_Activations", "TotalDeaths", "TotalFrags", "TotalMileage", "TotalEarnedFuel", "BattlesCount",
    "OverralAccuracy", "OverralAccuracy_SACLOS", "OverralAccuracy_ATGW", "OverralAccuracy_AGS", "OverralAccuracy_MachineGun",
    "TotalPlayedTime", "MaxKillsInARow",
};

/// The counters of a battle that are summed up. Totals that a stored table lacks are appended in this order.
constexpr const char* SUMMED_KEYS[] = {
    "EarnedGold", "EarnedSilver", "EarnedExperience", "EarnedReloadSpeedBoosters", "EarnedMoveSpeedBoosters",
    "EarnedAttackBoosters", "EarnedHeals", "EarnedMines", "Shoots", "Hits",
    "Shoots_SACLOS", "Shoots_ATGW", "Shoots_AGS", "Shoots_MachineGun",
    "Hits_SACLOS", "Hits_ATGW", "Hits_AGS", "Hits_MachineGun", "Shoots_IRCM",
    "GivenDamage", "GivenDamage_SACLOS", "GivenDamage_ATGW", "GivenDamage_AGS", "GivenDamage_MachineGun", "GivenDamage_Drone",
    "Drone_Activations", "Deaths", "Frags", "Mileage", "EarnedFuel",
};
// clang-format on

/// Stored profiles hold one of the totals with a slip in its name.
std::string TotalOf(const std::string& key) { return key == "GivenDamage" ? "TotalGivenDemage" : "Total" + key; }

} // namespace

// Puts every known total in the table at 0, so a new player sees zeros and not the text for
// missing data.
BattleStatisticsManager::LifetimeCounters::LifetimeCounters() {
    for (const char* key : LIFETIME_KEYS) try_emplace(key, 0);
}

// A null key stands for a counter that a kind of shell lacks and is ignored. An unknown name
// starts at 0, and an overflowing sum wraps round.
void BattleStatisticsManager::Add(Counters& counters, const char* key, int amount) {
    if (!key) return;
    int& count = counters[key];
    count = engine::WrapAdd(count, amount);
}

// Looks the name up without creating it, so that reading never adds entries to the table.
int BattleStatisticsManager::OverallStat(std::string_view key) {
    const auto found = OverallBattleStats->find(key);
    return found == OverallBattleStats->end() ? 0 : found->second;
}

std::string BattleStatisticsManager::GetOverallBattleStatStringSafely(const std::string& key) {
    // A total of 0 is shown as a number; only a name absent from the table gives the "NoData"
    // text.
    if (OverallBattleStats->contains(key)) return MiscTools::GetCultureSpecificFormatOfNumber(OverallStat(key));
    DT::LogWarning("Key \"{0}\" not found in OverallBattleStats.", key);
    return Localizer::GetText("NoData");
}

void BattleStatisticsManager::CalcOverallBattleStatistics() {
    Counters& life = *OverallBattleStats;
    for (const char* key : SUMMED_KEYS) Add(life, TotalOf(key).c_str(), BattleStats[key]);
    // Must follow the sums, as it reads the new totals. With 30 hits of 80 shots before and 20 of
    // 20 in this battle, the result is 50 of 100, so 50, not the mean of both accuracies.
    for (const std::string weapon : AIMED_WEAPONS) {
        const int accuracy =
            CalcOverallAccuracy(OverallStat("TotalShoots" + weapon), OverallStat("TotalHits" + weapon));
        life["OverralAccuracy" + weapon] = accuracy;
    }
    Add(life, "TotalPlayedTime", BattleStats["PlayedTime"]);
    int& longestRun = life["MaxKillsInARow"];
    // A record, not a sum: it changes only when this battle's run was longer.
    longestRun = std::max(longestRun, BattleStats["MaxKillsInARowPerBattle"]);
    // A battle without a proper end still adds its figures above, but does not raise the number of
    // battles.
    if (BattleStats["ProperEndBattle"] == 1) Add(life, "BattlesCount", 1);
}

// Returns false only when a value in the table cannot be read as an int. Empty text, or JSON that
// is not a table, returns true and leaves the totals as they were.
bool BattleStatisticsManager::SetOverallBattleStatsDictionary(const std::string& json) {
    if (json.empty()) return true;
    const engine::Json stored = engine::ReadJson(json);
    if (!stored.value.IsTable()) return true;
    // Collected apart, so that a bad value halfway through leaves the present totals whole.
    Counters counters;
    for (const auto& [name, value] : stored.value.AsTable()) {
        const auto number = value.IsNumber() ? ToInt(value) : std::nullopt;
        if (!number) return false;
        counters.insert_or_assign(name, *number);
    }
    // Replaces the whole table, zeros from the constructor included. A total that the stored table
    // lacks reads as 0 through OverallStat until a battle creates it again.
    static_cast<Counters&>(*OverallBattleStats) = std::move(counters);
    return true;
}

} // namespace game
