#pragma once
#include "game/battle/ui/InterfaceModuleBase.h"

namespace game {

/// The button of the scoreboard. It begins hidden; only the events that content lists show it.
class Module_ButtonOpenBattleStats : public InterfaceModuleBase {
public:
    static constexpr bool IsNeededPlatformForShowingButton() { return false; }

    void OnBtnOpenStatisticksInBattle();
    void EndLook(); ///< closes the scoreboard that this button has opened

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Module_ButtonOpenBattleStats, (InterfaceModuleBase), (OnBtnOpenStatisticksInBattle, EndLook),
                         (), ())
};

} // namespace game
