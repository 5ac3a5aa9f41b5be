#pragma once
#include <cstdint>
#include <memory>
#include <string>

#include "engine/value/Enum.h"
#include "engine/value/OrderedMap.h"
#include "engine/value/Value.h"
#include "game/core/time/Clock.h"

/// Starter packs that the bank offers to new players for a time.
namespace game::BankKits {

/// Groups of kits in the profile.
ENUM(Type, int, Newbie = 0)
/// Parts of a vehicle kit.
ENUM(Content, int, Vehicle = 0, Decal = 1, Pattern = 2)

class NewbieKit {
public:
    NewbieKit(std::string id, const engine::Value& dictionary);
    virtual ~NewbieKit() = default;

    std::string TemplateName() const; ///< "vip_kit"
    std::string TemplatePath() const; ///< of its card, among the built-in resources
    std::string Page() const { return TemplateName() + "_details"; }

    std::string ID; ///< of the store product
    bool NeedToShow;
    UnixSecond AvailableFrom;
    UnixSecond AvailableTo; ///< over at this one
};

class VIPKit : public NewbieKit {
public:
    using NewbieKit::NewbieKit;
};

class GoldKit : public NewbieKit {
public:
    GoldKit(std::string id, const engine::Value& dictionary);

    int DisplayedAmount; ///< gold
    int DailyReward;     ///< gold a day
    int Duration;
};

class VehicleKit : public NewbieKit {
public:
    VehicleKit(std::string id, const engine::Value& dictionary);

    engine::OrderedMap<BankKits::Content, int> Content; ///< catalogue ids
};

struct Factory {
    /// None for an unknown product and for a kit that lacks something.
    static std::shared_ptr<NewbieKit> Get(const std::string& id, const engine::Value& dictionary);
};

} // namespace game::BankKits
