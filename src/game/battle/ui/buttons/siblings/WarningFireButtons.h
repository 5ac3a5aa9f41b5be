#pragma once
#include <optional>

#include "engine/math/Colors.h"
#include "game/battle/ui/BlinkRun.h"
#include "game/battle/ui/buttons/FireButtonBase.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Base of the flying vehicles' buttons, which blink to warn the player.
class WarningFireButton : public FireButtonBase {
public:
    engine::Color normalColor = engine::Colors::WHITE;
    engine::Color inactiveColor = engine::Colors::WHITE;

    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(WarningFireButton, (FireButtonBase), (normalColor, inactiveColor), (), ())

protected:
    /// The whole seconds until this weapon of the player is reloaded; hidden while it is ready.
    void ShowCountdown(engine::Ui2dTextMesh& label, GunShellInfo::ShellType weaponType);

    BlinkRun blinkingRoutine;

private:
    std::optional<int> shownSeconds;
};

/// The helicopters' gun button, which turns into a blinking missile while one can be launched.
class FireButtonZEL : public WarningFireButton {
public:
    static constexpr float BLINKING_FREQUENCY = 0.1f; ///< seconds a step

    engine::Ref<engine::Ui2dTextMesh> lblTimer = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprMachineGunIcon = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprMissileIcon = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprBg = engine::needed;
    engine::Color alertColor = engine::Colors::WHITE;

    void OnCreated() override;
    void OnFrame() override { ShowCountdown(*lblTimer, GunShellInfo::ShellType::Missile_SACLOS); }

    BOOST_DESCRIBE_CLASS(FireButtonZEL, (WarningFireButton),
                         (lblTimer, sprMachineGunIcon, sprMissileIcon, sprBg, alertColor), (), ())

private:
    void ShowMachineGun();
    engine::Routine Blinking();
    void OnSACLOSLaunchRequired(EventId id, const EventInfo* info);
    void OnSecondaryWeaponUsed(EventId id, const EventInfo* info);
};

/// The aircraft's missile button, which blinks while the missile is aimed.
class FireButtonZEM : public WarningFireButton {
public:
    static constexpr float BLINKING_FREQUENCY = 0.4f; ///< seconds a step

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(FireButtonZEM, (WarningFireButton), (), (), ())

private:
    engine::Routine Blinking();
    void OnSACLOSAimed(EventId id, const EventInfo* info);
};

/// The helicopters' flare button, which blinks while a missile threatens.
class IRCMButtonZEL : public WarningFireButton {
public:
    static constexpr float BLINKING_FREQUENCY = 0.1f; ///< seconds a step

    engine::Ref<engine::Ui2dTextMesh> lblTimer = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprIRCMIcon = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprBg = engine::needed;
    engine::Ref<engine::SceneObject> additionalElementsWrapper = engine::needed; ///< blinks with it
    engine::Color alertColor = engine::Colors::WHITE;
    engine::Color pushedColor = engine::Colors::WHITE;

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override { ShowCountdown(*lblTimer, GunShellInfo::ShellType::IRCM); }
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(IRCMButtonZEL, (WarningFireButton),
                         (lblTimer, sprIRCMIcon, sprBg, additionalElementsWrapper, alertColor, pushedColor), (), ())

protected:
    void FireButtonDown() override;
    void FireButtonUp() override;
    void OnReloaded(EventId id, const EventInfo* info) override;

private:
    void ShowAlert(bool isLit);
    void StopWarning();
    void RestartWarning();
    engine::Routine Blinking();
    void OnIRCMLaunchRequired(EventId id, const EventInfo* info);

    bool ircmLaunchRequired = false;
};

} // namespace game
