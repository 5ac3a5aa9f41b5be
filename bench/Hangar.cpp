/*
 * Opens the hangar on a chosen page and times its frame, whole or by parts: layout, text and the
 * remaining drawing. Hangar's constructor does the setup, and each timed pass then calls Do with
 * the part to measure. ShowList adds a list of 200 cells and hands it to Hangar, so that the
 * layout part moves the cells as well. When everything is measured, the list is also created in
 * each pass and destroyed with the clock stopped.
 */
#include <benchmark/benchmark.h>

#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/content/Scenes.h"
#include "engine/render/DrawList.h"
#include "engine/render/Rendering.h"
#include "engine/ui2d/Ui2dAnchor.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/RegisterGame.h"
#include "game/battle/flow/GameManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"
#include "game/ui/panels/Factory.h"

using namespace engine;
using namespace game;

namespace {

// Text and Drawing divide the renderers between them: the first takes each Ui2dTextMesh, the
// second all others. All takes both, after a whole frame of the App.
enum class Part { All, Layout, Text, Drawing };

/// One line of a shop.
class Cell : public Component, public IItem {
public:
    // An id of 7 gives "Robot number 7" and "7000", so the cells differ in their texts.
    void Initialize(const Value& data, const ParamDict& /*parameters*/) override {
        id = data.AsInt();
        name->SetText(fmt::format("Robot number {}", id));
        price->SetText(std::to_string(id * 1000));
    }
    Vector2 GetSize() const override { return back->Size(); }
    std::string GetUniqId() const override { return std::to_string(id); }
    SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override {}

    Ref<Ui2dSlicedSprite> back = needed;
    Ref<Ui2dTextMesh> name = needed;
    Ref<Ui2dTextMesh> price = needed;

    BOOST_DESCRIBE_CLASS(Cell, (Component), (back, name, price), (), ())

private:
    int id = 0;
};

// The keys under "Cell" are the fields that the class describes, and their values name the child
// objects below. Rename a field and its key together.
constexpr const char* CELL = R"({
    "Cell": { "back": "Back", "name": "Name", "price": "Price" },
    "/Back": { "extends": "ui/Panel", "Ui2dSlicedSprite": { "dimensions": [300, 200] } },
    "/Name": { "at": [0, 70], "Ui2dTextMesh": { "scale": [0.7, 0.7] } },
    "/Coin": { "at": [-60, 20], "Ui2dSprite": { "sprite": "ui/uiIcons:silver" } },
    "/Price": { "at": [0, 20], "Ui2dTextMesh": { "scale": [0.7, 0.7] } },
    "/btnBuy": { "extends": "ui/ButtonAccent", "at": [0, -60], "/Label": { "Ui2dTextMesh": { "text": "Buy" } } },
})";

/// The shipped hangar with one of its pages.
class Hangar {
public:
    explicit Hangar(const std::string& page) {
        auto& content = app.Use<Content>();
        RegisterGame(content.types);
        content.types.Add<Cell>();
        auto bundle = std::make_shared<BundleFile>();
        bundle->assets.push_back({"Cell", "json", CELL});
        // The bundle's name and the asset's name together make the path "bench/Cell" that ShowList
        // loads.
        content.files.AddBundle("bench", bundle);

        app.Create("Dispatcher").Add<Dispatcher>();
        *GameData::ServerDataReceived = true;
        *GameData::timeGettingError = false;
        *GameData::gameModes = {GameData::GameMode::Deathmatch, GameData::GameMode::Team};
        ProfileInfo::LoadDefaults();
        // The maps are entered before UpdateAvailableMaps and before the scene loads, so that both
        // find them.
        for (const auto id : {GameManager::MapId::scnb_zgm_factory, GameManager::MapId::scnb_zgm_farm,
                              GameManager::MapId::scnb_zgm_port, GameManager::MapId::scnb_zgm_canyon}) {
            (*GameData::allMapsDic)[id] = std::make_shared<MapInfo>(id, true, 0, false, 1);
        }
        GameData::UpdateAvailableMaps();
        Scenes::Load("gathmor/scnh_zgm_standart_lvl5/scnh_zgm_standart_lvl5");
        app.RunFor(1);
        GUIPager::SetActivePage(page);
        for (LabelLocalizationAgent* agent : app.FindAll<LabelLocalizationAgent>()) {
            agent->Object().Get<Ui2dTextMesh>()->SetText(agent->Key()); // about as long as its text
        }
        app.RunFor(1);
        // Plain pointers, gathered once after the page has run: these anchors must live as long as
        // Do is called. Anchors of objects made later, such as the cells of ShowList, aren't among
        // them.
        anchors = app.FindAll<Ui2dAnchor>();
    }

    /// What each frame does for this part. Drawing ends where the graphics card's work begins.
    void Do(Part part) {
        // There is no return here: after the frame, All goes on to the drawing loop below.
        if (part == Part::All) app.Frame();
        if (part == Part::Layout) {
            for (Ui2dAnchor* anchor : anchors) anchor->OnFrame();
            if (list) Arrange(*list);
            return;
        }
        auto& rendering = app.Use<Rendering>();
        for (const Camera* camera : rendering.cameras) {
            DrawList drawn{*camera, {}, {}, {}};
            for (Renderer* renderer : rendering.renderers) {
                const bool isText = dynamic_cast<Ui2dTextMesh*>(renderer) != nullptr;
                // With Part::Text this skips what isn't text, with Part::Drawing what is.
                if (part != Part::All && isText != (part == Part::Text)) continue;
                if (!camera->layerMask.Has(renderer->Object().Layer())) continue;
                if (part != Part::All) benchmark::DoNotOptimize(renderer->WorldBounds()); // is it on the screen?
                if (renderer->IsVisible()) renderer->Draw(drawn);
            }
            // Uses the result, so that the compiler can't drop the drawing as dead work.
            benchmark::DoNotOptimize(drawn.quads.data());
        }
    }

    // Must stand before scope: members are built in this order and destroyed in reverse, so the
    // scope ends while its App still lives.
    App app{AppOptions{.dataFolder = {}, .contentFolder = "content"}};
    App::Scope scope{app};
    // Not owned. While it is null, as in HangarFrame, layout consists of the anchors alone.
    const Factory* list = nullptr; ///< shown over the page

private:
    void Arrange(const Factory& cells) {
        // Goes 1, 0, 1, 0 from call to call, so each cell lands one unit beside its last place and
        // is really moved.
        shift.x = 1 - shift.x; // a cell that stands right already costs nothing
        for (std::size_t i = 0; i < cells.Items().size(); ++i) {
            cells.Items()[i]->MainTransform().SetLocalPosition(cells.GetPosByIndex(static_cast<int>(i)) + shift);
        }
    }

    Vector3 shift{};
    std::vector<Ui2dAnchor*> anchors;
};

void HangarFrame(benchmark::State& state, Part part) {
    Hangar hangar("MapSelection");
    // Figures of another page would mislead, so the run ends with an error instead.
    if (GUIPager::ActivePageName() != "MapSelection") return state.SkipWithError("the hangar didn't open");
    for (auto _ : state) hangar.Do(part);
}
BENCHMARK_CAPTURE(HangarFrame, all, Part::All)->Name("report/hangarFrame");
BENCHMARK_CAPTURE(HangarFrame, layout, Part::Layout)->Name("report/hangarFrame.layout");
BENCHMARK_CAPTURE(HangarFrame, text, Part::Text)->Name("report/hangarFrame.text");
BENCHMARK_CAPTURE(HangarFrame, drawing, Part::Drawing)->Name("report/hangarFrame.drawing");

/// From the data to the first picture of 200 cells.
void ShowList(benchmark::State& state, Part part) {
    Hangar hangar("MainMenu");
    // Asleep until its Factory has its template, parent and rows; Wake comes after them.
    SceneObject& page = hangar.app.CreateAsleep("Shop");
    page.SetLayer(Layers::Number("2D"));
    auto& list = page.Add<Factory>();
    list.template_ = Content::Load<SceneObject>("bench/Cell");
    list.itemsParent = &page;
    list.rows = 2;
    page.SetLocalPosition({0, 600, 40});
    hangar.app.Wake(page);
    hangar.list = &list;
    Value::List data;
    for (int i = 0; i < 200; ++i) data.emplace_back(i);
    const auto show = [&] { list.CreateAll(data); };
    // For a single part the list is made once, before the clock starts, and stands through all
    // passes.
    if (part != Part::All) show();
    hangar.app.Frame();
    for (auto _ : state) {
        if (part == Part::All) show();
        hangar.Do(part);
        if (part != Part::All) continue;
        // The clearing and the frame after it stay off the clock; the next pass begins with a list
        // to be made from nothing.
        state.PauseTiming();
        list.DestroyAll();
        hangar.app.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(ShowList, all, Part::All)->Name("report/list200");
BENCHMARK_CAPTURE(ShowList, layout, Part::Layout)->Name("report/list200.layout");
BENCHMARK_CAPTURE(ShowList, text, Part::Text)->Name("report/list200.text");
BENCHMARK_CAPTURE(ShowList, drawing, Part::Drawing)->Name("report/list200.drawing");

} // namespace
