#pragma once
#include <atomic>
#include <string>
#include <thread>

#include "app/gathmor/Game.h"
#include "engine/rooms/server/EnetRoomServer.h"
#include "server/GameServer.h"

namespace gathmor {

/// The game's server and the rooms for a game that is played on one machine.
class LocalServers {
public:
    /// The folder keeps the accounts.
    LocalServers(const std::string& dataFolder, const std::string& signatureKey);
    ~LocalServers();
    LocalServers(const LocalServers&) = delete;
    LocalServers& operator=(const LocalServers&) = delete;

    ServerAddresses Addresses() const;

    server::GameServer game;

private:
    engine::EnetRoomServer rooms;
    std::atomic<bool> mustStop = false;
    std::thread thread; ///< of the rooms
};

} // namespace gathmor
