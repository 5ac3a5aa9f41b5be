/*
 * Puts a button on the panel for each enabled game offer and follows a clicked game until its
 * installation is reported to the server. A click is sent first, and only after the server
 * confirms it does the link open and the game enter the queue. Check then handles one queued game
 * at a time and schedules itself again through CheckNext until the queue is empty. Clicks
 * remembered in the profile enter the same queue, so the watch goes on in a later session.
 */
#include "game/rewards/promotion/BrimvaleOffersManager.h"

#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/ui2d/Ui2dCollection.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/HttpResponse.h"
#include "game/rewards/GameOffer.h"
#include "game/rewards/promotion/GameOfferButton.h"
#include "game/ui/panels/PanelButton.h"
#include "game/ui/panels/VerticalPanel.h"

namespace game {

using namespace engine;

namespace {

void PostOfferStep(const std::string& path, const Callback<bool>& result) {
    // The response body is dropped; callers learn only whether the request succeeded.
    Http::Manager::Send(
        path, {}, With(&Http::Manager::Instance(), [result](bool isDone, const Http::Response&) { result(isDone); }));
}

} // namespace

void BrimvaleOffersManager::OfferClick(const std::string& game, const Callback<bool>& result) {
    PostOfferStep("/brimvale/offers/click/" + game, result);
}

void BrimvaleOffersManager::OfferInstalled(const std::string& game, const Callback<bool>& result) {
    PostOfferStep("/brimvale/offers/install/" + game, result);
}

void BrimvaleOffersManager::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&BrimvaleOffersManager::StartInit>(this));
    Dispatcher::Subscribe(EventId::ProfileInfoLoadedFromServer, On<&BrimvaleOffersManager::CheckButtonsStates>(this));
}

void BrimvaleOffersManager::StartInit() {
    for (const std::shared_ptr<GameOffer>& offer : *GameData::gamesOffers) {
        if (!offer->isEnabled) continue;
        // The button takes its icon by the offer's id, so an offer without a sprite is logged and
        // gets no button.
        if (!sprCollectionData->Get(offer->id)) {
            Log::Error("Sprite for game offer {} not found!", offer->id);
            continue;
        }
        GameOfferButton& button = Content::Instantiate(*buttonTemplate, &buttonsPanel->Object());
        button.SetGame(*offer);
        button.Clicked.Add(On<&BrimvaleOffersManager::OnButtonClicked>(this));
        // The position is computed before the button is added: with four buttons on the panel it
        // is 3, the index of the present last one.
        buttonsPanel->AddButton(*button.Object().Get<VerticalPanel::PanelButton>(),
                                static_cast<int>(buttonsPanel->buttons.size()) - 1);
        buttons[offer->id] = &button;
    }
    // The profile may have been loaded before the buttons existed, so its states are applied here
    // too.
    CheckButtonsStates();
}

void BrimvaleOffersManager::CheckButtonsStates() {
    for (const auto& [game, button] : buttons) {
        const auto state = ProfileInfo::brimvaleOffers->find(game);
        const bool isKnown = state != ProfileInfo::brimvaleOffers->end();
        const bool isClicked = isKnown && state->second == ProfileInfo::BrimvaleOffersStates::Clicked;
        // A game that the profile doesn't know, or that was only clicked, keeps its button; in any
        // other state the button is hidden.
        button->Object().SetActive(!isKnown || isClicked);
        if (isClicked) AddToQueue(game);
    }
}

void BrimvaleOffersManager::OnButtonClicked(GameOfferButton& btn) {
    Log::Info("Offer button clicked");
    // Lets one click request run at a time. Further clicks, also on other buttons, are ignored
    // until the reply lowers the flag.
    if (std::exchange(clickSending, true)) return;
    // The offer is captured as a copy, so the reply doesn't depend on the button still being
    // there.
    OfferClick(btn.Offer().id, With(this, [this, offer = btn.Offer()](bool isDone) {
                   clickSending = false;
                   // After a failure nothing opens, and the player can click again.
                   if (!isDone) return;
                   Device::OpenUrl(offer.url);
                   AddToQueue(offer.id);
               }));
}

void BrimvaleOffersManager::AddToQueue(const std::string& game) {
    // Each profile load offers the clicked games again, so a game already waiting must not enter
    // twice.
    if (std::ranges::count(queue, game) > 0) return;
    Log::Info("BrimvaleOffersManager::AddToQueue('{}')", game);
    queue.push_back(game);
    // Only one chain of checks may run. A game added while it does is simply reached in its turn.
    if (std::exchange(started, true)) return;
    Log::Info("BrimvaleOffersManager::Check - STARTED");
    Check();
}

void BrimvaleOffersManager::Check() {
    Log::Info("BrimvaleOffersManager::Check");
    // An empty queue ends the chain and lowers the flag, so the next AddToQueue can start a new
    // one.
    started = !queue.empty();
    if (!started) return Log::Info("BrimvaleOffersManager::Check - STOPPED");
    const Ref<GameOfferButton> button = CollectionExtensions::GetValueOrDefault(buttons, queue.front());
    // A game without a button has no bundle id to look for, so it leaves the queue.
    if (!button) return CheckNext(false, 1);
    if (!GameData::IsPackageIntalled(button->Offer().bundleId)) {
        Log::Info("BrimvaleOffersManager::Check - Package '{}' not installed", button->Offer().bundleId);
        // Goes to the back of the queue, so one missing game doesn't hold up the others: A, B
        // becomes B, A.
        return CheckNext(true, 3);
    }
    Log::Info("BrimvaleOffersManager::Check - Package installed, Send info to server");
    // No check is scheduled until the reply, and AddToQueue only appends, so the front is still
    // this game when CheckNext runs.
    OfferInstalled(queue.front(), With(this, [this](bool isDone) {
                       Log::Info("BrimvaleOffersManager::Check - Install request done, result = {}",
                                 isDone ? "True" : "False");
                       // A failed report keeps the game for another try; a successful one removes
                       // it.
                       CheckNext(!isDone, 1);
                   }));
}

// Needs a queue that isn't empty; Check makes sure of that before any path leads here.
void BrimvaleOffersManager::CheckNext(bool keepsGame, double delay) {
    if (keepsGame) queue.push_back(queue.front());
    queue.pop_front();
    After(delay, On<&BrimvaleOffersManager::Check>(this));
}

} // namespace game
