#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/ports/StorePurchasing.h"
#include "engine/text/Date.h"
#include "game/core/scene/Singleton.h"
#include "game/shop/BrimvaleProduct.h"
#include "game/shop/bank/IPurchasableItem.h"

namespace game {

/// One completed purchase.
struct IAPPayment {
    explicit IAPPayment(const engine::StoreProduct& product);

    const engine::StoreProduct product;
    const std::string receipt;
    const engine::Date created; ///< local time
};

/// The game's own module of the store's set-up; it registers nothing.
struct BrimvalePurchasingModule {
    static constexpr const char* NAME = "Brimvale";
};

/// Buys in the device's store, one thing at a time. It credits nothing: the server does, with the reply to the save
/// that follows a purchase.
class IAPManager : public engine::Component,
                   public engine::IStoreListener,
                   public Singleton<IAPManager, SecondCopy::Replaces> {
public:
    static constexpr const char* KEY_TRANSACTION_ID = "TransactionID"; ///< in a receipt

    static bool IsInitialized() { return StoreController() != nullptr; }
    /// Null until the store has answered.
    static const engine::StoreController* StoreController();
    /// Null when the store can't be reached or does not have it.
    static const engine::StoreProduct* FindProduct(const std::string& id);
    /// After the customer has agreed. A refusal is only logged.
    static void BuyProductId(IPurchasableItem* item);
    static Store CurrentStore();

    /// Not before the battle tutorial is done.
    void InitializePurchasing();
    void OnPurchased(const IAPPayment& payment);

    engine::Event<> OnReady;
    engine::Event<const IAPPayment&> OnPurchasedEvent;
    engine::Event<const engine::StoreProduct&, engine::PurchaseFailureReason> OnPurchaseFailedEvent;
    bool IsEngineChannelSelected = false;

    void OnInitialized(std::shared_ptr<const engine::StoreController> controller) override;
    void OnInitializeFailed(engine::InitializationFailureReason reason) override;
    Processing ProcessPurchase(const engine::StoreProduct& product) override;
    void OnPurchaseFailed(const engine::StoreProduct& product, engine::PurchaseFailureReason reason) override;

    void OnCreated() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(IAPManager, (engine::Component), (), (), ())

private:
    struct RunningPurchase {
        std::string productId;
        engine::Ref<IPurchasableItem> item; ///< its scene may end first
    };

    static void Start(const engine::StoreProduct& product, const engine::Ref<IPurchasableItem>& item);
    static void EndPurchase(const std::string& productId);

    static inline engine::PerApp<std::optional<RunningPurchase>> purchaseInProgress;

    std::shared_ptr<const engine::StoreController> storeController;
};

} // namespace game
