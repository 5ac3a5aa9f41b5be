/*
 * Plays small clips on one panel and checks the values they leave on it, the events they send and
 * the lines they log. The fixture gives the player two clips of one second, a single run and a
 * loop; each test starts them and moves the app's clock on.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/animation/AnimationFixture.h"

using namespace engine;

namespace {

class ClipPlayers : public AnimationFixture {
protected:
    // Runs after the member initializers below, so the player is already there to take clips.
    ClipPlayers() {
        player.Add("show", MakeClip(1, false, {{"at.x", "", Line(0, 100, 1)}}, {{0.5f, "OnStep", 1}}));
        player.Add("wave", MakeClip(1, true, {{"at.y", "", Line(10, 10, 1)}, {"scale", "", Line(2, 2, 1)}}));
    }

    SceneObject& panel = app.Create("panel");
    Listener& listener = panel.Add<Listener>();
    ClipPlayer& player = panel.Add<ClipPlayer>();
};

TEST_F(ClipPlayers, PlayForwardsAndBackwards) {
    player.Play("show");
    EXPECT_TRUE(player.IsPlaying());
    app.RunFor(0.5);
    EXPECT_NEAR(panel.LocalPosition().x, 50, 0.01f);
    app.RunFor(0.52);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(panel.LocalPosition().x, 100); // it stays

    ClipPlayer::Entry& show = player["show"];
    show.speed = -1;
    // Backwards the clip starts at its end: 0.4 s lead from 100 to 60, and 1.02 s in all reach 0.
    show.time = show.Length();
    player.Play("show");
    app.RunFor(0.4);
    EXPECT_NEAR(panel.LocalPosition().x, 60, 0.01f);
    app.RunFor(0.62);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(panel.LocalPosition().x, 0);
    EXPECT_EQ(listener.heard, "11");
}

TEST_F(ClipPlayers, FadeQueueAndStop) {
    player.Play("show");
    player.PlayQueued("wave");
    app.RunFor(0.9);
    EXPECT_FALSE(player.IsPlaying("wave"));
    app.RunFor(0.14);
    EXPECT_TRUE(player.IsPlaying("wave"));
    EXPECT_EQ(panel.LocalPosition(), Vector3(100, 10, 0));
    EXPECT_EQ(panel.LocalScale(), Vector3(2));

    player.CrossFade("show", 0.2f);
    app.RunFor(0.1);
    EXPECT_TRUE(player.IsPlaying("wave"));
    EXPECT_NEAR(panel.LocalPosition().y, 5, 0.01f); // half of it, for the rest as before all clips
    app.RunFor(0.12);
    EXPECT_FALSE(player.IsPlaying("wave"));
    player.Stop();
    EXPECT_FALSE(player.IsPlaying());

    player.Play("hide");
    player["hide"].speed = 3;
    // Both uses of the unknown name leave one line together, and the index still gives an entry to
    // write to.
    EXPECT_EQ(app.log.Count("panel: the clip player has no clip \"hide\""), 1);
    EXPECT_FALSE(player.IsPlaying());
}

} // namespace
