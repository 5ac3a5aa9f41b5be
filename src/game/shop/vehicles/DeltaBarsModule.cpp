/*
 * Fills the bars of the shop pages with two values each: that of the installed vehicle, and that
 * of the vehicle in view or of the installed one with the item in view. Events and OnEnabled lead
 * to UpdateBars, which picks the comparison by the active page. A comparison first rebuilds
 * maxParams for the kinds of item that count on its page, then hands two sets of parameters to
 * Compare. That order matters, since Compare reads whatever maxima the last rebuild left.
 */
#include "game/shop/vehicles/DeltaBarsModule.h"

#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/data/profile/UserVehicle.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/shop/bodykits/DecalShop.h"
#include "game/shop/bodykits/PatternShop.h"
#include "game/shop/modules/ModuleShop.h"
#include "game/shop/vehicles/VehicleShop.h"
#include "game/ui/indicators/DeltaProgressBar.h"

namespace game {

using namespace engine;

namespace {

// A parameter that is missing from the map counts as 0.
float ValueOf(const VehicleInfo::Parameters& values, VehicleInfo::VehicleParameter parameter) {
    const auto found = values.find(parameter);
    return found == values.end() ? 0 : found->second;
}

// The highest gain among the kits in the shop's cells, sought for one parameter at a time, so the
// best armor and the best speed may come from different kits. The search starts at 0, so a
// negative gain never lowers a maximum, and a shop that does not exist adds nothing.
float BestGain(const Shop* shop, VehicleInfo::VehicleParameter parameter) {
    float best = 0;
    if (!shop) return best;
    for (const auto& [id, cell] : shop->Selectors) {
        best = std::max(best, ValueOf(cell->GetData<BodykitData>()->Gains(), parameter));
    }
    return best;
}

/// Made anew: a module that arrives by time changes only the upgrades.
UserVehicle InstalledVehicleNow() {
    return {ProfileInfo::InstalledVehicle(), ProfileInfo::InstalledVehicleUpgrades(), UsualWeaponTypes::None};
}

} // namespace

void DeltaBarsModule::OnCreated() {
    ClaimInstance();
    const std::pair<Parameter, Ref<DeltaProgressBar>> all[] = {
        {Parameter::Armor, armorBar}, {Parameter::Damage, attackBar}, {Parameter::RocketDamage, rocketAttackBar},
        {Parameter::Speed, speedBar}, {Parameter::RoF, rofBar},       {Parameter::IRCMRoF, ircmRofBar},
    };
    for (const auto& [parameter, bar] : all) {
        // A bar that is not set stays out of the map, and so out of the loops over `bars` that
        // work out maxima and fill the display.
        if (bar) bars[parameter] = bar;
    }
    Dispatcher::Subscribe(EventId::VehicleSelected, On<&DeltaBarsModule::OnVehicleSelected>(this));
    for (const EventId id : {EventId::PatternSelected, EventId::DecalSelected, EventId::ModuleSelected,
                             EventId::ModuleReceived, EventId::VehiclesUpgradesReceived}) {
        Dispatcher::Subscribe(id, On<&DeltaBarsModule::UpdateBars>(this));
    }
}

void DeltaBarsModule::OnDestroyed() { ReleaseInstance(); }

void DeltaBarsModule::OnVehicleSelected() {
    const auto vehicle = VehicleShop::VehicleInViewInfo();
    const bool hasValues = vehicle && !vehicle->IsComingSoon();
    // With no vehicle in view, or one that is still to come, there is nothing to compare and the
    // whole object is hidden.
    Object().SetActive(hasValues);
    if (hasValues) UpdateBars();
}

void DeltaBarsModule::UpdateBars() {
    const auto upgrades = ProfileInfo::InstalledVehicleUpgrades();
    // The comparisons below use the installed vehicle's info and upgrades without testing them
    // again, so this check has to stay ahead of them.
    if (!HangarController::IsReady() || !upgrades || !ProfileInfo::InstalledVehicleInfo()) return;
    const std::string page = GUIPager::ActivePageName();
    // On a page other than these four no comparison runs, and the bars keep their last values.
    if (page == VehicleShop::PAGE_NAME) CompareVehicles();
    if (page == ModuleShop::PAGE_NAME) CompareModules();
    if (page == PatternShop::PAGE_NAME)
        CompareBodykits(ShopItemType::Pattern, upgrades->CamouflageId(), PatternShop::Instance());
    if (page == DecalShop::PAGE_NAME) CompareBodykits(ShopItemType::Decal, upgrades->DecalId(), DecalShop::Instance());
}

void DeltaBarsModule::RecalcMaxStats(ShopItemType itemType) {
    const auto counts = [&](ShopItemType flag) { return (itemType & flag) != ShopItemType::None; };
    // The maxima are built up with += below, so without this they would grow with each call.
    maxParams.clear();
    for (const auto& [group, vehicles] : *VehicleShop::vehiclesByGroups) {
        VehicleInfo::Parameters bestBase, bestUpgraded;
        for (const std::shared_ptr<VehicleInfo>& vehicle : vehicles) {
            // Stands for the same vehicle with its modules fully upgraded; its values may set the
            // upper end of the group's scale.
            const UserVehicle upgraded(vehicle->Id(), VehicleUpgrades::GetFullModuleUpgrades(vehicle->Id()),
                                       UsualWeaponTypes::None);
            for (const auto& [parameter, bar] : bars) {
                // A new entry in the map starts at 0, so the first vehicle of a group needs no
                // special case.
                bestBase[parameter] = std::max(bestBase[parameter], vehicle->BaseParameter(parameter));
                bestUpgraded[parameter] = std::max(bestUpgraded[parameter], upgraded.Parameter(parameter));
            }
        }
        for (const auto& [parameter, bar] : bars) {
            // The base is not added to the maximum itself, it only scales the gains of kits. With
            // a best upgraded value of 150, a best base of 100 and a best camouflage gain of 0.1,
            // the maximum is 150 + 0.1 * 100 = 160. Without the Vehicle flag the base is 0 and
            // kits add nothing.
            const float base = counts(ShopItemType::Vehicle) ? bestBase[parameter] : 0;
            float& max = maxParams[parameter][group];
            if (counts(ShopItemType::Module)) max += bestUpgraded[parameter];
            if (counts(ShopItemType::Pattern)) max += BestGain(PatternShop::Instance(), parameter) * base;
            if (counts(ShopItemType::Decal)) max += BestGain(DecalShop::Instance(), parameter) * base;
        }
    }
}

void DeltaBarsModule::CompareVehicles() {
    const auto selected = VehicleShop::VehicleInViewInfo();
    if (!selected) return;
    RecalcMaxStats(ShopItemType::Vehicle | ShopItemType::Module);
    // The two vehicles may belong to different groups, so the second group is passed along; the
    // other comparisons stay within the installed vehicle's group.
    Compare(ProfileInfo::InstalledVehicleInfo()->baseParams, selected->baseParams, selected->vehicleGroup);
}

void DeltaBarsModule::CompareModules() {
    if (!ModuleShop::HasInstance()) return;
    RecalcMaxStats(ShopItemType::Vehicle | ShopItemType::Module);
    const UserVehicle vehicle = InstalledVehicleNow();
    const ModuleType type = ModuleShop::Instance()->ModuleInViewType();
    const VehicleInfo::Parameters now = vehicle.GetRealParameters(true, true, false);
    const bool isAtMaximum = vehicle.Upgrades()->IsModuleUpgradedMaximally(type);
    // A module at its maximum has no next level, so both sides get the same values and the bars
    // show no gain. Otherwise a module at level 3 is compared with level 4.
    Compare(now, isAtMaximum ? now : vehicle.GetParameters(type, vehicle.GetModuleLevel(type) + 1));
}

void DeltaBarsModule::CompareBodykits(ShopItemType kind, int installedId, const Shop* shop) {
    const auto selected = shop ? shop->SelectedItemData() : nullptr;
    // Only the kind sold on this page joins the maxima, so the best decal does not stretch the
    // scale on the camouflage page.
    RecalcMaxStats(ShopItemType::Vehicle | ShopItemType::Module | kind);
    const UserVehicle vehicle = InstalledVehicleNow();
    Compare(vehicle.GetParametersWithBodykit(installedId, kind),
            vehicle.GetParametersWithBodykit(selected ? selected->Id() : installedId, kind));
}

void DeltaBarsModule::Compare(const VehicleInfo::Parameters& primary, const VehicleInfo::Parameters& secondary,
                              std::optional<int> secondaryGroup) {
    const int group = ProfileInfo::InstalledVehicleInfo()->vehicleGroup;
    for (const auto& [parameter, bar] : bars) {
        std::map<int, float>& maxima = maxParams[parameter]; // 0 for a group without a cell
        // Each value is measured against its own group. If the installed vehicle is of group 2 and
        // the selected one of group 4, the first uses maxima[2] and the second maxima[4]; without
        // a second group both use maxima[2].
        FillParameterDelta(bar.Get(), maxima[group], maxima[secondaryGroup.value_or(group)],
                           ValueOf(primary, parameter), ValueOf(secondary, parameter));
    }
}

void DeltaBarsModule::FillParameterDelta(DeltaProgressBar* bar, float primaryMax, float secondaryMax, float primary,
                                         float secondary) {
    if (!bar) return;
    bar->SetPrimaryMax(primaryMax);
    bar->SetSecondaryMax(secondaryMax);
    bar->PrimaryValue = primary;
    bar->SecondaryValue = secondary;
    // Comes last, so that the bar is drawn from the new maxima and values together.
    bar->Repaint();
}

} // namespace game
