/*
 * Fires the gun, missiles and flares, and warns the player of missiles on their way to him. His
 * buttons are read in each frame, but bursts start and stop, and launches happen, in event
 * handlers that first compare the player id in the message with their own. Missiles in flight are
 * kept in `threats` by key; the alarm starts with a new one and ends when the last has gone or
 * flares leave. Sounds and requests belong to the player's own vehicle, so the audio loops are
 * null elsewhere.
 */
#include "game/vehicles/flight/HelicopterController.h"
#include "engine/audio/AudioSource.h"
#include "engine/math/Rotations.h"
#include "engine/random/Random.h"
#include "engine/render/Renderer.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/minimap/siblings/RadarController.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/input/Input.h"
#include "game/input/InputWrapper.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

namespace {

constexpr float AIM_EXTENTS_RATIO = 0.25f;        ///< share of its target's size over which aimed shots spread
constexpr float AIM_MAX_INACCURACY_ANGLE = 0.75f; ///< degrees, of shots without a target
constexpr int PRESSES_FOR_FLARES = 3;             ///< in quick succession, while nothing threatens

Vector3 RandomWithin(const Vector3& extents) {
    return {Random::Range(-extents.x, extents.x), Random::Range(-extents.y, extents.y),
            Random::Range(-extents.z, extents.z)};
}

// Acts on a change only: the gun asks for its loop at every shot, and the running sound must not
// be started over. A null loop is ignored.
void SetPlaying(const Ref<AudioSource>& loop, bool isWanted) {
    if (loop && loop->IsPlaying() != isWanted) isWanted ? loop->Play() : loop->Stop();
}

} // namespace

// Called before the vehicle is set up, so a handler may run while the audio loops are still null.
void HelicopterController::SubscribeWeapons() {
    using Self = HelicopterController;
    subscriptions.Add(EventId::StartBurstAimedFire, On<&Self::OnStartBurstAimedFire>(this));
    subscriptions.Add(EventId::StopBurstAimedFire, On<&Self::OnStopBurstAimedFire>(this));
    subscriptions.Add(EventId::WeaponReloaded, On<&Self::OnSACLOSReloaded>(this));
    subscriptions.Add(EventId::ShellStateChanged, On<&Self::OnShellStateChanged>(this));
    subscriptions.Add(EventId::MissileThreat, On<&Self::OnMissileThreat>(this));
    subscriptions.Add(EventId::IRCMLaunched, On<&Self::OnIRCMLaunched>(this));
    subscriptions.Add(EventId::BeforeReconnecting, On<&Self::EndThreats>(this), 2);
}

void HelicopterController::SetWeaponAudio() {
    if (!IsMain()) return;
    rocketGuidanceAudio = AddCockpitLoop(rocketGuidanceSound);
    rocketThreatAudio = AddCockpitLoop(rocketThreatSound);
    shootingAudio = AddCockpitLoop(shootingSound);
}

void HelicopterController::UpdateOwnWeapons() {
    if (IsRequireSecondaryFire()) UseSecondaryWeapon(ShellType::Missile_SACLOS);
    if (IsRequireIRCMLaunch()) UseSecondaryWeapon(ShellType::IRCM);
    if (burst) PrimaryFire();
    // The loop follows the trigger and not `burst`. Once stopped it fails this test, so the end
    // sound plays once.
    if (!IsRequirePrimaryFire() && shootingAudio && shootingAudio->IsPlaying()) {
        shootingAudio->Stop();
        AudioDispatcher::PlayClipAtPosition(shootingEndSound, Object().Position());
    }
}

bool HelicopterController::IsReady(ShellType shellType) {
    const Weapon* weapon = GetWeapon(shellType);
    return weapon && weapon->IsReady();
}

float HelicopterController::MaxAimDistance() const {
    return RadarController::MaxVisibleDistance() * AIM_DISTANCE_RATIO;
}

void HelicopterController::Aiming() { IsCrashing() ? ResetGunsight() : MissileCarrier::Aiming(); }

// ---- Gun

bool HelicopterController::FireButtonPressed() const { return Brimvale::Input::GetButton("Fire Primary"); }

bool HelicopterController::IsRequirePrimaryFire() const {
    return FireButtonPressed() && PrimaryFireIsOn && !BattleGUI::IsWindowOnScreen() && !IsBot();
}

Task<> HelicopterController::DoPrimaryFireAsync() {
    // Taken once and kept over the wait, as another shot may move the index on in the meantime.
    const Ref<SceneObject> point = NextShotPoint();
    if (!point) co_return;
    const auto shell = StartTask(
        ShellPoolManager::GetShell(primaryShellInfo->shellTemplateName, point->Position(), ShotRotation(*point)));
    co_yield Until(shell);

    PrepareShot(*shell.Result(), *point, *primaryShellInfo);
    // The victim is read after the wait, so a shell that arrives late gets the one announced last.
    shell.Result()->Activate(*this, Attack(), hitMask, currentVictimId);
    SetPlaying(shootingAudio, true);
}

Quaternion HelicopterController::ShotRotation(const SceneObject& point) const {
    // Copies fire straight along the muzzle; the spread below is worked out for the owner alone.
    if (!IsMine()) return point.Rotation();
    if (!TargetAimed() || !aimPointInfo.target) {
        return FromEuler(point.Angles() + RandomWithin(Vector3(AIM_MAX_INACCURACY_ANGLE)));
    }
    const auto& parts = aimPointInfo.target->Renderers();
    // Only the first renderer is measured. Extents of (2, 1, 4) spread the shots by up to 0.5,
    // 0.25 and 1 metres to either side of the aimed point; without a renderer they go exactly to
    // it.
    const Vector3 extents = parts.empty() || !parts.front() ? Vector3(0) : parts.front()->WorldBounds().extents;
    return RotationTowards(point, aimPointInfo.point + RandomWithin(extents * AIM_EXTENTS_RATIO));
}

void HelicopterController::StartBurst() { AnnounceBurst(EventId::StartBurstAimedFire); }
void HelicopterController::StopBurst() { AnnounceBurst(EventId::StopBurstAimedFire); }

// Changes no state itself: the burst begins and ends in the two handlers below, when the message
// arrives. `primaryShellInfo` must be set by then, as it is read without a check.
void HelicopterController::AnnounceBurst(EventId eventId) const {
    Dispatcher::Send(eventId, EventInfo_III(PlayerId(), static_cast<int>(primaryShellInfo->type), TargetId()),
                     Dispatcher::EventTargetType::ToAll);
}

void HelicopterController::OnStartBurstAimedFire(EventId, const EventInfo* info) {
    const auto& start = As<EventInfo_III>(info);
    if (start.int1 != PlayerId()) return;
    // Set before the burst begins, since its shells take their victim from here.
    currentVictimId = start.int3;
    BeginBurst(start.int2);
}

void HelicopterController::OnStopBurstAimedFire(EventId, const EventInfo* info) {
    const auto& stop = As<EventInfo_III>(info);
    if (stop.int1 != PlayerId()) return;
    currentVictimId = stop.int3;
    burst = false;
}

// ---- Missiles and flares

bool HelicopterController::IsRequireSecondaryFire() const {
    // The gun's trigger launches missiles too, as soon as a target is aimed at. The qualified call
    // keeps an override in a subclass out of this decision.
    return TargetAimed() && HelicopterController::IsRequirePrimaryFire();
}

bool HelicopterController::IRCMButtonPressed() { return Brimvale::Input::GetButtonDown("Launch IRCM"); }

// Flares need a reason: a missile guided at this vehicle, insistent presses or the tutorial. Even
// then the button must go down in this very frame.
bool HelicopterController::IsRequireIRCMLaunch() {
    // Kept out of the condition below, where an earlier true would skip the call and lose a press.
    const bool isInsisting = InputWrapper::GetButtonDown("Launch IRCM", PRESSES_FOR_FLARES); // counts only when asked
    return (IsTargetOfSACLOS() || isInsisting || ProfileInfo::IsBattleTutorial()) && IRCMButtonPressed() &&
           !BattleGUI::IsWindowOnScreen() && IsReady(ShellType::IRCM);
}

void HelicopterController::UseSecondaryWeapon(ShellType shellType) {
    // The trigger may be held for many frames, and a launch may go through only when the weapon is
    // ready.
    if (IsReady(shellType)) MissileCarrier::UseSecondaryWeapon(shellType);
}

void HelicopterController::OnSecondaryWeaponUsed(EventId, const EventInfo* info) {
    const auto& launch = As<EventInfo_IIIV>(info);
    if (launch.int1 != PlayerId()) return;
    const auto shellType = static_cast<ShellType>(launch.int2);
    // Flares have no victim, so a target id that comes with the message is dropped for them.
    SecondaryFire(shellType, shellType == ShellType::IRCM ? Shell::NO_VICTIM : launch.int3, launch.vector);
}

/// Its missiles fly at the middle of their target.
void HelicopterController::SecondaryFire(ShellType shellType, int targetId, Vector3) {
    ShowReloading(DefaultShellType());
    Launch(shellType, targetId, {});
    // The two events below name no player, so only the player's own vehicle may send them.
    if (!IsMain()) return;
    if (shellType == ShellType::IRCM) Dispatcher::Send(EventId::IRCMLaunched, EventInfo_SimpleEvent());
    if (shellType == ShellType::Missile_SACLOS) Dispatcher::Send(EventId::SACLOSLaunched, EventInfo_SimpleEvent());
}

SceneObject* HelicopterController::NextLaunchPoint(ShellType shellType) {
    if (shellType == ShellType::Missile_SACLOS) return MissileCarrier::NextLaunchPoint(shellType);
    // Whatever is neither missile nor flare leaves from the gun's points and moves their shared
    // index on.
    return shellType == ShellType::IRCM ? ircmLaunchPoint.Get() : NextShotPoint();
}

void HelicopterController::OnTargetAimed(EventId, const EventInfo*) {
    if (!IsMain()) return;
    // Also sent with false, when the target is lost or no missile is ready, which withdraws the
    // request.
    Dispatcher::Send(EventId::SACLOSLaunchRequired, EventInfo_B(TargetAimed() && IsReady(ShellType::Missile_SACLOS)));
}

void HelicopterController::OnSACLOSReloaded(EventId, const EventInfo* info) {
    const auto reloaded = static_cast<ShellType>(As<EventInfo_I>(info).int1);
    // Serves a target that was already aimed at when the missile became ready. Withdrawing the
    // request is left to OnTargetAimed().
    if (reloaded == ShellType::Missile_SACLOS && TargetAimed() && IsMain() && IsReady(reloaded)) {
        Dispatcher::Send(EventId::SACLOSLaunchRequired, EventInfo_B(true));
    }
}

// ---- Missiles on their way here

void HelicopterController::OnShellStateChanged(EventId, const EventInfo* info) {
    // int1 is the victim, int2 is stored with the threat, int3 is the shell type, and int4 is the
    // key under which the missile is entered and removed.
    const auto& missile = As<EventInfo_BIIII>(info);
    if (static_cast<ShellType>(missile.int3) != ShellType::Missile_SACLOS || missile.int1 != PlayerId()) return;
    if (!missile.bool1) return EndThreat(missile.int4);
    // A key that is already listed adds nothing, so repeated messages give one warning for each
    // missile. Other vehicles keep the list too, but silently.
    if (!threats.emplace(missile.int4, missile.int2).second || !IsMain()) return;

    const bool hasFlares = IsReady(ShellType::IRCM);
    Dispatcher::Send(EventId::MissileThreat, EventInfo_B(true));
    if (hasFlares) Dispatcher::Send(EventId::IRCMLaunchRequired, EventInfo_B(true));
}

void HelicopterController::EndThreat(int key) {
    // A key that was never listed, or is already gone, sends nothing.
    if (threats.erase(key) == 0 || !IsMain()) return;
    Dispatcher::Send(EventId::IRCMLaunchRequired, EventInfo_B(false));
    // With two missiles coming, the end of the first leaves the alarm on and the end of the second
    // turns it off.
    if (threats.empty()) Dispatcher::Send(EventId::MissileThreat, EventInfo_B(false));
}

// Goes through EndThreat() instead of clearing the map, so that the alarm and the request for
// flares are withdrawn as well. The key is passed by value, so it outlives the entry that is
// erased.
void HelicopterController::EndThreats() {
    while (!threats.empty()) EndThreat(threats.begin()->first);
}

void HelicopterController::OnMissileThreat(EventId, const EventInfo* info) {
    SetPlaying(rocketThreatAudio, As<EventInfo_B>(info).bool1);
}

// Silences the alarm while the missiles stay listed; the next new one sounds it again.
void HelicopterController::OnIRCMLaunched() { SetPlaying(rocketThreatAudio, false); }

} // namespace game
