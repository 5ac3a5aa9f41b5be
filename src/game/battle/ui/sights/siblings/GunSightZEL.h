#pragma once
#include "engine/core/Component.h"
#include "engine/math/Colors.h"
#include "game/core/events/Dispatcher.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dSprite;
} // namespace engine

namespace game {

/// A frame beside the sight that lights up when a guided missile can be launched.
class GunSightZEL : public engine::Component {
public:
    engine::Ref<engine::Ui2dSlicedSprite> sprMissileAimed = engine::needed;
    engine::Color missileAimedActiveColor = engine::Colors::WHITE;
    engine::Color missileAimedInactiveColor = engine::Colors::WHITE;
    bool launchRequired = false;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(GunSightZEL, (engine::Component),
                         (sprMissileAimed, missileAimedActiveColor, missileAimedInactiveColor), (), ())

private:
    void OnSACLOSLaunchRequired(EventId id, const EventInfo* info);
    void OnSecondaryWeaponUsed(EventId id, const EventInfo* info);
};

/// The mark where the guns point, which gives way while the player aims at somebody.
class StaticGunSightZEL : public engine::Component {
public:
    engine::Ref<engine::Ui2dSprite> sprStaticGunSight = engine::needed;
    engine::Color activeColor = engine::Colors::WHITE;
    engine::Color inactiveColor = engine::Colors::WHITE;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(StaticGunSightZEL, (engine::Component), (sprStaticGunSight, activeColor, inactiveColor), (),
                         ())

private:
    void OnTargetAimed(EventId id, const EventInfo* info);
};

} // namespace game
