/*
 * Lets random deeds loose on a scene and checks after each callback that the rules of life still
 * hold. The test throws dice through Run::Act, which creates, switches, moves or destroys objects;
 * their Chaos components check their own state in each callback and may answer with another deed,
 * so changes nest inside callbacks. It goes on until three million callbacks have passed or a
 * check fails. At the end every component must have been destroyed.
 */
#include <random>

#include "support/AppFixture.h"

using namespace engine;

namespace {

class Chaos;

/// What all objects of the random run share: the dice, and the counts that must come out even.
struct Run {
    // The fixed seed gives the same sequence of numbers in each run, so a failure can be repeated.
    std::mt19937 dice{7};
    std::vector<Ref<SceneObject>> objects;
    long callbacks = 0;
    int alive = 0;
    int depth = 0;

    int Roll(int sides) { return static_cast<int>(dice() % static_cast<unsigned>(sides)); }
    // May give null, either because there are no objects or because the chosen one has been
    // destroyed since; Act allows for both.
    SceneObject* Any() {
        if (objects.empty()) return nullptr;
        return objects[static_cast<std::size_t>(Roll(static_cast<int>(objects.size())))].Get();
    }
    void Act(Component* self);
};
PerApp<Run> run;

/// Checks the order of everything that it is told, and answers with random deeds.
class Chaos : public Component {
public:
    // Counted in the constructor and destructor, not in the callbacks, so components that were
    // never created count as well.
    Chaos() { ++run->alive; }
    ~Chaos() override { --run->alive; }

    void OnCreated() override {
        Expect(!wasCreated && !isDestroyed && Object().IsActive());
        wasCreated = true;
        Answer();
    }
    void OnEnabled() override {
        Expect(wasCreated && !isEnabled && !isDestroyed && Object().IsActive());
        isEnabled = true;
        Answer();
    }
    void OnStarted() override {
        Expect(isEnabled && !wasStarted);
        wasStarted = true;
        Answer();
    }
    void OnFrame() override {
        Expect(isEnabled && wasStarted && !isDestroyed);
        Answer();
    }
    void OnPhysicsStep() override { Expect(isEnabled && wasStarted && !isDestroyed); }
    void OnDisabled() override {
        Expect(isEnabled && !isDestroyed);
        isEnabled = false;
        Answer();
    }
    void OnDestroyed() override {
        Expect(wasCreated && !isEnabled && !isDestroyed && !IsGone());
        isDestroyed = true;
        Answer();
    }

    Routine Wander(int steps) {
        const std::shared_ptr<int> memory = std::make_shared<int>(steps);
        while (--*memory > 0) {
            co_yield NextFrame;
            // A routine may go on only while its object is active. The task below checks only that
            // the component is not gone.
            Expect(Object().IsActive() && !IsGone());
            Answer();
        }
    }
    Task<> Errand(int steps) {
        while (--steps > 0) {
            co_yield Seconds(0.03);
            Expect(!IsGone());
            Answer();
        }
        // This wait can end after the component is gone, so the line after it touches only the
        // shared counts and no member.
        co_yield Anyway(NextFrame);
        ++run->callbacks;
    }
    void Tick() {
        Expect(!IsGone());
        Answer();
    }

private:
    // The default argument is evaluated at the call, so a failure names the line of the broken
    // rule and not this one.
    void Expect(bool holds, int line = __builtin_LINE()) {
        ++run->callbacks;
        if (!holds) ADD_FAILURE_AT(__FILE__, line) << Object().name << " after " << run->callbacks << " callbacks";
    }
    void Answer() {
        // At most five deeds nest, and only one callback in three answers, so the recursion stays
        // bounded.
        if (run->depth < 5 && run->Roll(3) == 0) run->Act(this);
    }

    bool wasCreated = false, isEnabled = false, wasStarted = false, isDestroyed = false;
};

void Run::Act(Component* self) {
    ++depth;
    SceneObject* target = Roll(4) == 0 && self ? &self->Object() : Any();
    auto* chaos = target ? target->Get<Chaos>() : nullptr;
    switch (Roll(14)) {
        case 0:
        case 1:
        case 2: {
            // Keeps the scene from growing without end.
            if (objects.size() > 300) break;
            SceneObject& made = App::Current().CreateAsleep("object", Roll(2) ? target : nullptr);
            objects.emplace_back(&made);
            made.Add<Chaos>();
            if (Roll(2)) App::Current().Create("child", &made).Add<Chaos>();
            App::Current().Wake(made);
            break;
        }
        case 3:
        case 4:
            if (target) target->SetActive(false);
            break;
        case 5:
        case 6:
        case 7:
            if (target) target->SetActive(true);
            break;
        case 8:
            if (target) Destroy(*target);
            break;
        case 9:
            if (target && Roll(3) == 0) DestroyNow(*target);
            break;
        case 10:
            if (chaos) chaos->Start(chaos->Wander(Roll(9)));
            break;
        case 11:
            if (chaos) StartTask(chaos->Errand(Roll(5)));
            break;
        case 12:
            if (chaos && Roll(2))
                chaos->StopRoutines();
            else if (chaos)
                chaos->Every(0.02, 0.05, On<&Chaos::Tick>(chaos));
            break;
        case 13:
            if (chaos && Roll(3) == 0)
                Destroy(*chaos);
            else if (target)
                target->SetParent(Any());
            // The new parent may be null, the target itself or something below it, so SetParent
            // has to cope with these too.
            break;
    }
    --depth;
}

TEST(RandomLife, MillionsOfCallbacksKeepTheRules) {
    App app;
    App::Scope scope(app);
    while (run->callbacks < 3'000'000 && !::testing::Test::HasFailure()) {
        for (int i = 0; i < 5; ++i) run->Act(nullptr);
        app.Frame();
        // Drops references to destroyed objects, which would otherwise count towards the limit in
        // Act.
        std::erase_if(run->objects, [](const Ref<SceneObject>& object) { return !object; });
        if (app.clocks.frame % 2000 == 0) {
            app.ChangeScene([] {});
            app.Frame();
            app.RunFor(1);
        }
    }
    app.ChangeScene([] {});
    for (int i = 0; i < 20; ++i) app.Frame(); // errands end within a second
    // Ends whatever the last errands made while they ran out, so that nothing is left to be
    // counted below.
    app.ChangeScene([] {});
    app.RunFor(1);
    EXPECT_EQ(run->alive, 0);
}

} // namespace
