/*
 * Runs one full copy of the game as an `App` that the player owns, on a data folder of its own and
 * with its web requests answered by the stage's server. `Start` sets up the clock, screen, line
 * and server before it opens the game; `Kill` tears the App down, and `Restart` does both. What is
 * set on the App is thus lost at a restart, while the options, the account id and the count of
 * starts live on in the player. Work on the engine's statics needs an `App::Scope`, which `Frame`
 * and `In` provide.
 */
#include "app/playtest/Player.h"

#include "app/gathmor/Game.h"
#include "app/gathmor/OrdinaryLines.h"
#include "app/playtest/Stage.h"
#include "engine/core/DeviceClock.h"
#include "engine/device/Device.h"
#include "engine/device/Program.h"
#include "engine/device/Screen.h"
#include "engine/http/Signature.h"
#include "engine/http/Web.h"
#include "engine/render/Rendering.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "server/GameServer.h"

namespace playtest {

using namespace engine;

namespace {

constexpr int VETERAN_LEVEL = 20;

// His experience is one point past what level 20 takes. Vehicle 0 leaves "CurrentTank" and "Tanks"
// out, so that the choice isn't made here; otherwise the one vehicle is filed under its id as
// text, since the table's keys are strings.
Value::Table VeteranProfile(int vehicle) {
    Value::Table tutorials;
    for (const game::Tutorials step : ValuesOf<game::Tutorials>()) tutorials[NameOf(step)] = true;
    Value::Table profile{
        {"CompletedTutorials", tutorials},
        {"Experience", game::ProfileInfo::ExperienceForLevel(VETERAN_LEVEL) + 1},
        {"LastLevelUpAward", VETERAN_LEVEL},
        {"Gold", 5'000},
        {"Silver", 1'000'000},
        {"NickEntered", true},
        {"EULA", true},
        {"IsGameRated", true},
        {"Kits", Value::Table{{"Newbie", Value::Table()}}}, // the newcomers' offers are over
        // No popup disturbs him, unless he is `withOffers`.
        {"DailyBattleBonus", Value::Table{{"dueAt", INT32_MAX}}},
        {"LastSpecialOffer", Value::Table{{"nextAt", INT32_MAX}}},
        {"OverallBattleStatisticsJson", R"({"BattlesCount": 50})"},
    };
    if (vehicle != 0) {
        profile["CurrentTank"] = vehicle;
        profile["Tanks"] = Value::Table{{std::to_string(vehicle), game::VehicleUpgrades(vehicle).ToDictionary()}};
    }
    return profile;
}

} // namespace

Player::Player(Stage& stage, int place, PlayerOptions playerOptions)
    : place(place), options(std::move(playerOptions)), stage(stage) {
    Start();
}

Player::~Player() = default;

void Player::Start() {
    // The folder depends on the place alone, so a restarted game finds what it has saved.
    AppOptions appOptions = gathmor::GameOptions(fmt::format("{}/player{}", stage.folder, place));
    appOptions.contentFolder = stage.options.projectFolder + "/content";
    // `starts` goes up only further down, so with seed 7 the player at place 2 gets 70002 at first
    // and 70102 after a restart. Seeds stay distinct while places and starts are below 100.
    appOptions.seed = stage.options.seed * 10'000 + static_cast<std::uint64_t>(starts * 100 + place);
    appOptions.hasNetwork = !stage.options.outsideServer.empty();
    appOptions.hasDisplay = options.canTakePictures || options.hasWindow;
    appOptions.hasSound = options.hasWindow;
    // Has to be set before the App is built, for SDL to find it when it starts. It holds for the
    // whole process.
    if (options.canTakePictures && !options.hasWindow) setenv("SDL_VIDEODRIVER", "offscreen", 1);
    app = std::make_unique<App>(appOptions);
    app->log.keepsLines = true;
    // Keeps the error before this one, as `IsOrdinary` judges a text together with its
    // predecessor. An ordinary error becomes the predecessor too. Each start begins again with an
    // empty one.
    app->log.Add([this, lastError = std::string()](LogLevel level, std::string_view text) mutable {
        if (level != LogLevel::Error) return;
        if (gathmor::IsOrdinary(text, std::exchange(lastError, std::string(text)))) return;
        stage.errors.push_back(fmt::format("player {} at {:.2f} s: {}", place, stage.Seconds(), text));
    });

    const App::Scope scope(*app);
    DeviceClock::SetUtc(Date::FromUnix(stage.UnixTime().seconds));
    DeviceClock::SetTimeZone("UTC");
    Screen& screen = Screen::Current();
    screen.width = screen.displayWidth = options.screenWidth;
    screen.height = screen.displayHeight = options.screenHeight;
    app->Use<Rendering>().drawsEachFrame = false;
    if (options.hasWindow) OpenWindow(*app);
    Device::Facts().hasTouch = Device::Facts().isHandheld = !options.isAtDesk;
    // A restarted game gets another line in place of the one that `Kill` left down, so `line` must
    // be read anew after a restart.
    line = stage.network.NewLine();
    ConnectToGameServer();
    // The account is made at the first start only; later ones find the device's id in the prefs.
    // It has to be there before the game opens. The count goes up for newcomers too, as it stands
    // first in the condition.
    if (starts++ == 0 && options.isVeteran) MakeVeteran();
    if (options.prepare) options.prepare();
    gathmor::OpenGame(stage.settings, {stage.options.outsideServer, ""});
    Rooms::SetTransport(line);
}

// Later layers win: the standard profile, then the offers, then `options.profile`. That last one
// replaces whole top-level values, so a "Tanks" given there drops the vehicle put in by
// `VeteranProfile`.
void Player::MakeVeteran() {
    Value::Table profile = VeteranProfile(options.vehicle);
    if (options.withOffers) profile["DailyBattleBonus"] = profile["LastSpecialOffer"] = Value::Table();
    for (const auto& [key, value] : options.profile) profile[key] = value;
    const server::Account account = stage.Server().CreateAccount(profile);
    accountId = account.id;
    Prefs::SetText("GUID_Europe", account.device);
    Prefs::Flush();
}

// The server is called directly, within the request. A request without a signature is passed on
// with an empty one.
void Player::ConnectToGameServer() {
    Web::Script().otherwise = [this](const WebRequest& request) {
        const auto signature = request.headers.find(SIGNATURE_HEADER);
        server::HttpAnswer answer =
            stage.Server().Answer({request.method == HttpMethod::Post, request.Path(), request.body,
                                   signature == request.headers.end() ? "" : signature->second});
        // By now the server has acted, so a lost reply leaves its changes in the account. The flag
        // is read at each request and may be switched in mid-game.
        const bool isLost = answer.isSilent || losesReplies;
        return ScriptedAnswer{std::move(answer.body), answer.code,
                              isLost ? ScriptedAnswer::Fault::Never : ScriptedAnswer::Fault::None, answer.delay,
                              std::move(answer.headers)};
    };
}

// A game that has quit gets no more frames, unless it asked the device to start it anew; then the
// new App gets this same frame.
void Player::Frame(double seconds) {
    if (!app || isFrozen) return;
    if (app->HasQuit()) {
        if (!app->Use<Device>().startsAnew) return;
        Restart();
    }
    const App::Scope scope(*app);
    // Remembered outside the App, so that `StoredProfile` still finds the account after a kill.
    // For a newcomer this is the only source of the id.
    if (*game::ProfileInfo::profileId != 0) accountId = *game::ProfileInfo::profileId;
    if (beforeFrame) beforeFrame();
    app->Frame(seconds);
}

// The line is cut and the server detached before the App goes, so that nothing said during the
// teardown reaches the others or changes the account. Does nothing when the game isn't running.
void Player::Kill() {
    if (!app) return;
    CutLine(true);
    In([] { Web::Script().otherwise = nullptr; });
    // What a game says while its objects are torn down, a killed one would never have said.
    const std::size_t errorsBefore = stage.errors.size();
    app.reset();
    stage.errors.resize(errorsBefore);
}

void Player::Restart() {
    Kill();
    Start();
}

// Breaks the present connection, while `isDown` governs new ones. As it is assigned in either
// case, a plain `CutLine()` also ends an earlier lasting outage.
void Player::CutLine(bool staysDown) {
    line->Cut();
    line->isDown = staysDown;
}

void Player::SavePicture(const std::string& file) {
    if (!options.canTakePictures) throw std::runtime_error("This player has no display");
    if (!In([&] { return Screen::SavePng(file); })) throw std::runtime_error("Can't write " + file);
}

// Throws when the server has no account of that id; the id is 0 until an account is made or the
// game knows its profile.
Value Player::StoredProfile() { return stage.Server().StoredAccount(accountId).value().profile; }

std::string Player::DifferenceToAccount() {
    using game::ProfileInfo;
    const Value stored = StoredProfile();
    const App::Scope scope(*app);
    std::string text;
    // With 900 silver on the screen and 1000 on the server, player 0 adds "player 0 sees silver
    // 900, and has 1000; ". A negative amount is reported even where both sides agree on it.
    const auto compare = [&](const std::string& what, std::int64_t shown, const Value& kept) {
        if (shown == kept.AsInt64() && shown >= 0) return;
        text += fmt::format("player {} sees {} {}, and has {}; ", place, what, shown, kept.AsInt64());
    };
    compare("silver", ProfileInfo::Silver(), stored["Silver"]);
    compare("gold", ProfileInfo::Gold(), stored["Gold"]);
    compare("experience", ProfileInfo::Experience(), stored["Experience"]);
    compare("vehicles", std::ssize(*ProfileInfo::vehicleUpgrades), static_cast<int>(stored["Tanks"].Size()));
    for (const auto& [id, item] : *ProfileInfo::consumableInventory)
        compare(fmt::format("of consumable {}", id), item->count, stored["Consumables"][std::to_string(id)]["count"]);
    return text;
}

} // namespace playtest
