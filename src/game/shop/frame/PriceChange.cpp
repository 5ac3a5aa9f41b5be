/*
 * Takes over server options that arrive while the game runs. TakeNewPrices applies them at once if
 * the hangar is ready and then tells the shop pages and the player; otherwise it stores them, a
 * later set replacing an earlier one. TakeWaitingPrices applies the stored set without event or
 * message.
 */
#include "game/shop/frame/PriceChange.h"

#include "engine/core/PerApp.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/catalogue/PatternStorage.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/hangar/HangarController.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

PerApp<Value> waitingOptions;

bool LoadOptions(const Value& options) {
    JsonPrefs prefs(options);
    // A copy taken before LoadServerOptions changes the table, so that the two erasures below can
    // tell the new vehicles from the known ones.
    const auto known = *GameData::vehicleInfos;
    if (!options.IsTable() || !GameData::LoadServerOptions(prefs)) return false;
    // The models of new ones are downloaded by the next start.
    erase_if(*GameData::vehicleInfos, [&](const auto& vehicle) { return !known.contains(vehicle.first); });
    std::erase_if(*GameData::vehiclesSortedByPosition,
                  [&](const auto& vehicle) { return !known.contains(vehicle->Id()); });
    PatternStorage::SortByPosition();
    return true;
}

} // namespace

void TakeNewPrices(const Value& options) {
    if (!HangarController::IsReady()) {
        *waitingOptions = options; // a battle goes on with those that it began with
    } else if (LoadOptions(options)) {
        Dispatcher::Send(EventId::ShopManagerItemsLoaded);
        MessageBox::Show(MessageBox::Type::Info, Http::Manager::LocalizeServerErrCode(Http::Error::ShopPriceChanged));
    }
}

void TakeWaitingPrices() {
    // The exchange empties the store, so one set is applied only once.
    if (const Value options = std::exchange(*waitingOptions, Value()); !options.IsNone()) LoadOptions(options);
}

} // namespace game
