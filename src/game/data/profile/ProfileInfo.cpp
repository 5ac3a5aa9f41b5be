/*
 * Holds the setters for the player's identity, clan and installed vehicle, and the questions that
 * other parts ask about the account. The setters that send an event store the value first, so that
 * listeners already read the new one. The questions keep no results: they look into the owned
 * vehicles, inventory, tutorials and GameData at each call. WasInBattle alone rests on a value in
 * Prefs.
 */
#include "game/data/profile/ProfileInfo.h"

#include "engine/storage/Prefs.h"
#include "engine/text/Case.h"
#include "engine/text/Compare.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/community/Clan.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/DeviceId.h"
#include "game/data/profile/UserVehicle.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/VehicleStorage.h"
#include "game/net/server/HttpManager.h"
#include "game/services/ads/RewardedVideoController.h"
#include "game/social/SocialSettings.h"
#include "game/tools/clipmaker/ClipMakerData.h"

namespace game {

using namespace engine;

void ProfileInfo::SetPlayerName(const std::string& name) {
    *playerName = name;
    Dispatcher::Send(EventId::NickNameChanged);
}

std::string ProfileInfo::DeviceGuidKey() { return "GUID_" + NameOf(Http::Manager::CurrentRegion()); }

void ProfileInfo::SetAppGuid(const std::string& guid) {
    *appGUID = guid;
    DeviceId::Store(guid);
}

void ProfileInfo::SetCountryCode(const std::string& code) {
    if (countryCode->empty()) *countryCode = code;
}

std::string ProfileInfo::FlagSprite() {
    // No code, or "unknown" in whatever case, gives the fallback flag; a code such as "DE" gives
    // "de".
    if (countryCode->empty() || EqualsIgnoreCase(*countryCode, "unknown")) return GameData::UNKNOWN_FLAG_NAME;
    return Lower(*countryCode);
}

void ProfileInfo::SetClan(std::shared_ptr<Models::Clan> newClan) {
    // Two clans are compared by content, but if either is null the pointers decide: null after
    // null is no change, while joining or leaving is one. An equal clan in a new object isn't
    // stored, so the old object stays in use.
    const bool isSame = *clan && newClan ? **clan == *newClan : *clan == newClan;
    if (isSame) return;
    *clan = std::move(newClan);
    Dispatcher::Send(EventId::ClanChanged);
}

void ProfileInfo::SetInstalledVehicle(int id) {
    *currentVehicle = id;
    // The new id must be in place by now, since InstalledVehicleUpgrades looks it up. With an
    // empty catalogue only the id changes, and the event is still sent.
    if (!GameData::vehicleInfos->empty()) {
        *InstalledUserVehicle = std::make_shared<UserVehicle>(id, InstalledVehicleUpgrades(), UsualWeaponTypes::None);
    }
    Dispatcher::Send(EventId::VehicleSelected, EventInfo_I(id));
}

// Null if the installed vehicle isn't among the owned ones, so callers must test the result.
std::shared_ptr<VehicleUpgrades> ProfileInfo::InstalledVehicleUpgrades() {
    const auto owned = vehicleUpgrades->find(*currentVehicle);
    return owned == vehicleUpgrades->end() ? nullptr : owned->second;
}

std::shared_ptr<VehicleInfo> ProfileInfo::InstalledVehicleInfo() {
    const auto entry = GameData::vehicleInfos->find(*currentVehicle);
    return entry == GameData::vehicleInfos->end() ? nullptr : entry->second;
}

bool ProfileInfo::IsWaitingForModuleForInstalledVehicle() {
    const auto installed = InstalledVehicleUpgrades();
    return installed && installed->IsWaitingForAnyModule();
}

Ref<HangarVehicle> ProfileInfo::InstalledHangarVehicle() { return VehicleStorage::Find(InstalledVehicle()); }

void ProfileInfo::RemoveExpiredBodykits() {
    const auto isOver = [](const auto& entry) { return entry.second->IsDead(); };
    for (const auto& [id, upgrades] : *vehicleUpgrades) {
        erase_if(upgrades->ownedCamouflages, isOver);
        erase_if(upgrades->ownedDecals, isOver);
    }
}

bool ProfileInfo::IsOwnFreeVehicle() { return vehicleUpgrades->contains(GameData::CurGameFreeVehicleId()); }

bool ProfileInfo::HaveConsumable(int id) {
    const auto held = consumableInventory->find(id);
    return held != consumableInventory->end() && held->second->count > 0;
}

// Counting stops at the first gap: with steps 0, 1 and 3 done the index is 2.
int ProfileInfo::TutorialIndex() {
    int index = 0;
    for (const Tutorials step : ValuesOf<Tutorials>()) {
        if (!IsTutorialCompleted(step)) break;
        ++index;
    }
    return index;
}

bool ProfileInfo::IsTutorialCompleted(Tutorials step) {
    const auto done = accomplishedTutorials->find(step);
    return done != accomplishedTutorials->end() && done->second;
}

bool ProfileInfo::IsBattleTutorial() { return ClipMakerData::TempData->ActiveClipMode || TutorialIndex() == 0; }

bool ProfileInfo::IsNeededToShowRewardForLinkSocial() {
    const auto& reward = *GameData::socialActivationReward;
    // Either source is enough to count as activated, the flag or an entry in the activity list.
    const bool wasActivated =
        *isSocialActivated || std::ranges::find(*socialActivity, SocialAction::activated) != socialActivity->end();
    return reward && *reward && !wasActivated && !SocialSettings::AvailableSocialServices().empty();
}

bool ProfileInfo::IsNeededToShowBtnModuleDeliveryForAdsViewing() {
    // The waiting test must precede the remaining time: it is false without upgrades, which keeps
    // the null pointer from being followed. With a limit of 600 seconds the button shows at 540
    // remaining but not at 660.
    return *mustToShowBtnModuleDeliveryForAdsViewing && IsWaitingForModuleForInstalledVehicle() &&
           RewardedVideoController::ServiceHasAds() &&
           InstalledVehicleUpgrades()->ModuleDeliveryRemainingTimeInSecondsFloat() <=
               static_cast<float>(*timeToShowBtnModuleDeliveryForAdsViewing);
}

bool ProfileInfo::IsNeededToShowBtnGetDoubleRewardForAdsViewing() {
    return *mustToShowBtnGetDoubleRewardOnAfterBattleScreen && !*isPlayerVIP &&
           RewardedVideoController::ServiceHasAds();
}

// The limit itself still belongs to it: with a sandbox level of 3, level 3 is inside and level 4
// outside.
bool ProfileInfo::IsInSendBox() { return *level <= *GameData::playerSandboxLevel; }

bool ProfileInfo::WasInBattle() {
    // The first call fills the missing entry from the battle statistics. From then on the stored
    // value counts, and a stored 0 stays until SetWasInBattle changes it.
    if (!Prefs::Has("WasInBattle")) SetWasInBattle(BattleStatisticsManager::BattlesCount() > 0);
    return Prefs::Int("WasInBattle") != 0;
}

void ProfileInfo::SetWasInBattle(bool value) { Prefs::SetInt("WasInBattle", value ? 1 : 0); }

} // namespace game
