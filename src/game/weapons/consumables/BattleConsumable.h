#pragma once
#include <memory>
#include <set>
#include <string>

#include "engine/core/Ref.h"
#include "engine/math/Vectors.h"
#include "game/core/events/EventId.h"
#include "game/weapons/consumables/ConsumableEffectType.h"

namespace game {

class ConsumableInfo;
class EventInfo;
class VehicleController;

/// One usable slot of a vehicle in battle: a repair kit, boost, mine, shield or its super weapon.
class BattleConsumable {
public:
    BattleConsumable(VehicleController& owner, std::shared_ptr<ConsumableInfo> consumableInfo,
                     ConsumableEffectType type = ConsumableEffectType::None);
    BattleConsumable(const BattleConsumable&) = delete;
    BattleConsumable& operator=(const BattleConsumable&) = delete;
    virtual ~BattleConsumable();

    /// What the battle's inventory holds of it.
    virtual int Amount() const;
    virtual void SetAmount(int amount);
    /// 0 to 1; 0 when there is no delay.
    virtual float ReloadProgress() const;
    virtual bool Use();
    virtual bool CanBeUsed(VehicleController& user) const;
    virtual bool CheckOtherConditions(VehicleController& user) const;

    bool ReadyForUse() const;
    /// True at the first question after a cool-down has ended.
    bool Reloaded();

    // The player's slots reload on over a reconnect, which gives him a new vehicle.
    void KeepReload() const;
    void TakeKeptReload();

    const std::shared_ptr<ConsumableInfo> consumableInfo;
    const int id;
    const engine::Ref<VehicleController> owner;
    const std::string name;
    const std::string templateName; ///< of the item that it places; empty for none
    const ConsumableEffectType Type;

protected:
    /// Uses it without asking whether that is allowed. A bot brings its own cool-down, in seconds.
    bool Apply(bool isBotConsumable, int cooldown);

    double readyTime; ///< game time
    bool firstReload = true;

private:
    struct TargetInfo {
        int targetId = -1;
        engine::Vector3 aimPointLocalToTarget{0};
    };

    void ApplyEffects();
    void PlaceItem();
    TargetInfo GetTargetInfoBySuperWeaponType() const;
    void PrepareToHandleConsumableDestroyed(int viewId);
    void UnregistreCachedConsumable(EventId eventId, const EventInfo* eventInfo);
    void StopWatchingItems();

    bool wasReadyBefore = false;
    std::set<int> cachedConsumablesViewId; ///< its living items that the room keeps for later players
};

} // namespace game
