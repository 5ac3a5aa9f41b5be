/*
 * Answers questions about the running product from one constant table of siblings. Current picks
 * the row of the running game and the plain getters return a field of it, while the conversions
 * between Game and Interface search the same rows and give an empty result when none fits. A Game
 * value can also carry platform flags, which have to come off before it can match a row. The
 * tutorial vehicle and the product lookup also read GameData's catalogues, so their answers depend
 * on what has been loaded.
 */
#include "game/data/options/GameData.h"
#include "engine/text/Case.h"
#include "game/core/DT.h"

namespace game {

using namespace engine;

namespace {

/// What differs between the sibling products.
struct Product {
    Game game;
    Interface interface;
    const char* shortName;
    int freeVehicleId;
    int freeVehicleCamoId;
    int tutorialVehicleId;
    const char* vehicleType;
    // Not a key: the Polvrek and Lumisk rows share one value.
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

// The value of CurrentGame must equal the game of a row exactly, since platform flags are not
// removed here. A new product therefore needs its row before any getter below is used.
const Product& Current() { return *std::ranges::find(PRODUCTS, GameData::CurrentGame(), &Product::game); }

} // namespace

Game GameData::ClearGameFlags(Game game) { return game & ~PLATFORM_FLAGS; }

// Replaces the platform flag instead of adding a second one: Lumisk with AmazonBuild, asked for
// XiaomiBuild, becomes Lumisk with XiaomiBuild. None just strips the flag, and any other value is
// logged and ignored.
Game GameData::GetGameForPlatform(Game source, Game platform) {
    if (platform == Game::None || platform == Game::AmazonBuild || platform == Game::XiaomiBuild) {
        return ClearGameFlags(source) | platform;
    }
    Log::Error("CANT ADD {} to {}. RESULT WILL BE MEANINGLESS!", NameOf(platform), NameOf(source));
    return ClearGameFlags(source);
}

Interface GameData::CurInterface() { return Current().interface; }

std::optional<Interface> GameData::GameToInterface(Game game) {
    const auto* product = std::ranges::find(PRODUCTS, ClearGameFlags(game), &Product::game);
    return product == std::end(PRODUCTS) ? std::nullopt : std::optional(product->interface);
}

std::optional<Game> GameData::InterfaceToGame(Interface interface) {
    const auto* product = std::ranges::find(PRODUCTS, interface, &Product::interface);
    return product == std::end(PRODUCTS) ? std::nullopt : std::optional(product->game);
}

std::string GameData::GetInterfaceShortName(Interface interface) {
    const auto* product = std::ranges::find(PRODUCTS, interface, &Product::interface);
    return product == std::end(PRODUCTS) ? std::string() : product->shortName;
}

int GameData::CurGameFreeVehicleId() { return Current().freeVehicleId; }
int GameData::CurGameFreeVehicleCamoId() { return Current().freeVehicleCamoId; }
int GameData::CurrentTutorialVehicleId() {
    // Lumisk asks for 9: an empty catalogue or one holding 9 gives 9, a filled one without it
    // gives 1.
    const int id = Current().tutorialVehicleId;
    // A catalogue without it has at least the vehicle that everybody starts with.
    return vehicleInfos->empty() || vehicleInfos->contains(id) ? id : TUTORIAL_STANDART_BOT_VEHICLE_ID;
}

int GameData::CurrentTutorialCamoId() { return TUTORIAL_CAMO_ID; }
std::string GameData::CurrentVehicleTypeString() { return Current().vehicleType; }
std::string GameData::CurGameMarketName() { return Current().marketName; }
std::string GameData::AssetsProjectFolder() { return Current().assetsFolder; }

std::shared_ptr<BrimvaleProduct> GameData::GetVehicleForRealProductByVehicleId(int id) {
    // Id 15 looks up "brimvale.15_robot"; the suffix is the same for all products, whatever their
    // vehicleType.
    const auto product = productCatalog->find(fmt::format("brimvale.{}_robot", id));
    return product == productCatalog->end() ? nullptr : product->second;
}

} // namespace game
