#pragma once
#include "engine/value/Enum.h"
#include "engine/value/Value.h"

namespace engine {
class SceneObject;
struct MessageInfo;
} // namespace engine

namespace game {

/// Codes of the raised events by which one client has all make the same object; the battle controller receives them.
/// The content is a table:
/// - `BotSpawn`: "botNetworkId"; "data": template name, `TankData`, behaviour, time to leave, vehicle id, position,
///   rotation.
/// - `BonusSpawn`: "bonusNetworkId"; "data": template name, position, whether it is a map bonus, `BonusInfo`.
/// - `BattleItemSpawn`: "templateName", "position", "rotation", "networkId"; "data": the item's payload, or none.
ENUM(BattleEvent, std::uint8_t, BotSpawn = 2, BonusSpawn = 3, BattleItemSpawn = 4)

namespace BattleEvents {

/// The key under which the event names the view id of its object.
const char* ViewIdKey(BattleEvent event);
/// To all, this client too, and kept for those who join later: a bot, its item or a bonus as long as the room lives, a
/// player's item as long as he stays. In offline mode it arrives inside this call.
void Announce(BattleEvent event, const engine::Value::Table& content);
/// Later players are no longer told of the object.
void Withdraw(BattleEvent event, int viewId);

/// Makes a new object the announced one, and returns what its `OnNetworkInstantiate` is given. It needs a network view.
engine::MessageInfo Adopt(engine::SceneObject& object, int viewId, engine::Value::List payload);

} // namespace BattleEvents

} // namespace game
