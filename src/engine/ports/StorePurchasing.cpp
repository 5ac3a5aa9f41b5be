/*
 * Takes a purchase from the store through the back office to the game's listener. A payment is
 * written to Prefs as soon as the store answers and leaves them when it is refused, processed or
 * confirmed, so that an interrupted delivery is made again. Initialize has to succeed before there
 * is a listener; until then failures are collected. ChannelStore separately hands the answers of
 * its own port to a login listener.
 */
#include "engine/ports/StorePurchasing.h"

#include <random>

#include "engine/core/App.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

/// Not from the App's random streams: those repeat from run to run.
std::string NewTransactionId() {
    std::random_device source;
    // Each number is padded to eight hex digits, 255 to 000000ff, which makes 24 characters in
    // all.
    return fmt::format("{:08x}{:08x}{:08x}", source(), source(), source());
}

} // namespace

const StoreProduct* StoreController::WithID(std::string_view id) const {
    const auto found = std::ranges::find(products, id, &StoreProduct::id);
    return found == products.end() ? nullptr : &*found;
}

StorePurchasing& StorePurchasing::Current() { return App::Current().Use<StorePurchasing>(); }

void StorePurchasing::Initialize(const Ref<IStoreListener>& listener, const StoreConfiguration& configuration) {
    Value::Table products;
    for (const StoreConfiguration::Product& product : configuration.products) {
        Value::Table entry{{"type", product.type}};
        if (product.storeIds) {
            Value::Table& ids = entry["storeIds"].EditTable();
            for (const auto& [store, id] : *product.storeIds) ids[store] = id;
        }
        products[product.id] = entry;
    }
    Value::Table arguments{{"modules", Value::List(configuration.modules.begin(), configuration.modules.end())},
                           {"fetchPayload", configuration.fetchReceiptPayloadOnPurchase},
                           {"products", products}};
    Ports::Ask(PORT, "Initialize", std::move(arguments), {}, [listener, configuration](const PortAnswer& answer) {
        if (!listener) return;
        if (!answer.error.empty()) {
            // A script has to give the name of an InitializationFailureReason as its error, since
            // `value` throws when there is none.
            return listener->OnInitializeFailed(ParseEnum<InitializationFailureReason>(answer.error).value());
        }
        // Set first, because Open calls the listener.
        Current().listener = listener;
        Current().Open(configuration);
    });
}

void StorePurchasing::Open(const StoreConfiguration& configuration) {
    const auto controller = std::make_shared<StoreController>();
    for (const StoreConfiguration::Product& wanted : configuration.products) {
        StoreProduct product{wanted.id, wanted.id};
        // Only an id for the current `appStore` replaces the general one.
        if (wanted.storeIds && wanted.storeIds->contains(appStore)) {
            product.storeSpecificId = wanted.storeIds->at(appStore);
        }
        product.availableToPurchase = backOffice.describe && backOffice.describe(product);
        controller->products.push_back(std::move(product));
    }
    // The listener gets the controller before it hears of earlier failures and owed purchases.
    listener->OnInitialized(controller);

    // The exchange empties the list before the loop, so that each failure is told once.
    for (const auto& [product, reason] : std::exchange(untoldFailures, {})) Fail(product, reason);
    for (const StoreProduct& product : Owed(*controller)) Deliver(product);
}

std::vector<StoreProduct> StorePurchasing::Owed(const StoreController& listed) const {
    std::vector<StoreProduct> owed;
    for (const auto& [transactionId, payment] : Pending()) {
        const std::string& customer = payment["customer"].AsText();
        // A payment without a customer belongs to whoever plays; one by another customer is passed
        // over and stays pending until he is back.
        if (!customer.empty() && customer != Customer()) continue;
        const std::string& id = payment.IsText() ? payment.AsText() : payment["product"].AsText();
        // A product that is no longer listed is still owed, with little more than its id.
        const StoreProduct* known = listed.WithID(id);
        StoreProduct& product = owed.emplace_back(known ? *known : StoreProduct{id, id});
        // The amount shown at the purchase counts, not the one shown today.
        product.shownAmount = payment["shownAmount"].AsInt();
        product.transactionId = transactionId;
        product.receipt = WriteJson(Value::Table{{"Store", "StandIn"}, {"TransactionID", transactionId}});
    }
    return owed;
}

void StorePurchasing::AskCustomer(const StoreProduct& product, const Callback<>& proceed) {
    // Without an `ask` the purchase goes on at once.
    const auto& ask = Current().backOffice.ask;
    ask ? ask(product, proceed) : proceed();
}

bool StorePurchasing::DeliverOwed(const StoreProduct& product) {
    const std::vector<StoreProduct> owed = Owed(StoreController{{product}});
    // Takes the first payment for this product; a second one waits for another call.
    const auto found = std::ranges::find(owed, product.id, &StoreProduct::id);
    if (found == owed.end()) return false;
    Deliver(*found);
    return true;
}

void StorePurchasing::InitiatePurchase(const StoreProduct& product) {
    // What is paid for and was never confirmed is delivered again, not sold again.
    if (Current().DeliverOwed(product)) return;
    // Fixed when the purchase starts, so the payment stays with this customer even if another logs
    // in before the answer.
    const Value payment =
        Value::Table{{"product", product.id}, {"customer", Current().Customer()}, {"shownAmount", product.shownAmount}};
    Ports::Ask(PORT, "Purchase", {{"product", product.storeSpecificId}}, NewTransactionId(),
               [product, payment](const PortAnswer& answer) {
                   if (!answer.error.empty()) {
                       const auto reason = ParseEnum<PurchaseFailureReason>(answer.error);
                       return Current().Fail(product, reason.value_or(PurchaseFailureReason::Unknown));
                   }
                   // Saved before the delivery: if the game ends in between, the next Open finds
                   // the payment and delivers it.
                   SetPending(answer.result.AsText(), payment);
                   const bool isHis = Current().DeliverOwed(product); // else another one has logged in since
                   if (!isHis) Current().Fail(product, PurchaseFailureReason::Unknown);
               });
}

void StorePurchasing::Deliver(const StoreProduct& product) {
    backOffice.report(product, [this, product](BackOffice::Outcome outcome) {
        if (outcome == BackOffice::Outcome::Refused) {
            SetPending(product.transactionId, {}); // never confirmed: the store gives the money back
            Fail(product, PurchaseFailureReason::ProductUnavailable);
        } else if (outcome == BackOffice::Outcome::Unreachable) {
            // The payment stays pending, so a later Open or purchase of the product delivers it
            // again.
            Fail(product, PurchaseFailureReason::ExistingPurchasePending);
        } else if (listener && listener->ProcessPurchase(product) == IStoreListener::Processing::Complete) {
            // Any other result of ProcessPurchase leaves the payment pending until
            // ConfirmPendingPurchase.
            SetPending(product.transactionId, {});
        }
    });
}

void StorePurchasing::Fail(const StoreProduct& product, PurchaseFailureReason reason) {
    if (listener) {
        listener->OnPurchaseFailed(product, reason);
    } else {
        // Kept until Open has a listener to tell.
        untoldFailures.emplace_back(product, reason);
    }
}

void StorePurchasing::ConfirmPendingPurchase(const StoreProduct& product) {
    Ports::Tell(PORT, "Confirm", {{"product", product.storeSpecificId}});
    // Needs the product as it was delivered, since its transaction id finds the payment.
    SetPending(product.transactionId, {});
}

Value::Table StorePurchasing::Pending() { return ReadJson(Prefs::Text(PENDING_KEY, "{}")).value.AsTable(); }

void StorePurchasing::SetPending(const std::string& transactionId, const Value& payment) {
    // The table in Prefs is read, changed and written back as a whole; an empty payment removes
    // the entry.
    Value::Table pending = Pending();
    if (payment.IsNone()) {
        pending.erase(transactionId);
    } else {
        pending[transactionId] = payment;
    }
    Prefs::SetText(PENDING_KEY, WriteJson(pending));
    Prefs::Flush();
}

void ChannelStore::Initialize(Value::Table appInfo, const std::shared_ptr<ILoginListener>& listener) {
    // The lambda shares the listener and so keeps it alive until the answer arrives; it must not
    // be null.
    Ports::Ask(PORT, "Initialize", std::move(appInfo), {}, [listener](const PortAnswer& answer) {
        answer.error.empty() ? listener->OnInitialized() : listener->OnInitializeFailed(answer.error);
    });
}

void ChannelStore::Login(const std::shared_ptr<ILoginListener>& listener) {
    Ports::Ask(PORT, "Login", {}, {}, [listener](const PortAnswer& answer) {
        answer.error.empty() ? listener->OnLogin(answer.result) : listener->OnLoginFailed(answer.error);
    });
}

} // namespace engine
