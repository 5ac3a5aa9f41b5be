/*
 * Builds the parameter changes of a battle vehicle and writes them out as bonus text. An effect is
 * made either complete, with an id and a start time, or as a catalogue template that gets its
 * start later through SetStartTime. The duration and start setters both recompute the end time, by
 * which CompareTo orders effects. BonusString puts a localized name in front of the percentage
 * that BonusStringNew makes.
 */
#include "game/data/VehicleEffect.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/localization/Localizer.h"

namespace game {

using namespace engine;

using CollectionExtensions::ExtractOrDefault;

VehicleEffect::VehicleEffect(int id, ParameterType type, ModifierType modType, float modifierValue, float duration,
                             double startTime, BonusType source, IEIcon icon, int consumableId)
    : id(id < 1 ? GetNewId() : id),
      type(type),
      modType(modType),
      modifierValue(modifierValue),
      duration(duration),
      startTime(startTime),
      endTime(startTime + duration),
      source(source),
      icon(icon),
      consumableId(consumableId) {}

// Id, start and end time stay 0 here, even though the duration falls back to 10 seconds when the
// table has none. The end time becomes meaningful once SetDuration or SetStartTime has run.
VehicleEffect::VehicleEffect(const engine::Value::Table& dictionary, BonusType source, int consumableId)
    : type(ExtractOrDefault<ParameterType>(dictionary, "parameter")),
      modType(ExtractOrDefault<ModifierType>(dictionary, "modifier")),
      modifierValue(ExtractOrDefault<float>(dictionary, "value")),
      duration(ExtractOrDefault<float>(dictionary, "duration", 10)),
      source(source),
      consumableId(consumableId) {}

VehicleEffect::ParameterType VehicleEffect::ConvertToParameterType(PowerParameterType parameter) {
    switch (parameter) {
        case PowerParameterType::None: return ParameterType::None;
        case PowerParameterType::Armor: return ParameterType::Armor;
        case PowerParameterType::Damage: return ParameterType::Attack;
        case PowerParameterType::RoF: return ParameterType::RoF;
        case PowerParameterType::Speed: return ParameterType::Speed;
        case PowerParameterType::RocketDamage: return ParameterType::RocketAttack;
        case PowerParameterType::IRCMRoF: return ParameterType::IRCMRoF;
        // Count, Magazine and ReloadTime end up here, as they have no matching ParameterType.
        default: break;
    }
    engine::Log::Error("Cannot convert {} to any VehicleEffect.ParameterType", NameOf(parameter));
    return ParameterType::None;
}

std::string VehicleEffect::BonusStringNew() const {
    const auto signedPercent = [](float share) {
        constexpr float NOISE = 0.001f; // 0.3 as a float is a little more, and would be rounded up to 31%
        return fmt::format("{}{}%", GetSignString(share), engine::Ceil(std::abs(share) * 100 - NOISE));
    };
    switch (type) {
        // Armor is stored as a plain share, so 0.2 reads "+20%".
        case ParameterType::Armor: return signedPercent(modifierValue);
        case ParameterType::Attack:
        case ParameterType::Speed:
        // These three are stored as factors, so 1 is taken off first: 1.2 reads "+20%" and 0.9
        // reads "-10%".
        case ParameterType::RoF: return signedPercent(modifierValue - 1);
        // The value is the share of damage that still gets through: 0.75 reads "-25%". Seven
        // significant digits hide float noise without adding trailing zeros.
        case ParameterType::TakenDamageRatio: return fmt::format("-{:.7G}%", (1 - modifierValue) * 100);
        default: return "0%";
    }
}

std::string VehicleEffect::BonusString() const {
    std::string key = NameOf(type);
    const std::string baseKey = "Base" + (type == ParameterType::RoF ? std::string("ROF") : key);
    const bool hasBaseKey = type == ParameterType::Armor || type == ParameterType::Attack ||
                            type == ParameterType::Speed || type == ParameterType::RoF;
    // The "Base" text is preferred where it exists, then the text under the plain type name.
    // Without either, the type name itself is shown.
    if (hasBaseKey && Localizer::ContainsKey(baseKey)) key = baseKey;
    return Localizer::GetText("lblNameAndValue", Localizer::ContainsKey(key) ? Localizer::GetText(key) : key,
                              BonusStringNew());
}

// Replaces an end time set through SetEndTime, since the end is derived again from start and
// duration.
void VehicleEffect::SetDuration(float seconds) {
    duration = seconds;
    endTime = startTime + duration;
}

void VehicleEffect::SetStartTime(double time) {
    startTime = time;
    endTime = startTime + duration;
}

} // namespace game
