#pragma once
#include "engine/core/Ref.h"
#include "engine/value/OrderedMap.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/EventInfo.h"

namespace game {

/// After a `SecondaryWeaponUsed` by or at the player, singles out the mark of the other side among the marks by player
/// id.
template <class Mark>
void MarkMainEnemy(const engine::OrderedMap<int, engine::Ref<Mark>>& marks, const EventInfo_IIIV& shot) {
    const int shooterId = shot.int1, targetId = shot.int3;
    if (shooterId != BattleController::MyPlayerId() && targetId != BattleController::MyPlayerId()) return;
    const int enemyId = marks.contains(shooterId) ? shooterId : targetId;
    if (!marks.contains(enemyId)) return;
    for (const auto& [playerId, mark] : marks) mark->SetIsMain(playerId == enemyId);
}

} // namespace game
