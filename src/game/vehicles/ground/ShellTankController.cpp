/*
 * Fires shells from a pool, and has the copies of a vehicle repeat the shot by themselves.
 * PrimaryFire checks the weapon and starts a task that waits for the shell and launches it;
 * StartBurst tells all players, and OnStartBurstFire makes the copies run the same PrimaryFire.
 * Besides that it draws skid marks and answers for the turn rate of copies.
 */
#include "game/vehicles/ground/ShellTankController.h"

#include "game/audio/AudioDispatcher.h"
#include "game/audio/vehicles/SoundControllerBase.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/GraphicsLevel.h"
#include "game/hangar/settings/Settings.h"
#include "game/vehicles/ground/GunFire.h"
#include "game/vehicles/ground/parts/SkidmarksPoint.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"

namespace game {

using namespace engine;

Task<> ShellTankController::OnNetworkInstantiate(MessageInfo info) {
    // Points and state dispatcher are set up before the base task is handed on, so they exist
    // while that task is still waiting.
    const std::vector<SkidmarksPoint*> found = Object().GetAllBelow<SkidmarksPoint>();
    skidmarkPoints.assign(found.begin(), found.end());
    stateDispatcher.Init(*this);
    return TankController::OnNetworkInstantiate(info);
}

void ShellTankController::Subscriptions() {
    TankController::Subscriptions();
    Dispatcher::Subscribe(EventId::StartBurstFire, On<&ShellTankController::OnStartBurstFire>(this));
}

void ShellTankController::Unsubscriptions() {
    TankController::Unsubscriptions();
    Dispatcher::Unsubscribe(EventId::StartBurstFire, On<&ShellTankController::OnStartBurstFire>(this));
}

// ---- Motion

Vector3 ShellTankController::AngularVelocity() const {
    return IsMine() ? TankController::AngularVelocity() : cloneRotation.AngularVelocity();
}

void ShellTankController::StoreCloneRotation() { cloneRotation.Store(Object().Rotation()); }

void ShellTankController::DrawSkidmarks(bool isMoving) {
    if (Settings::GraphicsLevel() == GraphicsLevel::lowQuality) return;
    // Chops once per stop. On the first call without motion the old flag is false, so the points
    // are chopped; on the next it is true and the call ends here. Motion clears the flag.
    if (std::exchange(isChoppedSkidmarks, !isMoving) && !isMoving) return;
    for (const Ref<SkidmarksPoint>& point : skidmarkPoints) {
        // A point that leaves the ground is chopped even in motion, so no mark spans the gap.
        isMoving && point->CheckGroundContact() ? point->Draw() : point->Chop();
    }
}

// ---- The gun

bool ShellTankController::PrimaryFire() {
    if (!GunFire::TakeShot(*this, DefaultShellType())) return false;
    StartTask(DoPrimaryFireAsync());
    return true;
}

Task<> ShellTankController::DoPrimaryFireAsync() {
    // The reload is already running while this waits. Recoil, flash and sound follow the wait so
    // that they start together with the shell.
    const auto fetch = StartTask(
        ShellPoolManager::GetShell(ShellName(), ShotPoint()->Position(), GunFire::ShellRotation(*this, *ShotPoint())));
    co_yield Until(fetch);
    GunFire::PlayRecoil(*this);
    GunFire::Flash(*this, *CannonEnd());
    continuousFire = false;
    // Set before Activate sends the shell off. The sign is dropped: reversing at -5 gives 5.
    fetch.Result()->AdditionalSpeed = std::abs(SpeedAtShot());
    fetch.Result()->Activate(*this, Attack(), hitMask);
    AudioDispatcher::PlayClipAtPosition(shotSound, ShotPoint()->Position(), SoundControllerBase::SHOT_VOLUME);
}

void ShellTankController::StartBurst() {
    GunFire::AnnounceBurst(*this, EventId::StartBurstFire, primaryShellInfo->type);
}

void ShellTankController::OnStartBurstFire(EventId, const EventInfo* info) {
    // The event reaches the owner too, whose shot has already been fired; without the IsMine check
    // it would try to fire again.
    if (As<EventInfo_II>(info).int1 != PlayerId() || IsMine() || !isInitialized) return;
    if (IsMain() || Settings::GraphicsLevel() > GraphicsLevel::lowQuality) PrimaryFire();
}

void ShellTankController::OnShellHit(EventId eventId, const EventInfo* info) {
    TankController::OnShellHit(eventId, info);
    PlayShellHitSound(info);
}

void ShellTankController::PlayExplosionSound() {
    SceneObject& at = IsMain() && BattleCamera::HasInstance() ? BattleCamera::Instance()->Object() : Object();
    AudioDispatcher::PlayClipAtPosition(explosionSound, at.Position(), SoundControllerBase::EXPLOSION_VOLUME, &at);
}

} // namespace game
