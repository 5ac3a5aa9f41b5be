/*
 * Shows the button once the player's tank has appeared, on top of what the base module does and
 * what MirrorStatTable sets up.
 */
#pragma once
#include "game/battle/ui/InterfaceModuleBase.h"
#include "game/core/events/Dispatcher.h"

namespace game {

/// The button of the settings window.
class Module_ButtonOpenBattleSettings : public InterfaceModuleBase {
public:
    void OnCreated() override {
        InterfaceModuleBase::OnCreated();
        // The base's Show serves as the handler itself.
        Dispatcher::Subscribe(EventId::MainTankAppeared, engine::On<&InterfaceModuleBase::Show>(this));
        MirrorStatTable();
    }

    BOOST_DESCRIBE_CLASS(Module_ButtonOpenBattleSettings, (InterfaceModuleBase), (), (), ())
};

} // namespace game
