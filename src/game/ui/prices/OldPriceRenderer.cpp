/*
 * Shows a former price as text, with an optional coin and an optional crossing line whose width
 * follows the text. Setting a price goes through the text setter, so the line is stretched on
 * either path, and a language change measures the current text again.
 */
#include "game/ui/prices/OldPriceRenderer.h"

#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void OldPriceRenderer::OnCreated() {
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&OldPriceRenderer::OnLanguageChange>(this));
}

void OldPriceRenderer::SetOldPrice(const Price& price) {
    oldPrice = price;
    SetOldPriceAmount(price.LocalizedValue());
    MiscTools::SetMoneySpecificColorIfCan(oldPriceAmount.Get(), price);
    if (sprRedLine && colorizeCrossedLineAsMoneyLabel) {
        // Red, green and blue come from the currency, while the line keeps its own alpha.
        sprRedLine->color = Color(glm::vec3(price.MoneySpecificColor()), sprRedLine->color.a);
    }
    if (oldCurrencyCoins) oldCurrencyCoins->SetSprite(price.SpriteName());
}

const std::string& OldPriceRenderer::OldPriceAmount() const { return oldPriceAmount->text; }

void OldPriceRenderer::SetOldPriceAmount(const std::string& text) {
    oldPriceAmount->SetText(text);
    StretchLine(text);
}

void OldPriceRenderer::StretchLine(const std::string& text) {
    constexpr float BEYOND_THE_TEXT = 40;
    // The margin is added once to the whole width: a text estimated at 100 gets a line of 140.
    if (sprRedLine) sprRedLine->dimensions.x = oldPriceAmount->EstimateBounds(text).Size().x + BEYOND_THE_TEXT;
}

void OldPriceRenderer::OnLanguageChange() { StretchLine(oldPriceAmount->text); }

void OldPriceRenderer::SetActive(bool activate) { MiscTools::SetObjectsActivity(activate, {wrapper}); }

} // namespace game
