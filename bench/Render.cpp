/*
 * Times App::Frame with a camera and boxes that share one mesh. The boxes are moved before each
 * frame, and that is part of the measured time, so no frame finds them where the last one left
 * them.
 */
#include <benchmark/benchmark.h>

#include "engine/core/App.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"

using namespace engine;

namespace {

/// A frame in which one camera looks at 500 meshes that nobody draws.
void LookFrame(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    app.Create("camera").Add<Camera>();
    const Asset<Mesh> mesh = std::make_shared<Mesh>(MakeMesh(Shape::Box, {{}, Vector3(1)}));
    std::vector<SceneObject*> objects;
    for (int i = 0; i < 500; ++i) {
        SceneObject& object = app.Create("box");
        object.Add<MeshRenderer>().mesh = mesh;
        // Rows of 50, a metre apart: number 120 stands at x 20 and z 2.
        object.SetPosition({i % 50, 0, i / 50});
        objects.push_back(&object);
    }
    for (auto _ : state) {
        for (SceneObject* object : objects) object->Translate({0.01f, 0, 0});
        app.Frame();
    }
}
BENCHMARK(LookFrame)->Name("report/look500");

} // namespace
