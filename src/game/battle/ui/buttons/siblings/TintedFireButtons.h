#pragma once
#include "engine/math/Colors.h"
#include "game/battle/ui/buttons/FireButtonBase.h"

namespace game {

// The fire buttons that show the reload by their colour alone.

/// Looks reloading at every press.
class FireButtonZI : public FireButtonBase {
public:
    engine::Color normalColor = engine::Colors::WHITE;
    engine::Color reloadingColor = engine::Colors::WHITE;
    engine::Color reloadingPushedColor = engine::Colors::WHITE;

    BOOST_DESCRIBE_CLASS(FireButtonZI, (FireButtonBase), (normalColor, reloadingColor, reloadingPushedColor), (), ())

protected:
    virtual void SetColor(const engine::Color& color);
    void FireButtonDown() override { SetColor(reloadingPushedColor); }
    void FireButtonUp() override { SetColor(IsReloading ? reloadingColor : normalColor); }
    void OnReloaded(EventId id, const EventInfo* info) override;
};

class FireButtonZN : public FireButtonZI {
    BOOST_DESCRIBE_CLASS(FireButtonZN, (FireButtonZI), (), (), ())
};

/// Has a colour of its own for a press while the weapon is ready.
class FireButtonZP : public FireButtonZI {
public:
    engine::Color normalPushedColor = engine::Colors::WHITE;

    BOOST_DESCRIBE_CLASS(FireButtonZP, (FireButtonZI), (normalPushedColor), (), ())

protected:
    void FireButtonDown() override { SetColor(IsReloading ? reloadingPushedColor : normalPushedColor); }
};

class FireButtonZK : public FireButtonZP {
    BOOST_DESCRIBE_CLASS(FireButtonZK, (FireButtonZP), (), (), ())
};

/// Tints its centre too.
class FireButtonZB : public FireButtonZP {
public:
    engine::Ref<engine::Ui2dSprite> sprCenterFireButton = engine::needed;

    BOOST_DESCRIBE_CLASS(FireButtonZB, (FireButtonZP), (sprCenterFireButton), (), ())

protected:
    void SetColor(const engine::Color& color) override;
};

} // namespace game
