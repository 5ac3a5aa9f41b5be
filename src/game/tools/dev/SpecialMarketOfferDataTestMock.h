#pragma once
#include <memory>

#include "game/rewards/ISpecialMarketOfferData.h"

namespace game {

struct SpecialMarketOfferItemDataTestMock {
    SpecialMarketOfferItemType type = SpecialMarketOfferItemType::None;
    int param = 0;

    BOOST_DESCRIBE_CLASS(SpecialMarketOfferItemDataTestMock, (), (type, param), (), ())
};

/// A special offer from an asset, for trying its page without the server.
class SpecialMarketOfferDataTestMock : public ISpecialMarketOfferData {
public:
    std::string Name() const override { return name; }
    std::string KeyName() const override;
    double ActualPrice() const override { return actualPrice; }
    double OldPrice() const override { return oldPrice; }
    double Benefit() const override { return benefit; }
    std::string Currency() const override { return currency; }
    int Duration() const override;
    std::string ProductID() const override { return productID; }
    const std::vector<SpecialMarketOfferItemData>& ItemsData() const override;

    bool IsActive() const { return isActive; }
    /// The offer runs for `durationSeconds` from now.
    void UpdateData();

    bool isActive = true;
    std::string name = "SpecialMarketOfferDataTestMock";
    double actualPrice = 9.99;
    double oldPrice = 29.99;
    std::string currency = "USD";
    double benefit = 300;
    int durationSeconds = 10800;
    std::string productID = "Brimval_test_id";
    std::vector<SpecialMarketOfferItemDataTestMock> itemsData;
    int durabilityDateInSeconds = 0; ///< its end, by the game's clock

    BOOST_DESCRIBE_CLASS(SpecialMarketOfferDataTestMock, (),
                         (isActive, name, actualPrice, oldPrice, currency, benefit, durationSeconds, productID,
                          itemsData, durabilityDateInSeconds),
                         (), ())

private:
    mutable std::vector<SpecialMarketOfferItemData> items;
};

/// Where a developer installs such an offer. The shipped game looks for none.
struct SpecialMarketOfferDataTestMockFinder {
    static void FindAndFill() {}
    static void SetSpecialMarketOfferData(std::shared_ptr<ISpecialMarketOfferData> data);
};

} // namespace game
