/*
 * Runs the whole game with a player in the hangar and checks how the camera there answers to
 * input. Swipes, pinches, mouse moves, wheel turns and button taps go in through the player,
 * stage.RunFor lets time pass, and the tests read the camera's angle, distance and state. Many
 * checks wait first, because the camera goes on moving after the input has ended.
 */
#include "game/hangar/HangarCameraController.h"

#include "engine/math/Angles.h"
#include "engine/render/Camera.h"
#include "support/WholeGameFixture.h"

using namespace engine;
using namespace game;

namespace {

class HangarCameraControllerTest : public WholeGameFixture {
protected:
    using States = HangarCameraController::States;

    /// Degrees by which it turns in that time.
    float Turn(double seconds) {
        // The difference is signed, so the tests can tell the direction of a turn, and passing
        // from 359 to 1 degree counts as 2.
        const float before = camera.Object().Angles().y;
        stage.RunFor(seconds);
        return DeltaAngle(before, camera.Object().Angles().y);
    }
    // The camera sits on the negative z axis of the object that turns, hence the minus.
    float Distance() const { return -camera.cam->Object().LocalPosition().z; }

    // The camera is looked up through the player, so the player must stay declared before it.
    Player& player = AddInHangar();
    HangarCameraController& camera = *player.In(HangarCameraController::Instance);
};

TEST_F(HangarCameraControllerTest, ItsIdleSpinFollowsTheLastSwipeThatWasNotOnAPanel) {
    // At a height of 4 the swipe lies on a panel and must not count: the spin stays negative
    // although the finger moves right. The same swipe at 400 turns the spin positive.
    player.Swipe({500, 4}, {700, 4});
    EXPECT_LT(Turn(0.2), 0);
    player.Swipe({500, 400}, {700, 400});
    // Waits for the swipe's own movement to end, so that the idle spin of about 6 degrees a second
    // is measured alone.
    stage.RunFor(7);
    EXPECT_NEAR(Turn(1), 6, 1);
}

TEST_F(HangarCameraControllerTest, APinchZoomsInAsFarAsTheVehicleAllows) {
    Script pinch = Script().TouchDown({600, 400}, 0).TouchDown({680, 400}, 1);
    // One finger stays at 600 while the other goes from 680 to 1080. The gap grows from 80 to 480,
    // enough to reach the nearest distance, 11.
    for (int step = 1; step <= 100; ++step) pinch.Wait().TouchMove({680 + 4 * step, 400}, 1);
    player.Play(pinch);
    stage.RunFor(2.5);
    EXPECT_EQ(camera.State(), States::Orbiting);
    EXPECT_FLOAT_EQ(Distance(), 11);
}

TEST_F(HangarCameraControllerTest, TheMouseTurnsItAndTheWheelZooms) {
    Player& desk = AddInHangar({.isAtDesk = true});
    // Looked up through the second player, so it is that player's camera and not the fixture's.
    const HangarCameraController& view = *desk.In(HangarCameraController::Instance);
    const float before = view.Object().Angles().y;
    desk.Swipe({700, 400}, {500, 400});
    EXPECT_LT(DeltaAngle(before, view.Object().Angles().y), -10);

    stage.RunFor(2);
    // Gives the change in distance, negative when the camera comes closer. One notch is worth 0.7,
    // so two notches forward give -1.4.
    const auto turnWheel = [&](const Vector2& place, int notches) {
        const float distance = -view.cam->Object().LocalPosition().z;
        desk.Play(Script().MouseMove(place).Wait().Add({DeviceEvent::Kind::MouseWheel, notches}));
        stage.RunFor(0.5);
        return -view.cam->Object().LocalPosition().z - distance;
    };
    EXPECT_NEAR(turnWheel({600, 400}, 2), -1.4f, 0.01f);
    EXPECT_NEAR(turnWheel({600, 400}, -1), 0.7f, 0.01f);
    EXPECT_EQ(turnWheel({500, 4}, -1), 0) << "over a panel";
}

TEST_F(HangarCameraControllerTest, TheArmoryHoldsItAndLeavingLetsItGo) {
    stage.RunFor(1.5);
    // Measured after the start has settled, as the distance to which the camera has to return.
    const float distance = Distance();
    player.Tap("btnArmory");
    EXPECT_EQ(camera.State(), States::Approaching);
    player.Tap("btnBack");
    stage.RunFor(2.1);
    EXPECT_EQ(camera.State(), States::Orbiting);
    EXPECT_NEAR(Distance(), distance, 0.02);
}

TEST_F(HangarCameraControllerTest, InTheDecalShopItStopsBehindTheVehicle) {
    player.Tap("btnDecal");
    stage.RunFor(6);
    // An angle of 350 is 10 away from 0 and passes. The camera must also stand still, so the idle
    // spin is off here.
    EXPECT_LE(std::abs(DeltaAngle(camera.Object().Angles().y, 0)), 20);
    EXPECT_EQ(Turn(0.5), 0);
}

} // namespace
