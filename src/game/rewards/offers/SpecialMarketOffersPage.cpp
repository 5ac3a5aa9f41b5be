/*
 * Draws one time-limited offer in the hangar and passes the player's wish to buy it to the
 * manager. FillData has to come first: it brings the offer, the manager and the kit that displays
 * the goods. Show then writes all the labels, a language change rewrites the translated ones, and
 * UpdateTimer moves the countdown.
 */
#include "game/rewards/offers/SpecialMarketOffersPage.h"

#include "engine/content/Content.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/rewards/offers/OfferLooks.h"
#include "game/rewards/offers/SMOKit.h"
#include "game/rewards/offers/SMOManager.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

using namespace engine;

void SpecialMarketOffersPage::Create() {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&SpecialMarketOffersPage::UpdateElements>(this));
}

WaitingIndicatorBase* SpecialMarketOffersPage::WaitingIndicator() const { return waitingIndicator.Get(); }

std::string SpecialMarketOffersPage::BrimvaleProductID() const { return data ? data->ProductID() : ""; }

void SpecialMarketOffersPage::FillData(std::shared_ptr<ISpecialMarketOfferData> offer, SMOKit& kitTemplate,
                                       SMOManager& owner) {
    data = std::move(offer);
    manager = &owner;
    kit = &Content::Instantiate(kitTemplate, parent.Get());
    kit->Object().SetLocalPosition(Vector3(0));
    // The parameter was moved from above, so the goods are read through the member.
    kit->Init(data->ItemsData());
}

void SpecialMarketOffersPage::Show() {
    // An offer that came while this hangar ran is shown by the next one; the way back may lead to one that is over.
    if (!data || data->Duration() < 1) return GUIPager::ToMainMenu();
    // Written here and not in UpdateElements, since a percentage needs no translation: a benefit
    // of 40 reads 40%.
    lblBenifit->SetText(Invariant(data->Benefit()) + "%");
    UpdateElements();
    DTDShortSender::ShowSpecialMarketOffersPage(data->Name());
}

void SpecialMarketOffersPage::UpdateElements() {
    // The language can change before FillData has run, when there is neither an offer nor a kit to
    // update.
    if (!data) return;
    const bool isRobot = OfferLooks::IsRobotOffer(data->KeyName());
    backgroundRobot->SetActive(isRobot);
    backgroundDefault->SetActive(!isRobot);
    lblHeader->SetText(OfferLooks::Header(data->KeyName()));
    lblBenefitText->SetText(Localizer::GetText("lblBenefit"));
    lblOfferEndsIn->SetText(Localizer::GetText("lblOfferEndsIn"));
    kit->UpdateElements();
    WritePrices();
}

void SpecialMarketOffersPage::WritePrices() {
    MiscTools::LocalizionTextPrice(data->ProductID(), *data, *lblPrice, *lblOldPrice);
}

void SpecialMarketOffersPage::UpdateTimer() {
    if (!data) return;
    lblOffsetTime->SetText(Clock::GetTimerStringHMS(data->Duration()));
    // The store may become ready after the page was drawn, so the prices are tried again at each
    // call until both labels have text.
    if (lblPrice->text.empty() || lblOldPrice->text.empty()) WritePrices();
}

void SpecialMarketOffersPage::OnClickBack() {
    // After a battle screen the way back is the main menu, not the previous page.
    HangarController::Instance()->PrevPageArmory == "AfterBattleScreen" ? GUIPager::ToMainMenu() : GUIPager::Back();
}

void SpecialMarketOffersPage::OnClickBuy() {
    // The page passes itself as the purchasable item, so the manager can ask it for the product id
    // and the waiting indicator.
    if (manager) manager->Buy(*this);
}

} // namespace game
