#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/playtest/Player.h"
#include "engine/rooms/MemoryNetwork.h"
#include "rules/Seconds.h"

namespace server {
class GameServer;
} // namespace server

namespace playtest {

struct StageOptions {
    std::string projectFolder = ".";
    std::string bundlesFolder = "build/release/bundles";
    std::uint64_t seed = 1;
    /// Laid over the server's options, table by table: `{"GameData": {"battleDuration": 30}}`.
    engine::Value serverOptions{};
    std::string kind{}; ///< one of `SIBLING_KINDS`: everybody has that vehicle, with its camera, sight and controls
    std::string lastingFolder{}; ///< for the data, in place of one that is removed; the calendar is then the real one
    std::string outsideServer{}; ///< "HOST:PORT" of a game server that is asked over sockets; the stage has none then
};

/// Whole copies of the game with the real game server and room server, called without sockets on one driven clock:
/// nothing sleeps, and the same options give the same frames.
class Stage {
public:
    static constexpr std::int64_t START_TIME = 1'790'071'200; ///< seconds since 1970: a Tuesday, 10:00 UTC

    explicit Stage(StageOptions options);
    ~Stage();

    /// Switches a device on; its game begins with the next frame.
    Player& Add(PlayerOptions playerOptions = {});
    Player& operator[](int place) { return *players.at(static_cast<std::size_t>(place)); }
    const std::vector<std::unique_ptr<Player>>& Players() const { return players; }

    void Frame(double seconds = engine::Time::FIXED_DELTA);
    void RunFor(double seconds);
    /// False when the limit, in seconds, came first.
    bool RunUntil(const std::function<bool()>& condition, double limit = 20);
    /// Throws, with what was waited for and where each player stands, when the limit comes first.
    void Await(const std::string& what, const std::function<bool()>& condition, double limit = 20);
    double Seconds() const { return network.Now(); }
    rules::UnixSecond UnixTime() const;
    /// The calendar moves on without frames. For games that are ended: a running one keeps its own clock.
    void Skip(double seconds) { skipped += seconds; }

    server::GameServer& Server() { return *gameServer; }
    /// Ends the game server and starts it again on its data.
    void RestartServer();

    /// The error lines of all games, each with its player's place, but for those that ordinary play gives.
    std::vector<std::string> errors;
    std::function<void()> afterFrame; ///< of all games: a watcher's eyes
    // For the server's next start.
    bool allowsTestPurchases = true;
    engine::Value serverOptions; ///< at first those of `options`

    const StageOptions options;
    const std::string folder; ///< of the server's and the devices' data
    const engine::Value settings;
    engine::MemoryNetwork network;

private:
    double skipped = 0;
    std::unique_ptr<server::GameServer> gameServer;
    std::vector<std::unique_ptr<Player>> players;
};

} // namespace playtest
