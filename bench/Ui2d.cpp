/*
 * Times two jobs of the 2D interface: measuring labels, and a frame followed by drawing sprites
 * into a list. Both build their objects once before the loop, and the app owns them, so the bare
 * pointers in the vectors are good as long as it lives.
 */
#include <benchmark/benchmark.h>

#include "engine/core/App.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/ui2d/Ui2dCamera.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"

using namespace engine;

namespace {

/// The widths of 1,000 labels.
void TextWidths(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    std::vector<Ui2dTextMesh*> labels;
    for (int i = 0; i < 1000; ++i) {
        labels.push_back(&app.Create("label").Add<Ui2dTextMesh>());
        // The texts are not changed later, so from the second round on the loop measures labels
        // that have been measured before.
        labels.back()->text = fmt::format("Робот {} is ready", i);
    }
    for (auto _ : state) {
        float width = 0;
        for (Ui2dTextMesh* label : labels) width += label->WorldBounds().Size().x;
        benchmark::DoNotOptimize(width);
    }
}
BENCHMARK(TextWidths)->Name("report/text1000");

/// A frame in which 300 sprites are drawn into the list that the display shows.
void SpriteFrame(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    const auto& camera = app.Create("camera").Add<Ui2dCamera>();
    const Asset<Ui2dCollection> atlas =
        Ui2dCollection::Make(std::make_shared<Texture>(256, 256), {{"frame", {0, 0}, {64, 64}}});
    std::vector<Renderer*> sprites;
    for (int i = 0; i < 300; ++i) {
        auto& sprite = app.Create("sprite").Add<Ui2dSlicedSprite>();
        sprite.SetSprite(atlas, "frame");
        sprite.dimensions = {100, 40};
        // Every second sprite gets borders at its sides, so 150 of the 300 are drawn with them.
        if (i % 2 == 0) sprite.borderLeft = sprite.borderRight = 10;
        sprites.push_back(&sprite);
    }
    for (auto _ : state) {
        app.Frame();
        // A new list for each frame, or the quads of earlier frames would pile up in it.
        DrawList list{camera.EngineCamera(), {}, {}, {}};
        for (Renderer* sprite : sprites) sprite->Draw(list);
        benchmark::DoNotOptimize(list.quads.data());
    }
}
BENCHMARK(SpriteFrame)->Name("report/sprites300");

} // namespace
