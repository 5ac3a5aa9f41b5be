#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/value/Value.h"
#include "game/data/Price.h"
#include "game/data/VehicleEffect.h"

namespace game {

ENUM(ConsumableTargetType, int, None = 0, Friend = 1, Enemy = 2)
/// Whose parameters the power of an item follows.
ENUM(DamageCalcContext, int, None = 0, Owner = 1, Target = 2)
ENUM(SuperWeaponType, int, None = 0, MachineGun = 1, AGS = 2, ATGW = 3, Drone = 4)

/// A one-use battle item: repair kits, boosts, mines, shields and the super weapons.
class ConsumableInfo {
public:
    explicit ConsumableInfo(const engine::Value::Table& dictionary);

    /// None when the catalogue lacks it.
    static std::shared_ptr<ConsumableInfo> GetInfo(int consumableId);
    static bool IsVip(int consumableId);

    std::string IconWithFrame() const;
    std::string GetIcon(bool withFrame) const { return withFrame ? IconWithFrame() : icon; }
    std::string GetPreview(bool withFrame) const;
    int Count() const;    ///< held by the player
    bool IsAlive() const; ///< held and still usable
    bool IsEnabledByVipStatus() const;
    game::SuperWeaponType SuperWeaponType() const;
    bool IsHealthKit() const;
    bool IsExtinguisher() const;
    /// Of the placed item, by the installed vehicle's base damage.
    float CalcPower() const;

    /// Whether its effect runs on the player's vehicle.
    bool IsActiveNow() const { return isActiveNow; }
    void SetActiveNow(bool active);
    /// Seconds of effect left, counted from the first question after it became active.
    double Remain();

    std::string LocalizedDescription() const;
    std::string LocalizedDescriptionNew() const;
    std::string LocalizedBonusEffect() const;

    int id = 0;
    int position = 0;
    std::string name; ///< shown when there is no localized text
    ConsumableTargetType target = ConsumableTargetType::None;
    bool isHidden = false;
    bool isVip = false;
    bool isSuperWeapon = false;
    Price price;
    int countToBuy = 0;
    int maxInBattle = 0;
    float firstDelay = 0; ///< seconds before the first use in a battle
    float reloadTime = 0; ///< seconds
    float duration = 0;   ///< seconds
    int lifetime = 0;
    std::string icon;
    std::string templateName; ///< of the item that a use places; empty for none
    std::vector<VehicleEffect> effects;

    // Of the placed item, metres and seconds.
    float radius = 0;
    float range = 0;
    float activationTime = 0;
    float activationRadius = 0;
    DamageCalcContext powerContext = DamageCalcContext::None;
    VehicleEffect::ModifierType powerModifier = VehicleEffect::ModifierType::Sum;
    VehicleEffect::ParameterType powerParameter = VehicleEffect::ParameterType::None;
    float powerValue = 0;

private:
    void ReadItem(const engine::Value::Table& item);

    bool isActiveNow = false;
    std::optional<double> firstAskedAt; ///< network time
};

/// What the player holds of one consumable.
class ConsumableProfileData {
public:
    /// None after logging what is missing.
    static std::shared_ptr<ConsumableProfileData> FromDictionary(const engine::Value& dictionary);

    int id = 0;
    int count = 0;
    int deathTime = 0; ///< clock seconds until which they stay usable
};

struct ConsumableInventoryCell {
    int consumableId;
    int amount;
};

} // namespace game
