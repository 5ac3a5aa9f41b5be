// What the screen tells of the other vehicles and of hits: labels, minimap, radar, kill feed, arcs, tint and crack.
#include "../stats/ScoresFixture.h"
#include "engine/content/Content.h"
#include "engine/render/Camera.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/battle/ui/feedback/AttackDirectionIndicatorMulti.h"
#include "game/battle/ui/feedback/CameraCrack.h"
#include "game/battle/ui/feedback/DamageEffectScreen.h"
#include "game/battle/ui/feedback/siblings/AttackDirectionIndicator.h"
#include "game/battle/ui/indicators/TankIndicator.h"
#include "game/battle/ui/indicators/TankIndicators.h"
#include "game/battle/ui/minimap/Minimap.h"
#include "game/battle/ui/minimap/MinimapTankIcon.h"
#include "game/battle/ui/minimap/siblings/EnemyPointers.h"
#include "game/battle/ui/minimap/siblings/RadarController.h"
#include "game/battle/ui/minimap/siblings/RadarPoint.h"
#include "game/core/events/Dispatcher.h"
#include "game/ui/indicators/ProgressBar.h"

namespace {

using namespace engine;
using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// Ann and Bob each play in a game of their own. A helper therefore reads a place in Ann's game as
// a plain world position and sets it in the other player's game, entering each only for the length
// of the call.
class FightDisplayTest : public ScoresFixture {
protected:
    /// Puts Bob where Ann's vehicle has him at this offset.
    void PlaceBob(const Vector3& offset) {
        // The place is worked out once and copied into the hook, so Bob is held at a fixed point
        // of the world and doesn't follow Ann if she moves later. The hook stays after this call
        // until another placement replaces it.
        const Vector3 place = Ann().In([&] { return BattleController::MyVehicle()->Object().PointToWorld(offset); });
        Bob().beforeFrame = [place] { BattleController::MyVehicle()->Object().SetPosition(place); };
        // The second gives the new position time to reach Ann's game, where the tests look at it.
        stage.RunFor(1);
    }
    /// Puts another's label where Ann's camera has it at this offset.
    void PlaceInView(Player& other, const Vector3& offset, double seconds = 1.5) {
        // Taken once as well: the label stays at this point of the world even if Ann's camera
        // turns afterwards.
        const Vector3 point = Ann().In([&] { return Camera::Main()->Object().PointToWorld(offset); });
        other.beforeFrame = [point] {
            // What has to land on the point is the place the label hangs at, not the vehicle's
            // origin, so the origin is shifted by the difference. With the origin at height 2, the
            // indicator point at 5 and a wanted height of 10, the origin goes to 7 and the
            // indicator point to 10.
            VehicleController& own = *BattleController::MyVehicle();
            own.Object().SetPosition(point + own.Object().Position() - own.IndicatorPointPosition());
        };
        stage.RunFor(seconds);
    }
    int MaxArmorOfAnn() {
        return Ann().In([] { return BattleController::MyVehicle()->MaxArmor(); });
    }
};

TEST_F(FightDisplayTest, ALabelShowsHealthAndThePlayersOwnHits) {
    Begin();
    // Two hits, so that the health can be checked against their sum of 200 while the popups still
    // show 120 and 80 one by one.
    Hit(Ann(), Bob(), 120);
    Hit(Ann(), Bob(), 80);
    const App::Scope scope(Ann().Game());
    const TankIndicator& label = *TankIndicators::GetIndicator(Id(Bob()));
    EXPECT_EQ(label.playerName->text, "Bob");
    EXPECT_FLOAT_EQ(label.progressBar->Percentage(), 1 - 200.0f / static_cast<float>(label.Vehicle->MaxArmor()));
    EXPECT_THAT(Read(Ann(), "Bob"), ElementsAre("Bob", "120", "80"));
    // The popups may overlap, so the later one has to be drawn above the earlier.
    EXPECT_GT(label.lblPopupDamage[1]->sortingOrder, label.lblPopupDamage[0]->sortingOrder);
    // The own vehicle has no label at all, so whoever asks for an indicator by id has to expect
    // none.
    EXPECT_FALSE(TankIndicators::GetIndicator(Id(Ann())));
    stage.RunFor(1.2);
    EXPECT_FALSE(label.lblPopupDamage[1]->Object().IsActive());
}

// Bob is 30 away from Ann's camera and Cid 40, so where their labels meet Bob's wins as the nearer
// one, unless a hit has just put Cid first.
TEST_F(FightDisplayTest, OfLabelsInOneLineOnlyOneIsSeenAndNoneFlickers) {
    Begin(false);
    Player& cid = Join({.profile = {{"NickName", "Cid"}}}, false);
    // Names come in the fixed order Bob, Cid, so the checks compare exact lists. The label is
    // asked inside Ann's game, because it is her camera that decides what is visible.
    const auto seen = [&] {
        Texts names;
        for (const int id : {Id(Bob()), Id(cid)}) {
            const Ui2dTextMesh& name = *Ann().In([&] { return TankIndicators::GetIndicator(id); })->playerName;
            if (Ann().In([&] { return name.IsVisible(); })) names.push_back(name.text);
        }
        return names;
    };
    PlaceInView(Bob(), {0, 0, 30});
    // Fifteen units to the side at depth 40 keep the two labels apart; one unit, further down,
    // makes them collide.
    PlaceInView(cid, {15, 0, 40});
    EXPECT_THAT(seen(), ElementsAre("Bob", "Cid"));
    PlaceInView(cid, {1, 0, 40});
    EXPECT_THAT(seen(), ElementsAre("Bob"));

    // The hit turns the order round for a while: Cid's label shows though he is farther away, and
    // Bob's gives way. After another 1.5 seconds the distance decides again.
    Hit(Ann(), cid, 10);
    EXPECT_THAT(seen(), ElementsAre("Cid")) << "she sees what her hits do";
    stage.RunFor(1.5);
    EXPECT_THAT(seen(), ElementsAre("Bob"));

    int framesWithCid = 0;
    // Counts the frames in which both names are seen. Bob's is visible while Cid is hidden behind
    // it, so two names mean that Cid's has come back.
    stage.afterFrame = [&] { framesWithCid += seen().size() == 2; };
    // Cid moves to 8 on steps 0, 2 and 4 and back to 1 on steps 1, 3 and 5, staying 0.2 seconds
    // each time. A hidden label must stay clear for longer than that before it returns; otherwise
    // it would blink with each step.
    for (int step = 0; step < 6; ++step) PlaceInView(cid, {step % 2 == 0 ? 8 : 1, 0, 40}, 0.2);
    EXPECT_EQ(framesWithCid, 0) << "he steps out only for moments";
    // Here he stays aside for the default 1.5 seconds, which is long enough. This also proves that
    // 8 units are enough to part the labels, so the zero above came from the delay.
    PlaceInView(cid, {8, 0, 40});
    EXPECT_GT(framesWithCid, 0);
    // The hook refers to local variables of this test and must not run after they are gone.
    stage.afterFrame = nullptr;
}

TEST_F(FightDisplayTest, TheKillerIsMarkedUntilTheRevenge) {
    Begin();
    // Asks Ann's game, since the mark is about who killed her and is kept on her label for Bob.
    const auto isMarked = [&] {
        return Ann().In([&] { return TankIndicators::GetIndicator(Id(Bob()))->IsOffenderForMain(); });
    };
    Hit(Bob(), Ann(), DEADLY);
    EXPECT_TRUE(isMarked());
    // Ann needs a vehicle again before she can take revenge.
    AwaitRespawn(Ann());
    Hit(Ann(), Bob(), DEADLY);
    EXPECT_FALSE(isMarked());
}

TEST_F(FightDisplayTest, TheMinimapFollowsAVehicleThroughDeathAndExit) {
    Begin();
    const int bob = Id(Bob());
    const App::Scope scope(Ann().Game());
    const Minimap& map = *Minimap::Instance();
    // The reference turns empty once the icon is destroyed, which the last check waits for. A
    // plain pointer couldn't tell a destroyed icon from a hidden one.
    const Ref<MinimapTankIcon> icon = map.GetItem(bob);
    EXPECT_TRUE(map.sprMap->Object().IsActive());
    EXPECT_EQ(map.GetItem(Id(Ann()))->image->SpriteName(), "minimap_me");
    EXPECT_EQ(icon->image->SpriteName(), "minimap_enemy");
    const MinimapTankIcon& own = *map.GetItem(Id(Ann()));
    // The view cone is compared along its own diagonal (1, -1) with the right side of the
    // vehicle's image, so both directions have to be taken to the world first.
    EXPECT_LT(Angle(own.radar->DirectionToWorld({1, -1, 0}), own.image->Object().Right()), 10) << "she looks ahead";
    // Map places count from the top right corner, which is (0, 0). The corner's parent lies one
    // full map width to the left and one height below, so divided by the map's dimensions its
    // place is (-1, -1).
    const SceneObject& corner = *Ann().Game().Find("MapCornerTR");
    EXPECT_EQ(map.PlaceOf(corner.Position()), Vector2(0));
    EXPECT_TRUE(NearlyEqual(map.PlaceOf(corner.Parent()->Position()) / map.sprMap->dimensions, Vector2(-1)));

    // Death only hides the icon, and the same one is shown again after the respawn. Leaving the
    // battle destroys it.
    Hit(Ann(), Bob(), DEADLY);
    EXPECT_FALSE(icon->Object().IsActive());
    AwaitRespawn(Bob());
    stage.RunFor(0.3);
    EXPECT_TRUE(icon->Object().IsActive());
    Bob().In([] { BattleController::ExitToHangar(true); });
    EXPECT_TRUE(stage.RunUntil([&] { return !icon; }));
}

TEST_F(FightDisplayTest, TheFeedListsKillsAndCommandsNewestFirstForTenSeconds) {
    Begin(false);
    // The kill comes about 2 seconds before the command, so each entry can be seen to expire at
    // its own time.
    Hit(Ann(), Bob(), DEADLY);
    stage.RunFor(2);
    Ann().In([&] { BattleChatCommands::Instance()->SendChatMessage(Id(Ann()), BattleChatCommands::Id::Thanks); });
    // Each entry gives two texts, a name and then the message or the victim, and the command
    // stands first because it is newer.
    EXPECT_THAT(Read(Ann(), "KillFeed"), ElementsAre("Ann", testing::StartsWith("Thank"), "Ann", "Bob"));
    // The kill is now about 10.5 seconds old and gone, while the command is 8.5 seconds old and
    // leaves its two texts. Two seconds later the command has passed ten seconds too.
    stage.RunFor(8.5);
    EXPECT_EQ(Read(Ann(), "KillFeed").size(), 2u);
    stage.RunFor(2);
    EXPECT_THAT(Read(Ann(), "KillFeed"), IsEmpty());
}

TEST_F(FightDisplayTest, AnArcPointsAtTheAttackerOnEverySide) {
    Begin();
    const auto& arc = *Ann().Game().FindOne<AttackDirectionIndicatorMultiManager>()->indicators[0];
    // The indicator is put together by hand, with one object serving both as the part that turns
    // and as the holder of the sprite.
    auto& single = Ann().In([&]() -> AttackDirectionIndicator& {
        auto& made = Ann().Game().Create("Single").Add<AttackDirectionIndicator>();
        made.wrapper = &made.Object();
        made.indicator = &made.Object().Add<Ui2dSprite>();
        return made;
    });
    // The sides are ahead, right, behind and left, written as the screen direction in which the
    // arc should point.
    for (const Vector2& side : {Vector2(0, 1), Vector2(1, 0), Vector2(0, -1), Vector2(-1, 0)}) {
        // The y of a side becomes the depth z: (1, 0) puts Bob at (30, 20, 0), to Ann's right and
        // above her.
        PlaceBob({side.x * 30, 20, side.y * 30});
        Hit(Bob(), Ann(), 5);
        EXPECT_TRUE(arc.sprIndicator->Object().IsActive());
        EXPECT_LT(Angle(Vector2(arc.wrapper->Up()), side), 15) << side.x << ' ' << side.y;
        // The product of two unit vectors stays above 0.7 up to about 45 degrees, so this check is
        // much looser than the 15 allowed for the other arc.
        EXPECT_GT(glm::dot(Vector2(single.wrapper->Up()), side), 0.7f) << "as the camera behind her sees him";
        // The number has to stay upright although the arc that carries it turns.
        EXPECT_LT(Angle(arc.damageLbls[0]->Object().Up(), UP), 0.1f);
    }
    // Both have run out by now, each in its own way: one switches its sprite's object off and can
    // be used again, the other fades its colour.
    stage.RunFor(1.5);
    EXPECT_TRUE(arc.CheckAvailability());
    EXPECT_LT(single.indicator->color.a, 0.1f);
    EXPECT_FALSE(arc.sprIndicator->Object().IsActive());
}

TEST_F(FightDisplayTest, TheArcShowsTheDamageOfThreeQuickHits) {
    Begin();
    for (const int damage : {5, 6, 7}) {
        const DamageMessage hit{.victimId = Id(Ann()), .damage = damage, .attackerId = Id(Bob())};
        // The message is sent directly, without a shot, so the three hits come just 0.1 seconds
        // apart.
        Bob().In([&] { hit.SendAtOnce(Seen(Bob(), hit.victimId)); });
        stage.RunFor(0.1);
    }
    EXPECT_THAT(Read(Ann(), "First"), UnorderedElementsAre("5", "6", "7"));
    // The numbers 5, 6 and 7 are then about 0.8, 0.7 and 0.6 seconds old, and only the youngest is
    // still shown. Each number thus runs out by itself and isn't kept alive by later hits.
    stage.RunFor(0.5);
    EXPECT_THAT(Read(Ann(), "First"), ElementsAre("7"));
}

TEST_F(FightDisplayTest, TheGlassIsCrackedBelowTwoFifthsOfTheHealth) {
    Begin();
    const CameraCrack& crack = *Ann().Game().FindOne<CameraCrack>();
    // Whole tenths of the full armour let the hits below be counted as steps of health; the
    // division rounds down, which shifts them only slightly.
    const int tenth = MaxArmorOfAnn() / 10;
    // Five tenths leave about half of the health, above the limit of two fifths. Two more leave
    // about three tenths, below it.
    Hit(Bob(), Ann(), 5 * tenth);
    EXPECT_FALSE(crack.IsPlaying());
    Hit(Bob(), Ann(), 2 * tenth);
    EXPECT_TRUE(crack.IsPlaying());

    Hit(Ann(), Ann(), -2 * tenth); // a repair
    // The repair had brought her back to about half, which starts the fade, and this hit takes her
    // down to three tenths before it ends. A fade that went on regardless would have stopped the
    // crack within the 1.2 seconds.
    Hit(Bob(), Ann(), 2 * tenth);
    stage.RunFor(1.2);
    EXPECT_TRUE(crack.IsPlaying()) << "a hit ends the fade";
    Hit(Ann(), Ann(), -2 * tenth);
    stage.RunFor(1);
    EXPECT_FALSE(crack.IsPlaying());

    // Death comes while the crack is off, and the new vehicle with its full health has to start
    // without one.
    Hit(Bob(), Ann(), DEADLY);
    AwaitRespawn(Ann());
    EXPECT_FALSE(crack.IsPlaying());
}

TEST_F(FightDisplayTest, EveryKindOfDamageScreenTintsForOwnHitsOnlyAndClears) {
    Begin();
    const App::Scope scope(Ann().Game());
    // The type is passed as an argument because a lambda's template parameter can be deduced but
    // not conveniently named in a call. The object stays off until its overlay is set, so that no
    // screen is active without one.
    const auto make = [&]<class Screen>(std::type_identity<Screen>) -> Screen& {
        SceneObject& object = Ann().Game().Create("Screen");
        object.SetActive(false);
        Screen& screen = object.Add<Screen>();
        screen.sprDamageEffectScreen = &Ann().Game().Create("Overlay").Add<Ui2dSlicedSprite>();
        object.SetActive(true);
        return screen;
    };
    auto& flash = make(std::type_identity<DamageEffectScreen>());
    // With both ends of the range equal, the colour of the flash doesn't depend on the strength of
    // the hit.
    flash.minEndColor = flash.maxEndColor = Colors::RED;
    flash.maxFadingOutSpeedRatio = 1;
    auto& sum = make(std::type_identity<DamageEffectScreenAlt>());
    sum.endColor = Colors::RED;
    sum.maxDamageToArmorRatio = 0.5f;
    sum.damageDecreasingSpeed = 100;
    // Two screens are made here and the third is the one Ann's game already has, so all three see
    // the same hits.
    const DamageEffectScreenBase* screens[] = {&flash, &sum, Ann().Game().FindOne<DamageEffectScreenAltFixed>()};
    // A screen may hide by switching its overlay off or by fading it to nothing, and either counts
    // as clear.
    const auto tinted = [&] {
        return std::ranges::count_if(screens, [](const auto* screen) {
            return screen->sprDamageEffectScreen->Object().IsActive() && screen->sprDamageEffectScreen->color.a > 0;
        });
    };

    // Ann deals this damage and doesn't suffer it, so nothing may tint.
    Hit(Ann(), Bob(), 100);
    EXPECT_EQ(tinted(), 0);
    Hit(Bob(), Ann(), 100);
    EXPECT_EQ(tinted(), 3);
    // Switched off and on again during its fade, the flash must still answer the next hit and then
    // clear like the others.
    flash.Object().SetActive(false); // in mid-fade
    flash.Object().SetActive(true);
    Hit(Bob(), Ann(), 100);
    EXPECT_EQ(tinted(), 3);
    stage.RunFor(2.5);
    EXPECT_EQ(tinted(), 0);
}

TEST_F(FightDisplayTest, RadarAndPointersShowAnEnemyFromTheOwnVehicle) {
    Join();
    const App::Scope scope(Ann().Game());
    // The radar is brought into Ann's game before the enemy joins, so it is already there when his
    // point has to be made.
    Content::Instantiate(Content::Load<SceneObject>("gathmor/battle/screen/Radar"));
    const int bob = Id(Join());
    stage.RunFor(0.5);
    const RadarPoint& point = *RadarController::Instance()->GetItem(bob);
    const EnemyPointer& pointer = *Ann().Game().FindOne<EnemyPointers>()->GetItem(bob);

    PlaceBob({0, 8, 50});
    // The radar shows what is ahead as up: 50 units in front become about 22 upwards, and the
    // height of 8 doesn't count.
    EXPECT_LT(glm::distance(point.Object().LocalPosition(), Vector3(0, 22, 0)), 1);
    EXPECT_EQ(point.mainPoint->color, Colors::RED);
    EXPECT_FALSE(pointer.Object().IsActive()) << "the camera sees him";

    // Without this the battle camera would move the field of view back to its own value during the
    // frames that follow. The assertion below makes sure that it stayed at 1.
    BattleCamera::Instance()->cameraZoomFOVChangeSpeed = 0;
    Camera::Main()->fieldOfView = 1;
    // Ten to the side at 50 ahead is about 11 degrees off the vehicle's nose, far outside a view
    // of one degree but inside the usual one. The pointer must judge by the usual view.
    PlaceBob({10, 8, 50});
    ASSERT_EQ(Camera::Main()->fieldOfView, 1);
    EXPECT_FALSE(pointer.Object().IsActive()) << "only the zoom hides him";

    PlaceBob({-210, 0, 0});
    EXPECT_FALSE(point.mainPoint->Object().IsActive()) << "beyond the edge";
    EXPECT_TRUE(pointer.Object().IsActive());
    // He is on the left, so the pointer sits at the left border of the interface, at about -320
    // from its middle.
    EXPECT_NEAR(pointer.Object().LocalPosition().x, -320, 5);

    // Sent twice for the same target, because a repeated shot must leave Bob the main one and not
    // switch him off again.
    for (int shot = 0; shot < 2; ++shot)
        Dispatcher::Send(EventId::SecondaryWeaponUsed, EventInfo_IIIV(Id(Ann()), 2, bob));
    EXPECT_TRUE(pointer.IsMain());
    EXPECT_EQ(point.mainPoint->scale.x, 1.5f);
}

} // namespace
