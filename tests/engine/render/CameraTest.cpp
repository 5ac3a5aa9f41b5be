/*
 * Checks how cameras turn world points into viewport and screen points and back, in which order
 * they take their turn, and what a frame leaves behind it. The fixture gives each test a new app
 * with one camera, to which the tests add cameras and balls. Projection, bounds and quality are
 * read straight after a setting changes, while visibility, notices and draw requests are judged
 * after app.Frame() has run.
 */
#include "engine/render/Camera.h"

#include "engine/device/Screen.h"
#include "engine/render/LodGroup.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Quality.h"
#include "engine/render/Rendering.h"
#include "support/AppFixture.h"

namespace engine {
namespace {

#define EXPECT_NEAR_VECTOR(a, b) EXPECT_LT(glm::distance(a, b), 0.001f)

class CameraTest : public AppFixture {
protected:
    Camera& MakeCamera(const std::string& name, float depth = 0) {
        Camera& made = app.Create(name).Add<Camera>();
        made.depth = depth;
        return made;
    }
    /// A ball 2 m wide.
    MeshRenderer& MakeBall(const Vector3& place) {
        MeshRenderer& ball = app.Create("Ball").Add<MeshRenderer>();
        ball.mesh = std::make_shared<Mesh>(MakeMesh(Shape::Sphere, {{}, Vector3(1)}));
        ball.Object().SetPosition(place);
        return ball;
    }

    Camera& camera = MakeCamera("Camera");
};

TEST_F(CameraTest, ProjectsBothWaysWithoutDrawing) {
    Screen::SetResolution(2000, 1000, false);
    camera.fieldOfView = 90;
    camera.Object().SetPosition({10, 5, 0});
    camera.Object().SetAngles({0, 90, 0}); // looks along x: left is +z
    EXPECT_NEAR_VECTOR(camera.WorldToViewport({20, 5, 0}), Vector3(0.5f, 0.5f, 10));
    // At 10 m with a field of view of 90 degrees, half the view's height is 10 m. The aspect of 2
    // makes half its width 20 m, so 10 up and 20 to the left is just the upper left corner. The
    // third number is the distance ahead in metres.
    EXPECT_NEAR_VECTOR(camera.WorldToViewport({20, 15, 20}), Vector3(0, 1, 10));
    EXPECT_NEAR_VECTOR(camera.WorldToScreen({20, 15, 20}), Vector3(0, 1000, 10));
    // A point behind the camera keeps a negative distance, here 3 - 10 = -7, by which callers can
    // tell it from one ahead.
    EXPECT_FLOAT_EQ(camera.WorldToViewport({3, 5, 0}).z, -7);
    for (const bool isOrthographic : {false, true}) {
        camera.isOrthographic = isOrthographic;
        const Vector3 point(17, 3, -2);
        EXPECT_NEAR_VECTOR(camera.ViewportToWorld(camera.WorldToViewport(point)), point);
        EXPECT_NEAR_VECTOR(camera.ScreenToWorld(camera.WorldToScreen(point)), point);
    }
}

TEST_F(CameraTest, ProjectsIntoItsPartOfTheScreen) {
    Screen::SetResolution(1000, 1000, false);
    // The right half of the screen is 500 by 1000 pixels, hence the aspect of 0.5. Its middle is
    // at 500 + 250 = 750, measured from the left of the whole screen and not of the camera's part.
    camera.viewport = {0.5f, 0, 0.5f, 1};
    EXPECT_FLOAT_EQ(camera.Aspect(), 0.5f);
    EXPECT_NEAR_VECTOR(camera.WorldToScreen({0, 0, 4}), Vector3(750, 500, 4));
    EXPECT_NEAR_VECTOR(camera.ScreenToWorld({750, 500, 4}), Vector3(0, 0, 4));
    // An aspect that is set by hand takes the place of the one that follows from the viewport.
    camera.SetAspect(2);
    EXPECT_FLOAT_EQ(camera.Aspect(), 2);
}

TEST_F(CameraTest, ProjectionAgreesWithTheMatrices) {
    camera.Object().SetPosition({1, 2, 3});
    const Vector4 clip = camera.Projection() * camera.ToView() * Vector4(2, 4, 10, 1);
    const Vector3 seen = camera.WorldToViewport({2, 4, 10});
    // After the division by w the matrices give -1 to 1, while the viewport runs from 0 to 1,
    // hence the half and the shift.
    EXPECT_NEAR(clip.x / clip.w / 2 + 0.5f, seen.x, 0.0001f);
    EXPECT_NEAR(clip.y / clip.w / 2 + 0.5f, seen.y, 0.0001f);
}

struct Notices : Component {
    void OnCull(Camera& camera) { list.push_back("cull " + camera.Object().name); }
    void OnRender(Camera& camera) {
        list.push_back("render " + camera.Object().name);
        EXPECT_EQ(Camera::Rendering(), &camera);
    }
    void OnDone(Camera& camera) {
        list.push_back("done " + camera.Object().name);
        // Switches a camera off in the middle of a frame, while others may still wait for their
        // turn.
        if (toDisable) toDisable->SetEnabled(false);
    }
    std::vector<std::string> list;
    Ref<Camera> toDisable;
};

TEST_F(CameraTest, EachRunningOneIsToldOfByDepth) {
    // The depths are set against the order of creation, so the expected order can only come from
    // sorting by depth, lowest first.
    camera.depth = 5;
    Camera& below = MakeCamera("Below", -1);
    MakeCamera("Off").SetEnabled(false);
    below.Object().tag = "MainCamera";
    EXPECT_EQ(Camera::Main(), &below);
    EXPECT_EQ(Camera::All(), (std::vector<Camera*>{&below, &camera}));

    Notices& notices = app.Create("Notices").Add<Notices>();
    Camera::OnBeforeCull().Add(On<&Notices::OnCull>(&notices));
    Camera::OnBeforeRender().Add(On<&Notices::OnRender>(&notices));
    Camera::OnAfterRender().Add(On<&Notices::OnDone>(&notices));
    app.Frame();
    EXPECT_EQ(notices.list, (std::vector<std::string>{"cull Below", "render Below", "done Below", "cull Camera",
                                                      "render Camera", "done Camera"}));
    EXPECT_EQ(Camera::Rendering(), nullptr);

    notices.list.clear();
    notices.toDisable = &camera;
    app.Frame();
    // Below is done first and its notice disables the other camera, which must then be skipped in
    // this same frame. That leaves only cull, render and done of Below.
    EXPECT_EQ(notices.list.size(), 3u);
    below.Object().SetActive(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}

TEST_F(CameraTest, VisibleIsWhatSomeCameraSawInTheLastFrame) {
    MeshRenderer& ahead = MakeBall({0, 0, 10});
    MeshRenderer& behind = MakeBall({0, 0, -10});
    MeshRenderer& atTheEdge = MakeBall({0, 6.5f, 10});
    MeshRenderer& onOtherLayer = MakeBall({0, 0, 20});
    onOtherLayer.Object().SetLayer(8);
    // Every bit but the eighth is set, so the ball on layer 8 stays unseen although it stands
    // straight ahead.
    camera.layerMask = {~(1u << 8)};
    EXPECT_FALSE(ahead.IsVisible());
    app.Frame();
    EXPECT_TRUE(ahead.IsVisible());
    EXPECT_FALSE(behind.IsVisible());
    EXPECT_TRUE(atTheEdge.IsVisible());
    EXPECT_FALSE(onOtherLayer.IsVisible());

    camera.Object().SetAngles({0, 180, 0});
    app.Frame();
    EXPECT_FALSE(ahead.IsVisible());
    EXPECT_TRUE(behind.IsVisible());
    // The ball is still in front of the camera here, so only its being disabled can hide it.
    behind.SetEnabled(false);
    app.Frame();
    EXPECT_FALSE(behind.IsVisible());
}

TEST_F(CameraTest, BoundsFollowEveryChangeAtOnce) {
    MeshRenderer& ball = MakeBall({0, 0, 10});
    SceneObject& parent = app.Create("Parent");
    parent.SetLocalScale({2, 1, 1});
    ball.Object().SetParent(&parent, Keep::Local);
    EXPECT_NEAR_VECTOR(ball.WorldBounds().extents, Vector3(2, 1, 1));
    // A quarter turn about y carries the ball from 10 along z to 10 along x and swaps its extents
    // in x and z. No frame runs in between, so bounds may not wait for one.
    parent.SetAngles({0, 90, 0});
    EXPECT_NEAR_VECTOR(ball.WorldBounds().center, Vector3(10, 0, 0));
    EXPECT_NEAR_VECTOR(ball.WorldBounds().extents, Vector3(1, 1, 2));
}

TEST_F(CameraTest, RequestsLastOneFrame) {
    const Asset<Mesh> mesh = std::make_shared<Mesh>();
    Rendering& scene = app.Use<Rendering>();
    Rendering::Draw(mesh, Matrix4(1), nullptr, 3, &camera);
    // A request without a mesh is dropped, which is why only one is counted below.
    Rendering::Draw(nullptr, Matrix4(1), nullptr);
    app.Frame();
    ASSERT_EQ(scene.requests.size(), 1u);
    EXPECT_EQ(scene.requests[0].layer, 3);
    EXPECT_EQ(scene.requests[0].camera, &camera);
    // The list still holds the request after the frame that drew it. The next frame must empty it,
    // or the mesh would be drawn again.
    app.Frame();
    EXPECT_TRUE(scene.requests.empty());
}

TEST_F(CameraTest, QualityLevelsSetTheirShadowDistance) {
    EXPECT_EQ(Quality::Names()[3], "ultraQuality");
    // Levels past the last one are held to it, so 7 becomes 3.
    Quality::SetLevel(7);
    EXPECT_EQ(Quality::Level(), 3);
    const float best = Quality::ShadowDistance();
    Quality::SetShadowDistance(12);
    EXPECT_EQ(Quality::ShadowDistance(), 12);
    // The level is 3 already, yet setting it again must bring back its own distance in place of
    // the 12.
    Quality::SetLevel(3);
    EXPECT_EQ(Quality::ShadowDistance(), best);
}

} // namespace
} // namespace engine
