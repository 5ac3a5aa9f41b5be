#pragma once
#include <memory>
#include <optional>
#include <string>

#include "game/data/Price.h"
#include "game/data/ShopItemType.h"
#include "game/data/options/DiscountInfo.h"

namespace game {

class JsonPrefs;

/// What a shop needs to know of the things that it lists.
class IShopItemData {
public:
    virtual ~IShopItemData() = default;

    virtual int Id() const = 0;
    virtual ShopItemType Type() const = 0;
    virtual bool LockCondition() const = 0;
    virtual bool IsForVip() const = 0;
    virtual bool VipCondition() const = 0;
    virtual bool IsHidden() const = 0;
    virtual bool IsComingSoon() const = 0;
    virtual int AvailabilityLevel() const = 0;
    virtual bool IsAvailableByLevel() const = 0;
    virtual std::string Description() const = 0;
    virtual int Position() const = 0;
    virtual std::optional<Price> GetPrice() const = 0;
    virtual void SetDiscount(std::shared_ptr<DiscountInfo> discount) = 0;
    virtual bool HasActiveDiscount() const = 0;
    virtual std::optional<Price> DiscountedPrice() const = 0;
};

/// Base of the catalogue entries: vehicles, modules, camouflages, decals, consumable kits. Nothing but the discount
/// changes after it was read.
class EntityData : public IShopItemData {
public:
    explicit EntityData(const JsonPrefs& data);

    int Id() const final { return id; }
    bool LockCondition() const override; ///< the player's level is below
    bool IsForVip() const final { return isVip; }
    bool VipCondition() const final;
    bool IsHidden() const final { return isHidden; }
    bool IsComingSoon() const final { return isComingSoon; }
    int AvailabilityLevel() const final { return availabilityLevel; }
    bool IsAvailableByLevel() const final; ///< the player's level is strictly above
    std::string Description() const override { return {}; }
    int Position() const final { return position; }
    std::optional<Price> GetPrice() const override { return price; }

    void SetDiscount(std::shared_ptr<DiscountInfo> newDiscount) final { discount = std::move(newDiscount); }
    const std::shared_ptr<DiscountInfo>& Discount() const { return discount; }
    bool HasActiveDiscount() const final { return discount && discount->IsActive(); }
    int DiscountVal() const { return discount ? discount->Val() : 0; } ///< percent, active or not
    std::optional<Price> DiscountedPrice() const final;
    /// The current special market offer is that of the robot with id 21.
    static bool HasActiveSpecialOfferRobot();

private:
    int id;
    int position;
    bool isHidden;
    bool isVip;
    bool isComingSoon;
    int availabilityLevel;
    std::optional<Price> price;
    std::shared_ptr<DiscountInfo> discount;
};

} // namespace game
