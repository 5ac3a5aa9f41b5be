#pragma once

#include <string>

#include "engine/value/Value.h"
#include "game/social/ISocialService.h"

namespace game {

/// Another game of the house, and where each platform has it. What a platform lacks is empty.
struct GamePromo {
    /// Throws without "webUrls", or for a key there that names no network.
    static GamePromo FromDictionary(const engine::Value& dictionary);

    /// Not this game itself, and to be had on this platform.
    bool IsReachable() const;
    /// Starts it, or else shows it in the device's store.
    void OpenApp() const;

    std::string GameIdString; ///< a name of `Game`, or "Undefined"
    std::string Texture;
    std::string GoogleBundleId;
    std::string AmazonBundleId;
    std::string Name;
    std::string WsaPdpId;
    std::string IosId;
    std::string IosScheme;
    std::string MacId;
    engine::OrderedMap<SocialPlatform, std::string> webUrls;
};

} // namespace game
