#pragma once
#include "game/ui/state/StateVisualizer.h"

namespace game {

/// The marks of a player on a row or a picture: online or not, VIP, oneself.
class PlayerStateVisualizer : public StateVisualizer {
public:
    std::vector<VisualStateOfPlayer> States{5};
    PlayerVisualState playerState = PlayerVisualState::None; ///< set last

    void SetState(PlayerVisualState state) {
        playerState = state;
        StateVisualizer::SetState<PlayerVisualState>(state, States);
    }

    BOOST_DESCRIBE_CLASS(PlayerStateVisualizer, (StateVisualizer), (States), (), ())
};

/// The mark of one's own clan.
class ClanStateVisualizer : public StateVisualizer {
public:
    std::vector<VisualStateOfClan> States{2};
    ClanVisualState clanState = ClanVisualState::None; ///< set last

    void SetState(ClanVisualState state) {
        clanState = state;
        StateVisualizer::SetState<ClanVisualState>(state, States);
    }

    BOOST_DESCRIBE_CLASS(ClanStateVisualizer, (StateVisualizer), (States), (), ())
};

} // namespace game
