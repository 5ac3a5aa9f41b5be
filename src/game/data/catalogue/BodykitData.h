#pragma once
#include <vector>

#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/profile/PurchasedPattern.h"

namespace game {

/// What raises a vehicle's parameters, as fractions of their base values.
class IStatGainer {
public:
    virtual ~IStatGainer() = default;

    virtual float Damage() const = 0;
    virtual float RocketDamage() const = 0;
    virtual float Armor() const = 0;
    virtual float Speed() const = 0;
    virtual float ROF() const = 0;
    virtual float IRCMROF() const = 0;
};

/// Cosmetics that a player rents for one vehicle: they change its look and raise some parameters.
class BodykitData : public EntityData, public IStatGainer {
public:
    using VehicleParameter = VehicleInfo::VehicleParameter;

    explicit BodykitData(const JsonPrefs& data);

    ShopItemType Type() const override { return ShopItemType::None; }
    /// What is rented for the installed vehicle is never locked: it may come from a kit of the bank.
    bool LockCondition() const override { return EntityData::LockCondition() && !OwnedRecord(); }
    /// For the installed vehicle; 0 gold without one.
    std::optional<Price> GetPrice() const override { return GetPriceForCurrentVehicleGroup(); }
    Price GetPriceForCurrentVehicleGroup() const;
    Price DiscountedPriceWithCurrentVehicle() const { return *DiscountedPrice(); }
    /// The group counts from 1.
    Price GetPrice(int vehicleGroup) const { return GetPriceForGroup(vehicleGroup - 1); }
    /// The index counts from 0. Beyond the last listed group its price stays.
    Price GetPriceForGroup(int groupIndex) const;
    Price GetDiscountedPriceForGroup(int groupIndex) const;
    std::string IdString() const; ///< at least two digits

    float Damage() const override { return Gain(VehicleParameter::Damage); }
    float RocketDamage() const override { return Gain(VehicleParameter::RocketDamage); }
    float Armor() const override { return Gain(VehicleParameter::Armor); }
    float Speed() const override { return Gain(VehicleParameter::Speed); }
    float ROF() const override { return Gain(VehicleParameter::RoF); }
    float IRCMROF() const override { return Gain(VehicleParameter::IRCMRoF); }
    const VehicleInfo::Parameters& Gains() const { return gains; }
    /// One line for each gain.
    std::string GetBonusesText() const;

    double Lifetime() const { return lifetime; } ///< hours
    float LifetimeInSecondsFloat() const { return static_cast<float>(lifetime * 3600); }
    std::string FullLifetimeString() const;
    std::string LifetimeString() const; ///< its largest unit alone
    /// The share of its lifetime that is left on the installed vehicle; 0 when it is not owned there.
    float Progress() const;
    std::string RemainingLifetimeString() const;

private:
    float Gain(VehicleParameter parameter) const;
    std::shared_ptr<PurchasedPattern> OwnedRecord() const;

    double lifetime;
    std::vector<Price> pricesToGroups;
    VehicleInfo::Parameters gains;
};

/// A camouflage.
class PatternData : public BodykitData {
public:
    using BodykitData::BodykitData;
    ShopItemType Type() const override { return ShopItemType::Pattern; }
    std::shared_ptr<PurchasedPattern> ToPurchased() const {
        return std::make_shared<PurchasedPattern>(Id(), Lifetime());
    }
    bool IsForHalloween() const { return false; }
};

class DecalData : public BodykitData {
public:
    using BodykitData::BodykitData;
    ShopItemType Type() const override { return ShopItemType::Decal; }
    std::shared_ptr<PurchasedDecal> ToPurchased() const { return std::make_shared<PurchasedDecal>(Id(), Lifetime()); }
    bool IsForVictoryDay() const { return Id() == 11; }
};

} // namespace game
