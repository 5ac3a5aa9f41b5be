/*
 * Finds what to print as a product's price. The store's own text comes first, if the current font
 * can print it; otherwise the text is built from currency code and number. The catalogue's price
 * is made ready beforehand, so that it can be returned when the store has nothing or throws.
 */
#include "game/localization/PriceLocalizationAgent.h"

#include "engine/core/Log.h"
#include "engine/text/Utf8.h"
#include "engine/ui2d/Ui2dFont.h"
#include "game/core/DecimalExtensions.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/shop/bank/IAPManager.h"

namespace game {

using namespace engine;

std::string PriceLocalizationAgent::GetLocalizedString(const std::string& itemId) {
    const auto product = GameData::productCatalog->find(itemId);
    std::string fallback =
        product == GameData::productCatalog->end()
            ? std::string()
            : DecimalExtensions::FormatCurrency(Decimal(product->second->CostForPlayer), product->second->Currency);
    try {
        const StoreProduct* sold = IAPManager::FindProduct(itemId);
        // A product the store lists without a price text counts as one it doesn't know.
        if (!sold || sold->localizedPriceString.empty()) return fallback;
        // Written without regard to the player's culture, or a decimal comma would defeat the
        // comparison with "0.01".
        const std::string price = Invariant(sold->localizedPrice);
        // This store's own text serves only where it tells no real price.
        const bool isTextUsed = !GameData::IsGame(Game::XiaomiBuild) || price == "0" || price == "0.01";
        if (isTextUsed && IsAllCharsInFont(sold->localizedPriceString)) return sold->localizedPriceString;
        // "EUR" and 4.99 give "EUR 4.99" where the culture writes a decimal point.
        return sold->isoCurrencyCode + " " + Culture::Current().Number(sold->localizedPrice, 2);
    } catch (const std::exception& exception) {
        Log::Error("PriceLocalizationAgent.GetLocalizedString exception: {}", exception.what());
        return fallback;
    }
}

bool PriceLocalizationAgent::IsAllCharsInFont(std::string_view str) {
    const Asset<Ui2dFont>& font = Localizer::CurrentFontData();
    return !font || std::ranges::all_of(Characters(str),
                                        [&](const Character& character) { return font->HasCharacter(character.code); });
}

} // namespace game
