#pragma once
#include "game/battle/ui/InterfaceModuleBase.h"

namespace game {

/// The button of the settings window.
class Module_ButtonOpenBattleSettings : public InterfaceModuleBase {
public:
    void OnCreated() override {
        InterfaceModuleBase::OnCreated();
        bus.Add(EventId::MainTankAppeared, engine::On<&InterfaceModuleBase::Show>(this));
        MirrorStatTable();
    }

    BOOST_DESCRIBE_CLASS(Module_ButtonOpenBattleSettings, (InterfaceModuleBase), (), (), ())
};

} // namespace game
