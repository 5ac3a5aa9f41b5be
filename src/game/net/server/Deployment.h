#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace game {

ENUM(WorldRegion, int, Debug = -1, Europe = 0, Asia = 1)

} // namespace game

namespace game::Http {

/// One of the game's servers.
struct Server {
    WorldRegion region = WorldRegion::Europe;
    std::string protocol;       ///< "http" or "https"
    std::string domain;         ///< host, with the port where it needs one
    std::string networkPostfix; ///< letter that the version of realtime rooms ends with

    std::string Url() const { return protocol + "://" + domain; }
};

} // namespace game::Http

namespace game {

/// Where this copy of the game belongs to: hosts, keys and package names. They come from the deployment's settings
/// file, never from code or content.
struct Deployment {
    static Deployment& Current();
    /// Unknown members are logged.
    static void Configure(const engine::Value& settings);

    /// An id or key of an outside service, from the table "services"; empty when the deployment has none.
    static std::string ServiceSetting(std::string_view name) {
        return std::as_const(Current().services)[name].AsText();
    }

    engine::Value services;            ///< holds secrets, never logged
    std::vector<Http::Server> servers; ///< of this product
    std::string contentServer;         ///< address of the asset bundles, with "/" at its end
    std::string authenticationKey;     ///< signs requests; a secret, never logged
    std::string packageId;             ///< empty: the one that the platform tells
    /// By the name of the product's interface: only players with the same one meet in the realtime service.
    std::map<std::string, std::string> networkIds;
};

} // namespace game
