#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/value/OrderedMap.h"
#include "engine/value/Value.h"
#include "game/core/time/Clock.h"
#include "game/data/ModuleType.h"
#include "game/data/Price.h"
#include "game/data/ShopItemType.h"
#include "game/data/profile/PurchasedPattern.h"

namespace game {

class VehicleInfo;

/// What the player owns of one vehicle: module levels, the module on its way, camouflages and decals.
class VehicleUpgrades {
public:
    using Levels = engine::OrderedMap<ModuleType, int>;
    using Camouflages = engine::OrderedMap<int, std::shared_ptr<PurchasedPattern>>;
    using Decals = engine::OrderedMap<int, std::shared_ptr<PurchasedDecal>>;

    /// A vehicle without any upgrade.
    explicit VehicleUpgrades(int vehicleId);
    VehicleUpgrades(const VehicleInfo& vehicleInfo, std::optional<Levels> levels, ModuleType awaitedModule,
                    ClockSecond moduleReadyTime, int camouflageId, int decalId);
    VehicleUpgrades(int vehicleId, int battlesCount, std::optional<Levels> levels, ModuleType awaitedModule,
                    ClockSecond moduleReadyTime, int camouflageId, int decalId);
    /// Without levels all five modules are at 0.
    void Init(std::optional<Levels> levels, ModuleType awaited, ClockSecond readyTime, int camouflage, int decal);
    /// The vehicle with every module at its highest level, to be read only.
    static std::shared_ptr<VehicleUpgrades> GetFullModuleUpgrades(int vehicleId);

    /// What can't be read keeps its default.
    static std::shared_ptr<VehicleUpgrades> FromDictionary(const engine::Value& dictionary);
    engine::Value::Table ToDictionary() const;

    // --- Modules
    int GetModuleLevel(ModuleType type) const;
    void SetModuleLevel(ModuleType type, int level) { moduleLevels[type] = level; }
    bool IsModuleUpgradedMaximally(ModuleType type) const;
    bool IsAnyModuleCanBePurchasedOrDelivered() const;
    bool HasMoneyForNextModuleUpgrade() const;

    // --- The module on its way: its level is raised when it arrives
    UnixSecond ModuleReadyTime() const;                      ///< 0 for none
    UnixSecond ModuleReadyTimeCeiling() const;               ///< the same, for the one-second ticker
    float ModuleDeliveryRemainingTimeInSecondsFloat() const; ///< negative once it has arrived
    int ModuleDeliveryRemainingTimeInSecondsCeilingInt() const;
    float ModuleDeliveryRemainingTimeInMinutes() const { return ModuleDeliveryRemainingTimeInSecondsFloat() / 60; }
    int AwaitedModuleLevel() const;
    float AwaitedModuleDeliveryProgress() const; ///< the share still to run: 1 at the start, 0 on arrival
    bool IsWaitingForAnyModule() const;
    bool IsWaitingForNeededModule(ModuleType type) const;
    Price GetQuickDeliveryPrice() const;
    std::string GetRemainingTimeString() const;

    // --- Cosmetics
    int CamouflageId() const { return ownedCamouflages.contains(camouflageId) ? camouflageId : 0; }
    int DecalId() const { return ownedDecals.contains(decalId) ? decalId : 0; }
    std::shared_ptr<PurchasedPattern> GetPurchasedBodykit(ShopItemType type, int id) const;
    /// One that is not owned yet is added from the catalogue, its lifetime starting now. 0 or less takes it off (but
    /// for a decal 0 that the catalogue has); one that the catalogue lacks changes nothing.
    void SetCamouflageById(int id);
    void SetDecalById(int id);

    int vehicleId;
    int battlesCount = 0;
    ModuleType awaitedModule = ModuleType::None;
    ClockSecond moduleReadyTime;
    Levels moduleLevels;
    Camouflages ownedCamouflages;
    Decals ownedDecals;

private:
    int camouflageId = 0;
    int decalId = 0;
};

} // namespace game
