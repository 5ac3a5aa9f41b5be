#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Service.h"
#include "engine/ports/Ports.h"
#include "engine/text/Decimal.h"
#include "engine/value/Enum.h"

namespace engine {

/// A product as the device's store sells it here.
struct StoreProduct {
    std::string id{};
    std::string storeSpecificId{};
    bool availableToPurchase = false;
    std::string localizedTitle{};
    std::string localizedPriceString{}; ///< "4,99 €"
    Decimal localizedPrice = 0;
    std::string isoCurrencyCode{};
    int shownAmount = 0; ///< what the game's page promised when the customer bought it; 0 when that is no number
    std::string transactionId{}; ///< of the purchase that is being delivered
    std::string receipt{};       ///< its proof: never to be logged or passed on
};

/// What the store has said about the game's products.
struct StoreController {
    /// Null when the store does not know it.
    const StoreProduct* WithID(std::string_view id) const;

    std::vector<StoreProduct> products;
};

ENUM(InitializationFailureReason, int, PurchasingUnavailable, NoProductsAvailable, AppNotKnown)
ENUM(PurchaseFailureReason, int, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid,
     UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown)

class IStoreListener {
public:
    /// A pending purchase comes again at each initialisation until it is confirmed.
    enum class Processing { Complete, Pending };

    virtual ~IStoreListener() = default;
    virtual void OnInitialized(std::shared_ptr<const StoreController> controller) = 0;
    virtual void OnInitializeFailed(InitializationFailureReason reason) = 0;
    virtual Processing ProcessPurchase(const StoreProduct& product) = 0;
    virtual void OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) = 0;
};

/// What a game brings to the store's set-up.
struct StoreConfiguration {
    struct Product {
        std::string id;
        std::string type;
        std::optional<std::map<std::string, std::string>> storeIds{}; ///< by the name of the store
    };

    std::vector<std::string> modules;
    std::vector<Product> products;
    bool fetchReceiptPayloadOnPurchase = false; ///< in the channel store
};

/// Stands in for the device's store, and takes no money. An error in a script is the name of the failure's reason.
class StorePurchasing : public Service {
public:
    static constexpr const char* PORT = "Store";
    static constexpr const char* STANDARD_MODULE = "Standard";

    /// What a real store has on its own servers.
    struct BackOffice {
        enum class Outcome { Accepted, Refused, Unreachable };
        /// Fills in title and price; false for what is not on sale.
        std::function<bool(StoreProduct&)> describe;
        /// Who buys: what he has paid for reaches nobody else.
        std::function<std::string()> customer;
        /// Asks him, and calls `proceed` if he wants to buy. Without it he is not asked.
        std::function<void(const StoreProduct&, const Callback<>& proceed)> ask;
        /// Tells the game's server of a purchase, perhaps more than once.
        std::function<void(const StoreProduct&, std::function<void(Outcome)>)> report;
    };

    // Of the current App.
    static StorePurchasing& Current();
    /// What happens while no listener lives waits for the next one.
    static void Initialize(const Ref<IStoreListener>& listener, const StoreConfiguration& configuration);
    /// To be called before each purchase, which is to be made in `proceed`.
    static void AskCustomer(const StoreProduct& product, const Callback<>& proceed);
    static void InitiatePurchase(const StoreProduct& product);
    static void ConfirmPendingPurchase(const StoreProduct& product);
    /// What is paid for and not confirmed yet, by transaction: {"product", "customer", "shownAmount"}. An entry of an
    /// earlier version is the product's id alone; it belongs to whoever plays.
    static Value::Table Pending();

    BackOffice backOffice; ///< without one nothing is on sale
    std::string appStore = "GooglePlay";
    std::vector<StoreConfiguration::Product> defaultCatalog;

private:
    static constexpr const char* PENDING_KEY = "StorePendingPurchases";

    void Open(const StoreConfiguration& configuration);
    std::string Customer() const { return backOffice.customer ? backOffice.customer() : ""; }
    /// Those of the customer, by transaction, as `listed` knows their products.
    std::vector<StoreProduct> Owed(const StoreController& listed) const;
    void Deliver(const StoreProduct& product);
    /// False when the customer has not paid for it.
    bool DeliverOwed(const StoreProduct& product);
    void Fail(const StoreProduct& product, PurchaseFailureReason reason);
    static void SetPending(const std::string& transactionId, const Value& payment); ///< none: no longer

    Ref<IStoreListener> listener; ///< once it was told that the store is ready
    std::vector<std::pair<StoreProduct, PurchaseFailureReason>> untoldFailures;
};

/// The store of one distribution channel, which wants a login before anything is sold.
struct ChannelStore {
    static constexpr const char* PORT = "ChannelStore";

    class ILoginListener {
    public:
        virtual ~ILoginListener() = default;
        virtual void OnInitialized() = 0;
        virtual void OnInitializeFailed(const std::string& message) = 0;
        virtual void OnLogin(const Value& userInfo) = 0;
        virtual void OnLoginFailed(const std::string& message) = 0;
    };

    static void Initialize(Value::Table appInfo, const std::shared_ptr<ILoginListener>& listener);
    static void Login(const std::shared_ptr<ILoginListener>& listener);
};

} // namespace engine
