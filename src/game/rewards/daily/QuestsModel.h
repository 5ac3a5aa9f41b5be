#pragma once

#include <optional>
#include <vector>

#include "engine/value/Enum.h"
#include "engine/value/Value.h"
#include "game/data/Price.h"

namespace game {

namespace BQ::Models {

/// One daily task. The server counts its progress.
struct Quest {
    // The text of a task has the key "qst" and this name.
    ENUM_IN_CLASS(QuestAction, int, EarnFuel = 0, EarnReloadSpeedBooster = 1, EarnSpeedBooster = 2,
                  EarnAttackBooster = 3, EarnHeal = 4, EarnMine = 5, Move = 6, Play = 7, PlayDeathmatch = 8,
                  PlayTeam = 9, PlayShotless = 10, PlayMoveless = 11, Win = 12, PlayNeverDie = 13, Shoot = 14, Hit = 15,
                  Die = 16, Kill = 17, Revenge = 18, EarnSilver = 19, EarnExperience = 20, Prolong = 21, BuyFuel = 22,
                  BuyModule = 23, BuyCamouflage = 24, BuyDecal = 25, UseConsumable = 26)

    struct QuestReward {
        std::optional<Price> Base;
        std::optional<Price> VIP;
    };

    Quest(const engine::Value::Table& dictionary, int slotId);

    bool IsCompleted() const { return Progress >= static_cast<float>(Amount); }
    bool IsExpired() const;
    bool IsClaimable() const { return IsCompleted() && !IsExpired() && !IsRewardReceived; }

    int SlotId; ///< its place in the list
    QuestAction Action;
    std::int64_t ExpirationTime; ///< Unix seconds
    bool IsRewardReceived;
    int Amount;
    float Progress;
    std::optional<QuestReward> Reward;
};

/// The tasks of the day, and the reward for all of them.
struct QuestsModel {
    explicit QuestsModel(const engine::Value::Table& dictionary);

    std::int64_t ExpirationTime; ///< Unix seconds
    Price Reward;
    bool IsRewardReceived;
    std::optional<std::vector<Quest>> Quests;
};

struct QuestsOptionsModel {
    explicit QuestsOptionsModel(const engine::Value::Table& dictionary);

    std::optional<Price> Reward; ///< for all tasks of a day
};

} // namespace BQ::Models

} // namespace game
