/*
 * Makes the App's StorePurchasing sell from the game's own catalogue by giving it four functions:
 * they describe a product, name the customer, ask before a purchase and report it. The last two
 * finish later, through callbacks bound to the Http::Manager.
 */
#include "app/gathmor/TestStore.h"

#include "engine/ports/StorePurchasing.h"
#include "game/core/DecimalExtensions.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/HttpManager.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/ui/MessageBox.h"

namespace gathmor {

using namespace engine;
using namespace game;

namespace {

using Outcome = StorePurchasing::BackOffice::Outcome;

// False has two meanings: for an unknown id the product stays untouched, while for one that is
// listed but inactive the title and price have been filled in all the same.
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

/// An account is known by its number in its region.
std::string Customer() { return fmt::format("{}/{}", NameOf(Http::Manager::CurrentRegion()), *ProfileInfo::profileId); }

void Ask(const StoreProduct& /*product*/, const Callback<>& proceed) {
    // On this path, as after any answer but Yes, proceed is not called, so the purchase goes no
    // further.
    if (!*GameData::creditsTestPurchases)
        return MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("lblNoTestPurchases"));
    MessageBox::Show(MessageBox::Type::Question, Localizer::GetText("lblTestPurchase"),
                     With(&Http::Manager::Instance(), [proceed](MessageBox::Answer answer) {
                         if (answer == MessageBox::Answer::Yes) proceed();
                     }));
}

void Report(const StoreProduct& product, const std::function<void(Outcome)>& done) {
    const auto request = Http::Manager::CreateAwaitedRequest("/store/testPurchase");
    request->Form.Add("transactionId", product.transactionId);
    request->Form.Add("productId", product.id);
    if (product.shownAmount > 0) request->Form.Add("shown", std::to_string(product.shownAmount));
    Http::Manager* client = &Http::Manager::Instance();
    Http::Manager::StartAsyncRequest(
        request, With(client, [done] { done(Outcome::Accepted); }), With(client, [done](const Http::Response& reply) {
            // One error alone counts as the server's refusal. Every other failure becomes
            // Unreachable, so that trouble with the server is not mistaken for its decision.
            const bool isNo = reply.ServerError() == Http::Error::InternalInvalidParameters;
            done(isNo ? Outcome::Refused : Outcome::Unreachable);
        }));
}

} // namespace

void OpenTestStore() { StorePurchasing::Current().backOffice = {Describe, Customer, Ask, Report}; }

} // namespace gathmor
