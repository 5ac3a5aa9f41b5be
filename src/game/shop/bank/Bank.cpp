/*
 * Runs the bank page: fills its tabs once the store is ready, opens it on a wanted tab or product,
 * and at intervals opens it unasked to offer kits. `Create` has to come first, as it makes the
 * toggle behaviour that the tab methods rely on; `Init` then fills the tabs or waits for the
 * store. The wanted tab and product travel in the page's window data, which `Show` reads. The end
 * of the build is announced by an event that the bank hears too, and that leads to the kits offer.
 */
#include "game/shop/bank/Bank.h"

#include "engine/core/Log.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "engine/ui2d/Ui2dToggle.h"
#include "game/audio/VoiceEventKey.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/Localizer.h"
#include "game/shop/bank/BankTab.h"
#include "game/shop/bank/IAPManager.h"
#include "game/ui/state/ToggleBehaviourWithPagesEnum.h"

namespace game {

using namespace engine;

void Bank::Create() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::OnLanguageChange, On<&Bank::UpdateAdsFreeLabel>(this));
    Dispatcher::Subscribe(EventId::BankInitialized, On<&Bank::OnBankInitialized>(this));
    toggleBehaviour = std::make_shared<TabBehaviourBank>(*tabsGroup, nullptr);
    toggleBehaviour->SetupTogglablePageControllers(tabPages);
}

void Bank::Destroy() { ReleaseInstance(); }

void Bank::Init() {
    // The store may become ready before this page or after it: in the first case the tabs are
    // filled at once, in the second on `OnReady`.
    if (IAPManager::IsInitialized() && !isInitialized) {
        CreateBankFrames();
    } else if (IAPManager::HasInstance()) {
        IAPManager::Instance()->OnReady.Add(On<&Bank::CreateBankFrames>(this));
    }
    UpdateAdsFreeLabel();
}

void Bank::CreateBankFrames() {
    for (const Tab tab : ValuesOf<Tab>()) {
        if (IBankTabPageController* controller = Controller(tab)) controller->CreateOrUpdateItems();
    }
    // The order matters: kits can be counted only after the lists are filled, and the flag must be
    // set before the event goes out, because `GoToBank` refuses to work without it.
    UpdateKitsTabState();
    isInitialized = true;
    Dispatcher::Send(EventId::BankInitialized, EventInfo_SimpleEvent());
}

Bank::Tab Bank::CurrencyToTab(PriceCurrency currency) {
    if (currency == PriceCurrency::Silver) return Tab::Silver;
    // Any currency other than silver ends up at gold, with an error line if it is not gold either.
    if (currency != PriceCurrency::Gold) Log::Error("Unknown currency!");
    return Tab::Gold;
}

void Bank::GoToBank(Tab tab, bool addToHistory, bool voiceRequired) {
    if (!IsInitialized()) return Log::Error("!Bank.Instance.IsInitialized! return;");
    // With the bank already open only the tab changes; history and voice play no part then.
    if (GUIPager::ActivePageName() == PAGE_NAME) return Instance()->toggleBehaviour->SetCurrentToggleId(tab, false);
    const int voice = voiceRequired ? static_cast<int>(VoiceEventKey::NotEnoughMoney) : GUIPager::NO_VOICE;
    GUIPager::SetActivePage(PAGE_NAME, addToHistory, voice, ParamDict().Add(PARAM_TAB, tab));
}

void Bank::GoToBank(PriceCurrency currency, bool addToHistory, bool voiceRequired) {
    GoToBank(CurrencyToTab(currency), addToHistory, voiceRequired);
}

void Bank::GoToLot(Tab tab, const std::string& productId) {
    GUIPager::SetActivePage(PAGE_NAME, true, GUIPager::NO_VOICE,
                            ParamDict().Add(PARAM_TAB, tab).Add(PARAM_BRIMVALE_INAPP_ID, productId));
}

void Bank::Show() {
    toggleBehaviour->PreviousToggles.clear();
    // Undoes `Hide`, which switched this tab's list off, even if the window data names no tab.
    if (IBankTabPageController* controller = Controller(CurrentTab())) controller->SetActive(true);
    const GUIPager::Page* page = GUIPager::ActivePage();
    if (!page) return;
    const Value lot = page->WindowData.GetValue(PARAM_BRIMVALE_INAPP_ID);
    if (const auto tab = page->WindowData.GetValue(PARAM_TAB).TryGet<Tab>()) {
        toggleBehaviour->SetCurrentToggleId(*tab, false);
    }
    // Back from the last kit's page: its tab is gone.
    if (CurrentTab() == Tab::Kits && KitsCount() == 0) toggleBehaviour->SetCurrentToggleId(Tab::Gold, false);
    toggleBehaviour->PreviousToggles = {CurrentTab()}; // one to return to, also when it was selected all along
    // Looked up anew, because the tab may have changed since the start of this method and the
    // product is to be sought in the list now shown.
    IBankTabPageController* controller = Controller(CurrentTab());
    if (controller && lot.IsText()) controller->SetLotInView(lot.AsText());
}

void Bank::Hide() {
    if (IBankTabPageController* controller = Controller(CurrentTab())) controller->SetActive(false);
}

Bank::Tab Bank::CurrentTab() const { return toggleBehaviour->CurrentToggle(); }

std::optional<Bank::Tab> Bank::PreviousTab() const {
    const std::vector<Tab>& visited = toggleBehaviour->PreviousToggles;
    // Goes from the newest entry backwards: with Gold, Vip, Silver visited and Silver current, the
    // answer is Vip.
    const auto other = std::find_if(visited.rbegin(), visited.rend(), [&](Tab tab) {
        return tab != CurrentTab() && (tab != Tab::Kits || KitsCount() > 0); // the last kit took its tab along
    });
    return other == visited.rend() ? std::nullopt : std::optional(*other);
}

IBankTabPageController* Bank::Controller(Tab tab) const {
    // The toggle behaviour knows its pages by a more general interface; a page that is no bank tab
    // gives null here, so callers check.
    return dynamic_cast<IBankTabPageController*>(toggleBehaviour->GetTogglablePageController(tab));
}

void Bank::SetNeededBankLot(PriceCurrency currency, const std::string& productId) {
    if (IBankTabPageController* controller = Controller(CurrencyToTab(currency))) controller->SetLotInView(productId);
}

void Bank::UpdateAdsFreeLabel() {
    if (!lblAdsFree) return;
    lblAdsFree->Object().SetActive(!*GameData::adsFree);
    if (!*GameData::adsFree) lblAdsFree->SetText(Localizer::GetText("lblAdsFree", *GameData::adsFreeDaysQuantity));
}

int Bank::KitsCount() const {
    const IBankTabPageController* kits = Controller(Tab::Kits);
    return kits ? kits->ItemsCount() : 0;
}

void Bank::UpdateKitsTabState() {
    constexpr int KITS = static_cast<int>(Tab::Kits);
    const bool hasKits = KitsCount() > 0;
    // Going back is needed only if the emptied tab is the one on display; otherwise hiding its
    // toggle is enough.
    if (!hasKits && GUIPager::ActivePageName() == PAGE_NAME && CurrentTab() == Tab::Kits) GUIPager::Back();
    // The enum's number serves as the index, so the toggles must stand in the order of `Tab`.
    if (toggleBehaviour->ContainsIndex(KITS)) tabsGroup->toggles[KITS]->Object().SetActive(hasKits);
}

bool Bank::ItsTimeToShowNewbieKits() {
    return *counterForShowingNewbieKitsAfterBattle >= *GameData::newbieKitsAfterBattleShowingRate;
}

// The offer may change the page, so it goes through the pager's queue instead of running inside
// the event.
void Bank::OnBankInitialized() { GUIPager::EnqueueAction(On<&Bank::OfferKitsAfterBattle>(this)); }

// The first entry is not counted. With a rate of 3 and the counter at 0, three further entries
// raise it to 3 and the next one opens the kits tab and resets it. Without kits the counter keeps
// rising, so the bank can open as soon as there are some.
void Bank::OfferKitsAfterBattle() {
    if (HangarController::FirstEnter()) return;
    if (isInitialized && KitsCount() > 0 && ItsTimeToShowNewbieKits()) {
        GoToBank(Tab::Kits);
        *counterForShowingNewbieKitsAfterBattle = 0;
    } else {
        ++*counterForShowingNewbieKitsAfterBattle;
    }
}

} // namespace game
