/*
 * Reads a vehicle's catalogue record into base parameters and module gains, and answers lookups on
 * them. The tables are filled in the constructor, the upgrades in the order of their levels.
 * Lookups treat a missing entry as an ordinary case and return 0, null or an empty key. Ownership
 * isn't stored here but asked of the profile at each call, and it overrides the level lock. Sprite
 * and template names are built from the id.
 */
#include "game/data/catalogue/VehicleInfo.h"

#include "engine/text/Case.h"
#include "game/core/HelpTools.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

namespace {

// Bounding groups to 0 through 1000 keeps the difference of two between -1000 and 1000, whatever
// number the record holds.
constexpr int HIGHEST_GROUP = 1000; ///< groups are subtracted from each other

struct ParameterKey {
    VehicleInfo::VehicleParameter parameter;
    const char* key;
};

// clang-format off
constexpr ParameterKey BASE_PARAMETERS[] = {
    {VehicleInfo::VehicleParameter::Armor,               "baseArmor"},
    {VehicleInfo::VehicleParameter::Damage,              "baseDamage"},
    {VehicleInfo::VehicleParameter::RocketDamage,        "baseRocketDamage"},
    {VehicleInfo::VehicleParameter::Speed,               "baseSpeed"},
    {VehicleInfo::VehicleParameter::RoF,                 "baseROF"},
    {VehicleInfo::VehicleParameter::IRCMRoF,             "baseIrcmRof"},
    {VehicleInfo::VehicleParameter::TurretRotationSpeed, "turretRotationSpeed"},
    {VehicleInfo::VehicleParameter::BulletSpeed,         "baseBulletSpeed"},
};
// clang-format on

} // namespace

VehicleInfo::VehicleInfo(const JsonPrefs& data)
    : EntityData(data),
      vehicleName(data.ValueString("tankName")),
      vehicleGroup(std::clamp(data.ValueInt("tankGroup"), 0, HIGHEST_GROUP)) {
    tankType = HelpTools::GetParsedEnumValue(data.ValueString("tankType"), TankType::Light, false, true);
    // Parameters without a row in the table, such as None and Count, get no entry, and
    // BaseParameter returns 0 for them.
    for (const auto& [parameter, key] : BASE_PARAMETERS) baseParams[parameter] = data.ValueFloat(key);
    for (const ModuleType type : ValuesOf<ModuleType>()) {
        if (type == ModuleType::None) continue;
        // The key is the type's name in lower case followed by "Upgrades", so renaming a
        // ModuleType value changes which key is read.
        for (const Value& upgrade : data.ValueObjectList(Lower(NameOf(type)) + "Upgrades")) {
            const JsonPrefs prefs(upgrade);
            // The list's order makes the levels. A module without upgrades gets no entry in the
            // map at all, which ModuleUpgradesMaxLevel reports as 0.
            moduleUpgrades[type].push_back({prefs.ValueFloat("primaryGain"), prefs.ValueFloat("secondaryGain")});
        }
    }
}

// A vehicle counts as owned when the profile has an upgrades entry under its id, whatever that
// entry contains.
bool VehicleInfo::IsPurchased() const { return ProfileInfo::vehicleUpgrades->contains(Id()); }
// The base's test is named in full, since a plain call would come back to this override.
bool VehicleInfo::LockCondition() const { return EntityData::LockCondition() && !IsPurchased(); }

std::string VehicleInfo::HangarShopItemSprite() const { return fmt::format("unit_{:02}", Id()); }
std::string VehicleInfo::TemplateName() const { return fmt::format("{:02}_{}", Id(), GameFacts::InterfaceShortName()); }

std::string VehicleInfo::GetParameterLocKey(VehicleParameter parameter) {
    switch (parameter) {
        case VehicleParameter::Armor:
        case VehicleParameter::Damage:
        // Builds the key from the enum's name: Armor gives "ForArmorGain". These names are thus
        // tied to the localization keys.
        case VehicleParameter::Speed: return "For" + NameOf(parameter) + "Gain";
        case VehicleParameter::RoF:
        case VehicleParameter::IRCMRoF: return "ForROFGain";
        // Shares the key that Damage builds above, as both rates of fire share theirs.
        case VehicleParameter::RocketDamage: return "ForDamageGain";
        default: return {};
    }
}

int VehicleInfo::ModuleUpgradesMaxLevel(ModuleType type) const {
    const auto levels = moduleUpgrades.find(type);
    return levels == moduleUpgrades.end() ? 0 : static_cast<int>(levels->second.size());
}

const VehicleInfo::ModuleUpgrade* VehicleInfo::FindUpgrade(ModuleType type, int level) const {
    // With three levels, 1 to 3 pass and become elements 0 to 2, while 0 and 4 give null. A module
    // without an entry has the maximum 0, so no level passes and at() below always finds its key.
    if (level < 1 || level > ModuleUpgradesMaxLevel(type)) return nullptr;
    // Points into the vehicle's own table, so the result must not be used after the vehicle is
    // gone.
    return &moduleUpgrades.at(type)[static_cast<std::size_t>(level - 1)];
}

float VehicleInfo::BaseParameter(VehicleParameter parameter) const {
    const auto entry = baseParams.find(parameter);
    return entry == baseParams.end() ? 0 : entry->second;
}

} // namespace game
