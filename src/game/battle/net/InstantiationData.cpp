/*
 * Converts what a spawner hands to a networked object into a flat value list and back. A factory
 * packs its arguments into such a list and runs it through the Parse of the new payload, so a
 * locally made payload passes the same length and type checks as a received one. GetObjectArray
 * writes the list again from the fields. For each kind of payload the factory, GetObjectArray and
 * Parse must name the same fields in the same order.
 */
#include "game/battle/net/InstantiationData.h"

#include "game/battle/net/Required.h"

namespace game {

using namespace engine;

namespace {

/// The list holds exactly these fields, in this order.
template <class... Fields>
void ReadPayload(const Value::List& rawData, Fields&... fields) {
    // Checked before the first item is read, so the iterator below cannot run past the end. A
    // longer list is refused too, so extra items are not silently dropped.
    if (rawData.size() != sizeof...(Fields)) throw std::invalid_argument("instantiation data of a wrong length");
    // The comma fold runs from left to right, so the first item goes to the first field, and so
    // on. When an item has the wrong type, the fields before it have already been overwritten.
    auto item = rawData.begin();
    ((fields = Required<Fields>(*item++)), ...);
}

} // namespace

std::shared_ptr<InstantiationDataPlayer> InstantiationDataPlayer::Create(const TankData& vehicleData, int superWeaponId,
                                                                         int vehicleId) {
    return InstantiationDataBase::Parse<InstantiationDataPlayer>({Value::Box(vehicleData), superWeaponId, vehicleId});
}
Value::List InstantiationDataPlayer::GetObjectArray() const {
    return {Value::Box(VehicleData), SuperWeaponId, VehicleId};
}
void InstantiationDataPlayer::Parse(const Value::List& rawData) {
    ReadPayload(rawData, VehicleData, SuperWeaponId, VehicleId);
}
// The cast to a reference throws std::bad_cast when the object is not a bot's; there is no null to
// test for.
InstantiationDataBot& InstantiationDataPlayer::AsBot() { return dynamic_cast<InstantiationDataBot&>(*this); }

// The pointer is to the player's type, although the object is a bot's; AsBot gives access to the
// two additional fields.
std::shared_ptr<InstantiationDataPlayer> InstantiationDataBot::Create(const TankData& vehicleData,
                                                                      BotBehaviours botBehaviour, double kickBotAt,
                                                                      int superWeaponId, int vehicleId) {
    return InstantiationDataBase::Parse<InstantiationDataBot>(
        {Value::Box(vehicleData), botBehaviour, kickBotAt, superWeaponId, vehicleId});
}
Value::List InstantiationDataBot::GetObjectArray() const {
    return {Value::Box(VehicleData), BotBehaviour, KickBotAt, SuperWeaponId, VehicleId};
}
// Does not build on the player's Parse, because the bot's two fields lie between VehicleData and
// SuperWeaponId. A player's list of three items therefore fails the length check against five.
void InstantiationDataBot::Parse(const Value::List& rawData) {
    ReadPayload(rawData, VehicleData, BotBehaviour, KickBotAt, SuperWeaponId, VehicleId);
}

std::shared_ptr<InstantiationDataBonus> InstantiationDataBonus::Create(const game::BonusInfo& bonusInfo) {
    return InstantiationDataBase::Parse<InstantiationDataBonus>({Value::Box(bonusInfo)});
}
Value::List InstantiationDataBonus::GetObjectArray() const { return {Value::Box(BonusInfo)}; }
void InstantiationDataBonus::Parse(const Value::List& rawData) { ReadPayload(rawData, BonusInfo); }

std::shared_ptr<InstantiationDataConsumable> InstantiationDataConsumable::Create(int ownerId, int consumableId) {
    return InstantiationDataBase::Parse<InstantiationDataConsumable>({ownerId, consumableId});
}
Value::List InstantiationDataConsumable::GetObjectArray() const { return {OwnerId, ConsumableId}; }
void InstantiationDataConsumable::Parse(const Value::List& rawData) { ReadPayload(rawData, OwnerId, ConsumableId); }
// Works like AsBot: std::bad_cast for a consumable that was not created as a super weapon.
InstantiationDataSuperWeapon& InstantiationDataConsumable::AsSuperWeapon() {
    return dynamic_cast<InstantiationDataSuperWeapon&>(*this);
}

std::shared_ptr<InstantiationDataSuperWeapon> InstantiationDataSuperWeapon::Create(
    int ownerId, int consumableId, int targetId, const glm::vec3& aimPointLocalToTarget) {
    return InstantiationDataBase::Parse<InstantiationDataSuperWeapon>(
        {ownerId, consumableId, targetId, aimPointLocalToTarget});
}
Value::List InstantiationDataSuperWeapon::GetObjectArray() const {
    return {OwnerId, ConsumableId, TargetId, AimPointLocalToTarget};
}
// The first two items are those of a plain consumable, but a list of only those two is refused, as
// four are expected.
void InstantiationDataSuperWeapon::Parse(const Value::List& rawData) {
    ReadPayload(rawData, OwnerId, ConsumableId, TargetId, AimPointLocalToTarget);
}

} // namespace game
