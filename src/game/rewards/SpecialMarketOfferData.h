#pragma once
#include <memory>

#include "game/rewards/ISpecialMarketOfferData.h"

namespace game {

class BrimvaleProduct;
class JsonPrefs;

/// The special offer that the server made to this player.
class SpecialMarketOfferData : public ISpecialMarketOfferData {
public:
    /// None, with an error line, when the store does not know its product.
    static std::shared_ptr<SpecialMarketOfferData> Create(const JsonPrefs& prefs);
    SpecialMarketOfferData(const JsonPrefs& prefs, std::shared_ptr<BrimvaleProduct> product);

    std::string Name() const override { return name; }
    std::string KeyName() const override;
    std::string ProductID() const override;
    double Benefit() const override { return benefit; }
    std::string Currency() const override;
    double ActualPrice() const override;
    double OldPrice() const override;
    int Duration() const override;
    const std::vector<SpecialMarketOfferItemData>& ItemsData() const override { return items; }

private:
    std::string name;
    std::shared_ptr<BrimvaleProduct> product;
    int benefit;
    int endSecond; ///< of the game's clock
    std::vector<SpecialMarketOfferItemData> items;
};

} // namespace game
