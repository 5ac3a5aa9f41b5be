#pragma once
#include <string>

#include "game/data/Price.h"

namespace game {

/// A promotion of another game.
struct GameOffer {
    static GameOffer FromDictionary(const std::string& id, const engine::Value& dictionary);

    std::string id;
    bool isEnabled = false;
    std::string displayName;
    std::string bundleId;
    std::string url;
    Price award;
};

} // namespace game
