#pragma once
#include "engine/core/Component.h"
#include "game/input/IDeadZone.h"

namespace game {

/// While its object is shown, a finger that goes down on it does not turn the turret.
class DeadZoneObjectChangeStateSender : public engine::Component, public IDeadZone {
public:
    engine::Ref<engine::Renderer> objRenderer; ///< none: that of the own object

    MiscTools::Rect GetDeadZone() const override;

    void OnEnabled() override { Announce(true); }
    void OnDisabled() override { Announce(false); }

    BOOST_DESCRIBE_CLASS(DeadZoneObjectChangeStateSender, (engine::Component), (objRenderer), (), ())

private:
    void Announce(bool isShown);
};

} // namespace game
