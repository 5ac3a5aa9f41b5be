/*
 * Drives an Animator through a small graph of standing, walking and dying, and checks the state,
 * the events, the moved objects and the body that follow. Parameters are only noted when set; the
 * next frame turns them into transitions, whereas Play() changes the state at once. The clips are
 * simple lines with round lengths, so the expected angles and distances can be worked out by hand.
 * The last test reads the same kinds of parts from content instead of building them in code.
 */
#include "engine/animation/Animator.h"

#include "engine/animation/AnimationFixture.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/RigidBody.h"

using namespace engine;

namespace {

class Animators : public AnimationFixture {
protected:
    Animators() {
        // In each second the leg turns from -30 to 30 degrees, the steps fall at 0.2 and 0.7 s,
        // and the robot moves 2 along z.
        auto walk =
            MakeClip(1, true, {{"rotation.x", "Leg", Line(-30, 30, 1)}}, {{0.2f, "OnStep", 0}, {0.7f, "OnStep", 1}});
        walk->rootVelocity = {0, 0, 2};
        graph->parameters = {{"Walk", AnimatorGraph::Parameter::Int},
                             {"WalkSpeed", AnimatorGraph::Parameter::Float},
                             {"Death", AnimatorGraph::Parameter::Trigger}};
        graph->states["IDLE"].clip = MakeClip(1, true);
        graph->states["Walk"] = {walk, "WalkSpeed", {}};
        graph->states["Death"].clip = MakeClip(0.5f, false);
        // Walk above 0 starts the walk, and Walk at 0 ends it with a fade of 0.2 s. An empty first
        // name ties the transition to no state, so Death can break into the walk. Without a
        // condition, Death is left when its clip ends.
        graph->transitions = {{"IDLE", "Walk", {{"Walk", 0.0f, {}, {}}}, 0},
                              {"Walk", "IDLE", {{"Walk", {}, {}, 0.0f}}, 0.2f},
                              {"", "Death", {{"Death", {}, {}, {}}}, 0},
                              {"Death", "IDLE", {}, 0}};
        app.Create("Leg", &robot);
        animator.graph = graph;
        // This parameter scales the speed of the walk, so 1 plays it at its own pace.
        animator.SetFloat("WalkSpeed", 1);
    }

    std::shared_ptr<AnimatorGraph> graph = std::make_shared<AnimatorGraph>();
    SceneObject& robot = app.Create("robot");
    Listener& listener = robot.Add<Listener>();
    Animator& animator = robot.Add<Animator>();
};

TEST_F(Animators, GoFromStateToStateAsTheParametersSay) {
    app.Frame();
    EXPECT_EQ(animator.State(), "IDLE");
    animator.SetInt("Walk", 1);
    EXPECT_EQ(animator.State(), "IDLE"); // until the next animation step
    app.Frame();
    EXPECT_EQ(animator.State(), "Walk");
    animator.SetTrigger("Death");
    app.Frame();
    EXPECT_EQ(animator.State(), "Death");
    EXPECT_FALSE(animator.GetBool("Death")); // taken
    // Otherwise IDLE would pass straight on to the walk after Death.
    animator.SetInt("Walk", 0);
    app.RunFor(0.48);
    EXPECT_EQ(animator.State(), "Death");
    // This makes 0.54 s in all, past the clip's 0.5 s.
    app.RunFor(0.06);
    EXPECT_EQ(animator.State(), "IDLE"); // its clip had ended

    animator.Play("Walk");
    EXPECT_EQ(animator.State(), "Walk");
    EXPECT_EQ(animator.NormalizedTime(), 0);
}

TEST_F(Animators, PlayFurtherLayersWithoutInterruptingTheWalk) {
    const SceneObject& gun = app.Create("Gun", &robot);
    auto recoil = MakeClip(0.3f, false, {{"at.z", "Gun", Line(-1, 0, 0.3f)}});
    // A further layer must not move the robot: x has to stay 0 at the end in spite of this.
    recoil->rootVelocity = {5, 0, 0};
    AnimatorLayer hand;
    hand.states["Ready"] = {};
    hand.states["Recoil"].clip = recoil;
    hand.transitions = {{"", "Recoil", {{"Fire", {}, {}, {}}}, 0}, {"Recoil", "Ready", {}, 0}};
    graph->layers = {hand};
    graph->parameters["Fire"] = AnimatorGraph::Parameter::Trigger;

    animator.SetInt("Walk", 1);
    for (int shot = 0; shot < 4; ++shot) {
        animator.SetTrigger("Fire");
        app.RunFor(0.1);
        // After 0.1 of 0.3 s the line from -1 to 0 has reached about -0.67.
        EXPECT_LT(gun.LocalPosition().z, -0.5f);
        app.RunFor(0.4);
        EXPECT_EQ(gun.LocalPosition().z, 0);
    }
    EXPECT_EQ(animator.State(), "Walk");
    // Four shots of 0.5 s make 2 s of walking at 2 a second.
    EXPECT_NEAR(robot.Position().z, 4, 0.01f);
    EXPECT_EQ(robot.Position().x, 0);
}

TEST_F(Animators, WarnOnceOfWhatTheyDoNotKnow) {
    for (int i = 0; i < 3; ++i) {
        animator.SetFloat("Jump", 1);
        animator.SetFloat("WalkSpeed", NAN);
        animator.Play("Jumping");
        app.Frame();
    }
    EXPECT_EQ(app.log.Count("robot: the animator has no parameter \"Jump\""), 1);
    EXPECT_EQ(app.log.Count("the parameter \"WalkSpeed\" got a value that is no number"), 1);
    EXPECT_EQ(app.log.Count("the animator has no state \"Jumping\""), 1);
    EXPECT_EQ(animator.State(), "IDLE");

    // Without a graph there is nothing to check names against, so a value is kept under whatever
    // name it gets and no warning is logged.
    auto& empty = app.Create("empty").Add<Animator>();
    empty.SetInt("Anything", 7);
    empty.Play("Jumping");
    app.Frame();
    EXPECT_EQ(empty.GetInt("Anything"), 7);
    EXPECT_FALSE(app.log.Has("empty: "));
}

TEST_F(Animators, CallEachEventThatAStepPassed) {
    animator.SetInt("Walk", 1);
    animator.Play("Walk");
    app.RunFor(2); // 2 loops
    EXPECT_EQ(listener.heard, "0101");
    app.Frame(0.3);
    app.Frame(2.5);                          // a long frame
    // The two long frames go from 2 to 4.8 s and pass steps at 2.2, 2.7, 3.2, 3.7, 4.2 and 4.7 s,
    // which adds six digits.
    EXPECT_EQ(listener.heard, "0101010101"); // up to 4.8 s
    animator.Play("Walk");                   // what it skips is not told
    animator.speed = 0.5f;
    // At half speed this second covers 0.5 s of the clip, so only the step at 0.2 s is heard.
    app.RunFor(1);
    EXPECT_EQ(listener.heard, "01010101010");

    // The events are out of order on purpose: they have to be called by their time, 6 before 7.
    graph->states["Death"].clip->events = {
        {0.5f, "OnStep", 7}, {0, "OnFall", {}}, {0, "OnStep", 6}, {0.1f, "OnSlip", {}}};
    animator.speed = 1;
    // Keeps the robot in IDLE after Death, so that no step of the walk is added to what was heard.
    animator.SetInt("Walk", 0);
    animator.Play("Death");
    app.RunFor(1);
    EXPECT_EQ(listener.heard, "0101010101067"); // the first and the last moment count, and a fault stops nothing
    EXPECT_TRUE(app.log.Has("fell"));
    EXPECT_EQ(app.log.Count("no component answers the clip event \"OnSlip\""), 1);
}

TEST_F(Animators, MoveTheirObjectsAndFadeFromClipToClip) {
    const SceneObject& leg = *robot.Child("Leg");
    animator.SetInt("Walk", 1);
    app.RunFor(0.76);
    // The line gives -30 + 60 * 0.76 = 15.6 degrees.
    EXPECT_NEAR(leg.LocalAngles().x, 15.6f, 0.01f);
    animator.SetInt("Walk", 0);
    app.RunFor(0.1); // half of 0.2 s: half of the walk is left
    // The walk runs on while it fades: at 0.86 s it stands at 21.6 degrees, and half of that is
    // 10.8. IDLE moves nothing, so the leg fades towards its rest at 0.
    EXPECT_NEAR(leg.LocalAngles().x, 0.5f * (-30 + 60 * 0.86f), 0.01f);
    app.RunFor(0.1);
    EXPECT_NEAR(leg.LocalAngles().x, 0, 0.01f);
}

TEST_F(Animators, CarryTheirObjectAlong) {
    animator.SetInt("Walk", 1);
    robot.SetAngles({0, 90, 0});
    animator.SetFloat("WalkSpeed", 1.5f);
    animator.Play("Walk");
    app.RunFor(2);
    // The root velocity follows the turned robot, so z becomes x: 2 a second * 1.5 * 2 s = 6.
    EXPECT_NEAR(robot.Position().x, 6, 0.001f);
    animator.applyRootMotion = false;
    app.RunFor(1);
    EXPECT_NEAR(robot.Position().x, 6, 0.001f);
    EXPECT_NEAR(robot.Position().z, 0, 0.001f);
}

TEST_F(Animators, WalkADynamicBodyUntilAWallStopsIt) {
    MakeFloor();
    robot.SetPosition({0, 1.05f, 0});
    robot.Add<CapsuleCollider>();
    auto& body = robot.Add<RigidBody>();
    // Keeps the capsule from tipping over when it is pushed along.
    body.isRotationFrozen = true;
    SceneObject& wall = app.Create("wall");
    wall.SetPosition({0, 0, 6});
    wall.Add<BoxCollider>().SetSize({10, 10, 1});
    // Lets the body drop the last 0.05 and settle before it walks.
    app.RunFor(0.5);

    animator.SetInt("Walk", 1);
    app.RunFor(2);
    EXPECT_NEAR(robot.Position().z, 4, 0.1f);
    EXPECT_NEAR(body.Velocity().z, 2, 0.1f); // others see it walk
    app.RunFor(2);
    // The wall is 1 thick around z = 6, so its face is at 5.5 and the middle of the capsule stops
    // 0.5 before it. Unhindered, the robot would be at 8.
    EXPECT_NEAR(robot.Position().z, 5, 0.05f);
    EXPECT_NEAR(robot.Position().y, 1, 0.05f);

    robot.SetPosition({0, 1, 0});
    app.RunFor(0.5);
    animator.SetInt("Walk", 0);
    app.RunFor(0.2); // fades
    app.Frame();
    app.Frame();
    EXPECT_NEAR(body.Velocity().z, 0, 0.01f); // once: afterwards it can be pushed
    body.SetVelocity({3, 0, 0});
    app.Frame();
    // An animator that set the velocity to 0 in each frame would have wiped out this push.
    EXPECT_GT(body.Velocity().x, 1);
    EXPECT_TRUE(body.hasFriction);

    animator.SetInt("Walk", 1);
    app.RunFor(0.5);
    EXPECT_FALSE(body.hasFriction);
    // Taking the graph away in the middle of a walk must also stop the body and give it its
    // friction back.
    animator.graph = nullptr;
    app.RunFor(0.1);
    EXPECT_TRUE(body.hasFriction);
    EXPECT_NEAR(body.Velocity().z, 0, 0.01f);
}

TEST_F(Animators, AreWrittenInContent) {
    // The curve holds 1, which differs from the listener's own height of 5, so a height of 1 shows
    // that the track has set it.
    Write("robots/Walk", R"json({ "Clip": {
        "length": 2, "loop": true, "rootVelocity": [0, 0, 4],
        "events": [{ "time": 0.2, "call": "OnStep", "with": 5 }],
        "tracks": [{ "sets": "Listener.height", "curve": [[0, 1], [2, 1]] }, { "object": "Foot", "sets": "at.y", "curve": [[0, 3]] }],
    } })json");
    // Clips and graphs are named without their folder here, and are found beside the file that
    // names them.
    Write("robots/Steps", R"json({ "AnimatorGraph": {
        "parameters": { "Go": "Bool" },
        "states": { "Stand": {}, "Walk": { "clip": "Walk" } },
        "transitions": [{ "from": "Stand", "to": "Walk", "when": [{ "parameter": "Go" }], "fade": 0.1 }],
    } })json");
    // Foot lies two levels down, but the track names it without the path through Leg.
    Write("robots/Robot", R"json({ "Animator": "Steps", "Listener": {}, "/Leg/Foot": {} })json");
    SceneObject& made = Content::Instantiate(Content::Load<SceneObject>("robots/Robot"));
    ASSERT_EQ(content.Errors(), std::vector<std::string>{});
    made.Get<Animator>()->SetBool("Go", true);
    app.RunFor(0.5);
    // The clip is 2 s long, so half a second passes its event just once.
    EXPECT_EQ(made.Get<Listener>()->heard, "5");
    EXPECT_EQ(made.Get<Listener>()->height, 1);
    EXPECT_EQ(made.Child("Leg/Foot")->LocalPosition().y, 3);

    // The statue has neither a Listener nor a Foot, and loading it is enough to log all three
    // faults; it is never instantiated.
    Write("robots/Statue", R"json({ "Animator": "Steps" })json");
    Content::Load<SceneObject>("robots/Statue");
    for (const char* fault : {"no component answers the clip event \"OnStep\"", "there is no \"Foot\" for a track",
                              "there is no number \"Listener.height\" on \"Statue\" for a track"}) {
        EXPECT_TRUE(app.log.Has(fault)) << fault;
    }
}

} // namespace
