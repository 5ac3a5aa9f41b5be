/*
 * Checks how many copies of a batch are drawn, depending on its distance and on the zoom of the
 * camera. DrawnAt places one batch of identical matrices ahead of the camera, starts the drawing
 * anew and counts what the first draw request holds. The parameters are shared objects set up by
 * the fixture, so a test can change them before it calls DrawnAt.
 */
#include "game/world/scatter/GPUInstancing.h"

#include "engine/render/Rendering.h"
#include "support/AppFixture.h"

using namespace engine;
using namespace game;

namespace {

class GPUInstancingTest : public AppFixture {
protected:
    GPUInstancingTest() {
        drawing.instParams = std::make_shared<SOInstancesParams>();
        drawing.instances = std::make_shared<SOInstancesBatches>();
        // A second camera that sees only the interface layer. The view and the zoom must not be
        // taken from it.
        auto& interface = app.Create("Interface").Add<Camera>();
        interface.depth = 1;
        interface.layerMask = Layers::Bit(Layers::Interface);
    }
    /// Of a batch of 1500 that lies so far ahead.
    std::size_t DrawnAt(float metres) {
        drawing.instances->batches = {
            {std::make_shared<Mesh>(), {}, 0, {FORWARD * metres}, std::vector(1500, Matrix4(1)), {}}};
        drawing.Init();
        app.Frame();
        app.Frame();
        const auto& requests = app.Use<Rendering>().requests;
        return requests.empty() ? 0 : requests[0].matrices.size();
    }

    Camera& camera = app.Create("Camera").Add<Camera>();
    GPUInstancing& drawing = app.Create("Grass").Add<GPUInstancing>();
};

TEST_F(GPUInstancingTest, AZoomSeesFartherAndFewer) {
    drawing.instParams->distanceFade = 10;
    // An angle of 35 is halfway between 60 and 10, so distance and count are halfway too: 200
    // between 100 and 300, 625 between 1000 and 250. Wider than 60 changes nothing more.
    for (const auto& [degrees, metres, count] : {std::tuple(80, 100, 1000u), std::tuple(60, 100, 1000u),
                                                 std::tuple(35, 200, 625u), std::tuple(10, 300, 250u)}) {
        camera.fieldOfView = float(degrees);
        EXPECT_EQ(DrawnAt(5), count);
        EXPECT_EQ(drawing.distance, metres);
    }
    // The camera still has the angle of 10 from the last round, but the locks bring back the
    // values without zoom.
    drawing.instances->lockDistance = drawing.instances->lockDensity = true;
    EXPECT_EQ(DrawnAt(5), 1000u);
    EXPECT_EQ(drawing.distance, 100);
}

TEST_F(GPUInstancingTest, FarBatchesThinOutToATenthAndUnseenOnesAreLeftOut) {
    // Half of the distance of 100 gives the middle between 1000 and 100, which is 550.
    EXPECT_EQ(DrawnAt(50), 550u);
    EXPECT_EQ(DrawnAt(400), 100u);
    EXPECT_EQ(DrawnAt(-50), 0u);
}

TEST_F(GPUInstancingTest, EmptyRangesDivideNothingByZero) {
    drawing.instParams->distanceFade = 0;
    drawing.instParams->fovRange = {60, 60};
    // Without a fade the count jumps at 100 instead of sliding.
    EXPECT_EQ(DrawnAt(99), 1000u);
    EXPECT_EQ(DrawnAt(101), 100u);
}

} // namespace
