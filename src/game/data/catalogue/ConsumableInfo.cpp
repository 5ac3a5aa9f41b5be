/*
 * Reads a consumable from the catalogue and answers questions about it: how many the player holds,
 * what kind it is, how strong its placed item is and how its texts read. The catalogue fields are
 * filled once by the constructor, while counts and expiry are looked up in the profile inventory
 * on each call. Just the active flag and the moment Remain was first asked change during play.
 * ConsumableProfileData, parsed at the end, is the player's side of the same id.
 */
#include "game/data/catalogue/ConsumableInfo.h"

#include "engine/rooms/Rooms.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"

namespace game {

using namespace engine;
using CollectionExtensions::Extract;
using CollectionExtensions::ExtractOrDefault;

ConsumableInfo::ConsumableInfo(const Value::Table& dictionary) {
    bool isComplete = true;
    // The &= does not short-circuit, so a missing key doesn't stop the later ones from being read.
    const auto read = [&](const char* key, auto& field) { isComplete &= Extract(dictionary, key, field); };
    Value::Table priceObject;
    read("id", id);
    read("position", position);
    read("name", name);
    read("isHidden", isHidden);
    read("isVip", isVip);
    read("price", priceObject);
    read("countToBuy", countToBuy);
    read("maxInBattle", maxInBattle);
    read("firstDelay", firstDelay);
    read("reloadTime", reloadTime);
    read("duration", duration);
    read("icon", icon);
    read("target", target);
    read("lifetime", lifetime);
    read("isSuperWeapon", isSuperWeapon);
    // An incomplete entry is reported but still built, so callers may meet one with missing
    // fields.
    if (!isComplete) Log::Error("Hangar consumable parsing errors!!! consumable id = {}", id);
    price = Price::FromDictionary(priceObject);

    for (const Value& element : ExtractOrDefault<Value::List>(dictionary, "effects")) {
        // Needs id and duration to be read already. The consumable's own duration replaces the one
        // that the effect's table gave, or its default of 10.
        effects.emplace_back(element.AsTable(), BonusType::Consumable, id).SetDuration(duration);
    }
    templateName = ExtractOrDefault<std::string>(dictionary, "templateName");
    Value::Table item;
    // Without an enabled item the fields of the placed item keep their defaults.
    if (Extract(dictionary, "item", item) && ExtractOrDefault<bool>(item, "enabled")) ReadItem(item);
}

void ConsumableInfo::ReadItem(const Value::Table& item) {
    radius = ExtractOrDefault<float>(item, "radius");
    range = ExtractOrDefault<float>(item, "range");
    activationTime = ExtractOrDefault<float>(item, "activationTime");
    activationRadius = ExtractOrDefault<float>(item, "activationRadius");
    powerContext = ExtractOrDefault<DamageCalcContext>(item, "context");
    // The table names a PowerParameterType, which has other numbers than ParameterType: Damage is
    // 3 there, but Attack is 3 here. Hence the conversion instead of a cast.
    powerParameter =
        VehicleEffect::ConvertToParameterType(ExtractOrDefault<VehicleEffect::PowerParameterType>(item, "parameter"));
    powerModifier = ExtractOrDefault<VehicleEffect::ModifierType>(item, "modifier");
    powerValue = ExtractOrDefault<float>(item, "value");
}

std::shared_ptr<ConsumableInfo> ConsumableInfo::GetInfo(int consumableId) {
    return CollectionExtensions::GetValueOrDefault(*GameData::consumableInfos, consumableId);
}

bool ConsumableInfo::IsVip(int consumableId) {
    const auto info = GetInfo(consumableId);
    return info && info->isVip;
}

std::string ConsumableInfo::IconWithFrame() const { return icon + GameData::CONSUMABLES_SPRITE_FRAMED_VERSION_SUFFIX; }

std::string ConsumableInfo::GetPreview(bool withFrame) const { return withFrame ? icon + "_preview" : icon; }

// HaveConsumable has to be asked first, because the result of find is dereferenced unchecked.
int ConsumableInfo::Count() const {
    return ProfileInfo::HaveConsumable(id) ? ProfileInfo::consumableInventory->find(id)->second->count : 0;
}

bool ConsumableInfo::IsAlive() const {
    // Count comes first, since it shows that the inventory has the id before find is dereferenced.
    // An item whose deathTime equals the current second has already expired.
    return Count() >= 1 &&
           ClockSecond(ProfileInfo::consumableInventory->find(id)->second->deathTime) > GameData::CurrentTimeStamp();
}

bool ConsumableInfo::IsEnabledByVipStatus() const { return ProfileInfo::IsPlayerVIP() || !isVip; }

// Any template name containing "Drone" counts as a drone, while the other kinds need the exact
// name. The enum is qualified with game:: because inside the class its name means this method.
SuperWeaponType ConsumableInfo::SuperWeaponType() const {
    if (templateName.find("Drone") != std::string::npos) return game::SuperWeaponType::Drone;
    if (templateName == "Missile") return game::SuperWeaponType::ATGW;
    if (templateName == "GrenadeLauncher") return game::SuperWeaponType::AGS;
    if (templateName == "MachineGun") return game::SuperWeaponType::MachineGun;
    return game::SuperWeaponType::None;
}

// Told apart from an extinguisher by the size of its single Armor effect: a value of 1 is a health
// kit, 0.3 an extinguisher. An item with two effects is neither.
bool ConsumableInfo::IsHealthKit() const {
    return effects.size() == 1 && effects[0].Type() == VehicleEffect::ParameterType::Armor &&
           effects[0].ModValue() > 0.99f;
}

bool ConsumableInfo::IsExtinguisher() const {
    return effects.size() == 1 && effects[0].Type() == VehicleEffect::ParameterType::Armor && effects[0].ModValue() < 1;
}

float ConsumableInfo::CalcPower() const {
    // A fixed power does not depend on the vehicle, so it is returned even when none is installed.
    if (powerModifier == VehicleEffect::ModifierType::Fixed) return powerValue;
    const auto vehicle = ProfileInfo::InstalledVehicleInfo();
    if (!vehicle) return 0;
    const float rocketDamage = vehicle->BaseParameter(VehicleInfo::VehicleParameter::RocketDamage);
    // Rocket damage takes precedence where the vehicle has any. With a base of 200, Product and
    // 1.5 give 300, while Sum and 50 give 250.
    const float base = rocketDamage > 0 ? rocketDamage : vehicle->BaseParameter(VehicleInfo::VehicleParameter::Damage);
    if (powerModifier == VehicleEffect::ModifierType::Product) return base * powerValue;
    return powerModifier == VehicleEffect::ModifierType::Sum ? base + powerValue : 0;
}

void ConsumableInfo::SetActiveNow(bool active) {
    // Clears the old starting point so that the next Remain counts the full duration again.
    // Calling this with true while already active restarts the countdown too.
    if (active) firstAskedAt.reset();
    isActiveNow = active;
}

// Not const, because the first call stores its time as the start. With a duration of 10 and a
// first call at 100, a call at 104 gives 6 and one at 115 gives 0.
double ConsumableInfo::Remain() {
    const double now = Rooms::NetworkTime();
    if (!firstAskedAt) firstAskedAt = now;
    return std::max(*firstAskedAt + duration - now, 0.0);
}

namespace {
// Joins one text per effect with line breaks between them; no effects give an empty string.
template <class Text>
std::string JoinEffects(const std::vector<VehicleEffect>& effects, Text text) {
    std::string joined;
    for (const VehicleEffect& effect : effects) joined += (joined.empty() ? "" : "\n") + text(effect);
    return joined;
}
} // namespace

std::string ConsumableInfo::LocalizedDescription() const {
    const std::string key = fmt::format("ConsumableName_{}", id);
    if (!Localizer::ContainsKey(key)) return name;
    // The bonus lines are handed to the localized text as its argument. The fallback to name above
    // leaves them out.
    return Localizer::GetText(key,
                              JoinEffects(effects, [](const VehicleEffect& effect) { return effect.BonusString(); }));
}

std::string ConsumableInfo::LocalizedDescriptionNew() const {
    return Localizer::GetText(fmt::format("ConsumName_{}", id));
}

std::string ConsumableInfo::LocalizedBonusEffect() const {
    return Localizer::GetText(
        fmt::format("ConsumName_{}_effect", id),
        JoinEffects(effects, [](const VehicleEffect& effect) { return effect.BonusStringNew(); }));
}

// Id and count are both required, and both are read before the check. A missing deathTime does not
// reject the record.
std::shared_ptr<ConsumableProfileData> ConsumableProfileData::FromDictionary(const Value& dictionary) {
    auto data = std::make_shared<ConsumableProfileData>();
    const Value::Table& members = dictionary.AsTable();
    const bool hasId = Extract(members, "id", data->id);
    const bool hasCount = Extract(members, "count", data->count);
    Extract(members, "deathTime", data->deathTime);
    if (hasId && hasCount) return data;
    Log::Error("Profile consumable parsing errors!!! consumable id = {}", data->id);
    return nullptr;
}

} // namespace game
