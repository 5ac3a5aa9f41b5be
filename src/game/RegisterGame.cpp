/*
 * Fills the registry of types in one pass, first with the engine's classes and then folder by
 * folder with the game's. The macro declares each folder's function right where it is called, so
 * no header is needed for them. The registry is handed from call to call, and nothing is kept
 * here.
 */
#include "game/RegisterGame.h"

#include "engine/RegisterEngine.h"

namespace game {

// A folder with classes that content can name has a file Register….cpp with the function of that name, and a line here.
#define ADD_FOLDER(function)       \
    void function(engine::Types&); \
    function(types)

// The macro uses the name `types` directly, so this parameter cannot be renamed without changing
// the macro too.
void RegisterGame(engine::Types& types) {
    // The engine's classes are in the registry before any function of the game runs.
    engine::RegisterEngine(types);
    // This line becomes `void RegisterSounds(engine::Types&); RegisterSounds(types);`. A
    // declaration inside a function belongs to the namespace around it, so the definition has to
    // be in `game` with exactly this signature; otherwise the build fails only at linking. As the
    // macro gives two statements, it does not fit under an `if` without braces.
    ADD_FOLDER(RegisterSounds);
    ADD_FOLDER(RegisterInterfaceSounds);
    ADD_FOLDER(RegisterRobotSounds);
    ADD_FOLDER(RegisterVehicleSounds);
    ADD_FOLDER(RegisterVoices);
    ADD_FOLDER(RegisterBonuses);
    ADD_FOLDER(RegisterBots);
    ADD_FOLDER(RegisterCamera);
    ADD_FOLDER(RegisterBattleFlow);
    ADD_FOLDER(RegisterBattleMap);
    ADD_FOLDER(RegisterMatchmaking);
    ADD_FOLDER(RegisterBattleNet);
    ADD_FOLDER(RegisterBattleStats);
    ADD_FOLDER(RegisterBattleScreen);
    ADD_FOLDER(RegisterBattleButtons);
    ADD_FOLDER(RegisterBattleChat);
    ADD_FOLDER(RegisterHitFeedback);
    ADD_FOLDER(RegisterBattleIndicators);
    ADD_FOLDER(RegisterMinimap);
    ADD_FOLDER(RegisterBattleModules);
    ADD_FOLDER(RegisterSights);
    ADD_FOLDER(RegisterBoot);
    ADD_FOLDER(RegisterCommunity);
    ADD_FOLDER(RegisterChat);
    ADD_FOLDER(RegisterScores);
    ADD_FOLDER(RegisterScoresAnimation);
    ADD_FOLDER(RegisterCore);
    ADD_FOLDER(RegisterData);
    ADD_FOLDER(RegisterHangar);
    ADD_FOLDER(RegisterAccountPages);
    ADD_FOLDER(RegisterMapSelection);
    ADD_FOLDER(RegisterPages);
    ADD_FOLDER(RegisterSettings);
    ADD_FOLDER(RegisterInput);
    ADD_FOLDER(RegisterRemap);
    ADD_FOLDER(RegisterLocalization);
    ADD_FOLDER(RegisterNet);
    ADD_FOLDER(RegisterRewards);
    ADD_FOLDER(RegisterDailyRewards);
    ADD_FOLDER(RegisterOffers);
    ADD_FOLDER(RegisterPromotion);
    ADD_FOLDER(RegisterTournament);
    ADD_FOLDER(RegisterAds);
    ADD_FOLDER(RegisterAnalytics);
    ADD_FOLDER(RegisterNotifications);
    ADD_FOLDER(RegisterActionBoxes);
    ADD_FOLDER(RegisterBank);
    ADD_FOLDER(RegisterBankKits);
    ADD_FOLDER(RegisterBodykitShops);
    // The calls run in the order of the lines. A name listed twice would still compile, since a
    // function may be declared again, but it would register its folder twice.
    ADD_FOLDER(RegisterConsumablesShop);
    ADD_FOLDER(RegisterInventory);
    ADD_FOLDER(RegisterModuleShop);
    ADD_FOLDER(RegisterVehicleShop);
    ADD_FOLDER(RegisterSocial);
    ADD_FOLDER(RegisterAvatars);
    ADD_FOLDER(RegisterNetworks);
    ADD_FOLDER(RegisterSocialPages);
    ADD_FOLDER(RegisterVk);
    ADD_FOLDER(RegisterClipMaker);
    ADD_FOLDER(RegisterDevTools);
    ADD_FOLDER(RegisterEditorTools);
    ADD_FOLDER(RegisterTrials);
    ADD_FOLDER(RegisterBattleTutorial);
    ADD_FOLDER(RegisterHangarTutorials);
    ADD_FOLDER(RegisterKindTutorials);
    ADD_FOLDER(RegisterPurchaseTutorials);
    ADD_FOLDER(RegisterUi);
    ADD_FOLDER(RegisterUiButtons);
    ADD_FOLDER(RegisterUiIndicators);
    ADD_FOLDER(RegisterLayout);
    ADD_FOLDER(RegisterPanels);
    ADD_FOLDER(RegisterPrices);
    ADD_FOLDER(RegisterSprites);
    ADD_FOLDER(RegisterUiState);
    ADD_FOLDER(RegisterTweens);
    ADD_FOLDER(RegisterCosmetics);
    ADD_FOLDER(RegisterDeath);
    ADD_FOLDER(RegisterRobotDetails);
    ADD_FOLDER(RegisterFlight);
    ADD_FOLDER(RegisterGroundVehicles);
    ADD_FOLDER(RegisterGroundVehicleParts);
    ADD_FOLDER(RegisterRobot);
    ADD_FOLDER(RegisterAiming);
    ADD_FOLDER(RegisterConsumables);
    ADD_FOLDER(RegisterDrones);
    ADD_FOLDER(RegisterGuns);
    ADD_FOLDER(RegisterShells);
    ADD_FOLDER(RegisterSiblingWeapons);
    ADD_FOLDER(RegisterSuperWeapons);
    ADD_FOLDER(RegisterBillboards);
    ADD_FOLDER(RegisterEffects);
    ADD_FOLDER(RegisterLightAdjusters);
    ADD_FOLDER(RegisterMovingScenery);
    ADD_FOLDER(RegisterQuality);
    ADD_FOLDER(RegisterScatter);
    ADD_FOLDER(RegisterBreakableScenery);
    ADD_FOLDER(RegisterShaderAnimation);
    // A folder left out of this list causes no error in the build: its function is simply not
    // called from here. Being named here also makes the linker take a folder's code out of a
    // static library, which it could otherwise drop.
    ADD_FOLDER(RegisterWeather);
}

#undef ADD_FOLDER

} // namespace game
