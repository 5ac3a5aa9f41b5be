#include "app/gathmor/TestStore.h"

#include "engine/ports/StorePurchasing.h"
#include "game/core/DecimalExtensions.h"
#include "game/data/options/GameData.h"
#include "game/net/server/HttpManager.h"
#include "game/shop/BrimvaleProduct.h"

namespace gathmor {

using namespace engine;
using namespace game;

namespace {

using Outcome = StorePurchasing::BackOffice::Outcome;

bool Describe(StoreProduct& product) {
    const auto found = GameData::productCatalog->find(product.id);
    if (found == GameData::productCatalog->end()) return false;
    const BrimvaleProduct& listed = *found->second;
    product.localizedTitle = listed.Title;
    product.localizedPrice = listed.CostForPlayer;
    product.isoCurrencyCode = listed.Currency;
    product.localizedPriceString = DecimalExtensions::FormatCurrency(product.localizedPrice, listed.Currency);
    return listed.IsActive;
}

void Report(const StoreProduct& product, const std::function<void(Outcome)>& done) {
    const auto request = Http::Manager::CreateRequest("/store/testPurchase");
    request->Form.Add("transactionId", product.transactionId);
    request->Form.Add("productId", product.id);
    Http::Manager* client = &Http::Manager::Instance();
    Http::Manager::StartAsyncRequest(
        request, With(client, [done] { done(Outcome::Accepted); }), With(client, [done](const Http::Response& reply) {
            const bool isNo = reply.ServerError() == Http::Error::InternalInvalidParameters;
            done(isNo ? Outcome::Refused : Outcome::Unreachable);
        }));
}

} // namespace

void OpenTestStore() { StorePurchasing::Current().backOffice = {Describe, Report}; }

} // namespace gathmor
