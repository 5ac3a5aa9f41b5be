#pragma once
#include "game/battle/ui/InterfaceModuleBase.h"

namespace game {

class TweenBase;

/// Warns of a slow connection until the battle is over.
class Module_BadInternetSign : public InterfaceModuleBase {
public:
    engine::Ref<TweenBase> tweenScript; ///< none: that of the own object

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Module_BadInternetSign, (InterfaceModuleBase), (tweenScript), (), ())

private:
    void OnHighPingAlarm(EventId id, const EventInfo* info);
};

} // namespace game
