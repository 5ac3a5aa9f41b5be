#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "engine/core/Routine.h"
#include "engine/http/Form.h"

namespace game {

namespace Http {
class Request;
} // namespace Http

/// A server on which this device has played by another address.
struct KnownServer {
    std::string folder;               ///< the data folder that belongs to it
    std::string address;              ///< empty: the one inside the game
    std::vector<std::string> devices; ///< the ids by which it knows this device
};

/// Keeps the player who he is when one server has several addresses, or one address leads to several servers.
///
/// Each address has a data folder of its own. A server that does not know the device by the id in there is asked
/// whether it does by that of another folder; if so, the game begins anew in that one. The id opens the account, so the
/// server has to prove that it has the account before it hears of the id. A stranger could fetch the proof from the
/// right server. It holds by itself only when it is for the very connection by which it came, and that stays on this
/// machine; otherwise the player is asked.
struct KnownServers {
    /// In this file of an address's folder stands the name of the one in which its player goes on.
    static constexpr const char* GOES_ON_FILE = "goes-on-in.txt";

    static KnownServers& Current();

    std::string root;                  ///< where the data folders lie
    std::string ownFolder;             ///< that of the present address
    std::string folder{};              ///< the one that is in use
    std::vector<KnownServer> others{}; ///< the latest first

    /// Adds the question to the start's first request.
    void AskIn(engine::Form& form) const;
    /// Whether the server has answered the question and done nothing else: it does not know this device, or only as
    /// that of somebody who has never fought.
    static bool HasAnswered(Http::Request& request);
    /// True when the game begins anew in another folder.
    static engine::Task<bool> GoOnElsewhere(std::shared_ptr<Http::Request> answered);

private:
    void GoOnIn(const std::string& other) const;
};

} // namespace game
