/*
 * Checks the moving parts of aircraft on bare objects, without a vehicle or a battle. Each part
 * gets its settings after it is added, is then turned by a direct call or left to a frame, and its
 * local angle is compared.
 */
#include "engine/math/Angles.h"
#include "game/vehicles/flight/parts/Aileron.h"
#include "game/vehicles/flight/parts/Propeller.h"
#include "game/vehicles/flight/parts/Rotor.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

using FlightParts = AppFixture;

TEST_F(FlightParts, AileronsTurnByTheArcsineOfTheirStick) {
    // A stick of 0.5 has an arcsine of 30 degrees, a third of 90, so the flap turns by 35 / 3 =
    // 11.67. 1.8 counts as 1, and 0.009 as nothing.
    for (const auto& [stick, isReversed, degrees] :
         {std::tuple(1.f, false, 35.f), {0.5f, false, 11.67f}, {1, true, -35}, {1.8f, false, 35}, {0.009f, false, 0}}) {
        auto& aileron = app.Create("Flap").Add<Aileron>();
        aileron.reverseTurning = isReversed;
        aileron.Turn(Aileron::Steering::Horizontal, stick);
        aileron.Turn(Aileron::Steering::Vertical, -0.3f);
        EXPECT_NEAR(DeltaAngle(0, aileron.Object().LocalAngles().x), degrees, 0.01f) << stick;
    }
}

TEST_F(FlightParts, RotorsTurnFasterWithSpeedUpToALimit) {
    // Rotate turns by the length of the last frame, so one must have passed: 576 degrees a second
    // become 57.6.
    app.Frame(0.1);
    for (const auto& [speed, ratio, isInverse, degreesASecond] :
         {std::tuple(0.f, 1.f, false, 576.f), {1, 1, false, 1008}, {3, 1, false, 1008}, {0, 0.5f, true, -288}}) {
        auto& rotor = app.Create("Rotor").Add<Rotor>();
        rotor.turnOver = Rotor::TurnAxis::Y;
        rotor.spinRatio = ratio;
        rotor.inverseSpinning = isInverse;
        rotor.Rotate(speed);
        EXPECT_NEAR(DeltaAngle(0, rotor.Object().LocalAngles().y), degreesASecond / 10, 0.01f) << speed;
    }
}

TEST_F(FlightParts, RotorsAndPropellersIdleByThemselves) {
    auto& rotor = app.Create("Rotor").Add<Rotor>();
    auto& propeller = app.Create("Propeller").Add<Propeller>();
    rotor.idleSpinning = propeller.idleSpinning = true;
    app.Frame(0.1);
    EXPECT_NEAR(rotor.Object().LocalAngles().x, 14.4f, 0.01f);
    EXPECT_NEAR(propeller.Object().LocalAngles().z, 64, 0.01f);
}

} // namespace
