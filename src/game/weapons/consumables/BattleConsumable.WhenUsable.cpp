// When an item is refused: none left, still reloading, destroyed, nobody in the sight whom it is meant for, nothing to
// repair.
#include "game/weapons/consumables/BattleConsumable.h"

#include "engine/rooms/Rooms.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

// Stock, reload and the owner's state are checked first; then the kind of item decides whether the
// user's target matters.
bool BattleConsumable::CanBeUsed(VehicleController& user) const {
    if (!Rooms::InRoom() || Amount() <= 0 || !ReadyForUse() || !owner || !owner->IsAvailable()) return false;
    const VehicleController* target = user.Target();
    const bool aimsAtFriend = target && VehicleController::AreFriends(&user, target);
    // Without a target both flags are false, so items meant for a friend or an enemy are refused.
    const bool aimsAtEnemy = target && !aimsAtFriend;
    // Super weapons never reach the switch on the target type: a drone needs nobody in the sight,
    // the others need an enemy.
    if (consumableInfo->isSuperWeapon)
        return consumableInfo->SuperWeaponType() == SuperWeaponType::Drone || aimsAtEnemy;
    switch (consumableInfo->target) {
        case ConsumableTargetType::Enemy: return aimsAtEnemy;
        case ConsumableTargetType::Friend: return aimsAtFriend;
        case ConsumableTargetType::None: return CheckOtherConditions(user);
        default: return false;
    }
}

// Asked only for items without a target type. Repair items are refused at full armour; whatever
// isn't a repair item passes.
bool BattleConsumable::CheckOtherConditions(VehicleController& user) const {
    const bool isRepair = consumableInfo->IsHealthKit() || consumableInfo->IsExtinguisher();
    return !isRepair || user.Armor() != user.MaxArmor();
}

} // namespace game
