#pragma once
#include <cstdint>
#include <vector>

#include "game/core/json/JsonPrefs.h"

namespace game::Http {

/// What the server says of a battle's bonuses when it starts.
struct BonusDispatcher {
    int bonusesInRoom = 4;
    float bonusRefreshInterval = 60; ///< seconds
    int healthBonusChance = 10;
    int fuelBonusChance = 10;
    int attackBonusChance = 0;
    int reloadBonusChance = 0;
    int speedupBonusChance = 0;
    int landmineBonusChance = 0;
    int missileBonusChance = 0;

    static BonusDispatcher Read(const JsonPrefs& prefs);
};

struct BattleOptions {
    bool loaded = false;
    BonusDispatcher bonusDispatcher;
    int mostStake = INT32_MAX; ///< that this player can win in a gold rush: a week pays only so much
};

/// The outcome of a battle as the server judged it.
struct BattleResult {
    int place = 100;
    bool isProperBattleEnd = false;
    bool isEnoughPlayers = false;
    Price award;
    int gold = 0;
    int silverBase = 0, silverVIP = 0;
    int experienceBase = 0, experienceVIP = 0;
    int fuel = 0;
    int speedBoosters = 0, reloadBoosters = 0, attackBoosters = 0;
    int heals = 0, mines = 0, missiles = 0;
    int shoots = 0, shootsSaclos = 0, shootsIrcm = 0;
    int hits = 0, hitsSaclos = 0;
    int takenHits = 0, takenHitsSaclos = 0;
    int givenDamage = 0, givenDamageSaclos = 0;
    int takenDamage = 0, takenDamageSaclos = 0;
    int frags = 0, deaths = 0;
    float mileage = 0;
    bool isBattleAsVip = false, isDoubleExp = false, isNewbie = false;
    int maxKillsInARow = 0;

    static BattleResult Read(const JsonPrefs& reply);
    int Accuracy() const { return Percent(hits, shoots); }
    int AccuracySaclos() const { return Percent(hitsSaclos, shootsSaclos); }

private:
    static int Percent(int hits, int shoots); ///< 0 without a shot
};

} // namespace game::Http
