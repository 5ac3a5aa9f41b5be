/*
 * Runs the frames of the tank bots, turns their turrets towards the mind's target and copies
 * settings from a native tank. In each frame the controller checks that it has a mind and lets it
 * think; the ZL and ZR kinds add effects, and ZR also eases its controls. Turret turning goes from
 * TankBot to TurnTurret, which handles centring, sensitivity and speed. TakeTankSettings does the
 * shared part of the copying, and each kind adds its own fields.
 */
#include "game/battle/bots/ground/TankBotControllers.h"

#include "engine/core/Time.h"
#include "engine/math/Angles.h"
#include "engine/math/Scalars.h"
#include "engine/physics/RigidBody.h"
#include "game/audio/vehicles/SoundControllerTankZL.h"
#include "game/battle/bots/ai/BotBehaviour.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/core/HelpTools.h"
#include "game/vehicles/ground/parts/WheelZR.h"

namespace game {

using namespace engine;

namespace {

/// One frame's turn at this axis. While the axis rests, a turret that was asked to centre does so.
void TurnTurret(VehicleController& tank, float axis) {
    constexpr float AT_REST = 0.000001f;
    SceneObject& turret = *tank.Turret();
    // The shortest signed way back to the front: a turret at 350 degrees gets 10, not -350.
    const float toCenter = DeltaAngle(turret.LocalAngles().y, 0);
    // Input on the axis cancels a request to centre, and so does having arrived.
    if (std::abs(axis) >= AT_REST || std::abs(toCenter) < AT_REST) tank.TurretCentering = false;
    if (tank.TurretCentering) axis = std::clamp(toCenter, -1.0f, 1.0f);
    if (std::abs(axis) < AT_REST) return;

    if (const BattleSettings* settings = BattleSettings::Instance())
        axis = HelpTools::ApplySensitivity(axis, settings->TurretRotationSensitivity());
    // Clamped again because the sensitivity can lift the axis above 1, which would turn the turret
    // faster than its speed allows.
    const float step = std::clamp(axis, -1.0f, 1.0f) * tank.TurretRotationSpeed() * Time::Delta();
    // Near the centre a step can overshoot and the turret would swing to and fro. With 0.4 degrees
    // left, a speed of 60 and a frame of 0.05 seconds, the step is 1.2 before sensitivity, so the
    // turret is set straight instead.
    if (tank.TurretCentering && std::abs(step) > std::abs(toCenter)) {
        turret.SetLocalRotation(NO_ROTATION);
    } else {
        turret.Rotate({0, step, 0});
    }
}

} // namespace

template <class Tank, class AI>
void TankBot<Tank, AI>::TurretRotation() {
    const VehicleController* enemy = this->ai->Target();
    // Without a target the turret stays where it is, and TurnTurret is not reached, so no centring
    // takes place either.
    if (!enemy) return;
    const SceneObject& gun = *this->Turret();
    this->lastTurretLocalRotation = gun.LocalAngles().y;
    // The sine of the angle to the side: an enemy 30 degrees to the right at gun height gives 0.5,
    // half the speed, and the turn slows as the gun comes round.
    const float toTheRight = glm::dot(Normalized(enemy->Object().Position() - gun.Position()), gun.Right());
    // Stored in the mind because the TurretAxisControl getter reads it from there.
    this->ai->TurretAxisControl = std::clamp(toTheRight, -1.0f, 1.0f);
    TurnTurret(*this, this->ai->TurretAxisControl);
}

template <class Tank, class AI>
void TankBot<Tank, AI>::OnCritZoneHit(VehicleController& victim) {
    // The victim's mind is told who hit it; a victim without a mind is passed over.
    if (const game::BotAI* mind = victim.BotAI()) mind->CurrentBehaviour->OnCritHit(*this);
}

template <class Tank, class AI>
const Tank* TankBot<Tank, AI>::TakeTankSettings(const VehicleController& nativeController) {
    const auto* native = dynamic_cast<const Tank*>(&nativeController);
    if (!native) return nullptr;
    this->TakeVehicleSettings(*native);
    this->forCam = native->forCam;
    this->Take(*native, &Tank::cameraEndPoint, &Tank::tankHitTemplate, &Tank::terrainHitTemplate,
               &Tank::turretRotationSound, &Tank::turretRotationSpeedQualifier);
    return native;
}

template class TankBot<TankController>;
template class TankBot<TankControllerZL>;
template class TankBot<TankControllerZP>;
template class TankBot<TankControllerZR, TankBotAIZR>;

void TankBotController::OnFrame() {
    if (HasMind()) Think();
}

void TankBotControllerZP::OnFrame() {
    // Stands before the test for a mind, so the effect shows even while there is none.
    ShowRespawnEffectIfNeed();
    if (HasMind()) Think();
}

// --- On tracks with inertia

void TankBotControllerZL::OnFrame() {
    if (!HasMind()) return;
    Think();
    IsMine() ? UpdateEffects() : ai->ReloadWeapons(); // a copy fires each shell too
}

void TankBotControllerZL::UpdateBotTemplates(VehicleController& nativeController) {
    using L = TankControllerZL;
    const L* native = TakeTankSettings(nativeController);
    if (!native) return;
    Take(*native, &L::idleSound, &L::trackSound, &L::collisionSound, &L::accelerationSound, &L::reloadingSound,
         &L::reverseSound, &L::xAxisAccelerationStep, &L::yAxisAccelerationStep, &L::xAxisInertion, &L::yAxisInertion);
    // Removed only after the sounds have been copied; a native of another kind returns earlier and
    // leaves it in place.
    if (auto* sounds = Object().Get<SoundControllerTankZL>()) DestroyNow(*sounds);
}

// --- On wheels

void TankBotControllerZR::AfterSetUp() {
    // Set here so that the first frame is not taken for a change of owner.
    lastIsMine = IsMine();
    // These factors multiply what is there, so a second run would compound them: a mass of 1000
    // becomes 2500, then 6250. UpdateBotTemplates overwrites the mass, rotationSpeedQualifier and
    // stabilitySpeed, so it has to run before this for the values to last.
    rb->mass *= 2.5f;
    engineTorque *= 1.5f;
    rotationSpeedQualifier *= 1.5f;
    stabilitySpeed = 1200;
}

void TankBotControllerZR::OnFrame() {
    constexpr float STEERING_SPEED = 0.5f; // of the axis, a second
    constexpr float THROTTLE_SPEED = 1;
    if (!HasMind()) return;
    // The axes creep towards what the mind wants: from rest to full lock takes 2 seconds, from
    // rest to full throttle 1. This precedes the base frame so that the getters already give this
    // frame's values.
    xAxisControl = MoveTowards(xAxisControl, ai->XAxisControl(), STEERING_SPEED * Time::Delta());
    yAxisControl = MoveTowards(yAxisControl, ai->YAxisControl(), THROTTLE_SPEED * Time::Delta());
    TankControllerZR::OnFrame();
    // A change of owner while the bot is out of play is not lost: lastIsMine keeps its old value
    // and the first frame back finds the difference.
    if (!isAvailable) return;
    Think();
    if (IsMine()) UpdateEffects();
    if (std::exchange(lastIsMine, IsMine()) != IsMine()) OwnershipChanged();
}

// Runs for a change in either direction, so the wheels get this call on losing the bot as well as
// on gaining it.
void TankBotControllerZR::OwnershipChanged() {
    for (const AxleInfo& axle : axleInfos) {
        axle.leftWheel->OnNowImMaster();
        axle.rightWheel->OnNowImMaster();
    }
}

void TankBotControllerZR::UpdateBotTemplates(VehicleController& nativeController) {
    using R = TankControllerZR;
    const R* native = TakeTankSettings(nativeController);
    if (!native) return;
    Take(*native, &R::collisionSound, &R::reloadingSound, &R::axleInfos, &R::brakingPower, &R::steeringSensitivity,
         &R::suspSpring, &R::suspDamping, &R::suspTarget, &R::downForce, &R::stopSpeed, &R::speed, &R::speedKmH,
         &R::stability, &R::stabilitySpeed);
    RigidBody* own = Object().Get<RigidBody>();
    const RigidBody* other = native->Object().Get<RigidBody>();
    // The fields above are already taken; without a rigid body on either side only the physics
    // values stay as they were.
    if (!own || !other) return;
    own->mass = other->mass;
    own->drag = other->drag;
    own->angularDrag = other->angularDrag;
    own->interpolation = other->interpolation;
    own->detection = other->detection;
}

} // namespace game
