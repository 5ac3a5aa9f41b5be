/*
 * Applies an effect to a vehicle's parameters and takes it back again. ApplyToVehicle reads the
 * current value, GetAffectedValue turns it into the new one, and the result is written and then
 * published. Apart from sums and the armor heal, taking back restores the value remembered on
 * applying, so an effect must be applied before it is inverted.
 */
#include "game/vehicles/VehicleController.h"

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

std::string VehicleEffect::IconName() const {
    // A consumable that is not in the catalogue, or has no icon there, falls back to the name of
    // the effect's own icon.
    const auto found = GameData::consumableInfos->find(consumableId);
    const bool hasOwn = found != GameData::consumableInfos->end() && !found->second->icon.empty();
    return hasOwn ? found->second->icon : std::string(NameOf(icon));
}

double VehicleEffect::Remain() const { return std::max(endTime - Rooms::NetworkTime(), 0.0); }

/// A product is undone by the remembered value: dividing fails for a factor of 0 and loses what was truncated.
float VehicleEffect::GetAffectedValue(float value, bool invertedEffect) {
    // A sum needs no memory: 20 plus 5 gives 25, and inverting subtracts 5 from whatever the value
    // is by then.
    if (modType == ModifierType::Sum) return invertedEffect ? value - modifierValue : value + modifierValue;
    if (invertedEffect) return storedValue;
    storedValue = value;
    return modType == ModifierType::Product ? value * modifierValue : modifierValue;
}

void VehicleEffect::ApplyToVehicle(VehicleController& vehicle, bool invertedEffect) {
    if (type == ParameterType::None || type == ParameterType::RocketAttack) return;
    if (type == ParameterType::Armor && modType == ModifierType::Product) {
        if (invertedEffect) return; // a heal by a share of the maximum stays
        // The share is of the maximum, not of what is left: at a maximum of 1000 and a factor of
        // 0.25, armor 400 becomes 650.
        const float heal = GetAffectedValue(static_cast<float>(vehicle.MaxArmor()), false);
        vehicle.SetArmor(Truncate(static_cast<double>(vehicle.Armor()) + Truncate(heal)));
    } else {
        // These four keep their fractions; other parameters are cut toward zero, so 15 times 1.25
        // is written as 18, not 18.75.
        const bool isWhole = type != ParameterType::Speed && type != ParameterType::RoF &&
                             type != ParameterType::IRCMRoF && type != ParameterType::TakenDamageRatio;
        const float before =
            type == ParameterType::Armor ? static_cast<float>(vehicle.Armor()) : vehicle.GetParameterForCalc(type);
        const float after = GetAffectedValue(before, invertedEffect);
        vehicle.SetParameter(type, isWhole ? std::trunc(after) : after);
    }
    vehicle.PublishParameter(type);
}

std::string VehicleEffect::ToString() const {
    return fmt::format("Effect: type:{}, modT={}, modVal={}, dur={}, endTime={}, Source={}, ConsumableId={}",
                       NameOf(type), NameOf(modType), modifierValue, duration, endTime, NameOf(source), consumableId);
}

} // namespace game
