/*
 * Joins each flying vehicle class to a bot's mind through the FlyingBot template, which adds the
 * shared frame, the copying of flight settings and the watch on the map's edge. The vehicle code
 * asks for axes and triggers through virtual getters, and the overrides here answer from the mind.
 * Reanimating must come first on the owning client, since that creates the mind and starts the
 * watch.
 */
#pragma once
#include "game/battle/bots/flight/AircraftBotAI.h"
#include "game/battle/bots/flight/HelicopterBotAI.h"
#include "game/battle/bots/vehicles/BotDriven.h"
#include "game/vehicles/flight/AircraftController.h"
#include "game/vehicles/flight/HelicopterController.h"
#include "game/vehicles/flight/SpaceshipController.h"

namespace game {

/// What the three flying bots share.
template <class Vehicle, class AI, class DummyAI>
class FlyingBot : public BotDriven<Vehicle, AI, DummyAI> {
public:
    // The base makes the new mind first, then the check of the previous life is stopped before
    // another starts. Without the stop, each reanimation would leave one more loop running, and
    // OnLeavingMap would be called several times a round.
    void ReanimateBot() override {
        BotDriven<Vehicle, AI, DummyAI>::ReanimateBot();
        outOfMapCheck.Stop();
        outOfMapCheck = this->Start(CheckOutOfMap());
    }

protected:
    /// It is outside the map and heads away.
    virtual void OnLeavingMap() {}

    engine::Routine CheckOutOfMap() override;
    /// The frame of its mind, and of a copy's burst. False when it is out of play.
    bool Fly();
    // Takes only what FlightController holds for the three kinds; fields of a single kind are
    // added in that kind's UpdateBotTemplates.
    void TakeFlightSettings(const Vehicle& native);

private:
    engine::RoutineHandle outOfMapCheck;
};

// Keeps files that include this header from instantiating the template themselves; the matching
// definitions stand in the .cpp file.
extern template class FlyingBot<HelicopterController, HelicopterBotAI, DummyHelicopterBotAI>;
extern template class FlyingBot<AircraftController, AircraftBotAI, DummyAircraftBotAi>;
extern template class FlyingBot<SpaceshipController, SpaceshipBotAI, DummySpaceshipBotAI>;

class HelicopterBotController : public FlyingBot<HelicopterController, HelicopterBotAI, DummyHelicopterBotAI> {
public:
    // Zero means a resting stick, which is what the vehicle reads until a mind has been created.
    float XAxisAltControl() const override { return ai ? ai->XAxisAltControl() : 0; }
    float YAxisAltControl() const override { return ai ? ai->YAxisAltControl() : 0; }
    // Both weapons hang on the same trigger, so a helicopter bot that fires its guns also asks for
    // its secondary weapon.
    bool IsRequirePrimaryFire() const override { return FireButtonPressed(); }
    bool IsRequireSecondaryFire() const override { return FireButtonPressed(); }

    void UpdateBotTemplates(VehicleController& nativeController) override;
    // The result of Fly is dropped, as there is no throttle to apply after it.
    void OnFrame() override { Fly(); }

    BOOST_DESCRIBE_CLASS(HelicopterBotController, (HelicopterController), (), (), ())
};

class AircraftBotController : public FlyingBot<AircraftController, AircraftBotAI, DummyAircraftBotAi> {
public:
    static constexpr float MISSILE_AIMING_DURATION_MULTIPLIER = 3;
    static constexpr float STABILIZATION_INPUT_THRESHOLD = 0.2f;

    bool IsRequirePrimaryFire() const override { return FireButtonPressed(); }
    float ThrottleLevelInputAxis() const override { return ai ? ai->ThrottleLevelInputLevelInputAxis() : 0; }
    float MissileAimingDuration() const override;
    // For the client that owns the bot; copies go through SetOthersAircraftSpeed, so that two
    // sources do not drive one speed.
    void SetMyAircraftSpeed(float throttleVal) { ApplyThrottle(throttleVal); }
    void SetOthersAircraftSpeed() { FollowStreamedSpeed(); }

    void UpdateBotTemplates(VehicleController& nativeController) override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(AircraftBotController, (AircraftController), (), (), ())

protected:
    float StabilizationInputThreshold() const override { return STABILIZATION_INPUT_THRESHOLD; }
    void OnLeavingMap() override;
};

class SpaceshipBotController : public FlyingBot<SpaceshipController, SpaceshipBotAI, DummySpaceshipBotAI> {
public:
    float ThrottleLevelInputAxis() const override { return ai ? ai->ThrottleLevelInputLevelInputAxis() : 0; }

    void UpdateBotTemplates(VehicleController& nativeController) override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(SpaceshipBotController, (SpaceshipController), (), (), ())

protected:
    void OnLeavingMap() override;
};

} // namespace game
