/*
 * Pins down the order in which objects and components are created, enabled, started, run and
 * destroyed. Probes append each callback to one shared list, and a test compares that list with
 * the expected sequence after waking, frames, destruction or a change of scene. Hooks on the
 * probes let a test interfere from within a callback, where the order is easiest to break. The
 * last test is about places in the world instead.
 */
#include "support/AppFixture.h"

using namespace engine;

namespace {

/// Writes down what it is told.
class Probe : public Component {
public:
    // One list for all probes of an App, so it shows the order between objects and not just within
    // one.
    static inline PerApp<std::vector<std::string>> told;

    void OnCreated() override { Tell("created", onCreated); }
    void OnEnabled() override { Tell("enabled", onEnabled); }
    void OnStarted() override { Tell("started", onStarted); }
    void OnFrame() override { Tell("frame", onFrame); }
    void OnDisabled() override { Tell("disabled", onDisabled); }
    void OnDestroyed() override { Tell("destroyed", onDestroyed); }

    std::function<void()> onCreated, onEnabled, onStarted, onFrame, onDisabled, onDestroyed;

private:
    void Tell(const char* what, const std::function<void()>& then) {
        // Written down before the hook runs, so whatever the hook sets off appears after its
        // cause.
        told->push_back(Object().name + " " + what);
        if (then) then();
    }
};

using Told = std::vector<std::string>;

class Life : public AppFixture {
protected:
    // Empties the list as well, so the next comparison sees only what came after this one.
    static Told Take() { return std::exchange(*Probe::told, {}); }
};

class LateProbe : public Component {
public:
    static constexpr int LATE_ORDER = 5;
    void OnLateFrame() override { Probe::told->push_back(Object().name + " late"); }
};
class LateCamera : public Component {
public:
    static constexpr int LATE_ORDER = -10;
    void OnLateFrame() override { Probe::told->push_back(Object().name + " late"); }
};

TEST_F(Life, ATreeWakesParentFirstAndStartsInTheNextFrame) {
    SceneObject& top = app.CreateAsleep("top");
    top.Add<Probe>();
    app.Create("child", &top).Add<Probe>();
    // Adding to a sleeping tree tells nothing, not even for the child made by Create. Waking
    // creates and enables, while starting waits for the next frame.
    EXPECT_EQ(Take(), Told{});
    app.Wake(top);
    EXPECT_EQ(Take(), (Told{"top created", "top enabled", "child created", "child enabled"}));
    app.Frame();
    EXPECT_EQ(Take(), (Told{"top started", "child started", "top frame", "child frame"}));
}

TEST_F(Life, AnObjectUnderAnInactiveParentIsCreatedAtItsFirstActivation) {
    SceneObject& parent = app.Create("parent");
    parent.SetActive(false);
    SceneObject& child = app.Create("child", &parent);
    Probe& probe = child.Add<Probe>();
    app.Frame();
    EXPECT_EQ(Take(), Told{});
    EXPECT_FALSE(probe.WasCreated());

    // Created is told once, at the first activation, while enabled and disabled follow each
    // switch. No frame has run since, so the start is still to come.
    parent.SetActive(true);
    parent.SetActive(false);
    parent.SetActive(true);
    EXPECT_EQ(Take(), (Told{"child created", "child enabled", "child disabled", "child enabled"}));

    SceneObject& never = app.Create("never", &parent);
    never.SetActive(false);
    // These were never active, so they go without any callback, not even "destroyed".
    Destroy(never.Add<Probe>());
    Destroy(never);
    app.Frame();
    EXPECT_EQ(Take(), (Told{"child started", "child frame"}));
}

TEST_F(Life, AnObjectThatSwitchesItselfOffWhenCreatedKeepsItsSubscriptions) {
    Event<> event;
    SceneObject& page = app.CreateAsleep("page");
    Probe& probe = page.Add<Probe>();
    probe.onCreated = [&] {
        event.Add(On<&Probe::OnFrame>(&probe));
        // Switching off inside OnCreated holds back "enabled" and the creation of everything
        // below. The event still reaches the probe, as the subscription does not depend on being
        // active.
        page.SetActive(false);
    };
    app.Create("below", &page).Add<Probe>();
    app.Wake(page);
    EXPECT_EQ(Take(), (Told{"page created"}));
    event.Raise();
    EXPECT_EQ(Take(), (Told{"page frame"}));
    page.SetActive(true);
    EXPECT_EQ(Take(), (Told{"page enabled", "below created", "below enabled"}));
}

TEST_F(Life, DestructionWaitsForTheEndOfTheFrame) {
    SceneObject& parent = app.Create("parent");
    Probe& probe = parent.Add<Probe>();
    SceneObject& child = app.Create("child", &parent);
    child.Add<Probe>();
    Ref<SceneObject> parentRef(&parent);
    Ref<Probe> probeRef(&probe);
    app.Frame();
    Take();

    // Destroy takes the child off its parent's count at once, but references hold and the child
    // still gets this frame. Asking twice destroys once, and an object made under the dying parent
    // is never told anything.
    probe.onFrame = [&] {
        Destroy(child);
        Destroy(parent);
        Destroy(parent);
        EXPECT_EQ(parent.ChildCount(), 0);
        EXPECT_TRUE(parentRef);
        app.Create("late", &parent).Add<Probe>();
    };
    // The probe can still be reached through its reference here, and further requests on the dying
    // object change nothing.
    probe.onDestroyed = [&] {
        EXPECT_TRUE(probeRef);
        Destroy(parent);
        parent.SetActive(false);
    };
    app.Frame();
    EXPECT_EQ(Take(), (Told{"parent frame", "child frame", "child disabled", "child destroyed", "parent disabled",
                            "parent destroyed"}));
    EXPECT_FALSE(parentRef);
    EXPECT_FALSE(probeRef);
    EXPECT_THROW(probeRef->Object(), EmptyReference);
}

TEST_F(Life, EveryDisablingOfADyingTreeComesBeforeItsFirstDestruction) {
    SceneObject& top = app.Create("top");
    top.Add<Probe>();
    app.Create("child", &top).Add<Probe>();
    Take();
    DestroyNow(top);
    // The whole tree is disabled before anything is destroyed, so OnDestroyed never runs beside a
    // sibling or child that is still enabled.
    EXPECT_EQ(Take(), (Told{"top disabled", "child disabled", "top destroyed", "child destroyed"}));
}

TEST_F(Life, TheOldSceneEndsBeforeTheNewOneBegins) {
    SceneObject& kept = app.Create("kept");
    kept.Add<Probe>();
    KeepAcrossScenes(kept);
    // An object made while the old scene ends still belongs to that scene, so the orphan is
    // destroyed before "new" is created.
    app.Create("old").Add<Probe>().onDestroyed = [&] { app.Create("orphan").Add<Probe>(); };
    app.Frame();
    Take();
    app.ChangeScene([&] { app.Create("new").Add<Probe>(); });
    app.Frame();
    EXPECT_EQ(Take(), (Told{"kept frame", "old frame", "old disabled", "old destroyed", "orphan created",
                            "orphan enabled", "orphan disabled", "orphan destroyed", "new created", "new enabled"}));
    EXPECT_EQ(Time::SceneNow(), 0);
    // The roots are "kept" and "new".
    EXPECT_EQ(app.Roots().size(), 2u);
}

TEST_F(Life, DisabledComponentsMissOnlyFrames) {
    Probe& probe = app.Create("one").Add<Probe>();
    app.Frame();
    Take();
    probe.SetEnabled(false);
    // The timer fires although the probe is disabled, and it is the source of "one started"; the
    // real start was taken before. Only "one frame" is missing.
    probe.After(0, On<&Probe::OnStarted>(&probe));
    app.Frame();
    probe.SetEnabled(true);
    EXPECT_EQ(Take(), (Told{"one disabled", "one started", "one enabled"}));
}

TEST_F(Life, LateFramesFollowTheirOrder) {
    app.Create("second").Add<LateProbe>();
    app.Create("third").Add<LateProbe>();
    app.Create("camera").Add<LateCamera>();
    app.Frame();
    // The lower LATE_ORDER goes first, so the camera with -10 precedes the probes with 5 although
    // it was made last. Equal orders keep the order of creation.
    EXPECT_EQ(Take(), (Told{"camera late", "second late", "third late"}));
}

TEST_F(Life, AFailingCallbackIsLoggedAndTheRestGoesOn) {
    // Using an empty reference throws; the error must be logged and the other object must still
    // get its frame.
    app.Create("bad").Add<Probe>().onFrame = [] { Ref<SceneObject>()->SetActive(true); };
    app.Create("good").Add<Probe>();
    app.Frame();
    EXPECT_EQ(Take().back(), "good frame");
    EXPECT_TRUE(app.log.Has("empty reference to engine::SceneObject"));
}

TEST_F(Life, WorldPlaceIsKeptUnderANewParent) {
    SceneObject& parent = app.Create("parent");
    parent.SetLocalPosition({1, 2, 3});
    parent.SetLocalAngles({0, 90, 0});
    parent.SetLocalScale({2, 2, 2});
    SceneObject& child = app.Create("child");
    child.SetLocalPosition({5, 0, 0});
    // The child keeps its place and size in the world, although the parent is moved, turned and
    // twice as large.
    child.SetParent(&parent);
    EXPECT_LT(glm::distance(child.Position(), glm::vec3(5, 0, 0)), 1e-5f);
    EXPECT_LT(glm::distance(child.WorldScale(), glm::vec3(1)), 1e-5f);
    parent.Translate({0, 0, 1}); // its own forward is the world's right
    // The step is one world unit, from 5 to 6, so the parent's scale of 2 does not stretch it.
    EXPECT_LT(glm::distance(child.Position(), glm::vec3(6, 0, 0)), 1e-5f);
    // The child already hangs under this parent, so the request would close a circle and is
    // ignored.
    parent.SetParent(&child);
    EXPECT_EQ(parent.Parent(), nullptr);
}

} // namespace
