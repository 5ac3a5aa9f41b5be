#pragma once
#include "engine/ui2d/Ui2dItem.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// The hand brake of wheeled vehicles on a touch screen.
class HandBrakeButton : public engine::Component, public Singleton<HandBrakeButton, SecondCopy::Replaces> {
public:
    engine::Ref<engine::Ui2dItem> btnHandBrake = engine::needed;

    static bool IsPressed() { return HasInstance() && Instance()->btnHandBrake->IsPressed(); }

    void OnCreated() override { ClaimInstance(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(HandBrakeButton, (engine::Component), (btnHandBrake), (), ())
};

} // namespace game
