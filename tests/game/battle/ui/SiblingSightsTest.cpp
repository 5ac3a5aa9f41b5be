/*
 * Joins a single player with a vehicle of a chosen kind and tests the sight or zoom which that
 * vehicle brings. A sight is driven in two ways: by direct calls that give it a world point and a
 * distance, and by events like those of a battle. Some effects show at once after a call, others
 * only after the stage has run a frame or more, so the place of each check matters. Sideways
 * places are measured in interface units from the middle of the screen, both for the targets that
 * are set and for the marks that are read.
 */
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/DuelFixture.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/sights/siblings/FlightGunSights.h"
#include "game/battle/ui/sights/siblings/GunSightZEL.h"
#include "game/battle/ui/sights/siblings/Module_GunSightZL.h"
#include "game/battle/ui/sights/siblings/Module_GunSightZR.h"
#include "game/battle/ui/sights/siblings/ScaledGunSights.h"
#include "game/battle/ui/sights/siblings/ZoomScreen.h"

namespace {

using namespace engine;
using namespace game;

/// A player with keys, in whose game the test goes on.
template <class Sight>
class SightFixture : public DuelFixture {
protected:
    // The kind has to name a vehicle whose game holds a Sight, because the members below look it
    // up while the fixture is being built.
    explicit SightFixture(std::string kind) : DuelFixture("", 1, std::move(kind)) {}

    /// The point of the world that is seen so many interface units to the right of the screen's middle.
    static Vector3 SeenAt(float x) {
        // The interface and the world have separate cameras but share the same viewport, so a
        // place goes from interface units to a fraction of the screen and from there to a point 50
        // deep in the world. For x = 0 that is the point straight ahead of the main camera.
        const Camera& screen = *BattleGUI::Instance()->GuiCamera();
        const Vector3 seen = screen.WorldToViewport(screen.Object().Position() + Vector3(x, 0, 0));
        return Camera::Main()->ViewportToWorld({seen.x, seen.y, 50});
    }
    static float OffCenter(const SceneObject& mark) {
        return mark.Position().x - BattleGUI::Instance()->GuiCamera()->Object().Position().x;
    }
    // A shooter of 0 means the player himself. Passing another id plays a stranger, whose aim the
    // sight should ignore.
    void TellAim(bool isAimed, int shooter = 0) {
        Dispatcher::Send(EventId::TargetAimed, EventInfo_IIB(shooter != 0 ? shooter : Id(player), 77, isAimed));
    }

    // The order of these members counts: the player has to join before his game can be entered,
    // and the sight is looked for in that game.
    Player& player = Join({.isAtDesk = true});
    App::Scope scope{player.Game()};
    Sight& sight = *Ref(player.Game().template FindOne<Sight>());
};

struct SightZLTest : SightFixture<Module_GunSightZL> {
    SightZLTest() : SightFixture("tank-zl") {}
};

TEST_F(SightZLTest, GlidesToANearTargetJumpsToAFarOneAndGoesWithTheTank) {
    const SceneObject& mark = *sight.gunsightWrapper;
    EXPECT_TRUE(mark.IsActive());
    // From the middle, 400 units are too far to glide, so the mark is there at once. The next
    // target is 100 away from it, and a single call moves the mark 10 of these, to 390.
    sight.ShowTargetGunSight(SeenAt(400), 50);
    EXPECT_NEAR(OffCenter(mark), 400, 0.5);
    sight.ShowTargetGunSight(SeenAt(300), 50);
    EXPECT_NEAR(OffCenter(mark), 390, 0.5);
    // No target is shown during this time, so the mark leaves the last one and returns to the
    // gun's own direction.
    stage.RunFor(1.5);
    EXPECT_NEAR(OffCenter(mark), 0, 5); // back where the gun looks

    Hit(player, player, DEADLY);
    EXPECT_FALSE(mark.IsActive());
    AwaitRespawn(player);
    EXPECT_TRUE(mark.IsActive());
}

struct SightZRTest : SightFixture<Module_GunSightZR> {
    SightZRTest() : SightFixture("tank-zr") {}
};

TEST_F(SightZRTest, ShowsReloadAimAndLock) {
    const auto width = [&] { return sight.rightBrace->Object().LocalPosition().x; };
    // The width at rest is taken before the shot and serves as the measure for both later checks.
    const float closed = width();
    // A short press fires. The braces spring apart by additiveX and close again while the gun
    // reloads, which is over after four seconds.
    Hold(player, "Space", 0.1);
    EXPECT_NEAR(width(), closed + sight.additiveX, 2);
    stage.RunFor(4);
    EXPECT_NEAR(width(), closed, 0.5);
    EXPECT_EQ(sight.leftBrace->Object().LocalPosition().x, -width());

    // The event tells that somebody else aims, so the crosshair keeps its plain look.
    TellAim(true, 77);
    EXPECT_EQ(sight.sprCrosshair->SpriteName(), "gunsight_crosshair_static");
    TellAim(true);
    EXPECT_EQ(sight.sprCrosshair->SpriteName(), "gunsight_crosshair_target");

    // The event names the locked target, here the player's own tank because it is at hand. The
    // frame around it gets its size when the next frame runs.
    Dispatcher::Send(EventId::TargetLockChanged, EventInfo_IB(Id(player), true));
    stage.Frame();
    EXPECT_TRUE(sight.targetLockGunsight->Object().IsActive());
    EXPECT_GT(sight.targetLockGunsight->dimensions.x, 150); // the own tank is near
    // The lock passes to 77, and the frame around the tank goes off at once, without waiting for a
    // frame.
    Dispatcher::Send(EventId::TargetLockChanged, EventInfo_IB(77, true));
    EXPECT_FALSE(sight.targetLockGunsight->Object().IsActive());
}

struct SightZPTest : SightFixture<Module_GunSightZP> {
    SightZPTest() : SightFixture("tank-zp") {}
};

TEST_F(SightZPTest, ShrinksWithTheDistanceButNotInTheZoom) {
    const Ui2dSprite& mark = *sight.targetGunSight;
    EXPECT_FALSE(mark.Object().IsActive());
    // The expected scales fit 50 / distance, kept between 1.6 and 2: 27.5 gives 1.818, 500 would
    // give 0.1 and is raised to 1.6, and 25 or less gives the upper limit.
    for (const auto& [distance, scale] : {std::pair(0.f, 2.f), {25.f, 2.f}, {27.5f, 1.818f}, {500.f, 1.6f}}) {
        sight.ShowTargetGunSight(SeenAt(100), distance);
        EXPECT_NEAR(mark.scale.x, scale, 0.001) << distance;
        EXPECT_NEAR(OffCenter(mark.Object()), 10, 0.5); // always from the middle
    }
    // At this distance the scale was 1.6 before; in the zoom it is 2 whatever the distance.
    Dispatcher::Send(EventId::ZoomStateChanged, EventInfo_B(true));
    sight.ShowTargetGunSight(SeenAt(100), 500);
    EXPECT_EQ(mark.scale.x, 2);
    EXPECT_EQ(mark.SpriteName(), "gunsight_zoomed");
}

struct SightZKTest : SightFixture<Module_GunSightZK> {
    SightZKTest() : SightFixture("tank") {}
};

TEST_F(SightZKTest, GlidesFromItsOwnPlaceShrinksInTheZoomTooAndGoesWithTheTank) {
    const Ui2dSprite& mark = *sight.gunsightWrapper;
    Dispatcher::Send(EventId::ZoomStateChanged, EventInfo_B(true));
    // The first call jumps to 400 and the second glides 10 units from there. A sight that started
    // from the middle on each call would not reach 390.
    sight.ShowTargetGunSight(SeenAt(400), 500);
    sight.ShowTargetGunSight(SeenAt(300), 500);
    EXPECT_TRUE(mark.Object().IsActive());
    EXPECT_NEAR(OffCenter(mark.Object()), 390, 0.5);
    EXPECT_FLOAT_EQ(mark.scale.x, 1.6f);

    TellAim(false);
    EXPECT_FALSE(mark.Object().IsActive()) << "the target has gone";
    // Shown again first, so that there is a mark for the death to hide.
    sight.ShowTargetGunSight(SeenAt(300), 500);
    Hit(player, player, DEADLY);
    EXPECT_FALSE(mark.Object().IsActive());
}

struct SightZNTest : SightFixture<Module_GunSightZN> {
    SightZNTest() : SightFixture("helicopter") {}
};

TEST_F(SightZNTest, TurnsItsRingsOnATargetAndLightsUpForAMissile) {
    // The parts of this sight are separate components on one object, so the same events reach each
    // of them.
    const auto& frame = *sight.Object().Get<GunSightZEL>();
    const SceneObject& nose = sight.Object().Get<StaticGunSightZEL>()->sprStaticGunSight->Object();
    EXPECT_TRUE(nose.IsActive());
    // The rings on the target and the fixed mark of the nose exclude each other: aiming shows the
    // one and hides the other.
    TellAim(true);
    EXPECT_TRUE(sight.targetGunsight->IsActive());
    EXPECT_FALSE(nose.IsActive());
    // One frame's work is called directly, so the ring has turned exactly once, by 50 degrees a
    // second. A frame of 0.02 seconds would make that 1 degree.
    sight.OnFrame();
    EXPECT_NEAR(sight.innerSprite->Object().LocalAngles().z, 50 * Time::Delta(), 0.01);

    Dispatcher::Send(EventId::SACLOSLaunchRequired, EventInfo_B(true));
    EXPECT_EQ(frame.sprMissileAimed->color, frame.missileAimedActiveColor);
    // Losing the target is enough to put the missile light out, although no event has taken back
    // the launch request.
    TellAim(false);
    EXPECT_FALSE(sight.targetGunsight->IsActive());
    EXPECT_EQ(frame.sprMissileAimed->color, frame.missileAimedInactiveColor);
}

struct CarZoomTest : SightFixture<ZoomScreen> {
    CarZoomTest() : SightFixture("car") {}
};

TEST_F(CarZoomTest, NarrowsAndShadesTheViewUntilTheNextPress) {
    // The same key switches the zoom on and off. Half a second lets the view finish narrowing or
    // widening before it is compared.
    for (const bool isZoomed : {true, false}) {
        player.Press(Key::Z);
        stage.RunFor(0.5);
        EXPECT_EQ(sight.IsActive(), isZoomed);
        EXPECT_EQ(Camera::Main()->fieldOfView < 30, isZoomed);
    }
}

} // namespace
