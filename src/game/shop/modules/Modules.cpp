/*
 * Switches the parts of a model on and off to match the player's module levels, and drives the
 * outline of the part that has just arrived. Events bring a vehicle id or a player id, and
 * ShowModules then asks each part whether it belongs. A received level also picks the active part.
 * Opening the armory page starts the clip, OnFrame passes the animated alpha on to the active
 * part, and a change to another page undoes the outline.
 */
#include "game/shop/modules/Modules.h"

#include "engine/animation/ClipPlayer.h"
#include "game/battle/net/TankData.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/modules/ModuleShop.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void Modules::OnCreated() {
    vehicleController = Object().GetAbove<VehicleController>();
    Dispatcher::Subscribe(EventId::ModuleReceived, On<&Modules::OnModuleLevelChanged>(this));
    Dispatcher::Subscribe(EventId::TankJoinedBattle, On<&Modules::OnTankJoinedBattle>(this));
    Dispatcher::Subscribe(EventId::HangarVehicleGeometryLoaded, On<&Modules::OnVehicleShown>(this));
    Dispatcher::Subscribe(EventId::VehicleSelected, On<&Modules::OnVehicleShown>(this));
    GUIPager::OnPageChange->Add(On<&Modules::OnPageChanged>(this));
}

void Modules::OnDestroyed() { GUIPager::OnPageChange->Remove(On<&Modules::OnPageChanged>(this)); }

void Modules::OnFrame() {
    // The clip moves nothing but the number, so it has to be handed to the part in each frame
    // while the clip plays.
    if (activeModule && animation && animation->IsPlaying()) activeModule->SetOutlineAlpha(outlineAlpha);
}

void Modules::ShowModules(int vehicleId) {
    for (const Module& part : modules) part.SetActive(part.CheckOwnship(vehicleId));
}

void Modules::OnVehicleShown(EventId /*id*/, const EventInfo* info) { ShowModules(As<EventInfo_I>(info).int1); }

void Modules::OnTankJoinedBattle(EventId /*id*/, const EventInfo* info) {
    // The event carries a player id, not a vehicle id, so it is compared with the player of the
    // vehicle above this component.
    const bool isOwn = vehicleController && vehicleController->data && vehicleController->IsMain();
    if (isOwn && vehicleController->data->playerId == As<EventInfo_I>(info).int1)
        ShowModules(vehicleController->VehicleId());
}

void Modules::OnPageChanged(const std::string& /*previousPage*/, const std::string& currentPage) {
    if (!ProfileInfo::InstalledVehicleInfo()) return;
    if (currentPage == ModuleShop::PAGE_NAME) {
        if (animation && !animation->clips.empty()) animation->Play(animation->clips.begin()->first);
        return;
    }
    activeModule = nullptr;
    if (animation) animation->Stop();
    for (Module& part : modules) part.SetOutline(false);
    ShowModules(ProfileInfo::InstalledVehicle());
}

void Modules::OnModuleLevelChanged(EventId /*id*/, const EventInfo* info) {
    const auto& received = As<EventInfo_U>(info);
    const int vehicleId = received[0].AsInt();
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // Levels are read from the installed vehicle's upgrades, so news about another vehicle would
    // be matched against the wrong levels.
    if (vehicleId != ProfileInfo::InstalledVehicle() || !upgrades) return;
    const auto type = static_cast<ModuleType>(received[1].AsInt());
    const bool isInArmory = GUIPager::ActivePageName() == ModuleShop::PAGE_NAME;
    bool isChosen = false; // of two neighbours that come with one level, only the first
    for (Module& part : modules) {
        // On the right, isChosen still holds the previous part's result: if neighbours A and B
        // both match, A gives true and B gives false.
        isChosen = !isChosen && part.type == type && part.Level() == upgrades->GetModuleLevel(type);
        part.SetActive(part.CheckOwnship(vehicleId));
        part.SetOutline(isChosen && isInArmory);
        // Points into the vector, so `modules` must not be resized while this is set.
        if (isChosen) activeModule = &part;
    }
}

} // namespace game
