#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <thread>

#include "app/gathmor/Game.h"
#include "app/gathmor/LocalServers.h"
#include "app/gathmor/StartSteps.h"
#include "engine/device/Device.h"
#include "engine/storage/Folder.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/boot/Localizer.h"
#include "game/data/GameData.h"
#include "game/data/ProfileInfo.h"
#include "game/hangar/GUIPager.h"
#include "game/ui/MessageBox.h"
#include "server/Secrets.h"

using namespace engine;
using namespace game;
using server::Misbehaviour;
namespace fs = std::filesystem;

namespace {

const Value& Settings() {
    static const Value settings = server::ReadSettings(PROJECT_FOLDER "/settings/local.json");
    return settings;
}

/// A device with the game on it, and a player who takes the region that is recommended.
class Player {
public:
    Player(const std::string& device, const gathmor::ServerAddresses& addresses, const char* locale = "en-US")
        : app(gathmor::GameOptions(device)) {
        App::Scope scope(app);
        app.log.keepsLines = true;
        Device::Facts().locale = locale;
        gathmor::OpenGame(Settings(), addresses);
    }

    void Frame() {
        App::Scope scope(app);
        region.Step();
        app.Frame(0.01);
        steps.TakeReached();
    }
    /// Where the start has come to an end: the hangar, one of its pages or a message. Empty while it goes on.
    std::string Sees() {
        App::Scope scope(app);
        if (MessageBox::IsShown()) return app.FindOne<MessageBox>()->textMesh->text;
        if (GUIPager::ActivePageName() == "UpdateGame") return "UpdateGame";
        return steps.IsAtHangar() ? "hangar" : "";
    }
    /// The same, after it has come so far.
    std::string Start() {
        for (double seconds = 0; Sees().empty() && seconds < 30; seconds += 0.01) {
            Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // lets the servers work
        }
        return Sees();
    }
    void Push(const char* button) {
        App::Scope scope(app);
        app.FindOne<MessageBox>()->OnButtonPushed(*app.Find(button)->Get<Ui2dItem>());
    }
    std::string Text(const std::string& key) {
        App::Scope scope(app);
        return Localizer::ContainsKey(key) ? Localizer::GetText(key) : key;
    }
    int Account() {
        App::Scope scope(app);
        return *ProfileInfo::profileId;
    }

    App app;

private:
    gathmor::StartSteps steps;
    gathmor::RegionAnswer region;
};

/// The game and its servers in a folder of their own, where nobody has played yet.
class GathmorTest : public testing::Test {
protected:
    GathmorTest() {
        fs::create_directories(folder / "build/release");
        fs::create_directory_symlink(PROJECT_FOLDER "/content", folder / "content");
        fs::copy(BUNDLES_FOLDER, folder / "build/release/bundles", fs::copy_options::recursive);
        fs::current_path(folder);
        servers.emplace("server-data", key);
    }
    ~GathmorTest() override {
        servers.reset();
        fs::current_path(PROJECT_FOLDER);
        fs::remove_all(folder);
    }
    gathmor::ServerAddresses Addresses() const { return {servers->Address(), servers->RoomsAddress()}; }

    const fs::path folder = fs::temp_directory_path() / ("gathmor-" + server::NewSecret(4));
    const std::string key = Settings()["authenticationKey"].AsText();
    std::optional<gathmor::LocalServers> servers;
};

TEST_F(GathmorTest, TheSecondStartKeepsTheAccountAndDownloadsNoBundle) {
    std::optional<Player> player(std::in_place, "anna", Addresses());
    ASSERT_EQ(player->Start(), "hangar");
    const int account = player->Account();
    EXPECT_GT(account, 0);
    player.reset();

    Folder bundles("build/release/bundles/Android");
    for (const std::string& file : bundles.List()) {
        if (!file.starts_with("Android")) bundles.Delete(file); // all but the manifest and the size table
    }
    player.emplace("anna", Addresses());
    EXPECT_EQ(player->Start(), "hangar");
    EXPECT_EQ(player->Account(), account);
}

TEST_F(GathmorTest, TwoGamesInOneProcessShareNothing) {
    // Boris plays elsewhere: a day later, by other options.
    Folder rules("rules");
    fs::copy("content/server", "rules", fs::copy_options::recursive);
    std::string options = *rules.Read("options.json");
    const std::string limit = "\"maxPlayers\": 10";
    ASSERT_NE(options.find(limit), options.npos);
    rules.Write("options.json", options.replace(options.find(limit), limit.size(), "\"maxPlayers\": 4"));
    const std::int64_t now = 1'800'000'000;
    const auto serve = [&](const char* data, const char* content, std::int64_t time) {
        return std::make_unique<server::GameServer>(server::ServerOptions{.dataFolder = data,
                                                                          .contentFolder = content,
                                                                          .bundlesFolder = "build/release/bundles",
                                                                          .signatureKey = key,
                                                                          .clock = [time] { return time; }});
    };
    const auto here = serve("here", "content/server", now), there = serve("there", "rules", now + server::DAY);
    const auto at = [&](const server::GameServer& game) {
        return gathmor::ServerAddresses{fmt::format("127.0.0.1:{}", game.Port()), servers->RoomsAddress()};
    };
    Player(std::string("first"), at(*there)).Start(); // so that Boris is the second there

    Player anna("anna", at(*here)), boris("boris", at(*there), "de-DE");
    for (int frame = 0; frame < 3000 && (anna.Sees().empty() || boris.Sees().empty()); ++frame) {
        anna.Frame();
        boris.Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    const auto facts = [](Player& player) {
        App::Scope scope(player.app);
        const double day = (GameData::CurrentTimeStamp() - server::GameClock(1'800'000'000)) / server::DAY;
        return fmt::format("{}: {} of {}, {} players, day {:.1f}, {}", player.Sees(), ProfileInfo::PlayerName(),
                           player.Account(), *GameData::maxPlayers, day, NameOf(Localizer::Language()));
    };
    EXPECT_EQ(facts(anna), "hangar: Player1 of 1, 10 players, day 0.0, English");
    EXPECT_EQ(facts(boris), "hangar: Player2 of 2, 4 players, day 1.0, German");
}

TEST_F(GathmorTest, WhateverTheServerDoesThePlayerIsToldOrGoesOn) {
    using Kind = Misbehaviour::Kind;
    const std::string start = "/options/load", save = "/player/save";
    const struct {
        Misbehaviour fault;
        const char* seen; ///< or the key of the text
    } cases[] = {
        {{.kind = Kind::BadGateway}, "Can't download game assets."}, // the device has none yet
        {{.kind = Kind::Late, .path = start, .seconds = 0.2}, "hangar"},
        {{.kind = Kind::BadGateway}, "ServerUnavailable"},
        {{.kind = Kind::BadGateway, .path = start}, "ServerUnavailable"},
        {{.kind = Kind::Unavailable, .path = start, .message = "Back at noon"}, "Back at noon"},
        {{.kind = Kind::Unavailable, .path = start, .message = ""}, "ServerUnavailable"},
        {{.kind = Kind::CutJson, .path = start}, "NTPConnectionError"},
        {{.kind = Kind::WrongSignature, .path = start}, "NTPConnectionError"},
        {{.kind = Kind::ErrorCode, .path = start}, "NTPConnectionError"},
        {{.kind = Kind::Banned, .path = start}, "lblBannedMsg"},
        {{.kind = Kind::ForcedUpdate, .path = start}, "UpdateGame"},
        {{.kind = Kind::BadGateway, .path = save}, "Server data error"},
        {{.kind = Kind::CutJson, .path = save}, "Server data error"},
    };
    for (const auto& [fault, seen] : cases) {
        SCOPED_TRACE(NameOf(fault.kind) + " at " + fault.path);
        servers->game.Misbehave(fault);
        Player player("anna", Addresses());
        const std::string reached = player.Start();
        EXPECT_EQ(reached, player.Text(seen));
    }

    servers->game.Misbehave({.kind = Kind::Silent, .path = start});
    Player player("anna", Addresses());
    const std::string question = player.Start();
    EXPECT_EQ(question, player.Text("RetryConnectQuestion"));
    servers->game.Misbehave({});
    player.Push("btnYes");
    EXPECT_EQ(player.Start(), "hangar");
}

} // namespace
