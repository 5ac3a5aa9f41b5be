/*
 * Tries single camera components in a bare app, with a few hand-placed objects instead of a
 * battle. A test sets up the component, drives it by a frame or a direct call, and reads the
 * position, angle, visibility or field of view that results. The fixture's walls carry both a
 * collider and a renderer, so one helper serves for blocking the camera and for being hidden.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Tags.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "game/battle/camera/CameraMoversLateTickCaller.h"
#include "game/battle/camera/siblings/CameraObstacleController.h"
#include "game/battle/camera/siblings/EasyCamera.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class CameraMovers : public AppFixture {
protected:
    SceneObject& At(const Vector3& place, const char* name = "point") {
        SceneObject& object = app.Create(name);
        object.SetPosition(place);
        return object;
    }
    SceneObject& MakeWall(const Vector3& place, const char* name = "wall") {
        SceneObject& wall = At(place, name);
        wall.Add<BoxCollider>().SetSize({10, 10, 1});
        wall.Add<MeshRenderer>();
        return wall;
    }
};

TEST_F(CameraMovers, TheCameraStopsShortOfAWallUnlessThatIsMarked) {
    auto& mover = app.Create("camera").Add<ObstacleMoveAlongAxis>();
    mover.hitMask = Layers::Bit(Layers::Default);
    mover.SetAxisTransforms(&At({0, 0, -4.5f}), &At({}));
    const auto place = [&] {
        // Called by hand, so that a wall or tag changed just before counts without a frame in
        // between.
        mover.CustomLateTick();
        return mover.Object().Position().z;
    };
    app.Frame(0.02);
    EXPECT_FLOAT_EQ(place(), -4);
    SceneObject& wall = MakeWall({0, 0, -2.5f});
    // The wall is 1 thick around z = -2.5, so its near face is at -2 and the camera stops 0.1
    // before it.
    EXPECT_NEAR(place(), -1.9f, 0.01f);
    wall.tag = Tags::IGNORE_CAMERA_COLLISION;
    EXPECT_FLOAT_EQ(place(), -4);
}

TEST_F(CameraMovers, AShiftAndATurnGoToTheEndOfTheFrameThatTheSignChooses) {
    using Shift = ComponentTransformShiftBasedOnTargetTransformAndVelocity;
    auto& shift = app.Create("shift").Add<Shift>();
    shift.shiftDirect = RIGHT;
    shift.moveFrame = {0.4f, 0.6f};
    shift.RotationFrame = {10, 20};
    shift.rotationDirect = Shift::Direct::right;
    shift.PointForRotation = &At({});
    app.Frame(0.02);
    // The sign picks the end of the frame, not the direction: -0.5 gives 0.4 * 0.5 = 0.2 and 10 *
    // 0.5 = 5, while 0.5 gives 0.6 * 0.5 = 0.3 and 20 * 0.5 = 10.
    for (const auto& [value, metres, degrees] : {std::tuple(-0.5f, 0.2f, 5.0f), std::tuple(0.5f, 0.3f, 10.0f)}) {
        // Repeated so that a gradual approach has come to rest before it is read.
        for (int i = 0; i < 100; ++i) shift.ApplyParametr(value);
        EXPECT_NEAR(shift.Object().LocalPosition().x, metres, 0.001f);
        EXPECT_NEAR(shift.PointForRotation->LocalAngles().y, degrees, 0.01f);
    }
}

TEST_F(CameraMovers, SceneryOfTheListedNamesIsHiddenWhileItIsNear) {
    const MeshRenderer& bush = *MakeWall({0, 0, 1}, "BigBush2").Get<MeshRenderer>();
    const MeshRenderer& wall = *MakeWall({0, 0, -1}).Get<MeshRenderer>();
    auto& controller = app.Create("camera").Add<CameraObstacleController>();
    controller.radius = 2;
    controller.hideOnlyNameContains = {"Bush"};
    app.Frame(0.02);
    EXPECT_FALSE(bush.IsEnabled());
    EXPECT_TRUE(wall.IsEnabled());

    // With an empty list the name no longer matters. From z = -2.5 the wall is 1.5 away and the
    // bush 3.5, so with a radius of 2 they change roles.
    controller.hideOnlyNameContains.clear();
    controller.Object().SetPosition({0, 0, -2.5f});
    app.Frame(0.02);
    EXPECT_TRUE(bush.IsEnabled());
    EXPECT_FALSE(wall.IsEnabled());
}

TEST_F(CameraMovers, AnEasyCameraTakesTheViewOfAnother) {
    auto& source = At({1, 2, 3}).Add<Camera>();
    source.fieldOfView = 33;
    auto& easy = app.Create("Mirror").Add<EasyCamera>();
    easy.Set(source);
    // Without a camera of its own it reports this and goes on; the one added next is found by the
    // second call.
    EXPECT_TRUE(app.log.Has("Mirror doesn't contain Camera component!"));
    const auto& own = easy.Object().Add<Camera>();
    easy.Set(source);
    EXPECT_EQ(own.fieldOfView, 33);
    EXPECT_EQ(own.Object().Position(), Vector3(1, 2, 3));
}

} // namespace
