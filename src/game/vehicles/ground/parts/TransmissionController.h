#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace game {

class CarController;
class VehicleController;
class Wheel;

/// Spins and steers the visible wheels of a car. It moves nothing else.
class TransmissionController : public engine::Component {
public:
    static constexpr float SPIN_RATIO = 2.8f;
    static constexpr float STEERING_SMOOTHNESS_RATIO = 0.125f;

    bool inverse = false; ///< they spin the other way

    /// One physics step of the owner.
    virtual void Receive();
    void Spin(float value) const;
    void Turn(float value) const;
    /// One physics step of a copy.
    void Follow(const VehicleController& vehicle) const;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(TransmissionController, (engine::Component), (inverse), (), ())

protected:
    virtual float SpinRatio() const { return SPIN_RATIO; } ///< degrees for a spin value of 1
    void SteerTowards(float requiredTurnValue, float share);

private:
    engine::Ref<CarController> carController;
    std::vector<engine::Ref<Wheel>> wheels;
    float currentTurnValue = 0;
    bool is4WD = false;
};

/// That of a tank, by its inertial axes. A turn on the spot spins the wheels too.
class TankTransmission : public TransmissionController {
public:
    static constexpr float SPIN_RATIO = 8;
    static constexpr float STEERING_SMOOTHNESS_RATIO = 0.5f;

    void Receive() override;
    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(TankTransmission, (TransmissionController), (), (), ())

protected:
    float SpinRatio() const override { return SPIN_RATIO; }

private:
    engine::Ref<VehicleController> tankController;
};

class TransmissionControllerZL : public TankTransmission {
    BOOST_DESCRIBE_CLASS(TransmissionControllerZL, (TankTransmission), (), (), ())
};

class TransmissionControllerZR : public TankTransmission {
    BOOST_DESCRIBE_CLASS(TransmissionControllerZR, (TankTransmission), (), (), ())
};

} // namespace game
