#pragma once
#include <optional>
#include <string>

#include "engine/text/Date.h"
#include "game/core/time/Clock.h"
#include "game/data/GameMode.h"
#include "game/data/Product.h"

namespace game {

/// What nearly every part asks of `GameData`: the product, the battle's mode, the hangar's scene and the time. A part
/// that needs nothing else includes this header, which the server's options don't change.
class GameFacts {
public:
    using GameMode = game::GameMode;

    // --- Which product this build is. It stays `Gathmor` while a vehicle of a sibling product is played.
    static constexpr Game CurrentGame() { return Game::Gathmor; }
    static constexpr bool IsGame(Game requiredMode) { return (CurrentGame() & requiredMode) != Game::None; }
    static constexpr bool IsGame(Game source, Game platform) { return (source & platform) != Game::None; }
    static Game ClearGameFlags(Game game);
    static bool IsGameWithoutFlags(Game game) { return game == ClearGameFlags(game); }
    static Game GetGameForPlatform(Game source, Game platform);
    static Interface CurInterface();
    static std::optional<Interface> GameToInterface(Game game);
    static std::optional<Game> InterfaceToGame(Interface interface);
    static std::string GetInterfaceShortName(Interface interface);
    static std::string InterfaceShortName() { return GetInterfaceShortName(CurInterface()); }
    static int CurGameFreeVehicleId();
    static int CurGameFreeVehicleCamoId();
    static int CurrentTutorialVehicleId();
    static int CurrentTutorialCamoId();
    static std::string CurrentVehicleTypeString();
    static std::string CurGameMarketName();
    static std::string AssetsProjectFolder();

    // --- The mode of the next battle, or of this one
    static GameMode Mode();
    /// What the server does not offer becomes its first mode.
    static void SetMode(GameMode mode);
    static constexpr GameMode DefaultGameMode() { return GameMode::Team; }
    static bool IsTeamMode() { return Mode() == GameMode::Team; }
    static bool IsMode(GameMode mode) { return Mode() == mode; }
    static std::string GameModeLocalizationKey();
    static GameMode SaveLoadGameModePrefs();
    static void SetSaveLoadGameModePrefs(GameMode mode);

    // --- The hangar's scene
    static std::string HangarSceneName();
    static std::string GetHangarSceneName(bool isVip);
    static bool IsHangarScene();

    // --- The server's time, on the game's two clocks
    static ClockSecond CurrentTimeStamp();
    static UnixSecond CorrectedCurrentTimeStamp(); ///< whole
    static engine::Date CurrentDateTime();         ///< 365 days behind the true date
    static engine::Date CorrectedDateTime();
    /// Not the server's time but the game's, as if the app had never been paused.
    static float GetCorrectedTime();
};

} // namespace game
