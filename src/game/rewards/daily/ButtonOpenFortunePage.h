#pragma once

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

class Indicator;
class TweenBase;

/// The hangar's button of the wheel: it counts down to the next spin, and calls when there is something to get.
class ButtonOpenFortunePage : public engine::Component, public Singleton<ButtonOpenFortunePage, SecondCopy::Replaces> {
public:
    void UpdateElements();
    void OnClick();

    engine::Ref<Indicator> indicator;
    engine::Ref<engine::Ui2dTextMesh> lblTime = engine::needed;
    engine::Ref<TweenBase> tweenAlphaScript;

    void OnCreated() override;
    void OnEnabled() override { UpdateElements(); }
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(ButtonOpenFortunePage, (engine::Component), (indicator, lblTime, tweenAlphaScript, OnClick),
                         (), ())
};

} // namespace game
