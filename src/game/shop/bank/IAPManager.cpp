// The game's side of a purchase in the bank. When it is cut off, nothing is lost: the store keeps what is paid and
// delivers it again (StorePurchasing.cpp), and the server credits it once (StorePurchases.cpp).
#include "game/shop/bank/IAPManager.h"

#include "engine/core/DeviceClock.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/ports/OfferWall.h"
#include "engine/text/Digest.h"
#include "engine/value/Json.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonNumbers.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/localization/Localizer.h"
#include "game/net/server/Deployment.h"
#include "game/services/analytics/AppsFlyerImpl.h"
#include "game/services/analytics/DTDHelpTools.h"
#include "game/services/analytics/GoogleAnalyticsWrapper.h"
#include "game/shop/bank/EngineChannelLoginHandler.h"
#include "game/ui/MessageBox.h"
#include "game/ui/indicators/WaitingIndicatorBase.h"

namespace game {

using namespace engine;

namespace {

std::vector<StoreConfiguration::Product> CatalogueForStore(Store store) {
    std::vector<StoreConfiguration::Product> products;
    for (const auto& [id, product] : *GameData::productCatalog) {
        auto& entry = products.emplace_back(StoreConfiguration::Product{id, NameOf(product->IAPProductType)});
        if (product->Aliases.empty()) continue;
        // A product without aliases leaves storeIds unset. One with aliases gets a map, which
        // stays empty when none of them is for this store, so the two cases remain distinct.
        auto& storeIds = entry.storeIds.emplace();
        if (product->Aliases.contains(store)) storeIds[NameOf(store)] = product->Aliases.at(store);
    }
    return products;
}

// An id that the catalogue does not have counts as no VIP.
bool IsVipAccount(const std::string& productId) {
    const auto entry = GameData::productCatalog->find(productId);
    return entry != GameData::productCatalog->end() && entry->second->Type == BrimvaleProduct::ProductType::Vip;
}

void ReportPayment(const IAPPayment& payment) {
    const StoreProduct& product = payment.product;
    const std::string& currency = product.isoCurrencyCode;
    const std::string priceText = Invariant(product.localizedPrice);
    // The number is read back from the invariant text, so the services that take a number and the
    // one that takes text get the same price; text that can't be read counts as 0.
    const double price = ParseReal(priceText).value_or(0);
    OfferWall::TrackPurchase(product.id, currency, price);
    AppsFlyerImpl::TrackRichEvent(
        "af_purchase",
        {{"af_revenue", priceText}, {"af_currency", currency}, {"af_quantity", "1"}, {"af_content_id", product.id}});
    const Value named = ReadJson(payment.receipt).value[IAPManager::KEY_TRANSACTION_ID];
    // A receipt without a transaction id skips the payment report below, and the last report uses
    // the receipt's SHA-256 instead, which is the same each time for the same receipt.
    const std::optional<std::string> transaction = named.IsNone() ? std::nullopt : ToText(named);
    if (transaction) DTDHelpTools::RealPayment(*transaction, static_cast<float>(price), product.id, currency);
    // The receipt is the proof of the purchase, and stays on the device.
    GoogleAnalyticsWrapper::LogItem(
        {transaction.value_or(Sha256Hex(payment.receipt)), product.localizedTitle, product.id, "", currency, price, 1});
}

} // namespace

// The local offset is added to the UTC seconds so that the date's fields read as local time: 12:00
// UTC with an offset of 7200 seconds becomes 14:00.
IAPPayment::IAPPayment(const StoreProduct& product)
    : product(product),
      receipt(product.receipt),
      created(Date::FromUnix(DeviceClock::Utc().UnixSeconds() + DeviceClock::LocalOffset(DeviceClock::Utc()))) {}

// The instance is checked first, so static callers may ask before the manager exists or after it
// is gone.
const engine::StoreController* IAPManager::StoreController() {
    return HasInstance() ? Instance()->storeController.get() : nullptr;
}

const StoreProduct* IAPManager::FindProduct(const std::string& id) {
    return IsInitialized() ? StoreController()->WithID(id) : nullptr;
}

Store IAPManager::CurrentStore() { return GameData::IsGame(Game::AmazonBuild) ? Store::AmazonApps : Store::GooglePlay; }

void IAPManager::OnCreated() {
    ClaimInstance();
    // If the server data is still to come, purchasing does not start here and InitializePurchasing
    // has to be called later.
    if (*GameData::ServerDataReceived) InitializePurchasing();
}

void IAPManager::InitializePurchasing() {
    // A call before the tutorial is done has no effect and is not remembered: it must be repeated
    // afterwards. Once a controller is held, further calls do nothing.
    if (IsInitialized() || !ProfileInfo::IsBattleTutorialCompleted()) return;
    const StorePurchasing& store = StorePurchasing::Current();
    IsEngineChannelSelected = Device::Facts().platform == "Android" && store.appStore == "Xiaomi";
    const StoreConfiguration configuration{
        .modules = {BrimvalePurchasingModule::NAME, StorePurchasing::STANDARD_MODULE},
        .products = GameData::IsGame(Game::XiaomiBuild) ? store.defaultCatalog : CatalogueForStore(CurrentStore()),
        .fetchReceiptPayloadOnPurchase = true,
    };
    // The ordinary path ends here. With the channel store the same initialization waits until the
    // login has succeeded.
    if (!IsEngineChannelSelected) return StorePurchasing::Initialize(this, configuration);

    const auto engineChannelLoginHandler = std::make_shared<EngineChannelLoginHandler>();
    // The configuration is captured by copy because the login answers after this function has
    // returned and its local is gone.
    engineChannelLoginHandler->initializeIAP =
        With(this, [this, configuration] { StorePurchasing::Initialize(this, configuration); });
    ChannelStore::Initialize({{"appId", Deployment::ServiceSetting("channelStoreAppId")}, {"debug", true}},
                             engineChannelLoginHandler);
}

void IAPManager::OnInitialized(std::shared_ptr<const engine::StoreController> controller) {
    Log::Info("OnInitialized: PASS");
    // Stored before the event is raised, so that listeners to OnReady already find IsInitialized
    // true and can look up products.
    storeController = std::move(controller);
    OnReady.Raise();
}

void IAPManager::OnInitializeFailed(InitializationFailureReason reason) {
    Log::Error("OnInitializeFailed InitializationFailureReason: {}", NameOf(reason));
}

// Only checks and asks; the purchase itself begins in Start once the customer agrees. A null item
// gets an empty id and no product, and ends in the refusal for a product that is not found.
void IAPManager::BuyProductId(IPurchasableItem* item) {
    const std::string id = item ? item->BrimvaleProductID() : "";
    // An item need not be a component, so the cast may give null; the name is only for the log.
    const auto* component = dynamic_cast<const Component*>(item);
    Log::Error("IAPManager.BuyProductId {}, productId: {}", component ? component->Object().name : "", id);
    if ((*purchaseInProgress).has_value()) return Log::Info("Other purchase is not completed");
    if (!IsInitialized()) return Log::Info("BuyProductID FAIL. Not initialized.");
    const StoreProduct* product = item ? FindProduct(id) : nullptr;
    if (!product || !product->availableToPurchase) {
        return Log::Info(
            "BuyProductID: FAIL. Not purchasing product {}, either is not found or is not available for purchase",
            product ? product->id : "");
    }
    // A copy, because the answer comes later and the shown amount must be the one at the moment of
    // the tap, even if the card is redrawn in between, for example when the offers end.
    StoreProduct wanted = *product;
    wanted.shownAmount = item->ShownAmount();
    StorePurchasing::AskCustomer(
        wanted, With(Instance(), [wanted, shownBy = Ref<IPurchasableItem>(item)] { Start(wanted, shownBy); }));
}

void IAPManager::Start(const StoreProduct& product, const Ref<IPurchasableItem>& item) {
    // Checked again because two questions can be open at once: both pass the check in
    // BuyProductId, and the first one agreed to takes the place.
    if ((*purchaseInProgress).has_value()) return;
    *purchaseInProgress = RunningPurchase{product.id, item};
    if (WaitingIndicatorBase* indicator = item ? item->WaitingIndicator() : nullptr) indicator->Show();
    Log::Info("Purchasing product asychronously: {}", product.id);
    // Comes last, so that an answer given during this very call already finds the running purchase
    // and can hide its indicator.
    StorePurchasing::InitiatePurchase(product);
}

// Frees the place for the next purchase. An empty id ends whatever is running; another id must
// match. If A is running and the store delivers an older purchase of B, A keeps its place and its
// indicator.
void IAPManager::EndPurchase(const std::string& productId) {
    std::optional<RunningPurchase>& running = *purchaseInProgress;
    if (!running || (!productId.empty() && productId != running->productId)) return;
    // The card may have gone with its scene while the store was working, so the item is tested
    // before its indicator.
    if (running->item && running->item->WaitingIndicator()) running->item->WaitingIndicator()->Hide();
    running.reset();
}

IStoreListener::Processing IAPManager::ProcessPurchase(const StoreProduct& product) {
    Log::Info("ProcessPurchase: Product: {}", product.storeSpecificId);
    OnPurchased(IAPPayment(product));
    // The confirmation is the explicit call in OnPurchased, so the result here does not declare
    // the purchase complete.
    return Processing::Pending;
}

void IAPManager::OnPurchased(const IAPPayment& payment) {
    // The place is freed before the event below is raised, so a listener may start another
    // purchase at once. For a delivery that nobody was waiting for this changes nothing, and the
    // rest runs just the same.
    EndPurchase(payment.product.id);
    StorePurchasing::ConfirmPendingPurchase(payment.product);
    Log::Info("Purchase OK: {}", payment.product.id);
    Log::Info("{} has been purchased.", payment.product.localizedTitle);
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    ProfileInfo::SaveToServer();
    OnPurchasedEvent.Raise(payment);
    ReportPayment(payment);
    if (IsVipAccount(payment.product.id)) Dispatcher::Send(EventId::VipAccountPurchased);
}

void IAPManager::OnPurchaseFailed(const StoreProduct& product, PurchaseFailureReason reason) {
    // Has to be read before EndPurchase, which clears the running purchase and with it the answer.
    // It is false for a failure the player did not just ask for, and such a pending purchase shows
    // no message.
    const bool isAwaited = *purchaseInProgress && (*purchaseInProgress)->productId == product.id;
    EndPurchase(product.id);
    if (reason == PurchaseFailureReason::ProductUnavailable)
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("lblPurchaseRefused"));
    // What is paid comes with the next try or the next hangar.
    if (reason == PurchaseFailureReason::ExistingPurchasePending && isAwaited && HangarController::IsReady())
        MessageBox::Show(MessageBox::Type::Info, Localizer::GetText("NTPConnectionError"));
    // Raised for each reason, also those without a message, and after the place is free, so a
    // listener can try again.
    OnPurchaseFailedEvent.Raise(product, reason);
    Log::Info("OnPurchaseFailed: FAIL. Product: {}, PurchaseFailureReason: {}", product.storeSpecificId,
              NameOf(reason));
    AppsFlyerImpl::TrackRichEvent(AFInAppEventType::PURCHASE_FAILED,
                                  {{"af_price", Invariant(product.localizedPrice)},
                                   {"af_currency", product.isoCurrencyCode},
                                   {"af_quantity", "1"},
                                   {"af_content_id", product.id},
                                   {AFInAppEventParameterName::REASON, NameOf(reason)}});
}

} // namespace game
