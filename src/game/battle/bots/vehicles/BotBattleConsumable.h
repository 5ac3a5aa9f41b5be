#pragma once
#include "engine/core/Routine.h"
#include "game/battle/bots/BotRobotAndEquipment.h"
#include "game/weapons/consumables/BattleConsumable.h"

namespace game {

/// A bot's slot: it has a count and a cool-down of its own, decides by chance whether a use makes sense, and takes a
/// moment to act.
class BotBattleConsumable : public BattleConsumable, public std::enable_shared_from_this<BotBattleConsumable> {
public:
    BotBattleConsumable(VehicleController& owner, std::shared_ptr<ConsumableInfo> consumableInfo,
                        const BotConsumablesInfo& carried, ConsumableEffectType type);

    int Amount() const override { return amount; }
    void SetAmount(int value) override { amount = value; }
    float ReloadProgress() const override;
    /// False while an earlier use is under way.
    bool Use() override;
    bool CheckOtherConditions(VehicleController& user) const override;

private:
    /// Does not keep the slot alive: that has to end with its vehicle.
    static engine::Routine UseInAMoment(std::weak_ptr<BotBattleConsumable> slot);

    int cooldown; ///< seconds
    int amount;
    engine::RoutineHandle use;
};

} // namespace game
