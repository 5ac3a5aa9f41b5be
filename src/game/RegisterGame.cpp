#include "game/RegisterGame.h"

#include "engine/animation/RegisterAnimation.h"
#include "engine/audio/RegisterAudio.h"
#include "engine/navigation/RegisterNavigation.h"
#include "engine/physics/RegisterPhysics.h"
#include "engine/ports/RegisterPorts.h"
#include "engine/render/RegisterRender.h"
#include "engine/rooms/RegisterRooms.h"
#include "engine/ui2d/RegisterUi2d.h"
#include "game/audio/RegisterSounds.h"
#include "game/audio/interface/RegisterInterfaceSounds.h"
#include "game/audio/robot/RegisterRobotSounds.h"
#include "game/audio/vehicles/RegisterVehicleSounds.h"
#include "game/audio/voice/RegisterVoices.h"
#include "game/battle/bonuses/RegisterBonuses.h"
#include "game/battle/bots/RegisterBots.h"
#include "game/battle/camera/RegisterCamera.h"
#include "game/battle/flow/RegisterBattleFlow.h"
#include "game/battle/map/RegisterBattleMap.h"
#include "game/battle/matchmaking/RegisterMatchmaking.h"
#include "game/battle/net/RegisterBattleNet.h"
#include "game/battle/stats/RegisterBattleStats.h"
#include "game/battle/ui/RegisterBattleScreen.h"
#include "game/battle/ui/buttons/RegisterBattleButtons.h"
#include "game/battle/ui/chat/RegisterBattleChat.h"
#include "game/battle/ui/feedback/RegisterHitFeedback.h"
#include "game/battle/ui/indicators/RegisterBattleIndicators.h"
#include "game/battle/ui/minimap/RegisterMinimap.h"
#include "game/battle/ui/modules/RegisterBattleModules.h"
#include "game/battle/ui/sights/RegisterSights.h"
#include "game/boot/RegisterBoot.h"
#include "game/community/RegisterCommunity.h"
#include "game/community/chat/RegisterChat.h"
#include "game/community/scores/RegisterScores.h"
#include "game/community/scores/animation/RegisterScoresAnimation.h"
#include "game/core/RegisterCore.h"
#include "game/data/RegisterData.h"
#include "game/hangar/RegisterHangar.h"
#include "game/hangar/account/RegisterAccountPages.h"
#include "game/hangar/maps/RegisterMapSelection.h"
#include "game/hangar/pages/RegisterPages.h"
#include "game/hangar/settings/RegisterSettings.h"
#include "game/input/RegisterInput.h"
#include "game/input/remap/RegisterRemap.h"
#include "game/localization/RegisterLocalization.h"
#include "game/net/RegisterNet.h"
#include "game/rewards/RegisterRewards.h"
#include "game/rewards/daily/RegisterDailyRewards.h"
#include "game/rewards/offers/RegisterOffers.h"
#include "game/rewards/promotion/RegisterPromotion.h"
#include "game/rewards/tournament/RegisterTournament.h"
#include "game/services/ads/RegisterAds.h"
#include "game/services/analytics/RegisterAnalytics.h"
#include "game/services/notifications/RegisterNotifications.h"
#include "game/shop/actionboxes/RegisterActionBoxes.h"
#include "game/shop/bank/RegisterBank.h"
#include "game/shop/bank/kits/RegisterBankKits.h"
#include "game/shop/bodykits/RegisterBodykitShops.h"
#include "game/shop/consumables/RegisterConsumablesShop.h"
#include "game/shop/inventory/RegisterInventory.h"
#include "game/shop/modules/RegisterModuleShop.h"
#include "game/shop/vehicles/RegisterVehicleShop.h"
#include "game/social/RegisterSocial.h"
#include "game/social/avatars/RegisterAvatars.h"
#include "game/social/networks/RegisterNetworks.h"
#include "game/social/pages/RegisterSocialPages.h"
#include "game/social/vk/RegisterVk.h"
#include "game/tools/clipmaker/RegisterClipMaker.h"
#include "game/tools/dev/RegisterDevTools.h"
#include "game/tools/editor/RegisterEditorTools.h"
#include "game/tools/trials/RegisterTrials.h"
#include "game/tutorial/battle/RegisterBattleTutorial.h"
#include "game/tutorial/hangar/RegisterHangarTutorials.h"
#include "game/tutorial/kinds/RegisterKindTutorials.h"
#include "game/tutorial/purchases/RegisterPurchaseTutorials.h"
#include "game/ui/RegisterUi.h"
#include "game/ui/buttons/RegisterUiButtons.h"
#include "game/ui/indicators/RegisterUiIndicators.h"
#include "game/ui/layout/RegisterLayout.h"
#include "game/ui/panels/RegisterPanels.h"
#include "game/ui/prices/RegisterPrices.h"
#include "game/ui/sprites/RegisterSprites.h"
#include "game/ui/state/RegisterUiState.h"
#include "game/ui/tweens/RegisterTweens.h"
#include "game/vehicles/cosmetics/RegisterCosmetics.h"
#include "game/vehicles/death/RegisterDeath.h"
#include "game/vehicles/details/RegisterRobotDetails.h"
#include "game/vehicles/flight/RegisterFlight.h"
#include "game/vehicles/ground/RegisterGroundVehicles.h"
#include "game/vehicles/ground/parts/RegisterGroundVehicleParts.h"
#include "game/vehicles/robot/RegisterRobot.h"
#include "game/weapons/aiming/RegisterAiming.h"
#include "game/weapons/consumables/RegisterConsumables.h"
#include "game/weapons/guns/RegisterGuns.h"
#include "game/weapons/shells/RegisterShells.h"
#include "game/weapons/super/RegisterSuperWeapons.h"
#include "game/weapons/turret/RegisterTurret.h"
#include "game/world/billboards/RegisterBillboards.h"
#include "game/world/effects/RegisterEffects.h"
#include "game/world/light/RegisterLightAdjusters.h"
#include "game/world/moving/RegisterMovingScenery.h"
#include "game/world/quality/RegisterQuality.h"
#include "game/world/scatter/RegisterScatter.h"
#include "game/world/scenery/RegisterBreakableScenery.h"
#include "game/world/shader/RegisterShaderAnimation.h"
#include "game/world/weather/RegisterWeather.h"

namespace game {

void RegisterGame(engine::Types& types) {
    engine::RegisterAnimation(types);
    engine::RegisterAudio(types);
    engine::RegisterNavigation(types);
    engine::RegisterPhysics(types);
    engine::RegisterPorts(types);
    engine::RegisterRender(types);
    engine::RegisterRooms(types);
    engine::RegisterUi2d(types);
    RegisterBattleFlow(types);
    RegisterBattleStats(types);
    RegisterBattleIndicators(types);
    RegisterMinimap(types);
    RegisterHitFeedback(types);
    RegisterBattleChat(types);
    RegisterBattleMap(types);
    RegisterBattleNet(types);
    RegisterBonuses(types);
    RegisterMatchmaking(types);
    RegisterBoot(types);
    RegisterBots(types);
    RegisterCamera(types);
    RegisterCore(types);
    RegisterData(types);
    RegisterHangar(types);
    RegisterMapSelection(types);
    RegisterPages(types);
    RegisterInput(types);
    RegisterBattleScreen(types);
    RegisterSights(types);
    RegisterBattleButtons(types);
    RegisterBattleModules(types);
    RegisterSettings(types);
    RegisterRemap(types);
    RegisterLocalization(types);
    RegisterNet(types);
    RegisterAnalytics(types);
    RegisterAds(types);
    RegisterClipMaker(types);
    RegisterDevTools(types);
    RegisterCosmetics(types);
    RegisterRobotDetails(types);
    RegisterBreakableScenery(types);
    RegisterMovingScenery(types);
    RegisterWeather(types);
    RegisterLightAdjusters(types);
    RegisterScatter(types);
    RegisterBillboards(types);
    RegisterActionBoxes(types);
    RegisterVehicleShop(types);
    RegisterBodykitShops(types);
    RegisterModuleShop(types);
    RegisterBank(types);
    RegisterBankKits(types);
    RegisterConsumablesShop(types);
    RegisterAccountPages(types);
    RegisterBattleTutorial(types);
    RegisterKindTutorials(types);
    RegisterHangarTutorials(types);
    RegisterNotifications(types);
    RegisterPurchaseTutorials(types);
    RegisterAvatars(types);
    RegisterFlight(types);
    RegisterGroundVehicles(types);
    RegisterGroundVehicleParts(types);
    RegisterCommunity(types);
    RegisterChat(types);
    RegisterScores(types);
    RegisterScoresAnimation(types);
    RegisterTournament(types);
    RegisterTrials(types);
    RegisterEditorTools(types);
    RegisterSocialPages(types);
    RegisterVk(types);
    RegisterNetworks(types);
    RegisterRewards(types);
    RegisterDailyRewards(types);
    RegisterOffers(types);
    RegisterPromotion(types);
    RegisterSocial(types);
    RegisterSounds(types);
    RegisterInterfaceSounds(types);
    RegisterRobotSounds(types);
    RegisterVehicleSounds(types);
    RegisterVoices(types);
    RegisterEffects(types);
    RegisterQuality(types);
    RegisterShaderAnimation(types);
    RegisterUi(types);
    RegisterUiButtons(types);
    RegisterUiIndicators(types);
    RegisterLayout(types);
    RegisterPanels(types);
    RegisterPrices(types);
    RegisterSprites(types);
    RegisterUiState(types);
    RegisterTweens(types);
    RegisterDeath(types);
    RegisterRobot(types);
    RegisterAiming(types);
    RegisterConsumables(types);
    RegisterGuns(types);
    RegisterShells(types);
    RegisterSuperWeapons(types);
    RegisterTurret(types);
    RegisterInventory(types);
}

} // namespace game
