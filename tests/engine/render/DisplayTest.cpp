/*
 * Draws whole frames into an unseen window and judges them by the colours of single pixels. The
 * fixture sets up a square picture of 64 pixels and a camera without perspective that looks along
 * z from -10, so a smaller z is nearer. Tests place boxes, cards, lights or particles, run
 * app.Frame() and then read the picture with Look, or compare the display's count of triangles.
 * Quality, window size and the driver's memory are changed between frames to see that the picture
 * follows.
 */
#include "engine/display/Display.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/device/Screen.h"
#include "engine/display/Gl.h"
#include "engine/render/DrawList.h"
#include "engine/render/Light.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Rendering.h"
#include "engine/render/Trail.h"
#include "engine/storage/Files.h"
#include "support/UnseenWindowFixture.h"

namespace engine {
namespace {

/// A coloured card of the 2D kit.
struct Card : Renderer {
    // Flat, but as wide and high as the corners that Draw hands out, so that culling and drawing
    // agree about the place.
    Bounds LocalBounds() override { return {{}, {1, 1, 0}}; }
    void Draw(DrawList& list) override {
        const Matrix4& place = Object().ToWorld();
        Quad quad;
        // The corners go round from the lower left by way of the lower right, in world space. A
        // texture's first pixel lands on the first corner.
        quad.corners = {TransformPoint(place, {-1, -1, 0}), TransformPoint(place, {1, -1, 0}),
                        TransformPoint(place, {1, 1, 0}), TransformPoint(place, {-1, 1, 0})};
        quad.texture = texture;
        quad.color = color;
        list.quads.push_back(quad);
    }
    Color color = Colors::WHITE;
    Asset<Texture> texture;
};

/// Draws without screen or GPU.
class DisplayTest : public UnseenWindowFixture {
protected:
    DisplayTest() {
        Screen::SetResolution(64, 64, false);
        camera.isOrthographic = true;
        camera.orthographicSize = 4;
        camera.background = Colors::BLACK;
        camera.Object().SetPosition({0, 0, -10});
    }

    MeshRenderer& Add(Shape shape, const Vector3& place, const Color& color) {
        MeshRenderer& renderer = app.Create(NameOf(shape)).Add<MeshRenderer>();
        // The mesh has a shape and bounds but no vertices, so the display has to supply the
        // triangles for the shape by itself.
        auto mesh = std::make_shared<Mesh>();
        mesh->shape = shape;
        mesh->bounds.extents = Vector3(1);
        renderer.mesh = mesh;
        renderer.SetMaterial(std::make_shared<Material>("Paint"));
        // Material() gives the renderer's own material, so the colour stays with this one object.
        renderer.Material()->SetMainColor(color);
        renderer.Object().SetPosition(place);
        return renderer;
    }
    Card& AddCard(const Vector3& place, const Color& color, int sortingOrder) {
        Card& card = app.Create("Card").Add<Card>();
        card.Object().SetPosition(place);
        card.color = color;
        card.sortingOrder = sortingOrder;
        return card;
    }
    /// The colour at a place in the plane through the origin, after a frame.
    Texture::Pixel Look(float x, float y) const { return Screen::Copy()->At(32 + int(x * 8), 32 + int(y * 8)); }

    // The order of these members matters: the scope needs the app, and the camera is created in
    // it. They are destroyed the other way round.
    App app{Unseen()};
    App::Scope scope{app};
    Camera& camera = app.Create("Camera").Add<Camera>();
};

TEST_F(DisplayTest, NearerMeshesHideFartherOnes) {
    Add(Shape::Box, {0, 0, 0}, Colors::RED);
    Add(Shape::Box, {1, 0, 4}, Colors::GREEN);
    // Created before the green box behind it, so drawing in order of creation would let it hide
    // the green. Clear surfaces have to come after the solid ones for both colours to show.
    Add(Shape::Box, {-2.5f, 0, 0}, {1, 1, 1, 0.5f}); // half clear, before green
    Add(Shape::Box, {-2.5f, 0, 4}, Colors::GREEN);
    app.Frame();
    EXPECT_GT(Look(0, 0).red, 100);
    // Both boxes cover this place. Red reaches to x = 1 and is nearer, so no green may come
    // through.
    EXPECT_EQ(Look(0.5f, 0).green, 0);
    EXPECT_GT(Look(1.5f, 0).green, 100);
    EXPECT_GT(Look(-2.5f, 0).green, Look(-2.5f, 0).red + 30);
    EXPECT_GT(Look(-2.5f, 0).red, 30);
    EXPECT_EQ(Look(0, 3), (Texture::Pixel{0, 0, 0, 255}));
}

TEST_F(DisplayTest, TheKitLiesOverAllElseInItsOrder) {
    // The white box is nearer to the camera than either card, yet the cards must cover it, as
    // depth does not count for them. Among themselves the higher sortingOrder wins: red with 2
    // covers green with 1 although green is nearer.
    Add(Shape::Box, {0, 0, -5}, Colors::WHITE);
    AddCard({0, 0, 0}, Colors::RED, 2);
    AddCard({1, 0, -3}, Colors::GREEN, 1);
    Card& pictured = AddCard({-2.5f, 0, 0}, Colors::WHITE, 0);
    const auto texture = std::make_shared<Texture>(2, 2);
    // Without blending between pixels each quarter of the card has one plain colour, which the
    // exact comparisons below need.
    texture->filter = Texture::Filter::Point;
    texture->Set(0, 0, {0, 0, 255, 255}); // lower left
    pictured.texture = texture;
    app.Frame();
    EXPECT_EQ(Look(0, 0), (Texture::Pixel{255, 0, 0, 255}));
    EXPECT_EQ(Look(1.5f, 0), (Texture::Pixel{0, 255, 0, 255}));
    EXPECT_EQ(Look(-3, -0.5f), (Texture::Pixel{0, 0, 255, 255}));
    EXPECT_EQ(Look(-2, 0.5f), (Texture::Pixel{0, 0, 0, 255}));

    texture->Set(1, 1, {255, 255, 0, 255});
    // Set changes the pixels in memory; Apply marks them to be sent to the GPU again, so the next
    // frame shows the yellow corner.
    texture->Apply();
    app.Frame();
    EXPECT_EQ(Look(-2, 0.5f), (Texture::Pixel{255, 255, 0, 255}));
}

TEST_F(DisplayTest, RequestsAreDrawnWithTheirOwnColours) {
    const Asset<Mesh> mesh = std::make_shared<Mesh>(MakeMesh(Shape::Sphere, {{}, Vector3(1)}));
    DrawRequest request;
    request.mesh = mesh;
    request.matrices = {Matrix({-2, 0, 0}, {}), Matrix({2, 0, 0}, {})};
    // The list holds one colour for each matrix in the same order: red for the left ball, blue for
    // the right.
    request.properties["_Color"] = {Colors::RED, Colors::BLUE};
    Rendering::DrawInstanced(request);
    app.Frame();
    EXPECT_GT(Look(-2, 0).red, 100);
    EXPECT_GT(Look(2, 0).blue, 100);
    app.Frame();
    // Nobody asked again, so the second frame must be without the balls.
    EXPECT_EQ(Look(2, 0).blue, 0);
}

TEST_F(DisplayTest, EveryKindOfSurfaceIsDrawnAtEveryQuality) {
    // The lines have to be kept for the search at the end, which looks for complaints about
    // shaders that did not build.
    app.log.keepsLines = true;
    app.Create("Sun").Add<Light>().castsShadows = true;
    MeshRenderer& box = Add(Shape::Box, {0, 0, 0}, Colors::WHITE);
    const auto white = std::make_shared<Texture>(1, 1);
    white->Set(0, 0, {255, 255, 255, 255});
    for (const Shader::Surface surface : ValuesOf<Shader::Surface>()) {
        const Asset<Shader> shader = std::make_shared<Shader>();
        shader->surface = surface;
        shader->properties = {"_Color", "_Color1", "_MainTex"};
        box.SetMaterial(std::make_shared<Material>("Look", shader));
        box.Material()->SetMainTexture(white);
        // The levels 0 to 3 take turns over the surfaces, so one loop goes through both.
        Quality::SetLevel(int(surface) % 4);
        app.Frame();
        EXPECT_GT(Look(0, 0).red, 30) << NameOf(surface);
    }
    EXPECT_FALSE(app.log.Has("display shader"));
}

TEST_F(DisplayTest, WhatIsOutOfViewThrowsShadowsIntoItUnlessTheQualityIsLowest) {
    Light& sun = app.Create("Sun").Add<Light>();
    sun.castsShadows = true;
    // The light falls forwards and down at 45 degrees. From the cloud at (-2, 8, -8) it goes 8
    // down and 8 forwards and meets the wall's front at (-2, 0, 0), where isShaded looks. The
    // cloud itself is above the view, which ends at y = 4.
    sun.Object().SetRotation(FromEuler(45, 0, 0));
    Add(Shape::Box, {0, 0, 1}, Colors::WHITE).Object().SetLocalScale({4, 4, 1});
    MeshRenderer& cloud = Add(Shape::Box, {-2, 8, -8}, Colors::WHITE);
    const auto isShaded = [&] {
        app.Frame();
        // The right half of the same wall is in the light and serves as the measure, so no fixed
        // brightness is needed.
        return Look(-2, 0).red + 50 < Look(2, 0).red;
    };
    EXPECT_TRUE(isShaded());
    cloud.castsShadows = false;
    EXPECT_FALSE(isShaded());
    cloud.castsShadows = true;
    // The last frame ran while the cloud cast no shadow, so this is the count without it. With its
    // shadow beside the view the cloud must add no triangles, neither to the picture nor to the
    // shadows.
    const int triangles = app.Use<Rendering>().GetDisplay()->Counts().triangles;
    cloud.Object().SetPosition({-20, 8, -8}); // its shadow falls beside the view
    app.Frame();
    EXPECT_EQ(app.Use<Rendering>().GetDisplay()->Counts().triangles, triangles);
    cloud.Object().SetPosition({-2, 8, -8});
    Quality::SetLevel(0);
    EXPECT_FALSE(isShaded());
}

TEST_F(DisplayTest, AMeshIsCoarseOnlyWhereItsGrainIsTooSmallToSee) {
    struct Ball : Mesh {
        Ball() : Mesh(MakeMesh(Shape::Sphere, {{}, Vector3(1)})) {}
        std::shared_ptr<Mesh> Coarse() override { return box; }
        // The base class is built first, so its bounds are already there for the box to take over.
        std::shared_ptr<Mesh> box = std::make_shared<Mesh>(MakeMesh(Shape::Box, bounds));
    };
    MeshRenderer& ball = Add(Shape::Sphere, {0, 0, 0}, Colors::WHITE);
    ball.mesh = {std::make_shared<Ball>()};
    camera.isOrthographic = false;
    const auto isCoarse = [&](float distance, float scale, float fieldOfView, int quality) {
        // The camera stands at z = -10, so this puts the ball just the given distance ahead of it.
        ball.Object().SetPosition({0, 0, distance - 10});
        ball.Object().SetLocalScale(Vector3(scale));
        camera.fieldOfView = fieldOfView;
        Quality::SetLevel(quality);
        app.Frame();
        // A box has 12 triangles and the sphere has more, so the count tells which of the two was
        // drawn.
        return app.Use<Rendering>().GetDisplay()->Counts().triangles == 12;
    };
    EXPECT_TRUE(isCoarse(8, 1, 60, 1));
    // Each line from here changes one thing against the coarse case above: nearer, larger, a
    // narrower field of view that magnifies, and a higher quality. Any one of them must bring the
    // fine mesh back.
    EXPECT_FALSE(isCoarse(2.5f, 1, 60, 1));
    EXPECT_FALSE(isCoarse(8, 4, 60, 1));
    EXPECT_FALSE(isCoarse(8, 1, 10, 1));
    EXPECT_FALSE(isCoarse(8, 1, 60, 3));
}

TEST_F(DisplayTest, AMirroredRobotHasItsCamouflageAndOutline) {
    const Asset<Shader> shader = std::make_shared<Shader>();
    shader->surface = Shader::Surface::Armor;
    shader->properties = {"_MaskTex", "_Color1", "_Color2", "_Outline", "_OutlineColor"};
    const auto mask = std::make_shared<Texture>(1, 1);
    // Only the green channel is full, and it selects _Color2, so the body must come out blue.
    mask->Set(0, 0, {0, 255, 0, 255});
    const Asset<Material> armor = std::make_shared<Material>("Armor", shader);
    armor->SetTexture("_MaskTex", mask);
    armor->SetColor("_Color2", Colors::BLUE);
    armor->SetColor("_OutlineColor", Colors::RED);
    armor->SetFloat("_Outline", 1);
    MeshRenderer& robot = Add(Shape::Box, {0, 0, 0}, Colors::WHITE);
    robot.SetMaterial(armor);
    // A negative scale turns the winding of the triangles round. Unless the culling of back faces
    // is turned round with it, the inner sides would show and the outline would cover the body.
    robot.Object().SetLocalScale({-1, 1, 1});
    app.Frame();
    EXPECT_GT(Look(0, 0).blue, Look(0, 0).red + 100);
    // The box ends at x = 1, so this pixel belongs to the outline alone. At x = 2 the outline must
    // have ended.
    EXPECT_EQ(Look(1.25f, 0), (Texture::Pixel{255, 0, 0, 255}));
    EXPECT_EQ(Look(2, 0).red, 0);
}

TEST_F(DisplayTest, SmokeStaysBehindInTheWorldAndLightAddsUp) {
    camera.background = Colors::BLUE;
    ParticleSystem& smoke = app.Create("Rocket").Add<ParticleSystem>();
    smoke.inWorld = true;
    smoke.startSpeed = 0;
    smoke.startSize = 1;
    smoke.startColor = Colors::RED;
    app.Frame();
    // Particles that live in the world stay where they were born, and with no speed they do not
    // drift. So there is smoke at the origin from before the move and at x = 3 from after it.
    smoke.Object().SetPosition({3, 0, 0});
    app.RunFor(0.25, 0.05);
    EXPECT_EQ(Look(0, 0), (Texture::Pixel{255, 0, 0, 255}));
    EXPECT_EQ(Look(3, 0), (Texture::Pixel{255, 0, 0, 255}));
    // Added light keeps what is behind it: red on the blue background gives both channels in full.
    smoke.additive = 1;
    app.Frame();
    EXPECT_EQ(Look(0, 0), (Texture::Pixel{255, 0, 255, 255}));
}

TEST_F(DisplayTest, AfterASleepAllIsThereAgainThatTheDriverLost) {
    Add(Shape::Box, {-2, 0, 0}, Colors::RED);
    const auto texture = std::make_shared<Texture>(1, 1);
    texture->Set(0, 0, {0, 0, 255, 255});
    AddCard({2, 0, 0}, Colors::WHITE, 0).texture = texture;
    const auto isWhole = [&] {
        app.Frame();
        return Look(-2, 0).red > 100 && Look(2, 0).blue > 100;
    };
    EXPECT_TRUE(isWhole());
    const Texture::Pixel black;
    const std::vector<char> nothing(4096);
    // Plays the part of a driver that loses its memory: the first pixel of each texture turns
    // black and the start of each buffer turns to zeros. The names stay valid, so only the
    // contents can tell that something is gone.
    for (GLuint id = 1; id < 100; ++id) {
        if (glIsTexture(id)) {
            glBindTexture(GL_TEXTURE_2D, id);
            glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, &black);
        }
        if (!glIsBuffer(id)) continue;
        glBindBuffer(GL_ARRAY_BUFFER, id);
        GLint size = 0;
        glGetBufferParameteriv(GL_ARRAY_BUFFER, GL_BUFFER_SIZE, &size);
        // Writes no more than the buffer holds, since GL refuses a range that goes past the end
        // and would then change nothing.
        glBufferSubData(GL_ARRAY_BUFFER, 0, std::min<GLsizeiptr>(size, GLsizeiptr(nothing.size())), nothing.data());
    }
    EXPECT_FALSE(isWhole());
    // Coming back from a long pause has to send meshes and textures to the GPU again from the
    // copies in memory.
    app.Pause(3600);
    EXPECT_TRUE(isWhole());
}

/// In a process of its own, since the driver is chosen once. This one takes one sample a pixel and no more.
TEST(PoorCardTest, ItsPictureIsDrawnWithoutSmoothEdges) {
    // This style starts the test program anew for the child, which so inherits no window or driver
    // from earlier tests.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto draw = [] {
        // Both must be set before the App is made, because they are read when video and driver
        // start.
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("GALLIUM_DRIVER", "softpipe", 1);
        AppOptions options;
        options.hasDisplay = true;
        App app(options);
        const App::Scope scope(app);
        Screen::SetResolution(8, 8, false);
        Quality::SetLevel(3);
        app.Create("Camera").Add<Camera>().background = Colors::RED;
        app.Frame();
        // Leaves at once without any cleaning up, and the exit code carries the result to the
        // parent process.
        std::_Exit(Screen::Copy()->At(4, 4).red == 255 ? 0 : 1);
    };
    EXPECT_EXIT(draw(), ::testing::ExitedWithCode(0), "");
}

TEST_F(DisplayTest, ThePictureStaysWholeInAWiderWindow) {
    app.Frame();
    // The window becomes 96 by 64, but an aspect of at most 1 holds the picture to 64 by 64.
    Screen::Current().largestAspect = 1;
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 96, 64);
    for (int frame = 0; frame < 6; ++frame) {
        // The colour changes with each frame, so a picture left over from the frame before would
        // be noticed. The places at 3.9 are pixels 1 and 63, close to both sides.
        camera.background = frame % 2 == 0 ? Colors::RED : Colors::BLUE;
        app.Frame();
        EXPECT_EQ(Screen::Copy()->Width(), 64);
        for (const float x : {-3.9f, 3.9f}) EXPECT_EQ(Look(x, 0).red, frame % 2 == 0 ? 255 : 0) << frame;
    }
}

TEST_F(DisplayTest, CamerasShareTheScreenAndTheFileIsLarger) {
    Camera& right = app.Create("Right").Add<Camera>();
    right.viewport = {0.5f, 0, 0.5f, 1};
    right.background = Colors::GREEN;
    right.depth = 1;
    app.Frame();
    EXPECT_EQ(Look(-2, 0).green, 0);
    EXPECT_EQ(Look(2, 0).green, 255);
    // The file is drawn at three times the size, 64 * 3 = 192 pixels wide. The right camera's half
    // starts at 96 there, so pixel 180 is green.
    ASSERT_TRUE(Screen::SavePng(Files::Data().Root() + "/shot.png", 3));
    const auto shot = Texture::Decode(*Files::Data().Read("shot.png"));
    EXPECT_EQ(shot->Width(), 192);
    EXPECT_EQ(shot->At(180, 20).green, 255);
}

} // namespace
} // namespace engine
