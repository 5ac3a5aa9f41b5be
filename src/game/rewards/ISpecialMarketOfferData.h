#pragma once
#include <string>

namespace game {

/// A special offer of the store, made for this player.
class ISpecialMarketOfferData {
public:
    virtual ~ISpecialMarketOfferData() = default;

    virtual std::string KeyName() const = 0;   ///< "Robot21", "Robot21GreatOffer"
    virtual std::string ProductID() const = 0; ///< of the store
    virtual double Benefit() const = 0;        ///< percent that turns the store's price into the old price shown
    virtual std::string Currency() const = 0;  ///< ISO code of the old price
    virtual double ActualPrice() const = 0;    ///< US dollars, where the store has no price
    virtual double OldPrice() const = 0;
};

} // namespace game
