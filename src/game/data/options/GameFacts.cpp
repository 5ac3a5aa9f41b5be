/*
 * Answers questions about the build, the battle mode, the hangar scene and the time, and keeps no
 * state of its own. Product questions end in a lookup in one constant table, by game or by
 * interface. Mode and clock live in `GameData`, and the saved mode lives in the preferences. A
 * mode read from there passes through `SetMode`, which checks it against the offered modes and
 * announces a change. The scene name is built from the product's short name and the player's VIP
 * state.
 */
#include "game/data/options/GameFacts.h"

#include "engine/content/Scenes.h"
#include "engine/core/Time.h"
#include "engine/storage/Prefs.h"
#include "engine/text/Case.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"

namespace game {

using namespace engine;

namespace {

/// What differs between the sibling products.
struct Product {
    // The key for `Current` and `GameToInterface`. It carries no platform flag, so a flagged game
    // must go through `ClearGameFlags` before it can match.
    Game game;
    Interface interface;
    // Lower-cased, it also becomes part of the hangar scene's name.
    const char* shortName;
    int freeVehicleId;
    int freeVehicleCamoId;
    int tutorialVehicleId;
    const char* vehicleType;
    // Not unique, since two rows share "Polvrek", so it can't serve as a key.
    const char* marketName;
    const char* assetsFolder;
};

// clang-format off
constexpr Product PRODUCTS[] = {
    {Game::Polvrek, Interface::Polvrek, "ZP",  6, 11, GameData::TUTORIAL_VEHICLE_ID,     "tank",  "Polvrek", "0_ZP"},
    {Game::Lumisk,  Interface::Lumisk,  "ZL",  6, 11, GameData::TUTORIAL_VEHICLE_ID_ZL,  "Tank",  "Polvrek", "7_ZL"},
    {Game::Gathmor, Interface::Gathmor, "ZGM", 6, 11, GameData::TUTORIAL_VEHICLE_ID_ZGM, "Robot", "ZGM",     "11_ZGM"},
};
// clang-format on

constexpr Game PLATFORM_FLAGS = Game::AmazonBuild | Game::XiaomiBuild;

// Dereferences the result without a check for the end, so the table must keep a row for whatever
// `CurrentGame` returns.
const Product& Current() { return *std::ranges::find(PRODUCTS, GameFacts::CurrentGame(), &Product::game); }

} // namespace

// Removes both store flags and leaves the other bits: `Gathmor | AmazonBuild` becomes `Gathmor`.
Game GameFacts::ClearGameFlags(Game game) { return game & ~PLATFORM_FLAGS; }

// Swaps the platform instead of adding one. The old flags are cleared first, so an Amazon game
// given `XiaomiBuild` ends up with that flag alone, and `None` gives the bare game.
Game GameFacts::GetGameForPlatform(Game source, Game platform) {
    if (platform == Game::None || platform == Game::AmazonBuild || platform == Game::XiaomiBuild) {
        return ClearGameFlags(source) | platform;
    }
    // Reached also when both store flags come together, because the test above compares whole
    // values. The caller then gets the game without a platform.
    Log::Error("CANT ADD {} to {}. RESULT WILL BE MEANINGLESS!", NameOf(platform), NameOf(source));
    return ClearGameFlags(source);
}

Interface GameFacts::CurInterface() { return Current().interface; }

// Accepts a game with store flags. One that has no row in the table gives nullopt.
std::optional<Interface> GameFacts::GameToInterface(Game game) {
    const auto* product = std::ranges::find(PRODUCTS, ClearGameFlags(game), &Product::game);
    return product == std::end(PRODUCTS) ? std::nullopt : std::optional(product->interface);
}

// The game returned is bare; a platform has to be added with `GetGameForPlatform`.
std::optional<Game> GameFacts::InterfaceToGame(Interface interface) {
    const auto* product = std::ranges::find(PRODUCTS, interface, &Product::interface);
    return product == std::end(PRODUCTS) ? std::nullopt : std::optional(product->game);
}

// An interface without a row gives an empty string, which callers have to expect.
std::string GameFacts::GetInterfaceShortName(Interface interface) {
    const auto* product = std::ranges::find(PRODUCTS, interface, &Product::interface);
    return product == std::end(PRODUCTS) ? std::string() : product->shortName;
}

int GameFacts::CurGameFreeVehicleId() { return Current().freeVehicleId; }
int GameFacts::CurGameFreeVehicleCamoId() { return Current().freeVehicleCamoId; }
int GameFacts::CurrentTutorialVehicleId() {
    // An empty catalogue proves nothing about the id, so the product's own id stands. The fallback
    // is for a filled catalogue that lacks it.
    const int id = Current().tutorialVehicleId;
    // A catalogue without it has at least the vehicle that everybody starts with.
    return GameData::vehicleInfos->empty() || GameData::vehicleInfos->contains(id)
               ? id
               : GameData::TUTORIAL_STANDART_BOT_VEHICLE_ID;
}

int GameFacts::CurrentTutorialCamoId() { return GameData::TUTORIAL_CAMO_ID; }
std::string GameFacts::CurrentVehicleTypeString() { return Current().vehicleType; }
std::string GameFacts::CurGameMarketName() { return Current().marketName; }
std::string GameFacts::AssetsProjectFolder() { return Current().assetsFolder; }

// --- Mode and scene

GameMode GameFacts::Mode() { return *GameData::gameMode; }

// The current mode may differ from the one asked for. If the server offers no modes at all, any
// request ends in `Team`.
void GameFacts::SetMode(GameMode mode) {
    const std::vector<GameMode>& modes = *GameData::gameModes;
    if (mode == GameMode::Unknown || std::ranges::find(modes, mode) == modes.end()) {
        mode = modes.empty() ? GameMode::Team : modes.front();
    }
    // Compared after the replacement, so an unknown mode that falls back to the present one sends
    // no event.
    if (mode == Mode()) return;
    *GameData::gameMode = mode;
    // Sent after the new mode is stored, so that a listener asking `Mode` gets the new one.
    Dispatcher::Send(EventId::GameModeChanged, EventInfo_SimpleEvent());
}

std::string GameFacts::GameModeLocalizationKey() { return fmt::format("lbl{}Mode", NameOf(Mode())); }

// The saved number may name a mode that is no longer offered, and `SetMode` replaces it then.
// Without a saved number the present mode stays.
GameMode GameFacts::SaveLoadGameModePrefs() {
    if (Prefs::Has(GameData::SaveLoadGameMode)) SetMode(static_cast<GameMode>(Prefs::Int(GameData::SaveLoadGameMode)));
    return Mode();
}

// Writes the preference alone. The current mode changes when `SaveLoadGameModePrefs` reads it
// back.
void GameFacts::SetSaveLoadGameModePrefs(GameMode mode) {
    Prefs::SetInt(GameData::SaveLoadGameMode, static_cast<int>(mode));
}

std::string GameFacts::HangarSceneName() { return GetHangarSceneName(ProfileInfo::IsPlayerVIP()); }

// For this product the results are "scnh_zgm_premium_lvl5" and "scnh_zgm_standart_lvl5". They must
// match the names of the scenes letter for letter.
std::string GameFacts::GetHangarSceneName(bool isVip) {
    return fmt::format("scnh_{}_{}", Lower(InterfaceShortName()), isVip ? "premium_lvl5" : "standart_lvl5");
}

bool GameFacts::IsHangarScene() { return HangarController::HasInstance() || Scenes::ActiveName() == HangarSceneName(); }

// --- The clock

ClockSecond GameFacts::CurrentTimeStamp() {
    // Before `GameData` has an instance, the time is worked out from the stored difference and the
    // device's running time.
    const GameData* data = GameData::Instance();
    return data ? data->currentTimeStamp : *GameData::deltaToRealTimeSinceStartup + Time::RealNow();
}

// Takes the game clock's seconds for Unix seconds without `ToUnix`, which is why this date lags
// behind the true one.
Date GameFacts::CurrentDateTime() { return Date::FromUnix(CurrentTimeStamp().seconds); }

// By way of the date, whose milliseconds take a moment just before a second for that second.
UnixSecond GameFacts::CorrectedCurrentTimeStamp() { return ToUnix(ClockSecond(CurrentDateTime().WholeUnixSeconds())); }

// Built from seconds that have passed through `ToUnix`, so unlike `CurrentDateTime` it shows the
// true date.
Date GameFacts::CorrectedDateTime() { return Date::FromUnix(CorrectedCurrentTimeStamp().seconds); }
float GameFacts::GetCorrectedTime() { return static_cast<float>(Time::Now()) + *GameData::timeCorrection; }

} // namespace game
