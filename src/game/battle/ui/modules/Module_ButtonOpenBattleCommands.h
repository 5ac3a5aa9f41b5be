#pragma once
#include "game/battle/ui/InterfaceModuleBase.h"

namespace game {

class ActivatedUpDownButton;
class ProgressBar;

/// The button of the quick commands, which rests after each one that the player sends. Not in the battle tutorial.
class Module_ButtonOpenBattleCommands : public InterfaceModuleBase {
public:
    engine::Ref<ActivatedUpDownButton> activationScript = engine::needed;
    engine::Ref<ProgressBar> delayProgressBar;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(Module_ButtonOpenBattleCommands, (InterfaceModuleBase), (activationScript, delayProgressBar),
                         (), ())

private:
    void OnBattleChatCommand(EventId id, const EventInfo* info);
    void ShowDelay();

    float counter = 0; ///< seconds of the rest that are over
};

} // namespace game
