#include "game/shop/frame/PriceChange.h"

#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/catalogue/PatternStorage.h"
#include "game/data/options/GameData.h"
#include "game/hangar/HangarController.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/MessageBox.h"

namespace game {

void TakeNewPrices(const engine::Value& options) {
    if (!HangarController::IsReady()) return; // he has gone into a battle; the next purchase brings them again
    JsonPrefs prefs(options);
    if (!options.IsTable() || !GameData::LoadServerOptions(prefs)) return;
    PatternStorage::SortByPosition();
    Dispatcher::Send(EventId::ShopManagerItemsLoaded);
    MessageBox::Show(MessageBox::Type::Info, Http::Manager::LocalizeServerErrCode(Http::Error::ShopPriceChanged));
}

} // namespace game
