// Purchases in the device's store, and fuel for gold.
#include "server/Endpoints.h"
#include "server/economy/FuelTank.h"
#include "server/economy/StorePurchases.h"

namespace server {

namespace {

/// What the stand-in of the store says in place of a real store's server. Nobody has paid, and any game can say it.
void NoteTestPurchase(Call& call) {
    constexpr std::size_t LONGEST_ID = 128;
    const std::string id = call.Field("transactionId");
    const auto shown = call.form.Find("shown") ? std::optional(static_cast<int>(call.Number("shown"))) : std::nullopt;
    if (!call.allowsTestPurchases || id.empty() || id.size() > LONGEST_ID ||
        !RecordPurchase(call, id, call.Field("productId"), shown)) {
        call.Fail(ServerError::InvalidParameters);
    }
}

} // namespace

std::vector<Endpoint> BankPurchaseEndpoints() {
    return {
        {"/store/testPurchase", {"transactionId", "productId"}, NoteTestPurchase},
        {"/shop/buyFullFuel", {}, FuelTank::BuyFull},
    };
}

} // namespace server
