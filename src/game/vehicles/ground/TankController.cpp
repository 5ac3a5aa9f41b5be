/*
 * Drives a tank by setting the velocity of its rigid body, and fires a gun whose hit is found at
 * once, without a shell. MovePlayerOrOurBot has Demand turn the controls into curSpeed and
 * curMaxRotationSpeed, then Drive brings the body towards them. PrimaryFire lets the owner work
 * out victim, point and damage, and sends that result to all as the remote call "Shoot".
 */
#include "game/vehicles/ground/TankController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/SphereCollider.h"
#include "engine/physics/Tags.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/vehicles/ground/GunFire.h"
#include "game/vehicles/ground/RollBack.h"
#include "game/vehicles/ground/parts/Wheel.h"
#include "game/weapons/aiming/IAimingController.h"

namespace game {

using namespace engine;

namespace {

constexpr float SLOWEST_DRIVE = 0.05f; ///< metres a second
constexpr float SLOWEST_TURN = 0.1f;
constexpr float ENGINE_PULL = 50;      ///< m/s²; with all of its speed at once it would push itself up a wall
constexpr float TURN_RATIO = 0.03f;    ///< radians a second for a rotation speed of 1
constexpr float WIDEST_SLIDE = 5;      ///< degrees between heading and motion; beyond them the tracks grip
constexpr float AIRBORNE_PULL = 45;    ///< m/s², downwards and again along its own down
constexpr float CONFIRMING_GAP = 0.1f; ///< metres before a hit at which the way back begins

} // namespace

Task<> TankController::OnNetworkInstantiate(MessageInfo info) {
    // Registered before the wait below, so the handler is there while the rest is still being set
    // up.
    RemoteCalls::Current().Register<&LandVehicle::Shoot>("Shoot", RemoteCalls::Callers::Owner);
    const auto baseSpawn = StartTask(VehicleController::OnNetworkInstantiate(info));
    co_yield Until(baseSpawn);
    if (!isInitialized) co_return;

    rb->interpolation = RigidBody::Interpolation::Interpolate;
    if (*terrainLayer == 0) *terrainLayer = Layers::Terrain;
    if (!GameFacts::IsGame(Game::Polvrek)) shootAnimation = Object().Get<ClipPlayer>();
    CollectBodyBoundPoints();
    const std::vector<Wheel*> found = Object().GetAllBelow<Wheel>(true);
    wheels.assign(found.begin(), found.end());
}

// Throws for a product that is not listed, so a new one needs its case here.
float TankController::SpeedRatioLegacy() const {
    const Interface product = GameFacts::CurInterface();
    if (product == Interface::Polvrek || product == Interface::Lumisk || product == Interface::Gathmor) return 10;
    throw std::logic_error(fmt::format("{} case is not defined in TankController.SpeedRatioLegacy!", NameOf(product)));
}

// ---- Driving

bool TankController::CheckIsOnGround() const { return !IsMine() || WheelExtensions::CheckHits(wheels, true); }
bool TankController::IsBackwardInverted() const { return *ProfileInfo::isInvert && !IsBot(); }

void TankController::MovePlayerOrOurBot() {
    if (!IsMine() || !isAvailable) return;
    // Read before Demand overwrites it: the noise mixes the new speed with the previous turn. With
    // a MaxSpeed of 10, a speed of 6 and a last turn of 4 give (6 + 2) / 10 = 0.8.
    const float lastRotationSpeed = curMaxRotationSpeed;
    Demand(MaxSpeed() * YAxisControl());
    SetEngineNoise(Ratio(std::abs(curSpeed) + 0.5f * std::abs(lastRotationSpeed), MaxSpeed()));
    Drive(curSpeed < 0);
}

void TankController::Demand(float speed) {
    const BattleCamera* camera = BattleCamera::Instance();
    curSpeed = speed;
    curMaxRotationSpeed = camera && camera->IsZoomed() ? ZoomRotationSpeed() : RotationSpeed();
    if (std::max(std::abs(curSpeed), std::abs(curMaxRotationSpeed)) > MOVEMENT_SPEED_THRESHOLD) MarkActivity();
}

void TankController::Drive(bool isReversing) {
    rb->SetCenterOfMass(centerOfMass);
    StoreVehiclePosition();
    if (RollBack(*rb)) return; // on its side its wheels may have a wall for their ground
    // Upright, both downs add up to 90 m/s²; tilted, half of the pull presses the wheels towards
    // the surface beneath them. No steering happens in the air.
    if (!IsOnGround()) return rb->AddForce((-UP - Object().Up()) * AIRBORNE_PULL, RigidBody::Force::Acceleration);

    Vector3 requiredLocalVelocity = LocalVelocity();
    // In a step of 0.02 s the speed changes by at most 50 * 0.02 = 1 m/s, so 10 m/s takes ten
    // steps from rest. Height speed is left to the physics.
    requiredLocalVelocity.z = MoveTowards(requiredLocalVelocity.z, std::abs(curSpeed) > SLOWEST_DRIVE ? curSpeed : 0,
                                          ENGINE_PULL * Time::StepDelta());
    // Judged by the velocity from before this step. On level ground, 10 m/s ahead with 1 sideways
    // is about 5.7 degrees and loses the slide; with 0.5 sideways it is about 2.9 and keeps it.
    if (Angle(Object().Forward(), rb->Velocity()) > WIDEST_SLIDE) requiredLocalVelocity.x = 0;
    rb->SetVelocity(LimitClimb(Object().DirectionToWorld(requiredLocalVelocity)));

    // Leaves the body's own spin as it is instead of stopping it.
    if (std::abs(curMaxRotationSpeed) <= SLOWEST_TURN) return;
    Vector3 requiredLocalAngularVelocity = LocalAngularVelocity();
    // Only the turn about the tank's own up axis is replaced; pitch and roll stay with the
    // physics. A rotation speed of 40 gives 1.2 radians a second, or -1.2 in reverse with inverted
    // steering.
    requiredLocalAngularVelocity.y =
        curMaxRotationSpeed * (isReversing && IsBackwardInverted() ? -TURN_RATIO : TURN_RATIO);
    rb->SetAngularVelocity(Object().DirectionToWorld(requiredLocalAngularVelocity));
}

void TankController::SetEngineAudio() {
    if (!IsMain()) return;
    engineAudio = &Object().Add<AudioSource>();
    engineAudio->clip = engineSound;
    engineAudio->loop = true;
    SetEngineNoise(0);
}

// ---- The gun

SphereCollider* TankController::ColliderForEnemyAiming() const { return Body()->Get<SphereCollider>(); }

bool TankController::PrimaryFire() {
    if (!GunFire::TakeShot(*this, DefaultShellType())) return false;
    GunFire::PlayRecoil(*this);
    const Shot shot = FindShot();
    NetworkView()->Call("Shoot", CallTarget::All, shot.victimId, shot.point, shot.damage);
    if (IsMain()) Dispatcher::Send(EventId::MyTankShots, EventInfo_I(static_cast<int>(DefaultShellType())));
    return true;
}

TankController::Shot TankController::FindShot() {
    if (!aimingController || !TargetAimed()) return CastShot();
    // An aimed target is hit without a ray, at the point the aiming has already found.
    return {TargetId(), AimPointLocalToTarget(), Target()->CalcDamage(Attack(), aimingController->CritZoneAimed())};
}

TankController::Shot TankController::CastShot() {
    const Vector3 origin = ShotPoint()->Position();
    const Vector3 direction = TargetAimed() ? Normalized(TargetPosition() - origin) : CannonEnd()->Forward();
    const auto hit = Physics::RayCast(origin, direction, MaxAimDistance(), hitMask);
    if (!hit) return {};

    VehicleController* victim = TryGetHitTarget(*hit);
    const bool isCritical = victim && hit->collider->Object().tag == Tags::CRIT_ZONE;
    if (isCritical) OnCritZoneHit(*victim);
    // Damage needs a second ray, back towards the muzzle, that meets something in the battle's hit
    // mask. For a hit at 30 m it starts at 29.9 m and ends 0.1 m behind the first ray's origin.
    if (!victim || !Physics::RayCast(hit->point - direction * CONFIRMING_GAP, -direction, hit->distance,
                                     BattleController::HitMask())) {
        // Without a victim the point is in world space; with one, below, it is local to the victim
        // and so moves along with it.
        return {.point = hit->point};
    }
    return {victim->PlayerId(), victim->Object().PointToLocal(hit->point), victim->CalcDamage(Attack(), isCritical)};
}

} // namespace game
