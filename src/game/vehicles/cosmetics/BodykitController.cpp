/*
 * Decides when the model's camouflage and decal are drawn. In the hangar, events about pages,
 * upgrades and selected items lead either to a preview or back to what is installed; in a battle,
 * the joining of the own tank shows its super weapon. While the component is enabled, timers wait
 * for the end of the owned bodykits, and when one rings the expired kits are removed and the model
 * is brought up to date.
 */
#include "game/vehicles/cosmetics/BodykitController.h"

#include <charconv>

#include "game/core/events/Dispatcher.h"
#include "game/core/time/BrimvaleTimer.h"
#include "game/data/catalogue/PatternStorage.h"
#include "game/data/catalogue/VehicleInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/PurchasedPattern.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/vehicles/VehicleController.h"
#include "game/vehicles/cosmetics/EnergyBlocksKits.h"

namespace game {

using namespace engine;

namespace {

bool IsBodykitShop(std::string_view page) { return page == "PatternShop" || page == "DecalShop"; }
// The offers page has previews but is no bodykit shop, so a kit that expires there still redraws
// the model, while in the two shops it does not.
bool HasPreviews(std::string_view page) { return IsBodykitShop(page) || page == "SpecialMarketOffersPage"; }

/// Takes a copy: a time that has just passed rings at once, which removes the kit.
template <class Kits>
void RingAtDeathOf(Kits kits, const BrimvaleTimer::Action& action) {
    for (const auto& [id, kit] : kits) BrimvaleTimer::Subscribe(kit->CorrectedDeathTimeLong(), action);
}

} // namespace

// The pointer is borrowed from the catalogue and must not be deleted or kept beyond its entry.
const VehicleInfo* BodykitController::VehicleInfo() const {
    const auto found = GameData::vehicleInfos->find(VehicleId);
    return found == GameData::vehicleInfos->end() ? nullptr : found->second.get();
}

void BodykitController::OnCreated() {
    vehicleController = Object().Get<VehicleController>();
    // The scene is asked once, here; it settles which events this component hears for its whole
    // life.
    if (GameData::IsHangarScene()) {
        Dispatcher::Subscribe(EventId::PageChanged, On<&BodykitController::OnPageChanged>(this));
        Dispatcher::Subscribe(EventId::VehiclesUpgradesReceived, On<&BodykitController::OnUpgradesReceived>(this));
        Dispatcher::Subscribe(EventId::PatternSelected, On<&BodykitController::OnPatternItemSelected>(this));
        Dispatcher::Subscribe(EventId::DecalSelected, On<&BodykitController::OnDecalItemSelected>(this));
    } else {
        Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&BodykitController::OnTankJoinedBattle>(this));
    }
}

// Covers the subscriptions of both scenes, so it need not know which set was made.
void BodykitController::OnDestroyed() {
    Dispatcher::Unsubscribe(EventId::PageChanged, On<&BodykitController::OnPageChanged>(this));
    Dispatcher::Unsubscribe(EventId::VehiclesUpgradesReceived, On<&BodykitController::OnUpgradesReceived>(this));
    Dispatcher::Unsubscribe(EventId::PatternSelected, On<&BodykitController::OnPatternItemSelected>(this));
    Dispatcher::Unsubscribe(EventId::DecalSelected, On<&BodykitController::OnDecalItemSelected>(this));
    Dispatcher::Unsubscribe(EventId::TankJoinedBattle, On<&BodykitController::OnTankJoinedBattle>(this));
}

void BodykitController::UpdateByInstalledBodykits() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    if (!GameData::IsHangarScene() || !ShowsInstalledVehicle() || !upgrades) return;
    // Only what differs is drawn, which spares a fresh load of the mask and a new mounting of the
    // blocks.
    if (currentCamoId != upgrades->CamouflageId()) DrawCamouflage(upgrades->CamouflageId());
    if (currentDecalId != upgrades->DecalId()) DrawDecal(upgrades->DecalId());
}

void BodykitController::OnPageChanged(EventId, const EventInfo* info) {
    if (HasPreviews(As<EventInfo_U>(info)[0].AsText())) UpdateByInstalledBodykits();
}

/// Bought, won or given: a new one is put on by itself when the vehicle wears none.
void BodykitController::OnUpgradesReceived() {
    if (!ShowsInstalledVehicle()) return;
    // Newly received kits bring their own end times, so the timers are set again before anything
    // is drawn.
    SubscribeOnCurrentVehicleBodykitExpires();
    // On a page with previews the shown preview is left alone.
    if (!HasPreviews(GUIPager::ActivePageName())) UpdateByInstalledBodykits();
}

// Guards the hangar's handlers: a model that is switched off, or belongs to a vehicle other than
// the installed one, must not react.
bool BodykitController::ShowsInstalledVehicle() const {
    return Object().IsSwitchedOn() && ProfileInfo::InstalledVehicle() == VehicleId;
}

// Changes only the model. The profile keeps the installed id, which is how
// UpdateByInstalledBodykits can undo the preview.
void BodykitController::OnPatternItemSelected(EventId, const EventInfo* info) {
    if (ShowsInstalledVehicle()) DrawCamouflage(As<EventInfo_I>(info).int1);
}

void BodykitController::OnDecalItemSelected(EventId, const EventInfo* info) {
    if (ShowsInstalledVehicle()) DrawDecal(As<EventInfo_I>(info).int1);
}

void BodykitController::OnTankJoinedBattle(EventId, const EventInfo* info) {
    // The event names the player who joined; others are ignored, as is every join on a model
    // without a vehicle controller.
    if (vehicleController && As<EventInfo_I>(info).int1 == vehicleController->PlayerId())
        ShowSuperWeapon(vehicleController->SuperWeaponInfo.get());
}

void BodykitController::SubscribeOnCurrentVehicleBodykitExpires() {
    // Clears the old timers first, because this runs on enabling and again after each receipt of
    // upgrades; otherwise one kit would be subscribed repeatedly.
    UnsubscribeOnCurrentVehicleBodykitExpires();
    ProfileInfo::RemoveExpiredBodykits(); // what ended unheard
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    if (!upgrades) return;
    RingAtDeathOf(upgrades->ownedCamouflages, On<&BodykitController::OnPatternExpired>(this));
    RingAtDeathOf(upgrades->ownedDecals, On<&BodykitController::OnDecalExpired>(this));
}

void BodykitController::UnsubscribeOnCurrentVehicleBodykitExpires() {
    BrimvaleTimer::Unsubscribe(On<&BodykitController::OnPatternExpired>(this));
    BrimvaleTimer::Unsubscribe(On<&BodykitController::OnDecalExpired>(this));
}

void BodykitController::OnPatternExpired() {
    // The profile and the model are updated before the event is sent, so that its listeners find
    // the expired kit gone.
    OnBodykitExpires();
    Dispatcher::Send(EventId::PatternExpired);
}

void BodykitController::OnDecalExpired() {
    OnBodykitExpires();
    Dispatcher::Send(EventId::DecalExpired);
}

void BodykitController::OnBodykitExpires() {
    ProfileInfo::RemoveExpiredBodykits();
    if (GameData::IsHangarScene() && !IsBodykitShop(GUIPager::ActivePageName())) UpdateByInstalledBodykits();
}

Task<> BodykitController::PrepareForUseInEditorScript() {
    // An id set beforehand wins. Otherwise it comes from the vehicle controller or, without one,
    // from the object's name.
    if (VehicleId == 0) {
        if (const auto* vehicle = Object().Get<VehicleController>()) {
            VehicleId = vehicle->id;
        } else {
            // The part before the first underscore: "12_Tank" gives 12. A name without an
            // underscore is taken whole.
            const std::string_view number = std::string_view(Object().name).substr(0, Object().name.find('_'));
            // The whole part has to be a number: "12a_Tank" stops at the "a", and the 12 already
            // read is put back to 0.
            if (std::from_chars(number.begin(), number.end(), VehicleId).ptr != number.end()) VehicleId = 0;
        }
    }
    if (GameData::patternEntities->empty() || GameData::patternInfos->empty()) {
        const auto load = StartTask(PatternStorage::LoadPatternEntitiesMocks());
        co_yield Until(load);
    }
    // Recorded once only, while the model is still unpainted.
    if (!defaultMaterials) RefreshDefaultMaterials();
    if (GameData::decalInfos->empty() || GameData::decalsSortedByPosition->empty()) {
        const std::size_t kits = BlocksKitContainer->kits.size();
        GameData::decalInfos->clear();
        for (int id = 0; std::cmp_less(id, kits); ++id) GameData::decalInfos->insert_or_assign(id, nullptr);
        GameData::decalsSortedByPosition->assign(kits, nullptr);
    }
}

} // namespace game
