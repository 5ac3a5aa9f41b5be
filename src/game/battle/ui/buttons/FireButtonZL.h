#pragma once
#include "engine/math/Colors.h"
#include "game/battle/ui/buttons/FireButtonBase.h"

namespace game {

/// Glows and fires until the finger lifts, also when it has slid off the button.
class FireButtonZL : public FireButtonBase {
public:
    engine::Ref<engine::Ui2dSprite> sprIcon = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprGlow = engine::needed;
    engine::Color sprIconNormalColor = engine::Colors::WHITE;
    engine::Color sprIconReloadingColor = engine::Colors::WHITE;

    BOOST_DESCRIBE_CLASS(FireButtonZL, (FireButtonBase), (sprIcon, sprGlow, sprIconNormalColor, sprIconReloadingColor),
                         (), ())

protected:
    bool IsFiring() const override { return isPressed; }
    void FireButtonDown() override;
    void FireButtonOnRelese() override;
    void OnReloaded(EventId id, const EventInfo* info) override;

private:
    void SetColor();

    bool isPressed = false;
};

} // namespace game
