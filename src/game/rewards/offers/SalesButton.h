#pragma once

#include "engine/core/Component.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class HorizontalLayout;

/// The hangar's button of a running sale, with the time that is left. It goes with the sale.
class SalesButton : public engine::Component {
public:
    void Clicked();
    void SalesEndHandler();

    engine::Ref<engine::Ui2dSprite> sprBlackFriday = engine::needed; ///< shown in place of the countdown
    engine::Ref<engine::Ui2dTextMesh> lblRemains;
    engine::Ref<engine::SceneObject> remainsLayout;
    engine::Ref<HorizontalLayout> lblRemainsAligner;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(SalesButton, (engine::Component),
                         (sprBlackFriday, lblRemains, remainsLayout, lblRemainsAligner), (), ())

private:
    void OnTimerTick();
};

} // namespace game
