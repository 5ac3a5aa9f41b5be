#pragma once
#include <memory>
#include <optional>

#include "engine/core/PerApp.h"
#include "engine/value/OrderedMap.h"

namespace game {

class EventInfo;
class PlayerStat;
enum class EventId : int;

/// Half of the gold that players pay for prolongations is at stake in the room. The leader drops it when he is killed;
/// whoever picks it up and is still the leader when his battle ends wins it. While the mode is off all values read as
/// 0 and can't be set.
class GoldRush {
public:
    static constexpr int MAX_AWARD = 90; ///< battle.json caps what the server pays

    static void ActivateForBattle();
    static void Disactivate();
    static void PlayerStake(int stake);
    /// On the master, each second: names a leader for a stake that nobody holds and that lies nowhere.
    static void FindHeir();
    /// When the battle has ended for the local player and he has left the room.
    static void BookWin();

    static int TotalStake();
    static int Award(); ///< what of it the local player would be paid; this is what he sees
    static void SetTotalStake(int stake);
    static int Leader(); ///< player id; 0: none
    static void SetLeader(int playerId);
    static bool AwardPermission(); ///< the local player has picked the stake up
    static void SetAwardPermission(bool isPermitted);

    /// The best but the local player; 0 when there is no other.
    static int FindLeader(const engine::OrderedMap<int, std::shared_ptr<PlayerStat>>& statistics);

private:
    static void OnPlayerStakes(EventId id, const EventInfo* info);
    static void OnVehicleOutOfTime(EventId id, const EventInfo* info);
    static void ShowInTopPanel();
};

} // namespace game
