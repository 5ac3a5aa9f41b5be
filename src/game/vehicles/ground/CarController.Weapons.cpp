/*
 * Fires a car's gun and its missiles; both end in Launch, which waits for a shell from the pool
 * and then activates it. A missile is sent as an event to all, and the handler of that event
 * launches it. The gun is announced only by the start and end of a burst, between which copies of
 * the car call PrimaryFire every frame. SetUpWeapons has to come first, since the missile checks
 * read the shell it stores.
 */
#include "game/vehicles/ground/CarController.h"

#include "engine/core/Log.h"
#include "engine/input/DeviceInput.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/buttons/FireButtonBase.h"
#include "game/vehicles/ground/GunFire.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

void CarController::SetUpWeapons() {
    secondaryShellInfo = &GunShellInfo::GetShellInfoForType(SECONDARY_WEAPON_SHELL);
    if (Weapon* launcher = GetWeapon(SECONDARY_WEAPON_SHELL)) launcher->InstantReload();
    bus.Add(EventId::SecondaryWeaponUsed, On<&CarController::OnSecondaryWeaponUsed>(this));
    // The owner too, or it would never know of a burst to end.
    bus.Add(EventId::StartBurstFire, On<&CarController::OnBurstFire>(this));
    bus.Add(EventId::StopBurstFire, On<&CarController::OnBurstFire>(this));
}

void CarController::OnFrame() {
    if (!isInitialized) return;
    VehicleController::OnFrame();
    // The base class gets its frame even while the car is out of play; missiles and bursts don't.
    if (!isAvailable) return;
    if (IsMine() && GlobalControlSystemIsOn && IsRequireSecondaryFire()) UseSecondaryWeapon();
    // A copy tries a shot every frame, and TakeShot decides which of them are really fired.
    if (burst && !IsMine()) PrimaryFire();
}

// ---- Aim

void CarController::Aiming() {
    VehicleController::Aiming();
    aimPointInfo = {.point = TargetPosition(), .target = Target()};
}

void CarController::OnTargetAimed(EventId, const EventInfo* info) { currentTargetId = As<EventInfo_IIB>(info).int2; }

// ---- The gun

float CarController::WeaponReloadingProgress() const {
    const auto gun = weapons.find(DefaultShellType());
    return gun == weapons.end() ? 0 : gun->second->HeatingProgress;
}

bool CarController::IsRequirePrimaryFire() const {
    // Compares squared lengths, which spares a square root.
    const Vector3 way = aimPointInfo.point - Object().Position();
    return TargetAimed() && !BattleGUI::IsWindowOnScreen() && glm::dot(way, way) < MAX_AUTOFIRE_DISTANCE_SQR;
}

bool CarController::PrimaryFire() {
    if (!GunFire::TakeShot(*this, DefaultShellType())) return false;
    // By now the shot has been taken, so the result is true even if there is no point to launch a
    // shell from.
    if (SceneObject* from = NextPoint(shootEffectPoints, currentShotPointIndex)) {
        StartTask(Launch(from, *primaryShellInfo, ShellType::None, Shell::NO_VICTIM));
    }
    return true;
}

void CarController::StartBurst() { GunFire::AnnounceBurst(*this, EventId::StartBurstFire, DefaultShellType()); }

void CarController::StopBurst() { GunFire::AnnounceBurst(*this, EventId::StopBurstFire, DefaultShellType()); }

void CarController::OnBurstFire(EventId eventId, const EventInfo* info) {
    const auto& message = As<EventInfo_II>(info);
    if (message.int1 != PlayerId()) return;
    // A start that arrives while the car is out of play leaves the flag off.
    burst = eventId == EventId::StartBurstFire && isAvailable;
    if (!burst || IsMine()) return;
    // The shell type comes from the message, so a copy fires what the owner announced.
    primaryShellInfo = &GunShellInfo::GetShellInfoForType(static_cast<ShellType>(message.int2));
    PrimaryFire(); // now, since the end of a short burst may arrive in this same frame
}

// ---- Missiles

bool CarController::FireButtonPressed() const {
    const FireButtonBase* button = BattleGUI::FireButton(DefaultShellType());
    // With continuousFire holding the key is enough; otherwise only the frame in which it goes
    // down counts. The button on the screen counts while pressed in either case.
    return (continuousFire ? DeviceInput::ButtonHeld("Fire1") : DeviceInput::ButtonDown("Fire1")) ||
           (button && button->IsPressed());
}

bool CarController::IsRequireSecondaryFire() const {
    return !secondaryShellInfo->isPrimary && FireButtonPressed() && !BattleGUI::IsWindowOnScreen();
}

void CarController::UseSecondaryWeapon() {
    const Weapon* launcher = GetWeapon(SECONDARY_WEAPON_SHELL);
    // UseItem stands last so that no item is asked for while the launcher is missing or not ready.
    if (secondaryShellInfo->isPrimary || !launcher || !launcher->IsReady() || !UseItem(secondaryShellInfo->itemName))
        return;
    Dispatcher::Send(
        EventId::SecondaryWeaponUsed,
        EventInfo_IIIV(PlayerId(), static_cast<int>(SECONDARY_WEAPON_SHELL), currentTargetId, AimPointLocalToTarget()),
        Dispatcher::EventTargetType::ToAll);
}

void CarController::OnSecondaryWeaponUsed(EventId, const EventInfo* info) {
    const auto& message = As<EventInfo_IIIV>(info);
    if (message.int1 == PlayerId()) SecondaryFire(static_cast<ShellType>(message.int2), message.int3, message.vector);
}

void CarController::SecondaryFire(ShellType shellType, int targetId, Vector3) {
    MarkActivity();
    if (!GetWeapon(shellType)) return;
    GunFire::RegisterShot(*this, shellType);
    if (SceneObject* from = NextPoint(rocketLaunchPoints, currentRocketLaunchPointIndex)) {
        StartTask(Launch(from, GunShellInfo::GetShellInfoForType(shellType), shellType, targetId));
    }
}

// ---- Either shot

SceneObject* CarController::NextPoint(const std::vector<Point>& points, std::size_t& index) {
    // Stores the next index and uses the old one, so the points take turns: three of them give 0,
    // 1, 2, 0.
    if (!points.empty()) return points[std::exchange(index, (index + 1) % points.size())].Get();
    // The gun and the missiles share this flag, so one car logs the error once and not at every
    // shot.
    if (!std::exchange(wasMissingPointLogged, true)) Log::Error("{} has no point to fire from", Object().name);
    return nullptr;
}

/// The gun's shells go without a type.
Task<> CarController::Launch(Point from, GunShellInfo shellInfo, ShellType shellType, int targetId) {
    const bool isMissile = shellType != ShellType::None;
    // A missile flashes before its shell is fetched, the gun only when the shell is there.
    if (isMissile) GunFire::Flash(*this, *from);
    const auto fetch = StartTask(ShellPoolManager::GetShell(shellInfo.shellTemplateName, from->Position(),
                                                            GunFire::ShellRotation(*this, *from)));
    // The car may have moved by the time this resumes. The shell was requested with the pose from
    // before the wait, while the sound below takes the current position. The parameters are
    // values, so they last through the wait.
    co_yield Until(fetch);
    GunFire::PlayRecoil(*this);
    if (!isMissile) GunFire::Flash(*this, *from);
    continuousFire = shellInfo.continuousFire;
    fetch.Result()->Activate(*this, isMissile ? RocketAttack() : Attack(), hitMask, targetId, shellType);
    AudioDispatcher::PlayClipAtPosition(fetch.Result()->ShotSound(), from->Position());
}

} // namespace game
