#pragma once
#include <string>

#include "engine/value/Enum.h"
#include "engine/value/Value.h"
#include "game/data/Price.h"

namespace game::Brimvale {

/// What a reward gives.
ENUM(EntityTypes, int, money = 0, consumable = 1, cam = 2, decal = 3, vip = 4, consumableKit = 5)
/// The background colour of its cell.
ENUM(BgType, int, none = 0, silver = 1, gold = 2, green = 3, red = 4)

/// One reward or kit item: a day of the daily bonus, a sector of the fortune wheel, a part of a consumable kit.
class Entity {
public:
    explicit Entity(const engine::Value::Table& dictionary);

    /// The count or duration on its cell.
    std::string Text() const;
    /// Empty when it has no picture of its own.
    std::string GetSprite(bool useConsumableSpriteWithFrame) const;
    std::string GetDescription() const;

    EntityTypes type = EntityTypes::money;
    int id = 0;         ///< of the consumable, camouflage or decal
    int amount = 0;     ///< of ordinary consumables
    float lifeTime = 0; ///< super weapons: hours; camouflages and decals: seconds
    Price price;
    BgType bgType = BgType::none;

private:
    void ReadConsumable(const engine::Value::Table& consumable);
    void ReadBodykit(const engine::Value::Table& bodykit);
};

} // namespace game::Brimvale
