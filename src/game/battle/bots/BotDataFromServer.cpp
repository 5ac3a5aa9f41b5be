/*
 * Turns one server table into a bot's lists of camouflages, decals and consumables and three
 * switches for their use. The constructor fills each list through ReadList, which checks
 * consumables against the catalogue, and then extracts the switches.
 */
#include "game/battle/bots/BotDataFromServer.h"

#include "engine/core/Log.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/catalogue/ConsumableInfo.h"

namespace game {

using namespace engine;

using CollectionExtensions::Extract;
using CollectionExtensions::ExtractOrDefault;
using engine::Value;

namespace {

std::vector<BotBodyKitChanceInfo> ReadList(const Value::Table& dataForBot, const char* key, bool areConsumables) {
    std::vector<BotBodyKitChanceInfo> list;
    const auto entry = dataForBot.find(key);
    // A missing key or a value that is no list costs a warning and gives an empty list; the
    // constructor goes on.
    if (entry == dataForBot.end() || !entry->second.IsList()) {
        engine::Log::Warning("Не получены данные для расходки типа {}", key);
        return list;
    }
    for (const Value& element : entry->second.AsList()) {
        // The cooldown is not read here and keeps its default of -1.
        const BotBodyKitChanceInfo info{ExtractOrDefault<int>(element.AsTable(), "id"),
                                        ExtractOrDefault<int>(element.AsTable(), "chance")};
        // Only consumables with a positive id are looked up. Whatever leaves this pointer null is
        // kept; a super weapon is dropped.
        const auto consumable = areConsumables && info.id > 0 ? ConsumableInfo::GetInfo(info.id) : nullptr;
        if (!consumable || !consumable->isSuperWeapon) list.push_back(info);
    }
    return list;
}

} // namespace

BotDataFromServer::BotDataFromServer(const Value::Table& dataForBot)
    : Camouflages(ReadList(dataForBot, "camouflages", false)),
      Decals(ReadList(dataForBot, "decals", false)),
      Consumables(ReadList(dataForBot, "consumables", true)) {
    Extract(dataForBot, "useCamouflages", useCamouflages);
    Extract(dataForBot, "useConsumables", useConsumables);
    Extract(dataForBot, "useDecals", useDecals);
}

} // namespace game
