/*
 * Checks the sky in two forms, a dome mesh drawn around the camera and a skybox material that
 * turns. The fixture builds a dome from a single vertex, which is enough to read back one flow
 * vector. Draw requests collected by Rendering show where the dome went in a frame, while the
 * skybox is judged by the rotation left in its material.
 */
#include "game/world/billboards/SkyDome.h"

#include "engine/render/Rendering.h"
#include "game/world/billboards/SkyboxRotator.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class SkyDomeTest : public AppFixture {
protected:
    SkyDomeTest() {
        shader->properties = {"_MainTex", "_Speed", "_Exposure", "_FogHeight", "_FogCrease", "_Cull", "_Rotation"};
        dome.shader = shader;
        dome.meshSkyDome = std::make_shared<Mesh>();
        dome.meshSkyDome->vertices = {UP};
        dome.meshSkyDome->normals = {-UP};
        dome.meshSkyDome->tangents = {{1, 0, 0, 1}};
    }

    std::shared_ptr<Shader> shader = std::make_shared<Shader>();
    SkyDome& dome = app.Create("Sky").Add<SkyDome>();
};

TEST_F(SkyDomeTest, ItFollowsTheCameraWhileItRuns) {
    app.Create("Camera").Add<Camera>().Object().SetPosition({1, 2, 3});
    const auto& requests = app.Use<Rendering>().requests;
    dome.domeHeight = 10;
    dome.Init();
    dome.Object().SetActive(false);
    app.Frame();
    EXPECT_TRUE(requests.empty());

    dome.Object().SetActive(true);
    app.Frame();
    ASSERT_EQ(requests.size(), 1u);
    // Column 3 is the translation: the camera at (1, 2, 3) raised by the domeHeight of 10 gives
    // (1, 12, 3).
    EXPECT_EQ(requests[0].matrices[0][3], Vector4(1, 12, 3, 1));
    EXPECT_FLOAT_EQ(requests[0].material->GetFloat("_FogCrease"), 0.6561f);
}

TEST_F(SkyDomeTest, OnACylinderThePictureFlowsFourTimesAsFastAcross) {
    // At 45 degrees both parts are equal, 0.05 * 0.7071 = 0.0354. On the cylinder the y part
    // becomes -4 times that, about -0.1414.
    dome.flowRotate = 45;
    const Vector4 round = dome.GenerateFlowMap(dome.meshSkyDome)->uvs[1][0];
    EXPECT_NEAR(round.x, 0.05f * std::sqrt(0.5f), 1e-6f);
    EXPECT_NEAR(round.y, round.x, 1e-6f);
    dome.type = SkyDomeType::Cylindrical;
    EXPECT_NEAR(dome.GenerateFlowMap(dome.meshSkyDome)->uvs[1][0].y, -4 * round.x, 1e-6f);
}

TEST_F(SkyDomeTest, TheSkyboxStartsAgainAtZero) {
    const Asset<Material> sky = Atmosphere::Current().sky = std::make_shared<Material>("Sky", shader);
    dome.Object().Add<SkyboxRotator>().rotationSpeed = 5000;
    // One frame turns the sky by 5000 * 0.02 = 100 degrees. The fourth would reach 400 and starts
    // at 0, not at 40.
    for (const float degrees : {100.0f, 200.0f, 300.0f, 0.0f}) {
        app.Frame(0.02);
        EXPECT_FLOAT_EQ(sky->GetFloat("_Rotation"), degrees);
    }
}

} // namespace
