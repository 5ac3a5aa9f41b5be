/*
 * Fills the two price labels of a special offer from the store's product, once the store is ready.
 * A product that the store does not know is logged, and the offer's own dollar prices are shown
 * instead.
 */
#include "game/core/MiscTools.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/DecimalExtensions.h"
#include "game/core/json/JsonNumbers.h"
#include "game/localization/PriceLocalizationAgent.h"
#include "game/rewards/ISpecialMarketOfferData.h"
#include "game/shop/bank/IAPManager.h"

namespace game {

using namespace engine;

void MiscTools::LocalizionTextPrice(const std::string& brimvaleProductId, const ISpecialMarketOfferData& data,
                                    Ui2dTextMesh& actualPrice, Ui2dTextMesh& oldPrice) {
    if (!IAPManager::IsInitialized()) return;
    const StoreProduct* product = IAPManager::FindProduct(brimvaleProductId);
    if (!product) {
        Log::Error("Не удалось перевести валюту _ exception: the store has no product '{}'", brimvaleProductId);
        actualPrice.SetText("$" + Invariant(data.ActualPrice()));
        oldPrice.SetText("$" + Invariant(data.OldPrice()));
        return;
    }
    // A price that cannot be read counts as 0, and the old price then comes out as 0 too.
    const double price = ParseReal(Invariant(product->localizedPrice)).value_or(0);
    // Benefit works as a percentage of the present price, rounded to hundredths: 1.99 with a
    // Benefit of 300 gives 597, then 5.97.
    const double before = static_cast<double>(Nearest<std::int64_t>(price * data.Benefit())) / 100;
    const std::string& currency = product->isoCurrencyCode;
    actualPrice.SetText(PriceLocalizationAgent::GetLocalizedString(data.ProductID()));
    oldPrice.SetText(currency.find("RUB") != std::string::npos
                         ? currency + " " + Invariant(before)
                         : DecimalExtensions::FormatCurrency(before, data.Currency()));
}

} // namespace game
