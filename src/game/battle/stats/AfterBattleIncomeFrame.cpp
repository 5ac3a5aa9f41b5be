/*
 * Fills one income column on the page after a battle, and the offer shown with it. Init picks the
 * ordinary or the VIP amounts from the battle's result, keeps the positive ones in a map by kind,
 * and lets MakeRows create a row for each. Highlight then dims the column or lights it up. The
 * offer is separate: FillData stores it with its buyer, and UpdateTimer and the product id depend
 * on it.
 */
#include "game/battle/stats/AfterBattleIncomeFrame.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/stats/BattleReports.h"
#include "game/core/DT.h"
#include "game/core/MiscTools.h"
#include "game/core/time/Clock.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/BattleServer.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

using namespace engine;

// Neither the map nor earlier rows are cleared, so after a call that found amounts, another would
// lay a second set of rows over the first.
void AfterBattleIncomeFrame::Init(bool isVipFrame) {
    const Http::BattleResult& result = BattleServer::Instance().result;
    const int experience = isVipFrame ? result.experienceVIP : result.experienceBase;
    const int silver = isVipFrame ? result.silverVIP : result.silverBase;
    const auto add = [this](RowType type, int value, const char* spriteName) {
        // A kind without income gets no entry and so no row. Custom templates bring their own
        // picture, so the sprite name stays empty and the row leaves its sprite as it is.
        if (value > 0) data[type] = {value, useCustomRowTemplates ? "" : spriteName, {}};
    };
    add(RowType::Experience, experience, "Experience");
    // Gold and fuel are the same in both columns; only experience and silver depend on VIP.
    add(RowType::Gold, result.gold, "gold");
    add(RowType::Silver, silver, "silver");
    add(RowType::Fuel, result.fuel, "fuel");
    MakeRows();

    if (vipBaskground) vipBaskground->SetActive(isVipFrame);
    // The column is lit when its kind matches the way the battle was counted: the VIP column after
    // a VIP battle, the ordinary one otherwise.
    Highlight(isVipFrame == result.isBattleAsVip);
    lblEarnedInBattle->SetActive(NotEmpty());
    columnWrapper->SetActive(NotEmpty());
    // Of the two columns, only the one that matches the player's VIP status reports, so the
    // amounts are not counted twice.
    if (isVipFrame == ProfileInfo::IsPlayerVIP()) BattleReports::Income(silver, result.gold, experience);
}

IncomeFrameRow* AfterBattleIncomeFrame::TemplateOf(RowType type) const {
    if (!useCustomRowTemplates) return incomeFrameRow.Get();
    const auto found = std::ranges::find(customRowTemplates, type, &RowTemplate::type);
    // With several templates for one kind the first is used; with none the caller gets null and
    // has to skip the row.
    return found == customRowTemplates.end() ? nullptr : found->template_.Get();
}

void AfterBattleIncomeFrame::MakeRows() {
    Vector3 nextRowLocalPos{};
    // The map is sorted by RowType, so rows run from experience through gold and silver to fuel,
    // whatever the order of insertion.
    for (const auto& [type, income] : data) {
        IncomeFrameRow* original = TemplateOf(type);
        if (!original) {
            DT::LogError("AfterBattleIncomeFrame: no template for the row {0}", NameOf(type));
            continue;
        }
        IncomeFrameRow& row = Content::Instantiate(*original, columnWrapper.Get());
        row.Object().SetLocalPosition(nextRowLocalPos);
        row.Init(income);
        // Moves down only after a row was made, so missing kinds leave no gap. With an interval of
        // 60 and only experience and silver, the rows lie at 0 and -60.
        nextRowLocalPos.y -= interval;
    }
}

void AfterBattleIncomeFrame::Highlight(bool applies) {
    dimmerBackground->SetActive(!applies);
    if (VipUi2dSprite) VipUi2dSprite->color = applies ? EnableVipSpriteColor : DisableVipSpriteColor;
    if (TopLabelUi2dTextMesh) TopLabelUi2dTextMesh->color = applies ? EnableTopLabelColor : DisableTopLabelColor;
    MiscTools::SetObjectsActivity(ObjectsForActiveOnly, applies);
}

// The offer must not be null, and it is stored first because BrimvaleProductID, used for the
// price, reads it.
void AfterBattleIncomeFrame::FillData(std::shared_ptr<ISpecialMarketOfferData> newOffer, Buyer newBuyer) {
    offer = std::move(newOffer);
    buyer = std::move(newBuyer);
    MiscTools::LocalizionTextPrice(BrimvaleProductID(), *offer, *lblPrice, *lblOldPrice);
    lblBenefit->SetText(Invariant(offer->Benefit()) + "%");

    using Item = SpecialMarketOfferItemData;
    const std::vector<Item>& items = offer->ItemsData();
    // The length in days is shown only if the offer has exactly one VIP item. With none or
    // several, the price and percentage set above stay and the other two labels are left alone.
    if (std::ranges::count(items, SpecialMarketOfferItemType::Vip, &Item::Type) != 1) return;
    const int days = std::ranges::find(items, SpecialMarketOfferItemType::Vip, &Item::Type)->Param;
    lblValue->SetText(fmt::format("{} {}", days, Localizer::GetText("lblSMOTVipTimer")));
    lblBenefitText->SetText(Localizer::GetText("lblBenefit"));
}

void AfterBattleIncomeFrame::UpdateTimer() {
    // Does nothing until FillData has supplied an offer.
    if (offer) lblOffsetTime->SetText(game::Clock::GetTimerStringHMS(offer->Duration()));
}

std::string AfterBattleIncomeFrame::BrimvaleProductID() const { return offer ? offer->ProductID() : ""; }

void IncomeFrameRow::Init(const AfterBattleIncomeFrame::Data& data) {
    incomeValue->SetText(MiscTools::GetCultureSpecificFormatOfNumber(data.val));
    if (!data.spriteName.empty()) sprite->SetSprite(data.spriteName);
    if (!explanation) return;
    // Rows made by AfterBattleIncomeFrame have no explanation, so this hides the label and
    // whatever text the template had.
    explanation->Object().SetActive(!data.explanation.empty());
    if (!data.explanation.empty()) explanation->SetText(Localizer::GetText(data.explanation));
}

} // namespace game
