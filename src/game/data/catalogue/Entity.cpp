/*
 * Describes one reward or content item, such as money, a consumable, a camouflage or a decal, and
 * gives its text, picture and description. The type read first decides which nested object is
 * parsed and how the fields are used later. Consumables are looked up in the catalogue both while
 * parsing and while showing, so the catalogue must be loaded before entities that refer to it. The
 * unit of lifeTime depends on the type: hours for super weapons, seconds for camouflages and
 * decals.
 */
#include "game/data/catalogue/Entity.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "game/core/MiscTools.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/time/Clock.h"
#include "game/data/catalogue/ConsumableInfo.h"

namespace game::Brimvale {

using namespace engine;

using CollectionExtensions::Extract;
using engine::Value;

Entity::Entity(const Value::Table& dictionary) {
    if (!Extract(dictionary, "type", type)) {
        engine::Log::Error("Entity parsing errors!!! type  = {}", NameOf(type));
    }
    Extract(dictionary, "backColor", bgType, false);
    Value::Table object;
    // Any type may carry a price. For money, the "money" object read below replaces it and is the
    // amount shown.
    if (Extract(dictionary, "price", object, false)) price = Price::FromDictionary(object);
    switch (type) {
        case EntityTypes::money:
            if (Extract(dictionary, "money", object)) price = Price::FromDictionary(object);
            break;
        case EntityTypes::consumable:
            if (Extract(dictionary, "consumable", object)) ReadConsumable(object);
            break;
        case EntityTypes::cam:
            if (Extract(dictionary, "camouflage", object)) ReadBodykit(object);
            break;
        case EntityTypes::decal:
            if (Extract(dictionary, "decal", object)) ReadBodykit(object);
            break;
        default: break;
    }
}

void Entity::ReadConsumable(const Value::Table& consumable) {
    Extract(consumable, "id", id, false);
    if (!consumable.contains("amount")) return;
    // The catalogue decides what "amount" means: for a super weapon it is a rental time in hours,
    // for others a number of pieces. With an unknown id the amount is not stored.
    const auto info = ConsumableInfo::GetInfo(id);
    if (!info) {
        engine::Log::Error("Reference for unknown consumable! id = {}", id);
    } else if (info->isSuperWeapon) {
        Extract(consumable, "amount", lifeTime, false);
    } else {
        Extract(consumable, "amount", amount, false);
    }
}

void Entity::ReadBodykit(const Value::Table& bodykit) {
    Extract(bodykit, "id", id, false);
    // Read as whole seconds, then widened to the float that super weapons share.
    int seconds = 0;
    if (Extract(bodykit, "lifetime", seconds, false)) lifeTime = static_cast<float>(seconds);
}

std::string Entity::Text() const {
    const auto timer = [](float seconds) {
        return Clock::GetTimerString(engine::Nearest<std::int64_t>(seconds), true);
    };
    switch (type) {
        case EntityTypes::money: return price.LocalizedValue();
        case EntityTypes::consumable: {
            const auto info = ConsumableInfo::GetInfo(id);
            if (!info) return {};
            // The hours of a super weapon are turned into seconds for the timer, while the
            // lifetime of cams and decals below already is in seconds.
            return info->isSuperWeapon ? timer(lifeTime * Clock::HOUR_SECONDS)
                                       : MiscTools::GetCultureSpecificFormatOfNumber(amount);
        }
        case EntityTypes::cam:
        case EntityTypes::decal: return timer(lifeTime);
        default: return {};
    }
}

std::string Entity::GetSprite(bool useConsumableSpriteWithFrame) const {
    switch (type) {
        case EntityTypes::money: return price.GetBankSpriteByPriceRange();
        case EntityTypes::consumable: {
            const auto info = ConsumableInfo::GetInfo(id);
            return info ? info->GetIcon(useConsumableSpriteWithFrame) : std::string();
        }
        case EntityTypes::cam:
        // Pads the id to two digits in the same format as BodykitData::IdString, so id 7 gives
        // "07".
        case EntityTypes::decal: return fmt::format("{:02}", id);
        default: return {};
    }
}

// Other types and consumables that the catalogue lacks give an empty text.
std::string Entity::GetDescription() const {
    const auto info = type == EntityTypes::consumable ? ConsumableInfo::GetInfo(id) : nullptr;
    return info ? info->LocalizedDescription() : std::string();
}

} // namespace game::Brimvale
