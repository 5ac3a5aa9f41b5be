#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "engine/value/Enum.h"
#include "game/shop/bank/IPurchasableItem.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class IncomeFrameRow;
class ISpecialMarketOfferData;

/// One column of income on the page after a battle: the ordinary one, or that of a VIP with the offer to become one.
/// The column that did not apply is dimmed.
class AfterBattleIncomeFrame : public engine::Component, public IPurchasableItem {
public:
    ENUM_IN_CLASS(RowType, int, Experience = 0, Gold = 1, Silver = 2, Fuel = 3)
    struct Data {
        int val = 0;
        std::string spriteName;  ///< empty: the row keeps its own
        std::string explanation; ///< key of a text; empty: none
    };
    struct RowTemplate {
        RowType type = RowType::Experience;
        engine::Template<IncomeFrameRow> template_;

        BOOST_DESCRIBE_CLASS(RowTemplate, (), (type, template_), (), ())
    };
    /// Buys the offer in the store: the manager of the special offers.
    using Buyer = engine::Callback<IPurchasableItem&>;

    engine::Template<IncomeFrameRow> incomeFrameRow;
    bool useCustomRowTemplates = false; ///< one for each kind, with its own picture
    std::vector<RowTemplate> customRowTemplates;
    engine::Ref<engine::SceneObject> lblEarnedInBattle = engine::needed; ///< the title
    engine::Ref<engine::SceneObject> vipBaskground;
    engine::Ref<engine::SceneObject> dimmerBackground = engine::needed;
    engine::Ref<engine::SceneObject> columnWrapper = engine::needed;
    float interval = 60; ///< from row to row
    // The offer.
    engine::Ref<WaitingIndicatorBase> waitingIndicator;
    engine::Ref<engine::Ui2dTextMesh> lblOffsetTime, lblBenefit, lblBenefitText, lblValue, lblPrice, lblOldPrice;
    // What shows whether the column applies.
    engine::Ref<engine::Ui2dSprite> VipUi2dSprite;
    engine::Color EnableVipSpriteColor = engine::Colors::WHITE;
    engine::Color DisableVipSpriteColor = engine::Colors::WHITE;
    engine::Ref<engine::Ui2dTextMesh> TopLabelUi2dTextMesh;
    engine::Color EnableTopLabelColor = engine::Colors::WHITE;
    engine::Color DisableTopLabelColor = engine::Colors::WHITE;
    std::vector<engine::Ref<engine::SceneObject>> ObjectsForActiveOnly;

    /// From the last battle's result. Once.
    void Init(bool isVipFrame);
    bool NotEmpty() const { return !data.empty(); }

    void FillData(std::shared_ptr<ISpecialMarketOfferData> newOffer, Buyer newBuyer);
    /// Shows how long the offer still lasts.
    void UpdateTimer();
    void OnClickBuy() { buyer(*this); }
    WaitingIndicatorBase* WaitingIndicator() const override { return waitingIndicator.Get(); }
    std::string BrimvaleProductID() const override;

    BOOST_DESCRIBE_CLASS(AfterBattleIncomeFrame, (engine::Component),
                         (incomeFrameRow, useCustomRowTemplates, customRowTemplates, lblEarnedInBattle, vipBaskground,
                          dimmerBackground, columnWrapper, interval, waitingIndicator, lblOffsetTime, lblBenefit,
                          lblBenefitText, lblValue, lblPrice, lblOldPrice, VipUi2dSprite, EnableVipSpriteColor,
                          DisableVipSpriteColor, TopLabelUi2dTextMesh, EnableTopLabelColor, DisableTopLabelColor,
                          ObjectsForActiveOnly, OnClickBuy),
                         (), ())

private:
    IncomeFrameRow* TemplateOf(RowType type) const;
    void MakeRows();
    void Highlight(bool applies);

    std::map<RowType, Data> data;
    std::shared_ptr<ISpecialMarketOfferData> offer;
    Buyer buyer;
};

/// One kind of income: picture and amount.
class IncomeFrameRow : public engine::Component {
public:
    engine::Ref<engine::Ui2dSprite> sprite = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> incomeValue = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> explanation;

    void Init(const AfterBattleIncomeFrame::Data& data);

    BOOST_DESCRIBE_CLASS(IncomeFrameRow, (engine::Component), (sprite, incomeValue, explanation), (), ())
};

} // namespace game
