#pragma once

#include <memory>

#include "engine/core/Component.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ISpecialMarketOfferData;

/// The small notice of the special market offer, which leads to its page.
class NotifSpecialMarket : public engine::Component {
public:
    void FillData(std::shared_ptr<ISpecialMarketOfferData> offer);
    void UpdateElements();
    void UpdateTimer();
    void OnClick();
    void NotifEndHandler();

    engine::Ref<engine::Ui2dSprite> background = engine::needed; ///< shows the offer's picture
    engine::Ref<engine::Ui2dTextMesh> lblHeader = engine::needed, lblOffsetTime = engine::needed,
                                      lblBenifit = engine::needed, lblBenefitText = engine::needed;

    BOOST_DESCRIBE_CLASS(NotifSpecialMarket, (engine::Component),
                         (background, lblHeader, lblOffsetTime, lblBenifit, lblBenefitText, OnClick), (), ())

private:
    void SetupSpriteOfType();

    std::shared_ptr<ISpecialMarketOfferData> data;
};

} // namespace game
