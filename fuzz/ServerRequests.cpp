// What a game and a browser may send to the game server: lines of "P/path?fields" to post and "G/path?fields" to get,
// in the name of a new player. It fails on a crash, a hang, and when he owes money or holds fuel that is no number.
#include <unistd.h>

#include <filesystem>

#include "engine/core/App.h"
#include "engine/http/Signature.h"
#include "engine/value/Json.h"
#include "server/GameServer.h"
#include "support/Folders.h"

using engine::Value;

namespace {

// Holds one server and one player for all inputs. The members are made in the order in which they
// stand: the server needs the folder and the time, and the player is created by the server.
class Site {
public:
    Site() {
        const Value start = engine::ReadJson(Post("/options/load", "SystemInfo={}&device=" + player.device)).value;
        session = fmt::format("token={}&device={}&", start["token"].AsText(), player.device);
        // Read again after the load, so that Reset brings back the account as the load has left
        // it.
        player = server.StoredAccount(player.id).value();
    }
    ~Site() { std::filesystem::remove_all(folder); }

    /// Whatever the last input did to the player is forgotten.
    void Reset() {
        now = START;
        server.ActFor(player.id, [&](server::Call& call) {
            call.account = player;
            call.database.Run("DELETE FROM replies");
        });
    }
    // Signs with the same "key" that the server is given below as its signatureKey; the two must
    // change together.
    std::string Post(const std::string& path, const std::string& body) {
        return server.Answer({true, path, body, engine::SignRequest("key", body)}).body;
    }

    static constexpr rules::UnixSecond START{1'800'000'000};

    // The process id keeps fuzzers that run side by side out of each other's folder.
    std::string folder = std::filesystem::temp_directory_path() / fmt::format("gathmor-fuzz-{}", getpid());
    // Stands before the server, whose clock reads it through `this`.
    rules::UnixSecond now = START;
    server::GameServer server{{.listens = false,
                               .dataFolder = folder,
                               .contentFolder = ProjectFolder() + "/content/server",
                               .bundlesFolder = folder + "/bundles",
                               .signatureKey = "key",
                               .allowsTestPurchases = true,
                               .seed = 1,
                               .clock = [this] { return now; }}};
    server::Account player = server.CreateAccount(
        {{"Gold", 1000}, {"Silver", 1'000'000}, {"Experience", 40'000}, {"NickName", "Fuzz"}, {"PlayerPrivilege", 1}});
    // Ends in "&", so that the fields of a line can be appended as they are.
    std::string session;
};

void Expect(bool condition) {
    if (!condition) std::abort();
}

} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    engine::App app;
    engine::App::Scope scope(app);
    app.log.keepsLines = true; // else they would be printed
    // Built in the first call, when an App is already current, and kept for all later inputs,
    // while the App is new for each.
    static Site site;
    site.Reset();

    std::string_view rest(reinterpret_cast<const char*>(data), size);
    while (!rest.empty()) {
        const std::string_view line = rest.substr(0, rest.find('\n'));
        // Takes the line feed along, except after a last line without one: with "G/b" left, min(4,
        // 3) removes 3.
        rest.remove_prefix(std::min(line.size() + 1, rest.size()));
        if (line.empty()) continue;
        // For "P/shop?id=3" the end is 6, so the path is "/shop" and the fields are "id=3".
        // Without a question mark the end is the line's size and the fields are empty.
        const std::size_t end = std::min(line.find('?'), line.size());
        const std::string path(line.substr(1, end - 1)), fields(line.substr(std::min(end + 1, line.size())));
        site.now = site.now + 100;
        if (line.front() == 'G') {
            site.server.Answer({.path = path, .parameters = site.session + fields});
        } else if (path.starts_with("/public/")) {
            // Here the fields alone are the body, unsigned, and the session travels as parameters;
            // other posts carry both in a signed body.
            site.server.Answer({.isPost = true, .path = path, .body = fields, .parameters = site.session});
        } else {
            site.Post(path, site.session + fields);
        }
    }
    const Value profile = site.server.StoredAccount(site.player.id).value().profile;
    for (const char* amount : {"Gold", "Silver", "Experience"}) Expect(profile[amount].AsInt(-1) >= 0);
    // Every comparison with not-a-number is false, so such fuel fails here without a test of its
    // own.
    Expect(profile["Fuel"].AsDouble(-1) >= 0 && profile["Fuel"].AsDouble() <= profile["MaxFuel"].AsDouble());
    return 0;
}
