/*
 * Hits are added up in a map shared across the app, and a repeating timer drains it, sending one
 * ShellHit message per entry to the owner of the victim. Entries are kept apart by attacker,
 * victim and shell type.
 */
#include "game/weapons/shells/ShellHitDispatcher.h"

#include "engine/core/Log.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"
#include "game/data/options/GameData.h"
#include "game/weapons/shells/DamageMessage.h"

namespace game {

using namespace engine;

void ShellHitDispatcher::OnCreated() {
    if (!ClaimInstance()) Log::Error("There is more than one ShellHitDispatcher on scene. Last found deleted.");
}

void ShellHitDispatcher::OnStarted() {
    Every(0, *GameData::shellHitSyncInterval, On<&ShellHitDispatcher::SyncShellHits>(this));
}

void ShellHitDispatcher::OnDestroyed() {
    // The next battle has vehicles of the same ids.
    if (IsInstance()) pendingHits->clear();
    ReleaseInstance();
}

void ShellHitDispatcher::AccumulateDamage(int victimId, int attackerId, int damage, const Vector3& position,
                                          GunShellInfo::ShellType shellType, int shellDistanceParam) {
    ShellHitInfo& sum = pendingHits[Key(attackerId, victimId, shellType)];
    // Damage and hits add up, while position and distance are those of the latest hit: hits of 30
    // and 50 leave Damage 80 and Hits 2. A new key starts from zeros.
    sum = {sum.Damage + damage, sum.Hits + 1, position, shellDistanceParam};
}

void ShellHitDispatcher::SyncShellHits() {
    // Outside a room the sums stay pending for a later tick.
    if (!Rooms::InRoom()) return;
    // The exchange empties the map before sending, so no hit is reported twice; sums for a vehicle
    // that is gone are dropped.
    for (const auto& [key, sum] : std::exchange(*pendingHits, {})) {
        const auto& [attackerId, victimId, shellType] = key;
        const VehicleController* victim = BattleController::FindVehicle(victimId);
        if (!victim) continue;
        const DamageMessage message{
            victimId, sum.Damage, attackerId, shellType, sum.Hits, sum.LastHitPosition, sum.ShellDistanceParam};
        SendToOwnerOf(*victim, EventId::ShellHit, message.ToPayload());
    }
}

} // namespace game
