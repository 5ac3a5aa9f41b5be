/*
 * Posts a purchase as a form with the id, the terms of the catalogue and the price shown, then
 * reports the outcome. Success calls onAnswer, plays the sound and sends the event, in that order;
 * failure calls onAnswer alone.
 */
#include "game/shop/consumables/RequestPurchase.h"

#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/net/server/HttpManager.h"

namespace game {

using namespace engine;

void RequestPurchase(const char* path, const char* field, int id, const char* catalogue, const Price& price,
                     EventId boughtEvent, const Callback<bool>& onAnswer) {
    const auto request = Http::Manager::CreateRequest(path);
    request->Form.Add(field, std::to_string(id));
    request->Form.Add("terms", GameData::Terms({catalogue}));
    request->AddShownPrice(price);
    Http::Manager* client = &Http::Manager::Instance(); // outlives the hangar
    Http::Manager::StartForPlayer(request,
                                  With(client,
                                       [=] {
                                           onAnswer(true);
                                           SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
                                           Dispatcher::Send(boughtEvent, EventInfo_I(id));
                                       }),
                                  With(client, [=] { onAnswer(false); }));
}

} // namespace game
