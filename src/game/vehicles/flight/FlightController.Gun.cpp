/*
 * Holds the gun side of a flying vehicle: the static sight, damage, heat, single shots and bursts.
 * A shot passes through TakeGunShot, which claims the weapon, then DoPrimaryFireAsync, which waits
 * for a pooled shell, prepares it and activates it. Bursts travel as events: the sender changes
 * nothing itself, and the handlers set or clear the burst flag that the frame code reads to keep
 * firing.
 */
#include "game/vehicles/flight/FlightController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/math/Rotations.h"
#include "engine/math/Vectors.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/flow/NewbieProtection.h"
#include "game/battle/net/TankData.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/buttons/FireButtonBase.h"
#include "game/battle/ui/sights/IGunSight.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/core/events/EventId.h"
#include "game/core/events/EventInfo.h"
#include "game/data/options/GameData.h"
#include "game/input/Input.h"
#include "game/weapons/guns/Weapon.h"
#include "game/weapons/shells/Shell.h"
#include "game/weapons/shells/ShellPoolManager.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game {

using namespace engine;

namespace {

constexpr float STATIC_GUNSIGHT_DISTANCE = 2000; ///< metres

} // namespace

SceneObject* FlightController::ShotPoint() const {
    // The child under Turret comes first; the one directly below the object is the fallback.
    return CachedChild(shotPoint, "Turret/ShotPoint") ? shotPoint.Get() : CachedChild(shotPoint, "ShotPoint");
}

SceneObject* FlightController::CannonEnd() const {
    return CachedChild(cannonEnd, "Turret/CannonEnd") ? cannonEnd.Get() : CachedChild(cannonEnd, "CannonEnd");
}

SphereCollider* FlightController::ColliderForEnemyAiming() const {
    return Body() ? Body()->Get<SphereCollider>() : nullptr;
}

void FlightController::MoveStaticGunsight() {
    const BattleGUI* screen = BattleGUI::Instance();
    if (!screen) return;
    const Vector3 aim = Object().Position() + Object().Forward() * STATIC_GUNSIGHT_DISTANCE;
    // A sight object takes the world point as it is. Without one, the sprite below has to be
    // placed by hand.
    if (screen->iGunSight) return screen->iGunSight->ShowStaticGunSight(aim);

    if (Ui2dSprite* sprite = screen->StaticGunsight(); sprite && camera2d && Camera::Main()) {
        // The two cameras share only viewport coordinates, so the point goes from the world to the
        // main camera's viewport and from there into the space of the 2D camera.
        sprite->Object().SetPosition(camera2d->ViewportToWorld(Camera::Main()->WorldToViewport(aim)));
    }
}

int FlightController::CalcDamage(int attack, bool) const {
    float damage = static_cast<float>(attack);
    if (data->newbie) damage /= NewbieProtection::NEWBIE_DAMAGE_RATIO;
    // Rounds up, so a small positive damage never becomes 0: 0.3 counts as 1 and 12.2 as 13.
    return Ceil(damage * *GameData::normDamageRatio);
}

// ---- Heat

float FlightController::GetHeating(ShellType shellType) const {
    // Only the usual shell heats the gun; the other types neither heat nor cool it.
    return shellType == ShellType::Usual ? gunHeatPerShot : 0;
}

float FlightController::GetCooling(ShellType shellType) const {
    return shellType == ShellType::Usual ? coolingSpeed : 0;
}

float FlightController::WeaponReloadingProgress() const {
    const auto gun = weapons.find(DefaultShellType());
    return gun == weapons.end() ? 0 : gun->second->HeatingProgress;
}

// ---- Shots

bool FlightController::FireButtonPressed() const {
    // continuousFire comes from the shell info of the latest shot, set in PrepareShot, so the way
    // the button is read follows the shell last fired.
    const auto isPressed = continuousFire ? Brimvale::Input::GetButton : Brimvale::Input::GetButtonDown;
    return isPressed("Fire Primary") || isPressed("Launch IRCM");
}

bool FlightController::PrimaryFire() {
    if (!TakeGunShot()) return false;
    ShowReloading(DefaultShellType());
    StartTask(DoPrimaryFireAsync());
    return true;
}

// Claims the gun before anything is loaded. As the shell arrives later, registering the shot only
// then would let further calls through in the meantime. An attempt with a gun that is not ready
// still counts as activity.
bool FlightController::TakeGunShot() {
    MarkActivity();
    Weapon* gun = GetWeapon(DefaultShellType());
    if (!gun || !gun->IsReady()) return false;
    gun->RegisterShot();
    return true;
}

void FlightController::ShowReloading(ShellType shellType) const {
    FireButtonBase* button = IsMain() ? BattleGUI::FireButton(shellType) : nullptr;
    if (button) button->SimulateReloading();
}

Task<> FlightController::DoPrimaryFireAsync() {
    const Ref<SceneObject> point = NextShotPoint();
    if (!point) co_return;
    // Only the main vehicle turns its shell towards the aimed target; the others fire along the
    // shot point.
    const Quaternion rotation =
        IsMain() && TargetAimed() ? RotationTowards(*point, TargetPosition()) : point->Rotation();
    const auto shell =
        StartTask(ShellPoolManager::GetShell(primaryShellInfo->shellTemplateName, point->Position(), rotation));
    co_yield Until(shell);

    // Comes before Activate, so that the shell already has its additional speed when it goes live.
    PrepareShot(*shell.Result(), *point, *primaryShellInfo);
    shell.Result()->Activate(*this, Attack(), hitMask);
    using Channel = AudioDispatcher::Channel;
    AudioDispatcher::PlayClipAtPosition(ShotSound(), IsMain() ? Channel::SpatialBlendOff : Channel::Master,
                                        point->Position());
}

SceneObject* FlightController::NextPoint(const std::vector<Ref<SceneObject>>& points, int& index) {
    if (points.empty()) {
        // The flag limits the error to one line, since a vehicle without points would otherwise
        // log it on every shot. The null result makes the caller drop the shot.
        if (!std::exchange(wasMissingPointLogged, true)) Log::Error("{} has no point to fire from", Object().name);
        return nullptr;
    }
    // Returns the current point and stores the next one, starting over at the end: with three
    // points, index 2 is used and 0 is stored.
    return points[std::exchange(index, (index + 1) % static_cast<int>(points.size()))].Get();
}

Quaternion FlightController::RotationTowards(const SceneObject& point, const Vector3& aim) {
    return LookRotation(Normalized(aim - point.Position()), point.Up());
}

void FlightController::PrepareShot(Shell& shell, SceneObject& point, const GunShellInfo& shellInfo) {
    EffectPoolDispatcher::GetFromPool(shotTemplate, point.Position(), point.Rotation(), true, &point);
    continuousFire = shellInfo.continuousFire;
    // Adds the vehicle's own speed, as a positive amount, to what the shell is given.
    shell.AdditionalSpeed = std::abs(currentSpeed);
    // Plays the first clip in the container. The test for empty comes first because begin() could
    // not be dereferenced then.
    if (shootAnimation && !shootAnimation->clips.empty()) shootAnimation->Play(shootAnimation->clips.begin()->first);
}

Asset<AudioClip> FlightController::ShotSound() const {
    return shotSounds.empty() ? shotSound : CollectionExtensions::GetRandomItem(shotSounds);
}

// ---- Bursts

void FlightController::StartBurst() {
    Dispatcher::Send(EventId::StartBurstFire, EventInfo_II(PlayerId(), static_cast<int>(primaryShellInfo->type)),
                     Dispatcher::EventTargetType::ToAll);
}

void FlightController::StopBurst() {
    Dispatcher::Send(EventId::StopBurstFire, EventInfo_II(PlayerId(), static_cast<int>(primaryShellInfo->type)),
                     Dispatcher::EventTargetType::ToAll);
}

void FlightController::OnStartBurstFire(EventId, const EventInfo* info) {
    const auto& start = As<EventInfo_II>(info);
    // The event reaches every flying vehicle that has subscribed, so each one picks out its own by
    // player id.
    if (start.int1 == PlayerId()) BeginBurst(start.int2);
}

void FlightController::OnStopBurstFire(EventId, const EventInfo* info) {
    if (As<EventInfo_II>(info).int1 == PlayerId()) burst = false;
}

void FlightController::BeginBurst(int shellType) {
    burst = true;
    const auto type = static_cast<ShellType>(shellType);
    if (IsMine() && type != primaryShellInfo->type) primaryShellInfo = &GunShellInfo::GetShellInfoForType(type);
}

} // namespace game
