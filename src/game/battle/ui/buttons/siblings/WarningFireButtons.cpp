/*
 * Runs the blinking warnings and reload countdowns of the flying vehicles' buttons. Events start
 * and stop a button's Blinking routine, held in the shared blinkingRoutine, while the countdowns
 * are refreshed each frame. The routines loop without end, so whatever ends a warning must stop
 * the routine first and then restore the still look.
 */
#include "game/battle/ui/buttons/siblings/WarningFireButtons.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/VehicleController.h"
#include "game/weapons/guns/Weapon.h"

namespace game {

using namespace engine;

namespace {

const Weapon* OwnWeapon(GunShellInfo::ShellType shellType) {
    VehicleController* vehicle = BattleController::MyVehicle();
    return vehicle ? vehicle->GetWeapon(shellType) : nullptr;
}

} // namespace

// The routine does not end by itself and writes to this button's sprites, so it must not outlive
// the button.
void WarningFireButton::OnDestroyed() { blinkingRoutine.Stop(); }

void WarningFireButton::ShowCountdown(Ui2dTextMesh& label, GunShellInfo::ShellType weaponType) {
    const Weapon* weapon = OwnWeapon(weaponType);
    // Without a vehicle or such a weapon the label stays as it was.
    if (!weapon) return;
    const bool isReady = weapon->IsReady();
    label.Object().SetActive(!isReady);
    if (isReady) return;
    const int seconds = Nearest(weapon->ReloadRemainingSeconds());
    // The text is set only when the number changes: 3, 3, 2 sets it twice. shownSeconds starts
    // empty, so the first number always counts as a change.
    if (std::exchange(shownSeconds, seconds) != seconds) label.SetText(std::to_string(seconds));
}

void FireButtonZEL::OnCreated() {
    WarningFireButton::OnCreated();
    Dispatcher::Subscribe(EventId::SecondaryWeaponUsed, On<&FireButtonZEL::OnSecondaryWeaponUsed>(this));
    Dispatcher::Subscribe(EventId::SACLOSLaunchRequired, On<&FireButtonZEL::OnSACLOSLaunchRequired>(this));
    ShowMachineGun();
}

void FireButtonZEL::ShowMachineGun() {
    // Stopped before the reset, or the next step of the blinking would colour the background
    // again.
    blinkingRoutine.Stop();
    sprMachineGunIcon->Object().SetActive(true);
    sprMissileIcon->Object().SetActive(false);
    sprBg->color = sprMachineGunIcon->color = normalColor;
}

Routine FireButtonZEL::Blinking() {
    sprMissileIcon->Object().SetActive(true);
    sprMachineGunIcon->Object().SetActive(false);
    // Starts unlit and turns lit one step later, so at 0.1 seconds a step a full blink takes 0.2
    // seconds.
    for (bool isLit = false;; isLit = !isLit) {
        sprBg->color = sprMissileIcon->color = isLit ? alertColor : inactiveColor;
        co_yield Seconds(BLINKING_FREQUENCY);
    }
}

void FireButtonZEL::OnSACLOSLaunchRequired(EventId /*id*/, const EventInfo* info) {
    // Resets in both cases; a repeated request therefore starts the blinking afresh from its unlit
    // step.
    ShowMachineGun();
    if (As<EventInfo_B>(info).bool1) blinkingRoutine.Restart(Blinking());
}

void FireButtonZEL::OnSecondaryWeaponUsed(EventId /*id*/, const EventInfo* info) {
    const auto& shot = As<EventInfo_IIIV>(info);
    const bool isMissile = shot.int2 == static_cast<int>(GunShellInfo::ShellType::Missile_SACLOS);
    // Only the player's own guided missile ends the warning, not another player's shot or another
    // weapon.
    if (isMissile && shot.int1 == BattleController::MyPlayerId()) ShowMachineGun();
}

void FireButtonZEM::OnCreated() {
    WarningFireButton::OnCreated();
    Dispatcher::Subscribe(EventId::SACLOSAimed, On<&FireButtonZEM::OnSACLOSAimed>(this));
    sprFireButton->color = inactiveColor;
}

Routine FireButtonZEM::Blinking() {
    for (bool isLit = false;; isLit = !isLit) {
        sprFireButton->color = isLit ? normalColor : inactiveColor;
        co_yield Seconds(BLINKING_FREQUENCY);
    }
}

void FireButtonZEM::OnSACLOSAimed(EventId /*id*/, const EventInfo* info) {
    const auto& aim = As<EventInfo_IB>(info);
    const VehicleController* vehicle = BattleController::FindVehicle(aim.int1);
    // The event may concern another vehicle, which must not touch this button.
    if (!vehicle || !vehicle->IsMain()) return;
    blinkingRoutine.Stop();
    // The blinking may have been stopped on its lit step, so the still colour is set again.
    sprFireButton->color = inactiveColor;
    if (aim.bool1) blinkingRoutine.Restart(Blinking());
}

void IRCMButtonZEL::OnCreated() {
    WarningFireButton::OnCreated();
    Dispatcher::Subscribe(EventId::IRCMLaunchRequired, On<&IRCMButtonZEL::OnIRCMLaunchRequired>(this));
    Dispatcher::Subscribe(EventId::IRCMLaunched, On<&IRCMButtonZEL::StopWarning>(this));
    ShowAlert(false);
}

void IRCMButtonZEL::OnEnabled() {
    // The base attaches the feeding of the touch controller; without this call a press would not
    // reach it.
    WarningFireButton::OnEnabled();
    additionalElementsWrapper->SetActive(false);
}

void IRCMButtonZEL::OnDisabled() {
    WarningFireButton::OnDisabled();
    if (additionalElementsWrapper) additionalElementsWrapper->SetActive(false);
}

void IRCMButtonZEL::FireButtonDown() { sprBg->color = pushedColor; }
// While the warning runs, this colour lasts only until the next blinking step.
void IRCMButtonZEL::FireButtonUp() { sprBg->color = ircmLaunchRequired ? normalColor : inactiveColor; }

void IRCMButtonZEL::ShowAlert(bool isLit) {
    sprBg->color = sprIRCMIcon->color = isLit ? alertColor : inactiveColor;
    additionalElementsWrapper->SetActive(isLit);
}

// Leaves ircmLaunchRequired as it is. After a launch the blinking stops, but if the warning still
// holds, OnReloaded can resume it.
void IRCMButtonZEL::StopWarning() {
    blinkingRoutine.Stop();
    ShowAlert(false);
}

void IRCMButtonZEL::RestartWarning() {
    StopWarning();
    if (ircmLaunchRequired) blinkingRoutine.Restart(Blinking());
}

Routine IRCMButtonZEL::Blinking() {
    for (bool isLit = false;; isLit = !isLit) {
        ShowAlert(isLit);
        co_yield Seconds(BLINKING_FREQUENCY);
    }
}

void IRCMButtonZEL::OnIRCMLaunchRequired(EventId /*id*/, const EventInfo* info) {
    // Kept beyond this event, since FireButtonUp and OnReloaded read it later.
    ircmLaunchRequired = As<EventInfo_B>(info).bool1;
    RestartWarning();
}

void IRCMButtonZEL::OnReloaded(EventId id, const EventInfo* info) {
    WarningFireButton::OnReloaded(id, info);
    if (As<EventInfo_I>(info).int1 != static_cast<int>(GunShellInfo::ShellType::IRCM)) return;
    const Weapon* flares = OwnWeapon(GunShellInfo::ShellType::IRCM);
    // The event alone is not proof of a loaded weapon: OnMainTankAppeared in the base also sends
    // one when the vehicle appears, so the weapon itself is asked.
    if (flares && flares->IsReady()) RestartWarning();
}

} // namespace game
