#pragma once
#include <vector>

#include "engine/value/Value.h"

namespace game {

/// How likely a bot wears or carries one thing.
struct BotBodyKitChanceInfo {
    int id;
    int chance;        ///< weight
    int cooldown = -1; ///< seconds; -1 when the server said nothing
};

/// What bots of one behaviour wear and carry.
class BotDataFromServer {
public:
    explicit BotDataFromServer(const engine::Value::Table& dataForBot);

    std::vector<BotBodyKitChanceInfo> Camouflages;
    std::vector<BotBodyKitChanceInfo> Decals;
    std::vector<BotBodyKitChanceInfo> Consumables;
    bool useCamouflages = false;
    bool useConsumables = false;
    bool useDecals = false;
};

} // namespace game
