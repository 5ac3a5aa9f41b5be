/*
 * Holds the rental terms of a camouflage or decal: its lifetime, its price for each vehicle group
 * and the gains it gives. The constructor reads all of them from the catalogue entry, and the
 * price and gain methods then look them up. Prices without a given group, progress and remaining
 * time depend on the vehicle installed in the profile at the moment of the call, so their results
 * change when the player switches vehicles.
 */
#include "game/data/catalogue/BodykitData.h"

#include "engine/math/Numbers.h"
#include "game/core/json/JsonPrefs.h"
#include "game/core/time/Clock.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/localization/Localizer.h"

namespace game {

using namespace engine;

namespace {

constexpr int HOUR = 3600;

// Pairs a parameter with its key in the catalogue entry. A new gain needs a row here to be read at
// all.
struct GainKey {
    VehicleInfo::VehicleParameter parameter;
    const char* key;
};

// clang-format off
constexpr GainKey GAINS[] = {
    {VehicleInfo::VehicleParameter::Armor,        "armorGain"},
    {VehicleInfo::VehicleParameter::Damage,       "damageGain"},
    {VehicleInfo::VehicleParameter::RocketDamage, "rocketDamageGain"},
    {VehicleInfo::VehicleParameter::Speed,        "speedGain"},
    {VehicleInfo::VehicleParameter::RoF,          "rofGain"},
    {VehicleInfo::VehicleParameter::IRCMRoF,      "ircmRofGain"},
};
// clang-format on

} // namespace

BodykitData::BodykitData(const JsonPrefs& data) : EntityData(data), lifetime(data.ValueDouble("lifetime")) {
    for (const auto& [parameter, key] : GAINS) gains[parameter] = data.ValueFloat(key);
    // The order of the list matters: the position of a price is the vehicle group minus one.
    for (const Value& price : data.ValueObjectList("pricesToGroups")) {
        pricesToGroups.push_back(Price::FromDictionary(price));
    }
}

Price BodykitData::GetPriceForGroup(int groupIndex) const {
    // Must come before the clamp, whose upper bound would be -1 for an empty list, below the lower
    // bound, which std::clamp does not allow.
    if (pricesToGroups.empty()) return Price::Gold(0);
    // With three prices, index 5 gives the third and index -1 the first.
    const int element = std::clamp(groupIndex, 0, static_cast<int>(pricesToGroups.size()) - 1);
    return pricesToGroups[static_cast<std::size_t>(element)];
}

Price BodykitData::GetDiscountedPriceForGroup(int groupIndex) const {
    const Price full = GetPriceForGroup(groupIndex);
    // The discount is dereferenced only after HasActiveDiscount has confirmed it.
    return HasActiveDiscount() ? Discount()->GetDiscountPrice(full) : full;
}

Price BodykitData::GetPriceForCurrentVehicleGroup() const {
    const auto vehicle = ProfileInfo::InstalledVehicleInfo();
    return vehicle ? GetPrice(vehicle->vehicleGroup) : Price::Gold(0);
}

std::string BodykitData::IdString() const { return fmt::format("{:02}", Id()); }

// Uses find because operator[] would insert a missing parameter and can't be called on a const
// map.
float BodykitData::Gain(VehicleParameter parameter) const {
    const auto gain = gains.find(parameter);
    return gain == gains.end() ? 0 : gain->second;
}

std::string BodykitData::GetBonusesText() const {
    std::string text;
    for (const auto& [parameter, gain] : gains) {
        // Parameters that are not raised get no line. A gain of 0.15 is written as "+15%", and the
        // line break goes before each line but the first.
        if (gain <= 0) continue;
        text += fmt::format("{}+{}% {}", text.empty() ? "" : "\n", Nearest(gain * 100),
                            Localizer::GetText(VehicleInfo::GetParameterLocKey(parameter)));
    }
    return text;
}

std::string BodykitData::FullLifetimeString() const {
    // Hours become whole seconds, with any fraction cut off: 1.5 hours gives 5400.
    return Clock::GetTimerString(Truncate<std::int64_t>(lifetime * HOUR), false);
}

std::string BodykitData::LifetimeString() const {
    return Clock::GetTimerStringToKit(Truncate<std::int64_t>(lifetime * HOUR));
}

// Searches the installed vehicle's upgrades by the overridden Type() as well as the id, so a
// pattern and a decal with the same id are asked for separately. Null when no vehicle is
// installed. LockCondition relies on this to unlock what is rented.
std::shared_ptr<PurchasedPattern> BodykitData::OwnedRecord() const {
    const auto installed = ProfileInfo::InstalledVehicleUpgrades();
    return installed ? installed->GetPurchasedBodykit(Type(), Id()) : nullptr;
}

float BodykitData::Progress() const {
    const auto owned = OwnedRecord();
    // Both sides are in seconds: 6 hours left of 24 is 21600 / 86400, or 0.25.
    return owned ? Ratio(owned->RemainingTimeInSecondsFloat(), static_cast<float>(lifetime * HOUR)) : 0;
}

std::string BodykitData::RemainingLifetimeString() const {
    const auto owned = OwnedRecord();
    return owned ? Clock::GetTimerString(Truncate<std::int64_t>(owned->RemainingTimeInSecondsFloat()), false) : "";
}

} // namespace game
