/*
 * Holds the deployment's settings in one object and fills it from a parsed table, member by
 * member. A member that the table lacks leaves its field as it was. Servers are appended and
 * network ids merged, so a second `Configure` adds to the first, while the plain texts are
 * replaced.
 */
#include "game/net/server/Deployment.h"

#include "engine/core/Log.h"

namespace game {

using namespace engine;

Deployment& Deployment::Current() {
    static PerApp<Deployment> deployment;
    return *deployment;
}

void Deployment::Configure(const Value& settings) {
    Deployment& deployment = Current();
    for (const auto& [key, value] : settings.AsTable()) {
        if (key == "servers") {
            for (const Value& server : value.AsList()) {
                const auto region = ParseEnum<WorldRegion>(server["region"].AsText());
                // The server is kept all the same, as `Debug`, which
                // `Manager::GetAvailableServers` leaves out of the player's choice.
                if (!region) Log::Error("The settings name an unknown region '{}'", server["region"].AsText());
                deployment.servers.push_back({region.value_or(WorldRegion::Debug), server["protocol"].AsText(),
                                              server["domain"].AsText(), server["networkPostfix"].AsText()});
            }
        } else if (key == "contentServer") {
            deployment.contentServer = value.AsText();
        } else if (key == "authenticationKey") {
            deployment.authenticationKey = value.AsText();
        } else if (key == "services") {
            deployment.services = value;
        } else if (key == "packageId") {
            deployment.packageId = value.AsText();
        } else if (key == "networkIds") {
            for (const auto& [interface, id] : value.AsTable()) deployment.networkIds[interface] = id.AsText();
        } else {
            // Names the key alone, for the value might be a secret.
            Log::Error("The settings have an unknown member '{}'", key);
        }
    }
}

} // namespace game
