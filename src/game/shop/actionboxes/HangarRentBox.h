#pragma once
#include "game/shop/actionboxes/HangarBuyingBox.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ProgressBar;

/// Offers a body kit for rent. It grows with the lines that say for how long, and what the kit gives.
class HangarRentBox : public HangarBuyingBox, public IActionBox_BonusStatsLabel {
public:
    engine::Ui2dSprite* Bg() const override;
    void SetStatsText(const std::string& text) override;
    void ResizeBgByStatsLabel() override;
    void MoveVipIconByBg() override;

    engine::Ref<engine::Ui2dSprite> bg = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> outLine;
    engine::Ref<engine::Ui2dTextMesh> lblStatsText;
    float baseBgHeight = 100; ///< without any line
    float sprVipVerticalOffsetFromTopOfBg = 0;

    BOOST_DESCRIBE_CLASS(HangarRentBox, (HangarBuyingBox),
                         (bg, outLine, lblStatsText, baseBgHeight, sprVipVerticalOffsetFromTopOfBg), (), ())
};

/// The same with the price before the discount.
class HangarSaleRentBox : public HangarRentBox, public IActionBox_OldPrice {
public:
    void SetOldPrice(const Price& price) override;

    engine::Ref<PriceRenderer> oldPriceRenderer;

    BOOST_DESCRIBE_CLASS(HangarSaleRentBox, (HangarRentBox), (oldPriceRenderer), (), ())
};

/// A rent that runs: the time left in place of a price.
class HangarRentingBox : public HangarRentBox, public IActionBox_Progress {
public:
    void SetPrice(const Price& /*price*/) override {}
    void SetProgressVal(float val) override;
    void SetRemainingTimeText(const std::string& text) override;

    engine::Ref<ProgressBar> progressBar;
    engine::Ref<engine::Ui2dTextMesh> lblRemainingTime;

    BOOST_DESCRIBE_CLASS(HangarRentingBox, (HangarRentBox), (progressBar, lblRemainingTime), (), ())
};

} // namespace game
