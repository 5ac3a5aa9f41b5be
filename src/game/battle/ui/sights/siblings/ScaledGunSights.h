/*
 * Declares target marks that share showing, hiding and distance scaling, and differ in the sprite
 * they hand over. ScaledGunSight does the work and calls down to Sprite() and SetState(); the
 * subclasses fill these in. The zoom state is kept in the base and read through State().
 */
#pragma once
#include "game/battle/ui/sights/GunSightModule.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// One sprite that is seen only on a target, and the smaller the farther that is.
class ScaledGunSight : public GunSightModule {
public:
    // Hides the enum of the same name in GunSightModule, which is why OnAimChanged spells out the
    // base's.
    enum class States { Standart = 0, Zoomed = 1 };

    float minGunsightScale = 0.8f;
    float maxGunsightScale = 1;

    States State() const { return state; }
    void ShowTargetGunSight(const engine::Vector3& position, float distance) override;
    void HideTargetGunSight() override;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ScaledGunSight, (GunSightModule), (minGunsightScale, maxGunsightScale), (), ())

protected:
    virtual engine::Ui2dSprite& Sprite() const = 0;
    // Called at creation and on each zoom event, even if the state is unchanged. An override has
    // to call this one, or State() falls behind.
    virtual void SetState(States newState) { state = newState; }
    // Const because it changes the sprite and not this object.
    void ScaleFor(float distance) const;
    void SetScale(float scale) const;

private:
    void OnAimChanged(GunSightModule::States aim) override;
    void OnKilled() override { HideTargetGunSight(); }
    void OnZoomStateChanged(EventId id, const EventInfo* info);

    States state = States::Standart;
};

class Module_GunSightZB : public ScaledGunSight {
public:
    engine::Ref<engine::Ui2dSprite> targetGunSight = engine::needed;

    BOOST_DESCRIBE_CLASS(Module_GunSightZB, (ScaledGunSight), (targetGunSight), (), ())

protected:
    engine::Ui2dSprite& Sprite() const override;
};

class Module_GunSightZK : public ScaledGunSight {
public:
    engine::Ref<engine::Ui2dSprite> gunsightWrapper = engine::needed;

    BOOST_DESCRIBE_CLASS(Module_GunSightZK, (ScaledGunSight), (gunsightWrapper), (), ())

protected:
    engine::Ui2dSprite& Sprite() const override;
};

/// With another picture, of a fixed size, in the zoom.
class Module_GunSightZP : public Module_GunSightZB {
public:
    void ShowTargetGunSight(const engine::Vector3& position, float distance) override;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(Module_GunSightZP, (Module_GunSightZB), (), (), ())

private:
    // Private here, yet still reached from ScaledGunSight, since access is checked where the call
    // is written.
    void SetState(States newState) override;
};

} // namespace game
