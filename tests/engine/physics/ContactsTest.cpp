/*
 * Checks which contact and trigger notices reach components, when they come and in what order. The
 * tests build objects that carry an Ear, run frames and compare the lines the ears wrote with an
 * exact list. All ears write to one shared list in the order of the calls, and Take empties it, so
 * a comparison covers just what happened since the Take before it.
 */
#include "Shapes.h"
#include "engine/physics/Contact.h"
#include "support/AppFixture.h"

using namespace engine;

namespace {

/// Writes down the notices of its object.
class Ear : public Component {
public:
    // Shared rather than kept by each ear, so that it also shows the order in which different
    // objects are told.
    static inline PerApp<std::vector<std::string>> heard;

    void OnContactBegan(const Contact& contact) override {
        relativeVelocity = contact.relativeVelocity;
        normal = contact.points[0].normal;
        Note("began", contact.other);
        // Comes after the note: a listener that throws here has still been written down.
        if (onBegan) onBegan();
    }
    // Counted instead of noted, as it comes with every step and would swamp the list.
    void OnContactLasting(const Contact&) override { ++lasting; }
    void OnContactEnded(const Contact& contact) override { Note("ended", contact.other); }
    void OnTriggerEntered(Collider& other) override { Note("entered", other); }
    void OnTriggerStaying(Collider&) override { ++lasting; }
    void OnTriggerLeft(Collider& other) override { Note("left", other); }
    void OnDisabled() override { heard->push_back(Object().name + " disabled"); }

    std::function<void()> onBegan;
    Vector3 relativeVelocity{0};
    Vector3 normal{0};
    int lasting = 0;

private:
    void Note(const char* what, const Collider& other) {
        heard->push_back(Object().name + " " + what + " " + other.Object().name);
    }
};

using Heard = std::vector<std::string>;

class Contacts : public AppFixture {
protected:
    // The exchange leaves an empty list behind, so notes are not returned twice.
    static Heard Take() { return std::exchange(*Ear::heard, {}); }

    /// A cube of 1 m that hears; with `mass` it has a body.
    static SceneObject& MakeCrate(const std::string& name, const Vector3& position, float mass = 0) {
        SceneObject& crate = mass > 0 ? MakeBody(position, mass).Object() : MakeShape(position).Object();
        crate.name = name;
        crate.Add<Ear>();
        return crate;
    }
};

TEST_F(Contacts, BothSidesHearTheWholeStory) {
    MakeFloor().Add<Ear>();
    SceneObject& crate = MakeCrate("crate", {0, 0.6f, 0}, 1);
    crate.Get<RigidBody>()->SetVelocity({0, -5, 0});
    app.RunFor(0.2);
    EXPECT_EQ(Take(), (Heard{"floor began crate", "crate began floor"}));
    // As both came into the step, not as the floor has already stopped it.
    EXPECT_LT(crate.Get<Ear>()->relativeVelocity.y, 5.6f);
    // Positive for the crate, as it is the other's velocity minus its own: 0 - (-5), plus about
    // 0.2 m/s from gravity for a step of 0.02 s.
    EXPECT_GT(crate.Get<Ear>()->relativeVelocity.y, 4.9f);
    EXPECT_GT(crate.Get<Ear>()->normal.y, 0.99f);

    app.RunFor(5);
    EXPECT_TRUE(crate.Get<RigidBody>()->IsSleeping());
    // Read once the body sleeps. One second has 50 steps of 0.02 s, and each must still count.
    const int lasting = crate.Get<Ear>()->lasting;
    app.RunFor(1);
    EXPECT_EQ(crate.Get<Ear>()->lasting, lasting + 50); // a sleeping body keeps its contacts
    EXPECT_EQ(Take(), Heard{});

    crate.SetPosition({0, 10, 0});
    app.Frame();
    EXPECT_EQ(Take(), (Heard{"floor ended crate", "crate ended floor"}));
}

TEST_F(Contacts, AColliderBelowABodyIsToldAndSoIsTheBody) {
    MakeFloor();
    SceneObject& tank = app.Create("tank");
    tank.SetPosition({0, 0.5f, 0});
    tank.Add<RigidBody>();
    tank.Add<Ear>().SetEnabled(false); // still hears
    SceneObject& hull = MakeCrate("hull", {0, 0.5f, 0});
    hull.SetParent(&tank);
    SceneObject& zone = MakeCrate("zone", {0, 0.5f, 0});
    zone.SetParent(&tank);
    // The zone lies exactly where the hull does, but no line comes from it: this layer makes no
    // contact with the floor.
    zone.SetLayer(Layers::CritZone);
    // Drops what the setup may have written, such as the switching off of the tank's ear.
    Take();
    app.RunFor(0.1);
    EXPECT_EQ(Take(), (Heard{"hull began floor", "tank began floor"}));
}

TEST_F(Contacts, TriggersSeeBodiesOnly) {
    MakeFloor();
    // Without a body. It touches the floor at y = 0, yet no line pairs the two, since one side of
    // a trigger pair needs a body.
    SceneObject& gate = MakeCrate("gate", {0, 0.5f, 0});
    gate.Get<Collider>()->SetTrigger(true);
    // Its underside is at -0.05, so it overlaps the floor as well as the gate. Being kinematic, it
    // stays there.
    SceneObject& item = MakeCrate("item", {0, 0.45f, 0}, 1);
    item.Get<Collider>()->SetTrigger(true);
    item.Get<RigidBody>()->isKinematic = true;
    SceneObject& crate = MakeCrate("crate", {0, 3, 0}, 1);
    app.Frame();
    EXPECT_EQ(Take(), (Heard{"gate entered item", "item entered gate", "item entered floor"}));
    item.SetPosition({0, 20, 0});
    app.Frame();
    EXPECT_EQ(Take(), (Heard{"gate left item", "item left gate", "item left floor"}));
    // The crate falls through the gate and comes to rest inside it, hence no "left" at the end.
    app.RunFor(3);
    EXPECT_EQ(Take(), (Heard{"gate entered crate", "crate entered gate", "crate began floor"}));
    EXPECT_NEAR(crate.Position().y, 0.5f, 0.02f); // a trigger stops nobody
}

/// What makes a contact end, and what is heard inside that call.
TEST_F(Contacts, TheEndAlwaysComes) {
    // For the cases in which b itself stays active and so is not told that it is disabled.
    const Heard both = {"a ended b", "b ended a"};
    // atOnce is what is heard before end returns, afterAFrame what the next frame adds. One of the
    // two is empty in each case, so a notice that comes early, late or twice fails.
    const struct {
        const char* name;
        std::function<void(SceneObject& b)> end;
        Heard atOnce;
        Heard afterAFrame;
    } cases[] = {
        {"switched off", [](SceneObject& b) { b.SetActive(false); }, {"a ended b", "b ended a", "b disabled"}, {}},
        {"destroyed now", [](SceneObject& b) { DestroyNow(b); }, {"a ended b", "b ended a", "b disabled"}, {}},
        {"destroyed", [](SceneObject& b) { Destroy(b); }, {}, {"a ended b", "b ended a", "b disabled"}},
        {"collider off", [](SceneObject& b) { b.Get<Collider>()->SetEnabled(false); }, both, {}},
        {"other layer", [](SceneObject& b) { b.SetLayer(Layers::ParallelWorld); }, {}, both},
        {"moved",
         [](SceneObject& b) {
             b.SetPosition({0, 9, 0});
         },
         {},
         both},
    };
    for (const auto& [name, end, atOnce, afterAFrame] : cases) {
        SCOPED_TRACE(name);
        SceneObject& a = MakeCrate("a", {0, 0, 0}, 1);
        // The case "other layer" needs two layers that do not meet, here Player and ParallelWorld.
        a.SetLayer(Layers::Player);
        // Both are kinematic, so that their overlap of 0.2 m (cubes of 1 m, 0.8 m apart) pushes
        // nobody away.
        a.Get<RigidBody>()->isKinematic = true;
        SceneObject& b = MakeCrate("b", {0.8f, 0, 0}, 1);
        b.Get<RigidBody>()->isKinematic = true;
        app.Frame();
        EXPECT_EQ(Take(), (Heard{"a began b", "b began a"}));
        // Tells after the end whether b still exists; in the destroying cases the reference b must
        // not be used again.
        const Ref<SceneObject> rest(&b);
        end(b);
        EXPECT_EQ(Take(), atOnce);
        app.Frame();
        EXPECT_EQ(Take(), afterAFrame);
        DestroyNow(a);
        if (rest) DestroyNow(*rest);
        // The cleaning up is heard, too, and must not leak into the next case.
        Take();
    }
}

TEST_F(Contacts, ALayerChangeBetweenFriendsInterruptsNothing) {
    MakeFloor();
    SceneObject& crate = MakeCrate("crate", {0, 0.5f, 0}, 1);
    app.RunFor(0.2);
    Take();
    // The floor meets both layers, so neither an end nor a second beginning may be heard.
    crate.SetLayer(Layers::Enemy);
    app.RunFor(0.2);
    EXPECT_EQ(Take(), Heard{});
}

TEST_F(Contacts, ListenersMayEndWhatTheyHearOf) {
    MakeFloor();
    SceneObject& first = MakeCrate("first", {0, 0.5f, 0}, 1);
    SceneObject& second = MakeCrate("second", {5, 0.5f, 0}, 1);
    SceneObject& third = MakeCrate("third", {9, 0.5f, 0}, 1);
    first.Get<Ear>()->onBegan = [&] {
        // Second has not been told of its own contact yet. It hears neither of a beginning nor of
        // an end, just that it is disabled.
        DestroyNow(second);
        third.SetActive(false);
        // Off and on again within the call: its contact must be told exactly once, after this.
        third.SetActive(true);
        // Must end this one call and no more: it lands in the log, and third is still told.
        throw std::runtime_error("lost");
    };
    app.RunFor(0.1);
    EXPECT_EQ(Take(), (Heard{"first began floor", "second disabled", "third disabled", "third began floor"}));
    EXPECT_TRUE(app.log.Has("lost"));
}

} // namespace
