/*
 * Turns the server's JSON into plain structs: the bonuses of a battle and its outcome. Both
 * readers begin with a struct that holds its defaults, overwrite it field by field and touch no
 * state outside it. BattleServer uses the first on the answer to a start and the second on the
 * answer to the batch that holds the battle's end.
 */
#include "game/net/server/BattleOptions.h"

namespace game::Http {

BonusDispatcher BonusDispatcher::Read(const JsonPrefs& prefs) {
    BonusDispatcher read;
    // For the first four fields the struct's own default is handed in as the fallback: if only
    // bonusesInRoom comes, as 6, the interval stays 60 and both chances stay 10.
    read.bonusesInRoom = prefs.ValueInt("bonusesInRoom", read.bonusesInRoom);
    read.bonusRefreshInterval = prefs.ValueFloat("bonusRefreshInterval", read.bonusRefreshInterval);
    read.healthBonusChance = prefs.ValueInt("healthBonusChance", read.healthBonusChance);
    read.fuelBonusChance = prefs.ValueInt("fuelBonusChance", read.fuelBonusChance);
    read.attackBonusChance = prefs.ValueInt("attackBonusChance");
    read.reloadBonusChance = prefs.ValueInt("reloadBonusChance");
    read.speedupBonusChance = prefs.ValueInt("speedupBonusChance");
    read.landmineBonusChance = prefs.ValueInt("landmineBonusChance");
    read.missileBonusChance = prefs.ValueInt("missileBonusChance");
    return read;
}

BattleResult BattleResult::Read(const JsonPrefs& reply) {
    BattleResult read;
    read.place = reply.ValueInt("result/place");
    read.isProperBattleEnd = reply.ValueBool("result/isProperBattleEnd");
    read.isEnoughPlayers = reply.ValueBool("result/isEnoughPlayers");
    // Without an award in the reply, the default Price stays.
    if (const auto award = reply.ValuePrice("result/award")) read.award = *award;

    // Ties a key to the member it fills: the row "frags" makes the loop store
    // stats.ValueInt("frags") in read.frags. Only int members fit the pointer's type, so mileage
    // and the flags are read apart from the table.
    struct Count {
        const char* key;
        int BattleResult::*field;
    };
    // clang-format off
    static constexpr Count COUNTS[] = {
        {"gold",              &BattleResult::gold},
        {"silverBase",        &BattleResult::silverBase},
        {"silverVIP",         &BattleResult::silverVIP},
        {"experienceBase",    &BattleResult::experienceBase},
        {"experienceVIP",     &BattleResult::experienceVIP},
        {"fuel",              &BattleResult::fuel},
        {"speedBoosters",     &BattleResult::speedBoosters},
        {"reloadBoosters",    &BattleResult::reloadBoosters},
        {"attackBoosters",    &BattleResult::attackBoosters},
        {"heals",             &BattleResult::heals},
        {"mines",             &BattleResult::mines},
        {"missiles",          &BattleResult::missiles},
        {"shoots",            &BattleResult::shoots},
        {"shootsSaclos",      &BattleResult::shootsSaclos},
        {"shootsIrcm",        &BattleResult::shootsIrcm},
        {"hits",              &BattleResult::hits},
        {"hitsSaclos",        &BattleResult::hitsSaclos},
        {"takenHits",         &BattleResult::takenHits},
        {"takenHitsSaclos",   &BattleResult::takenHitsSaclos},
        {"givenDamage",       &BattleResult::givenDamage},
        {"givenDamageSaclos", &BattleResult::givenDamageSaclos},
        {"takenDamage",       &BattleResult::takenDamage},
        {"takenDamageSaclos", &BattleResult::takenDamageSaclos},
        {"frags",             &BattleResult::frags},
        {"deaths",            &BattleResult::deaths},
        {"maxKillsInARow",    &BattleResult::maxKillsInARow},
    };
    // clang-format on
    JsonPrefs stats = reply;
    // Opened on a copy, since reply is const. From here on keys are looked up inside "stats", so
    // they carry no prefix, unlike the "result/" paths above.
    stats.BeginGroup("stats");
    for (const auto& [key, field] : COUNTS) read.*field = stats.ValueInt(key);
    read.mileage = stats.ValueFloat("mileage");
    read.isBattleAsVip = stats.ValueBool("isBattleAsVip");
    read.isDoubleExp = stats.ValueBool("isDoubleExp");
    read.isNewbie = stats.ValueBool("isNewbie");
    return read;
}

} // namespace game::Http
