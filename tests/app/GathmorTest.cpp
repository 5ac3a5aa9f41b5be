/*
 * Starts the real game against real servers within one process and checks what the player gets to
 * see. GathmorTest gives each test a temporary folder with content, bundles and servers; Player
 * wraps one game on a named device and drives it frame by frame until it reaches the hangar or an
 * obstacle. Serve adds servers with other clocks or options, and RecognitionTest starts the game
 * by changing addresses to see which account it ends up with. Paths are relative, so the fixture's
 * current folder matters to nearly everything here.
 */
#include <gmock/gmock.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "app/gathmor/Game.h"
#include "app/gathmor/LocalServers.h"
#include "app/gathmor/StartSteps.h"
#include "engine/content/Scenes.h"
#include "engine/device/Device.h"
#include "engine/http/Signature.h"
#include "engine/storage/Folder.h"
#include "engine/storage/Prefs.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/value/Json.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/Loading.h"
#include "game/community/Verbatim.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/DeviceId.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/localization/Localizer.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/KnownServers.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/MessageBox.h"
#include "server/Secrets.h"
#include "support/Folders.h"

using namespace engine;
using namespace game;
using server::StagedFault;
namespace fs = std::filesystem;

namespace {

const Value& Settings() {
    // Read once and then shared by reference. Tests that need other settings change a copy.
    static const Value settings = server::ReadSettings(ProjectFolder() + "/settings/local.json");
    return settings;
}

constexpr int MOST_FRAMES = 10'000; ///< of a start; each takes a millisecond or more

/// A device with the game on it.
class Player {
public:
    Player(const std::string& device, const gathmor::ServerAddresses& addresses, const char* locale = "en-US",
           const Value& settings = Settings(), const KnownServers& knownServers = {})
        : app(gathmor::GameOptions(device)) {
        // The device's facts and the game's data belong to the current App, so this one has to be
        // current while they are set up.
        App::Scope scope(app);
        // Without it, the tests that search the log would have nothing to search.
        app.log.keepsLines = true;
        // Set before the game opens, so that it starts with this locale.
        Device::Facts().locale = locale;
        gathmor::OpenGame(settings, addresses, knownServers);
    }

    /// With this game as the current one.
    template <class Function>
    auto Do(Function function) {
        App::Scope scope(app);
        return function();
    }

    void Frame(double seconds = 0.01) {
        App::Scope scope(app);
        app.Frame(seconds);
        // After each frame, so that Sees can report what the frame has reached.
        steps.TakeReached();
    }
    /// "hangar" or what lies before it; empty while the start goes on.
    std::string Sees() {
        return Do([this] { return steps.IsAtHangar() ? "hangar" : steps.Obstacle(); });
    }
    /// The same, after it has come so far.
    std::string Start(double frame = 0.01) {
        // Ends at the hangar, at an obstacle, when the game quits, or after MOST_FRAMES. In the
        // last two cases the result may be empty, which fails a comparison with "hangar".
        for (int i = 0; Sees().empty() && !app.HasQuit() && i < MOST_FRAMES; ++i) {
            Frame(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // lets the servers work
        }
        return Sees();
    }
    void Push(const char* button) {
        // Hands the button straight to the message box, with no tap on the screen.
        Do([&] { app.FindOne<MessageBox>()->OnButtonPushed(*app.Find(button)->Get<Ui2dItem>()); });
    }
    std::string Text(const std::string& key) {
        // What is no key comes back unchanged, so a table of cases can mix keys with literal
        // texts.
        return Do([&] { return Localizer::ContainsKey(key) ? Localizer::GetText(key) : key; });
    }
    int Account() {
        return Do([] { return *ProfileInfo::profileId; });
    }

    App app;

private:
    gathmor::StartSteps steps;
};

/// The game and its servers in a folder of their own, where nobody has played yet.
class GathmorTest : public testing::Test {
protected:
    // The content is only linked, but the bundles are copied, because a test deletes some of them.
    // The servers start last, when the current folder is the new one and `server-data` falls
    // inside it.
    GathmorTest() {
        fs::create_directories(folder / "build/release");
        fs::create_directory_symlink(ProjectFolder() + "/content", folder / "content");
        fs::copy(BundlesFolder(), folder / "build/release/bundles", fs::copy_options::recursive);
        fs::current_path(folder);
        servers.emplace("server-data", key);
    }
    ~GathmorTest() override {
        // The servers go first, as they work in the folder. The old current folder is restored
        // before the temporary one is removed.
        servers.reset();
        fs::current_path(startFolder);
        fs::remove_all(folder);
    }
    gathmor::ServerAddresses Addresses() const { return servers->Addresses(); }
    // Another game server, but still the rooms of the fixture's own.
    gathmor::ServerAddresses At(const server::GameServer& game) const {
        return {fmt::format("127.0.0.1:{}", game.Port()), Addresses().rooms};
    }

    /// One more server, whose time stands still and whose options differ from the shipped ones in one place.
    std::unique_ptr<server::GameServer> Serve(const std::string& name, std::int64_t time, const std::string& part,
                                              const std::string& replacement) const {
        // A full copy: `content` is a link into the project, and a changed options file there
        // would change the project's own.
        fs::copy("content/server", name, fs::copy_options::recursive);
        Folder content(name);
        std::string options = *content.Read("options.json");
        // Names the missing text if the shipped options have changed, so that a test doesn't go on
        // unnoticed with unaltered ones.
        EXPECT_NE(options.find(part), options.npos) << part;
        content.Write("options.json", options.replace(options.find(part), part.size(), replacement));
        // Signs with the same key as the fixture's servers, so a game with the usual settings
        // accepts its replies.
        return std::make_unique<server::GameServer>(
            server::ServerOptions{.dataFolder = name + "/players",
                                  .contentFolder = name,
                                  .bundlesFolder = "build/release/bundles",
                                  .signatureKey = key,
                                  .clock = [time] { return UnixSecond(time); }});
    }

    static constexpr std::int64_t NOW = 1'800'000'000;

    // Remembered before the constructor's body changes it, for the way back in the destructor.
    const fs::path startFolder = fs::current_path();
    // The random part keeps tests that run at the same time out of each other's folders.
    const fs::path folder = fs::temp_directory_path() / ("gathmor-" + server::NewSecret(4));
    const std::string key = Settings()["authenticationKey"].AsText();
    std::optional<gathmor::LocalServers> servers;
};

TEST(DestinationTest, EachServerHasADataFolderOfItsOwn) {
    // The cases below hold references to these two, so they have to outlive the loop.
    const Value none{}, file = ReadJson(R"({"servers": [{"domain": "eu.example.com"}]})").value;
    const struct {
        gathmor::ServerAddresses named;
        const Value& settings;
        const char* chosen; ///< folder, game server, rooms
    } cases[] = {
        {{}, none, "data, , "},
        {{"friend:8080", ""}, none, "data/at-friend_8080, friend:8080, friend:17900"},
        {{"friend:8081", "other:5"}, none, "data/at-friend_8081, friend:8081, other:5"},
        {{}, file, "data/at-eu.example.com, , eu.example.com:17900"}, // the file's addresses stay
        {{"friend:8080", ""}, file, "data/at-friend_8080, friend:8080, friend:17900"},
        {{"/..", "other:5"}, none, "data/at-_.., /.., other:5"},
    };
    for (const auto& [named, settings, chosen] : cases) {
        // A named server without rooms gets them on its own host at port 17900. Colons and slashes
        // turn into underscores in the folder's name, so "/.." stays inside `data` as `at-_..`.
        const gathmor::Destination to = gathmor::ChooseDestination("data", named, settings);
        EXPECT_EQ(fmt::format("{}, {}, {}", to.dataFolder, to.addresses.game, to.addresses.rooms), chosen);
        // Local servers are needed just where the plain `data` folder was chosen.
        EXPECT_EQ(to.needsLocalServers, to.dataFolder == "data") << chosen;
    }
}

TEST_F(GathmorTest, TheSecondStartKeepsTheAccountAndDownloadsNoBundle) {
    // Optional, so that the first game can be ended before the second starts on the same device.
    std::optional<Player> player(std::in_place, "anna", Addresses());
    ASSERT_EQ(player->Start(), "hangar");
    const int account = player->Account();
    EXPECT_GT(account, 0);
    player.reset();

    // With the bundles gone from the server's side, the second start can reach the hangar only
    // with those kept on the device.
    Folder bundles("build/release/bundles/Android");
    for (const std::string& file : bundles.List()) {
        if (!file.starts_with("Android")) bundles.Delete(file); // all but the manifest and the size table
    }
    player.emplace("anna", Addresses());
    EXPECT_EQ(player->Start(), "hangar");
    EXPECT_EQ(player->Account(), account);
}

TEST_F(GathmorTest, WhoOnceChoseTheOtherRegionKeepsHisAccount) {
    std::optional<Player> player(std::in_place, "anna", Addresses());
    ASSERT_EQ(player->Start(), "hangar");
    const int account = player->Account();
    // Moves the id of the account in use to the other region and puts a different one in its old
    // place.
    player->Do([] { // as an older version left it, which asked
        Prefs::SetInt(ServerChooser::PREFS_KEY, static_cast<int>(WorldRegion::Asia));
        Prefs::SetText("GUID_Asia", Prefs::Text("GUID_Europe"));
        Prefs::SetText("GUID_Europe", "of an account that he has given up");
        Prefs::Flush();
    });
    player.reset();
    // The second start finds neither the chosen region nor the European id, and must still come to
    // the same account.
    for (int start = 0; start < 2; ++start) {
        player.emplace("anna", Addresses());
        ASSERT_EQ(player->Start(), "hangar");
        EXPECT_EQ(player->Account(), account);
        EXPECT_EQ(player->Do(Http::Manager::NetworkPostfix), "e") << "or he would never meet the others";
        player->Do([] {
            Prefs::Delete("GUID_Europe");
            ServerChooser::ClearChoose(); // as a fault at the start does
        });
    }
}

/// Anna's device, on which the game is started by one address after the other.
class RecognitionTest : public GathmorTest {
protected:
    /// Passes on what comes to a port of its own, and reads it.
    struct Relay {
        // A given route replaces the query's own, so to the server the request seems to come by
        // another way than a direct one.
        explicit Relay(server::GameServer& target, std::string route = "its own connection")
            : target(&target),
              route(std::move(route)),
              http(server::HttpServer::LOOPBACK, 0, [this](const server::HttpQuery& query) { return Pass(query); }) {}
        // Notes the body before passing it on. The target is called directly, not over a second
        // connection.
        server::HttpAnswer Pass(server::HttpQuery query) {
            heard += query.body + "\n";
            if (!route.empty()) query.route = route;
            return target.load()->Answer(query);
        }
        std::string Address() const { return fmt::format("127.0.0.1:{}", http.Port()); }

        // Atomic, because tests switch the target while the listener is running.
        std::atomic<server::GameServer*> target;
        const std::string route; ///< empty: as if the target itself listened here
        std::string heard;
        // Declared last: it starts when the members that Pass uses exist, and stops before they
        // are destroyed.
        server::HttpServer http;
    };

    /// The account with which she comes into the hangar. All questions on the way get this answer. Without an address
    /// she plays alone.
    int Play(const std::string& address, const char* answer = "btnNo") {
        // Forgetting the folders stands for a new run of the program; the other overload keeps
        // them.
        folders.clear();
        return Play({address, Addresses().rooms}, {}, answer);
    }
    /// In the same program as before.
    int Play(const gathmor::ServerAddresses& named, const Value& settings, const char* answer,
             WorldRegion region = WorldRegion::Europe) {
        // Another round for each start that ends with the wish to start anew. The destination is
        // chosen again each time, with the folders used so far.
        for (;;) {
            gathmor::Destination to = gathmor::ChooseDestination("anna", named, settings, folders);
            folders.push_back(to.knownServers.folder);
            if (to.needsLocalServers) to.addresses = Addresses();
            Player player(to.dataFolder, to.addresses, "en-US", settings.IsTable() ? settings : Settings(),
                          to.knownServers);
            // Written before the first frame, so that the start already finds the region chosen.
            player.Do([&] { Prefs::SetInt(ServerChooser::PREFS_KEY, static_cast<int>(region)); });
            std::string seen = player.Start();
            // Notes each question and answers it until the hangar is reached. An empty result ends
            // the loop as well, so a game that quits can't hold it up.
            for (; !seen.empty() && seen != "hangar"; seen = player.Start()) {
                questions += seen + "\n";
                player.Push(answer);
            }
            // Read while this player still exists; if set, he is dropped and the next round builds
            // a new one.
            if (!player.Do([&] { return player.app.Use<Device>().startsAnew; })) return player.Account();
        }
    }
    void Fight(int account) {
        // Changes the experience directly on the server, which takes the place of a battle.
        servers->game.ActFor(account, [](server::Call& call) { call.Change("Experience", 100); });
    }
    std::string Port() const { return std::to_string(servers->game.Port()); }

    std::string questions;
    std::vector<std::string> folders;
};

TEST_F(RecognitionTest, ByEachAddressOfAServerOneIsTheSamePlayer) {
    EXPECT_EQ(Play(""), 1);
    // Names of this machine that differ in spelling lead to the same account without a question.
    for (const char* host : {"127.0.0.1:", "localhost:", "Localhost:"}) EXPECT_EQ(Play(host + Port()), 1) << host;
    EXPECT_EQ(questions, "");
    Relay proxy(servers->game);
    // These addresses can't be recognised without asking. One "yes" has to last: the second start
    // gives the opposite answer and must not be asked at all.
    for (const std::string& address : {proxy.Address(), "some-name.localhost:" + Port()}) {
        EXPECT_EQ(Play(address, "btnYes"), 1);
        EXPECT_THAT(questions, testing::HasSubstr(address));
        questions.clear();
        EXPECT_EQ(Play(address), 1);
        EXPECT_EQ(questions, "");
    }
    // No second account was made on the way, not even for a moment.
    EXPECT_FALSE(servers->game.StoredAccount(2));
}

TEST_F(RecognitionTest, WhoPlaysAloneAfterwardsIsTheSamePlayerToo) {
    EXPECT_EQ(Play("localhost:" + Port()), 1);
    EXPECT_EQ(Play(""), 1);
    EXPECT_EQ(Play(""), 1);
    EXPECT_EQ(questions, "");
}

TEST_F(RecognitionTest, AnAddressMayLeadToAnotherServerTheNextTime) {
    std::vector<std::unique_ptr<server::GameServer>> friends;
    for (int i = 0; i < 3; ++i) {
        friends.push_back(Serve(fmt::format("friend{}", i), NOW, "", ""));
        // The first friend gets one account, the second two, the third three. Anna becomes number
        // 2, 3 and 4 there, so the number tells which server she has reached.
        for (int others = 0; others <= i; ++others) friends[i]->CreateAccount({});
    }
    Relay address(servers->game, "");
    EXPECT_EQ(Play(""), 1);
    // The second round shows that she comes back to each account instead of getting a new one.
    for (int round = 0; round < 2; ++round) {
        address.target = &servers->game;
        EXPECT_EQ(Play(address.Address()), 1);
        for (int i = 0; i < 3; ++i) {
            address.target = friends[i].get();
            EXPECT_EQ(Play(address.Address()), i + 2);
        }
    }
    EXPECT_EQ(Play(""), 1);
    EXPECT_EQ(questions, "");
}

TEST_F(RecognitionTest, WhereOneAddressLeadsToTwoServersNobodyIsAskedWhetherItIsTheSameAsItself) {
    const auto inAnotherHome = Serve("friend", NOW, "", "");
    // Takes number 1, so that Anna is 2 there and the two servers can be told apart.
    inAnotherHome->CreateAccount({});
    EXPECT_EQ(Play("localhost:" + Port()), 1);
    Relay address(servers->game);
    for (int round = 0; round < 2; ++round) {
        address.target = &servers->game;
        EXPECT_EQ(Play(address.Address(), "btnYes"), 1);
        // What was asked on the way to the first server doesn't matter; the change to the second
        // must bring no question.
        questions.clear();
        address.target = inAnotherHome.get();
        EXPECT_EQ(Play(address.Address()), 2);
        EXPECT_EQ(questions, "");
    }
}

TEST_F(RecognitionTest, WhoHasSaidNoIsAskedAgainUntilHisFirstBattle) {
    // Full of signs that look like colour codes and placeholders. The question has to show them as
    // they are.
    const std::string name = "^CFF0000FF%%0";
    EXPECT_EQ(Play("localhost:" + Port()), 1);
    Fight(1);
    servers->game.ActFor(1, [&](server::Call& call) { call.Change("NickName", name); });
    Relay moved(servers->game), elsewhere(servers->game);
    // The first "no" makes account 2, the second comes back to it, and "yes" leads to the old
    // account 1.
    for (const auto& [answer, account] : {std::pair("btnNo", 2), {"btnNo", 2}, {"btnYes", 1}}) {
        EXPECT_EQ(Play(moved.Address(), answer), account);
        EXPECT_THAT(questions, testing::HasSubstr("you go on there as " + Verbatim(name) + "."));
        questions.clear();
    }
    // Once he has said yes, the matter is settled, even though this start would answer "no".
    EXPECT_EQ(Play(moved.Address()), 1);
    EXPECT_EQ(questions, "");

    EXPECT_EQ(Play(elsewhere.Address()), 3);
    // A battle with the new account settles it too: the "yes" below finds no question to answer.
    Fight(3);
    questions.clear();
    EXPECT_EQ(Play(elsewhere.Address(), "btnYes"), 3);
    EXPECT_EQ(questions, "");
}

TEST_F(RecognitionTest, WhoGoesOnAsANewcomerStaysOneWhenHeSaysNo) {
    EXPECT_EQ(Play("localhost:" + Port()), 1);
    Relay moved(servers->game), movedAgain(servers->game);
    EXPECT_EQ(Play(moved.Address()), 2);
    // The accounts 1 and 2 are both without a battle, and the one used last is offered.
    EXPECT_EQ(Play(movedAgain.Address(), "btnYes"), 2) << "the latest";
    // Now account 1 has something to lose, so it comes up in a question again.
    Fight(1);
    questions.clear();
    EXPECT_EQ(Play(movedAgain.Address()), 2);
    // Counts the question marks: one question, not one for each earlier address.
    EXPECT_EQ(std::ranges::count(questions, '?'), 1);
    EXPECT_EQ(Play(movedAgain.Address(), "btnYes"), 1);
}

TEST_F(RecognitionTest, AfterAMoveEachRegionKeepsItsAccount) {
    const auto asia = Serve("asia", NOW, "", "");
    asia->CreateAccount({}); // so that Anna is the second there
    // Builds settings with two servers, where the Asian address stays and the European one is
    // given. The second entry is copied from the first before that gets its new domain.
    const auto play = [&](const std::string& europe, WorldRegion region) {
        Value settings = Settings(), second = settings["servers"][0];
        second.EditTable()["region"] = "Asia";
        second.EditTable()["domain"] = At(*asia).game;
        Value::List& servers = settings.EditTable()["servers"].EditList();
        servers[0].EditTable()["domain"] = europe;
        servers.push_back(second);
        settings.EditTable()["contentServer"] = "http://" + europe + "/";
        return Play({}, settings, "btnYes", region);
    };
    EXPECT_EQ(play("localhost:" + Port(), WorldRegion::Europe), 1);
    folders.clear(); // the program ends
    for (int round = 0; round < 2; ++round) {
        // The move: the European server is now named by number instead of as `localhost`. Changing
        // between the regions twice must bring back 1 and 2 each time.
        EXPECT_EQ(play(Addresses().game, WorldRegion::Europe), 1);
        EXPECT_EQ(play(Addresses().game, WorldRegion::Asia), 2);
    }
}

TEST_F(RecognitionTest, ADamagedNoteOfWhereToGoOnIsReplaced) {
    EXPECT_EQ(Play("localhost:" + Port()), 1);
    // Among them a folder in which nobody has played and one that leads out of the player's own.
    for (const char* note : {"", "at-gone_1", "../../elsewhere"}) {
        Folder("anna/at-127.0.0.1_" + Port()).Write(KnownServers::GOES_ON_FILE, note);
        EXPECT_EQ(Play(Addresses().game), 1) << note;
    }
}

TEST_F(RecognitionTest, AStrangeServerNeverHearsTheIdOfTheDevice) {
    const int account = Play("localhost:" + Port());
    Fight(account); // so that she is asked at each start
    // Read from the folder of the server she knows; this is the text that must not turn up
    // elsewhere.
    const std::string id = DeviceId::KeptIn(Folder("anna/at-localhost_" + Port())).at(0);

    // A server with accounts of its own that knows nothing of her.
    const auto stranger = Serve("stranger", NOW, "", "");
    Relay pretender(*stranger), between(servers->game);
    Play(pretender.Address());
    EXPECT_EQ(questions, "");
    const int another = Play(between.Address());
    EXPECT_NE(another, account);
    // The relay leads to the server she knows, but by an unfamiliar route, so she is asked. The
    // default answer is "no", and she gets another account.
    EXPECT_THAT(questions,
                testing::StartsWith(fmt::format("Is {} the same server as localhost:{}?", between.Address(), Port())));
    EXPECT_EQ(Play(between.Address()), another);
    // Checks everything that passed through both relays, including the one in front of the real
    // server.
    EXPECT_THAT(pretender.heard + between.heard, testing::Not(testing::HasSubstr(id)));
    EXPECT_EQ(Play("localhost:" + Port()), account);
}

TEST_F(GathmorTest, TheSettingsSayWhetherANamedServerIsBehindTls) {
    Value settings = Settings();
    settings.EditTable()["servers"].EditList()[0].EditTable()["protocol"] = "https";
    // Never started: the address that the game would use is all that counts here.
    Player named("anna", {"game.example", ""}, "en-US", settings);
    EXPECT_EQ(named.Do([] { return Deployment::Current().contentServer; }), "https://game.example/");
    // The same settings must not stop a game that has the local servers' addresses.
    Player alone("boris", Addresses(), "en-US", settings);
    EXPECT_EQ(alone.Start(), "hangar");
}

TEST_F(GathmorTest, TwoGamesInOneProcessShareNothing) {
    // Boris plays elsewhere: a day later, by other options.
    const auto here = Serve("here", NOW, "", ""),
               there = Serve("there", NOW + server::DAY, "\"maxPlayers\": 10", "\"maxPlayers\": 4");
    Player(std::string("first"), At(*there)).Start(); // so that Boris is the second there

    Player anna("anna", At(*here)), boris("boris", At(*there), "de-DE");
    // The two games take turns at each frame, so state kept outside their App would show up in the
    // other one.
    for (int frame = 0; frame < MOST_FRAMES && (anna.Sees().empty() || boris.Sees().empty()); ++frame) {
        anna.Frame();
        boris.Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    const auto facts = [](Player& player) {
        App::Scope scope(player.app);
        // Days since NOW on the game's own clock. Boris' server stands at NOW plus one day, so he
        // gets 1.0; one decimal hides the moments that the start took.
        const double day = (GameData::CurrentTimeStamp() - ToClock(UnixSecond(NOW))) / server::DAY;
        return fmt::format("{}: {} of {}, {} players, day {:.1f}, {}", player.Sees(), ProfileInfo::PlayerName(),
                           player.Account(), *GameData::maxPlayers, day, NameOf(Localizer::Language()));
    };
    EXPECT_EQ(facts(anna), "hangar: Player1 of 1, 10 players, day 0.0, English");
    EXPECT_EQ(facts(boris), "hangar: Player2 of 2, 4 players, day 1.0, German");
}

TEST_F(GathmorTest, WhateverTheServerDoesThePlayerIsToldOrGoesOn) {
    using Kind = StagedFault::Kind;
    const std::string start = "/options/load", save = "/player/save";
    // The order matters: the cases share a device, and in the first one it has no assets yet.
    // Later cases find them there and get past that point.
    const struct {
        StagedFault fault;
        const char* seen; ///< or the key of the text
    } cases[] = {
        {{.kind = Kind::BadGateway}, "Can't download game assets."}, // the device has none yet
        {{.kind = Kind::Late, .path = start, .seconds = 0.2}, "hangar"},
        {{.kind = Kind::Silent, .path = "/translations"}, "hangar"},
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
        // The cases differ only in data, so a failure has to name its fault and path.
        SCOPED_TRACE(NameOf(fault.kind) + " at " + fault.path);
        servers->game.Misbehave(fault);
        Player player("anna", Addresses());
        const std::string reached = player.Start();
        EXPECT_EQ(reached, player.Text(seen));
    }
}

TEST_F(GathmorTest, ASilentServerIsAskedAgainOnlyWhenThePlayerWants) {
    const StagedFault silence{.kind = StagedFault::Kind::Silent, .path = "/options/load"};
    servers->game.Misbehave(silence);
    Player player("anna", Addresses());
    // Larger steps than usual let the game's waiting time run out in fewer frames.
    const std::string question = player.Start(0.05);
    EXPECT_EQ(question, player.Text("RetryConnectQuestion"));
    // Sent while the question is open. It must not lead to another request, which the count of 1
    // below confirms.
    player.Do([] { Dispatcher::Send(EventId::ProfileServerChoosed, EventInfo_SimpleEvent()); });
    player.app.RunFor(0.1);
    player.Push("btnNo");
    player.app.RunFor(0.1);
    EXPECT_TRUE(player.app.HasQuit());
    EXPECT_EQ(player.app.log.Count("[GameData] /options/load"), 1);

    // Nothing is expected to listen at this port. A refused connection brings the same question as
    // silence.
    Player offline("anna", {"127.0.0.1:1", ""});
    EXPECT_EQ(offline.Start(), question);

    Player another("anna", Addresses());
    EXPECT_EQ(another.Start(0.05), question);
    const auto covers = [&] {
        return another.Do([] {
            const SceneObject& ring = *BrimvaleSplashScreen::Instance()->waitingIndicatorParent;
            return fmt::format("splash {}, ring {}", BrimvaleSplashScreen::IsShowed(), ring.IsActive());
        });
    };
    EXPECT_EQ(covers(), "splash false, ring false");
    // Ends the staged silence before "yes" is pushed, so that the new attempt can succeed.
    servers->game.Misbehave({});
    another.Push("btnYes");
    // Both must be back at once, before another frame runs.
    EXPECT_EQ(covers(), "splash true, ring true");
    EXPECT_EQ(another.Start(), "hangar");
}

TEST_F(GathmorTest, OptionsThatCantBeReadAreLoggedWithoutTheirSecrets) {
    // A server of another version, since this one would not start with them.
    const server::HttpServer other(server::HttpServer::LOOPBACK, 0, [this](const server::HttpQuery& query) {
        server::HttpAnswer answer = servers->game.Answer(query);
        if (query.path != "/options/load") return answer;
        const std::string part = R"("rules")";
        // The key is renamed, so the reply is still valid JSON but lacks what the game needs.
        answer.body.replace(answer.body.find(part), part.size(), R"("nothing")");
        // Signed again because the body has changed; otherwise the game would refuse it for its
        // signature and not get as far as reading the options.
        answer.headers[SIGNATURE_HEADER] = SignReply(key, query.signature, answer.body);
        return answer;
    });
    Player player("anna", {fmt::format("127.0.0.1:{}", other.Port()), Addresses().rooms});
    EXPECT_EQ(player.Start(), "Server data error");
    EXPECT_TRUE(player.app.log.Has("'options' load error, options: "));
    const std::string token = player.Do([] { return *Http::Manager::sessionToken; });
    // Makes sure that there is a token at all, as the check of the log would say nothing without
    // one.
    EXPECT_NE(token, "");
    EXPECT_FALSE(player.app.log.Has(token));
}

/// Stands for a scene that only leads to another one.
class Detour : public Component {
public:
    void OnSceneLoaded(const std::string& scene) {
        if (scene == "scnb_zgm_farm") game::Loading::LoadScene("scnb_zgm_port");
    }
};

TEST_F(GathmorTest, ASceneMayAskForTheNextOneAtItsStart) {
    Player player("anna", Addresses());
    ASSERT_EQ(player.Start(), "hangar");
    player.Do([] {
        // Hung on GameData's object, since the component has to outlive the hangar's scene to hear
        // of the next one.
        auto& detour = GameData::Instance()->Object().Add<Detour>();
        Scenes::Current().loaded.Add(On<&Detour::OnSceneLoaded>(&detour));
        game::Loading::LoadScene("scnb_zgm_farm");
    });
    // The farm must not be where it ends: the second request comes while the first is just being
    // finished.
    EXPECT_TRUE(player.app.RunUntil([] { return Scenes::ActiveName() == "scnb_zgm_port"; }));
    // Loading has to work again after the nested request, shown by the way back to the hangar.
    player.Do(game::Loading::GotoLoadingScene);
    EXPECT_TRUE(player.app.RunUntil([] { return Scenes::ActiveName() == GameData::HangarSceneName(); }));
}

} // namespace
