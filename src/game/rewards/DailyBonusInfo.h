#pragma once
#include "game/data/catalogue/Entity.h"

namespace game {

/// One day of the daily battle bonus.
class DailyBonusInfo {
public:
    explicit DailyBonusInfo(const engine::Value::Table& dictionary);

    int day = 0;
    Brimvale::Entity entity;
};

/// One sector of the fortune wheel.
class RoulettItemInfo {
public:
    explicit RoulettItemInfo(const engine::Value::Table& dictionary);
    int SectorIndex() const { return sector - 1; }

    int sector = 0; ///< from 1
    Brimvale::Entity entity;
};

} // namespace game
