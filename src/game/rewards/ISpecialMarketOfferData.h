#pragma once
#include <string>
#include <vector>

#include "engine/value/Enum.h"

namespace game {

ENUM(SpecialMarketOfferItemType, int, None = 0, Silver = 1, Gold = 2, Vip = 3, Vehicle = 4, Pattern = 5, Decal = 6)

struct SpecialMarketOfferItemData {
    SpecialMarketOfferItemType Type;
    int Param; ///< an amount, or a catalogue id
};

/// A special offer of the store, made for this player.
class ISpecialMarketOfferData {
public:
    virtual ~ISpecialMarketOfferData() = default;

    virtual std::string Name() const = 0;      ///< the server's own
    virtual std::string KeyName() const = 0;   ///< chooses its looks; one of `OfferKeyName`
    virtual double ActualPrice() const = 0;    ///< US dollars, where the store has no price
    virtual double OldPrice() const = 0;       ///< the same, crossed out
    virtual double Benefit() const = 0;        ///< percent that turns the store's price into the old price
    virtual std::string Currency() const = 0;  ///< ISO code of the old price
    virtual int Duration() const = 0;          ///< seconds left
    virtual std::string ProductID() const = 0; ///< of the store
    virtual const std::vector<SpecialMarketOfferItemData>& ItemsData() const = 0;
};

} // namespace game
