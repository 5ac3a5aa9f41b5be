#pragma once

namespace game {

/// How often the player wanted to go to battle in the first session of the day.
class GoToBattleClickCounter {
public:
    static constexpr const char* KEY_NAME_CLICK = "BattleClickCounter";

    /// 0 from the second session on.
    static int Current();
    /// Counts one click.
    static void Launch();
};

} // namespace game
