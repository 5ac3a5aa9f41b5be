/*
 * Waits for the hangar, asks the Facebook SDK for the app link and turns the link's host into a
 * page to open. A scene change starts the chain; if the hangar is not ready, a one-time
 * subscription carries it on. Once an answer has arrived, `linkProcessed` makes later scene
 * changes do nothing.
 */
#include "game/services/notifications/DeepLinks.h"

#include "engine/content/Scenes.h"
#include "engine/ports/FacebookSdk.h"
#include "game/audio/VoiceEventKey.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/offers/SpecialOffersPage.h"

namespace game {

using namespace engine;

namespace {

constexpr std::pair<std::string_view, const char*> PAGES_BY_HOST[] = {
    {"bank", "Bank"}, {"garage", "VehicleShopWindow"}, {"patterns", "PatternShop"}, {"decals", "DecalShop"}};

/// Empty when the address has none.
std::string_view HostOf(std::string_view address) {
    const std::size_t slashes = address.find("://");
    if (slashes == address.npos) return {};
    // When `bank?x=1` follows the `://`, the cut at `?` leaves `bank`; with no delimiter the rest
    // is taken whole.
    address.remove_prefix(slashes + 3);
    return address.substr(0, address.find_first_of(":/?#"));
}

} // namespace

void DeepLinks::OnCreated() { Scenes::Current().activeChanged.Add(On<&DeepLinks::OnActiveSceneChanged>(this)); }

void DeepLinks::OnDestroyed() { Scenes::Current().activeChanged.Remove(On<&DeepLinks::OnActiveSceneChanged>(this)); }

void DeepLinks::OnActiveSceneChanged(const std::string& /*previous*/, const std::string& /*active*/) {
    if (!FacebookSdk::IsInitialized() || !GameFacts::IsHangarScene() || linkProcessed) return;
    if (HangarController::IsReady()) return GetAppLink();
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&DeepLinks::HangarInitHandler>(this), 4);
}

void DeepLinks::HangarInitHandler() {
    // Unsubscribing here lets the handler run once for each subscription.
    Dispatcher::Unsubscribe(EventId::AfterHangarInit, On<&DeepLinks::HangarInitHandler>(this));
    GetAppLink();
}

void DeepLinks::GetAppLink() { FacebookSdk::GetAppLink(On<&DeepLinks::OnAppLink>(this)); }

void DeepLinks::OnAppLink(const std::string& address) {
    // Set before the agreement is tested, so a link that comes too early is dropped and not kept
    // for later.
    linkProcessed = true;
    if (!*ProfileInfo::EULA) return; // no page may take the place of the agreement
    const std::string_view host = HostOf(address);
    for (const auto& [known, page] : PAGES_BY_HOST) {
        if (host == known) GUIPager::SetActivePage(page);
    }
    if (host == "sales") SpecialOffersPage::Open(static_cast<int>(VoiceEventKey::OffersEnter));
}

} // namespace game
