/*
 * Takes the player from the hangar into a battle. A press of the battle button leads to the map
 * page or straight to `EnterBattle`, which checks map and fuel and raises `isBattleEntering`
 * before it starts `BattleEntering`. That routine prepares room mode, statistics and vehicle,
 * plays the departure sound and shows the ad, whose callback loads the scene and lowers the flag.
 * While the flag is up, a further normal entry is ignored and `CheckForVipHangar` does not reload
 * the hangar.
 */
#include "game/hangar/HangarController.h"
#include "engine/rooms/Rooms.h"
#include "game/audio/AmbientSounds.h"
#include "game/audio/AudioDispatcher.h"
#include "game/audio/VoiceEventKey.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/boot/Loading.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/UserVehicle.h"
#include "game/hangar/GoToBattleClickCounter.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/services/ads/ThirdPartyAdsManager.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/tools/clipmaker/ClipMakerData.h"
#include "game/vehicles/robot/RobotToWeaponTypeMap.h"

namespace game {

using namespace engine;
using MapId = GameManager::MapId;

// While `FirstEnter()` holds the mode is Team; later hangars restore the mode that `EnterBattle`
// stored. The battle tutorial overrides both with Deathmatch.
void HangarController::ChooseGameMode() {
    if (ProfileInfo::IsBattleTutorial()) {
        GameData::SetMode(GameData::GameMode::Deathmatch);
    } else {
        GameData::SetMode(FirstEnter() ? GameData::GameMode::Team : GameData::SaveLoadGameModePrefs());
    }
}

// Below level 2 there is no choice of map: the first available one is taken. With none available
// `random_map` is passed on, which `EnterBattle` refuses outside clip mode.
void HangarController::OnMainMenu_BtnToBattle_Click() {
    DTDShortSender::UserOpenPage(PageOrDirectoryName::GoToBattle);
    if (ProfileInfo::Level() >= 2) {
        GUIPager::SetActivePage("MapSelection");
        Dispatcher::Send(EventId::VoiceRequired, EventInfo_I(static_cast<int>(VoiceEventKey::MapSelection)));
    } else {
        const auto& maps = *GameData::availableMapsDic;
        EnterBattle(maps.empty() ? MapId::random_map : maps.begin()->first);
    }
}

void HangarController::EnterBattle(MapId mapId) {
    GameData::SetSaveLoadGameModePrefs(GameData::Mode());
    if (ProfileInfo::IsGoToBattleTutorialCompleted()) GoToBattleClickCounter::Launch();
    // Clip making needs neither a catalogue entry nor fuel, so it leaves before those checks and
    // without raising `isBattleEntering`.
    if (ClipMakerData::TempData->ActiveClipMode) {
        Start(BattleEntering(mapId));
        return;
    }
    if (isBattleEntering) return;

    const auto& available = *GameData::availableMapsDic;
    // `random_map` needs an entry of its own here too, since its fuel price is read from it.
    const auto map = GameData::allMapsDic->find(mapId);
    const bool isRandom = mapId == MapId::random_map;
    if (map == GameData::allMapsDic->end() || (isRandom && available.empty())) {
        Log::Error("The map {} is not found in server data!", NameOf(mapId));
        return;
    }
    // Read before `mapId` is replaced: if the `random_map` entry asks for 1 and the drawn map for
    // 3, the battle costs 1.
    const int fuelRequired = map->second->fuelRequired;
    if (isRandom) {
        const int place = MiscTools::random->Range(0, static_cast<int>(available.size()));
        mapId = available.entry_at(static_cast<std::size_t>(place)).first;
        Log::Info("Go to map {}, Chosen random map", NameOf(mapId));
    } else {
        Log::Info("Go to map {}", NameOf(mapId));
    }
    if (!HasFuelElseOffersIt(fuelRequired)) return;
    // Raised only after the last refusal. The flag is lowered in the ad callback of
    // `BattleEntering`, so raising it earlier would leave a refused player unable to try again.
    isBattleEntering = true;
    *ProfileInfo::FuelRequired = ProfileInfo::IsBattleTutorialCompleted() ? fuelRequired : 0;
    Start(BattleEntering(mapId));
}

Routine HangarController::BattleEntering(MapId mapId) {
    AmbientSounds::Stop();
    Rooms::SetOfflineMode(ProfileInfo::IsBattleTutorial());
    Dispatcher::Send(EventId::WentToBattle);
    BattleStatisticsManager::ResetBattleStats();
    GameManager::SetMainVehicle(GetVehicleForBattle());
    BrimvaleSplashScreen::SetActive(true, true);
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    ProfileInfo::SaveToServer();
    // Without a library or a clip the routine goes on at once. Otherwise it waits the length of
    // the clip before the ad, except in the tutorial, which is silent.
    const Asset<AudioClip> sound = soundsUiLibrary ? soundsUiLibrary->GetAudioClip(SoundUIType::ToBattle) : nullptr;
    if (sound && !ProfileInfo::IsBattleTutorial()) {
        AudioDispatcher::PlayClip(sound);
        co_yield Seconds(sound->Length());
    }
    ThirdPartyAdsManager::Show(AdsShowingMode::BeforeBattle, With(this, [this, mapId] {
                                   Loading::LoadScene(NameOf(mapId));
                                   isBattleEntering = false;
                               }));
}

// A tutorial vehicle comes without upgrades: its second argument is null.
std::shared_ptr<UserVehicle> HangarController::GetVehicleForBattle() const {
    const UsualWeaponTypes weapon = GetRobotWeaponTypeById(ProfileInfo::InstalledVehicle(), UsualWeaponTypes::None);
    if (ProfileInfo::IsBattleTutorial()) {
        return std::make_shared<UserVehicle>(GameData::CurrentTutorialVehicleId(), nullptr, weapon);
    }
    return std::make_shared<UserVehicle>(ProfileInfo::InstalledVehicle(), ProfileInfo::InstalledVehicleUpgrades(),
                                         weapon);
}

// With several entries for one robot the first wins; a missing map or robot gives `defaultType`.
UsualWeaponTypes HangarController::GetRobotWeaponTypeById(int robotId, UsualWeaponTypes defaultType) const {
    if (!robotWeapons) return defaultType;
    const auto& weapons = robotWeapons->robotsWeaponMap;
    const auto found = std::ranges::find(weapons, robotId, &RobotWeaponBundle::RobotID);
    return found == weapons.end() ? defaultType : found->WeaponType;
}

} // namespace game
