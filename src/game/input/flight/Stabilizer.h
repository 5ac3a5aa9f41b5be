#pragma once
#include "engine/core/Component.h"

namespace engine {
class Ui2dItem;
class Ui2dSprite;
} // namespace engine

namespace game {

class SpaceshipController;

/// The button, and the key, by which the player's spaceship levels itself.
class Stabilizer : public engine::Component {
public:
    engine::Ref<engine::Ui2dSprite> sprStabilize = engine::needed; ///< opaque while the button is held
    engine::Ref<engine::Ui2dItem> button;

    void OnStabilizerBtnDown();
    void OnStabilizerBtnUp();

    void OnCreated() override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(Stabilizer, (engine::Component), (sprStabilize, button), (), ())

private:
    void Init();

    float initialSprStabilizeAlpha = 1;
    engine::Ref<SpaceshipController> myShip;
};

} // namespace game
