/*
 * Presents one promoted game with its icon, its name and the reward for it, and reports clicks to
 * whoever subscribed. SetGame stores the offer and draws it; a language change draws the texts
 * again from that stored copy.
 */
#include "game/rewards/promotion/GameOfferButton.h"

#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"
#include "game/localization/Localizer.h"
#include "game/rewards/GameOffer.h"
#include "game/ui/panels/RightPanel.h"
#include "game/ui/prices/MoneyIcon.h"

namespace game {

using namespace engine;

void GameOfferButton::OnCreated() {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&GameOfferButton::UpdateElements>(this));
}

void GameOfferButton::SetGame(const GameOffer& offer) {
    gameOffer = offer;
    iconUp->SetSprite(offer.id);
    // The pressed icon is optional, unlike the normal one.
    if (iconDown) iconDown->SetSprite(offer.id);
    UpdateElements();
}

void GameOfferButton::UpdateElements() {
    const auto markup = [](const Color& color) { return HelpTools::ToUi2dColorFormatString(color, "^C"); };
    lblGameName->SetText(Localizer::GetText("lblBrimvaleGameOfferName", markup(gameNameTextColor),
                                            markup(gameNameColor), gameOffer.displayName));
    const Price& award = gameOffer.award;
    // An award below 1 hides the whole reward line, and its label and icon are left untouched.
    rewardLine->SetActive(award.value >= 1);
    if (award.value < 1) return;
    // Without inline styling the colour codes would appear as plain characters, so empty strings
    // take their place.
    const bool isStyled = lblReward->inlineStyling;
    lblReward->SetText(Localizer::GetText("lblBrimvaleGameOfferReward", isStyled ? markup(awardTextColor) : "",
                                          isStyled ? markup(award.MoneySpecificColor()) : "", award.LocalizedValue()));
    moneyIcon->SetIsGold(award.currency == PriceCurrency::Gold);
}

void GameOfferButton::OnClicked() {
    // Passes the button itself, so one handler can serve many buttons and read the offer from the
    // one clicked.
    if (!RightPanel::IsSwiping()) Clicked.Raise(*this);
}

} // namespace game
