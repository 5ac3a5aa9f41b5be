/*
 * Runs the frames of helicopter, aeroplane and spaceship bots and fills them with the settings of
 * a native vehicle. A frame goes through Fly, which lets the mind think and, for a copy, fires its
 * burst; the aeroplane and spaceship then set their speed, from the mind's throttle on the client
 * that owns the bot and from the stream elsewhere. Beside the frames, CheckOutOfMap loops as a
 * routine and hands a bot that leaves the map to OnLeavingMap.
 */
#include "game/battle/bots/flight/FlyingBotControllers.h"

#include "game/battle/map/Map.h"

namespace game {

using namespace engine;

template <class Vehicle, class AI, class DummyAI>
Routine FlyingBot<Vehicle, AI, DummyAI>::CheckOutOfMap() {
    // The loop has no end of its own; ReanimateBot stops it through the handle. It waits before it
    // tests, and it calls OnLeavingMap again in each round for as long as the test holds, so an
    // override must bear being repeated.
    while (true) {
        co_yield Seconds(this->checkOutOfMapDelay);
        this->RefreshMapCenterDirection();
        if (this->IsLeavingZone(Map::OutOfMapCol())) OnLeavingMap();
    }
}

template <class Vehicle, class AI, class DummyAI>
bool FlyingBot<Vehicle, AI, DummyAI>::Fly() {
    if (!this->HasMind()) return false;
    // A copy learns from the stream that its bot is in play again, so it follows that even while it is dead.
    if (!this->IsMine() || this->IsAvailable()) this->Think();
    // Asked again after Think, because thinking can change the answer for a copy that has just
    // read the stream.
    if (!this->IsAvailable()) return false;
    if (!this->IsMine()) {
        this->ai->ReloadWeapons();
        if (this->Burst()) this->PrimaryFire();
    }
    return true;
}

template <class Vehicle, class AI, class DummyAI>
void FlyingBot<Vehicle, AI, DummyAI>::TakeFlightSettings(const Vehicle& native) {
    using F = FlightController;
    this->TakeVehicleSettings(native);
    this->Take(native, &F::shipTransform, &F::minSpeed, &F::acceleration, &F::checkOutOfMapDelay, &F::gunHeatPerShot,
               &F::coolingSpeed, &F::stabilizationSpeed, &F::accelerometerDeadZone, &F::minEnginePitch,
               &F::minEngineVolume, &F::maxEnginePitch, &F::maxEngineVolume);
}

// The member bodies are visible only here, so a further kind of flying bot needs its line here and
// its extern twin in the header, or it will not link.
template class FlyingBot<HelicopterController, HelicopterBotAI, DummyHelicopterBotAI>;
template class FlyingBot<AircraftController, AircraftBotAI, DummyAircraftBotAi>;
template class FlyingBot<SpaceshipController, SpaceshipBotAI, DummySpaceshipBotAI>;

// --- Helicopter

void HelicopterBotController::UpdateBotTemplates(VehicleController& nativeController) {
    using H = HelicopterController;
    // The cast gives null for a vehicle of another kind, and the bot then keeps the settings it
    // has.
    const auto* native = dynamic_cast<H*>(&nativeController);
    if (!native) return;
    TakeFlightSettings(*native);
    forCam = native->forCam;
    indicatorPoint = native->indicatorPoint;
    Take(*native, &H::shotSounds, &H::collisionSounds, &H::ircmLaunchPoint, &H::targetPoint, &H::rocketLaunchPoints,
         &H::animationController, &H::inclineSmooth, &H::fireEffect, &H::smokeEffect, &H::rocketGuidanceSound,
         &H::rocketThreatSound, &H::shootingSound, &H::shootingEndSound);
}

// --- Aeroplane

float AircraftBotController::MissileAimingDuration() const {
    // A native duration of 2 seconds becomes 6 for a bot.
    return AircraftController::MissileAimingDuration() * MISSILE_AIMING_DURATION_MULTIPLIER;
}

void AircraftBotController::OnFrame() {
    // When Fly returns false the speed is left alone, so a bot out of play gets neither throttle
    // nor streamed speed.
    if (Fly()) IsMine() ? SetMyAircraftSpeed(ThrottleLevelInputAxis()) : SetOthersAircraftSpeed();
}

void AircraftBotController::OnLeavingMap() {
    if (!IsFireLesson()) Start(RotateToMapCenter());
}

void AircraftBotController::UpdateBotTemplates(VehicleController& nativeController) {
    using A = AircraftController;
    const auto* native = dynamic_cast<A*>(&nativeController);
    if (!native) return;
    TakeFlightSettings(*native);
    indicatorPoint = native->indicatorPoint;
    Take(*native, &A::shotSounds, &A::collisionSounds, &A::rocketLaunchPoints, &A::animationController,
         &A::maxInclineAngle, &A::inclineSmooth, &A::verticalTorqueAcceleration, &A::horizontalTorqueAcceleration,
         &A::torqueBrake, &A::stabilizationDelay, &A::minUnstabilizedAngle, &A::rocketGuidanceSound);
}

// --- Spaceship

void SpaceshipBotController::OnFrame() {
    if (!Fly()) return;
    if (IsMine()) {
        SetMyShipSpeed(ThrottleLevelInputAxis());
        GetAroundObstacle(); // with its goal straight behind it, its stick rests and would leave it nose down for good
    } else {
        SetOthersShipsSpeed();
    }
    // Comes after both branches, so that owner and copies alike draw the jets from the speed just
    // set.
    if (IsSpeedChanging()) DrawEngineJets();
}

// Only the goal changes here; no turning routine is started, unlike with the aeroplane.
void SpaceshipBotController::OnLeavingMap() { ai->PositionToMove = Map::MapCenterPos(); }

void SpaceshipBotController::UpdateBotTemplates(VehicleController& nativeController) {
    using S = SpaceshipController;
    const auto* native = dynamic_cast<S*>(&nativeController);
    if (!native) return;
    TakeFlightSettings(*native);
    Take(*native, &S::maxInclineAngle, &S::inclineSmooth, &S::torqueAcceleration, &S::torqueBrake, &S::primaryEffects,
         &S::trailEffects, &S::speedEffect, &S::spawnLens, &S::spawnEffect, &S::sparksEffectTemplate);
}

} // namespace game
