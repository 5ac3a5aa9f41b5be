/*
 * Times the making of a robot from a JSON template against the same robot built by hand, and apart
 * from that the reading of the template. RobotFile and BuildByHand must agree in objects and
 * values, or the two figures can't be compared. Measure serves both: it makes a batch of robots on
 * the clock and destroys them off it.
 */
#include <benchmark/benchmark.h>

#include "engine/content/Content.h"
#include "engine/content/Describe.h"
#include "engine/core/App.h"

using namespace engine;

namespace {

/// A robot of 16 objects with 31 components: a body, 15 limbs with a mount and a joint each.
class Body : public Component {
public:
    float speed = 1;
    int armor = 0;
    std::string title;
    std::vector<Ref<SceneObject>> limbs;

    BOOST_DESCRIBE_CLASS(Body, (Component), (speed, armor, title, limbs), (), ())
};
class Joint : public Component {
public:
    glm::vec3 axis{0, 1, 0};
    float limit = 0;
    // Points up to the top object, which the text writes as "/".
    Ref<Body> body;

    BOOST_DESCRIBE_CLASS(Joint, (Component), (axis, limit, body), (), ())
};
class Mount : public Component {
public:
    int weapon = 0;
    bool isLeft = false;
    float delay = 0;
    // Points to the Joint on the same object, which the text writes as ".".
    Ref<Joint> joint;

    BOOST_DESCRIBE_CLASS(Mount, (Component), (weapon, isLeft, delay, joint), (), ())
};

constexpr int LIMBS = 15;
constexpr int ROBOTS = 100; ///< for each measurement, then all are destroyed outside of it

// For i = 2 the list of limbs gets "Limb2" and the robot a child "/Limb2" at [3, 1, 2]. Doubled
// braces are fmt's way to write a single one. Each entry ends with a comma, the last too, so the
// reader has to accept trailing commas.
std::string RobotFile() {
    std::string limbs;
    std::string names;
    for (int i = 0; i < LIMBS; ++i) {
        names += fmt::format("\"Limb{}\", ", i);
        limbs +=
            fmt::format(R"("/Limb{}": {{ "at": [{}, 1, 2], "Joint": {{ "axis": [1, 0, 0], "limit": 45, "body": "/" }},
            "Mount": {{ "weapon": 3, "isLeft": true, "delay": 0.5, "joint": "." }} }},)",
                        i, i + 1);
    }
    return fmt::format(R"({{ "Body": {{ "speed": 7, "armor": 12, "title": "Badger", "limbs": [{}] }}, {} }})", names,
                       limbs);
}

SceneObject& BuildByHand(App& app) {
    // Kept asleep until the limbs and their references are complete, then woken as a whole.
    SceneObject& top = app.CreateAsleep("Robot");
    auto& body = top.Add<Body>();
    body.speed = 7;
    body.armor = 12;
    body.title = "Badger";
    for (int i = 0; i < LIMBS; ++i) {
        SceneObject& limb = app.Create(fmt::format("Limb{}", i), &top);
        limb.SetLocalPosition({i + 1, 1, 2});
        body.limbs.emplace_back(&limb);
        auto& joint = limb.Add<Joint>();
        joint.axis = {1, 0, 0};
        joint.limit = 45;
        joint.body = &body;
        auto& mount = limb.Add<Mount>();
        mount.weapon = 3;
        mount.isLeft = true;
        mount.delay = 0.5f;
        mount.joint = &joint;
    }
    app.Wake(top);
    return top;
}

template <class Make>
void Measure(benchmark::State& state, App& app, const Make& make) {
    std::vector<SceneObject*> made;
    // Counts ROBOTS iterations for each pass, so the reported time is that of one robot and not of
    // a hundred.
    while (state.KeepRunningBatch(ROBOTS)) {
        for (int i = 0; i < ROBOTS; ++i) made.push_back(&make());
        state.PauseTiming();
        for (SceneObject* robot : made) Destroy(*robot);
        // The pointers are of no use after Destroy. The vector keeps its capacity, so later
        // batches don't pay for its growth.
        made.clear();
        app.Frame();
        state.ResumeTiming();
    }
}

void Ours(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    auto& content = app.Use<Content>();
    content.types.Add<Body, Joint, Mount>();
    auto bundle = std::make_shared<BundleFile>();
    bundle->assets.push_back({"Robot", "json", RobotFile()});
    content.files.AddBundle("robots", bundle);
    const Template<Body> robot = Content::Load<Body>("robots/Robot");
    if (!content.Errors().empty()) return state.SkipWithError(content.Errors().front().c_str());
    Measure(state, app, [&]() -> SceneObject& { return Content::Instantiate(robot).Object(); });
}
BENCHMARK(Ours)->Name("instantiate/ours");

void Yardstick(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    Measure(state, app, [&]() -> SceneObject& { return BuildByHand(app); });
}
BENCHMARK(Yardstick)->Name("instantiate/yardstick");

/// Reading and building a template from its text.
void ReadTemplate(benchmark::State& state) {
    App app;
    App::Scope scope(app);
    auto& content = app.Use<Content>();
    content.types.Add<Body, Joint, Mount>();
    auto bundle = std::make_shared<BundleFile>();
    bundle->assets.push_back({"Robot", "json", RobotFile()});
    // RemoveBundle undoes AddBundle, so each pass has to add the bundle again before it loads. The
    // removal and the frame are inside the clock and belong to the figure.
    for (auto _ : state) {
        content.files.AddBundle("robots", bundle);
        benchmark::DoNotOptimize(Content::Load<Body>("robots/Robot").Get());
        content.RemoveBundle("robots", true);
        app.Frame();
    }
}
BENCHMARK(ReadTemplate)->Name("report/readTemplate");

} // namespace
