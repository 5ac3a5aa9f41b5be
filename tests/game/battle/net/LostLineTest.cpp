// What runs for a player when his line breaks must end with it, or go on as if nothing had been.
#include "../stats/ScoresFixture.h"
#include "app/playtest/Kinds.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/flow/BattleController.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/BattleSettings.h"
#include "game/battle/ui/buttons/FireButtonZL.h"
#include "game/battle/ui/feedback/CameraCrack.h"
#include "game/battle/ui/modules/Module_BadInternetSign.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/scene/GOExtensions.h"
#include "game/input/BattleDataRoot.h"
#include "game/localization/Localizer.h"
#include "server/GameServer.h"

namespace {

using namespace engine;
using namespace game;
using Parameter = VehicleEffect::ParameterType;
using TableState = StatTable::TableState;

// Returns once the player is back in a battle. The reconnect message has to be seen before
// AwaitBattle, which could otherwise be satisfied by the battle he is just losing. The last half
// second lets the effects of the return settle before a test looks at them.
void ReturnAfterALostLine(playtest::Stage& stage, playtest::Player& player) {
    player.In(Rooms::Disconnect); // noticed at once, unlike a silent line
    const std::string text = player.In([] { return Localizer::GetText("NetworkReconnect"); });
    stage.Await("the reconnect", [&] { return player.Message() == text; });
    player.AwaitBattle();
    stage.RunFor(0.5);
}

class LostLineOf : public DuelFixture, public testing::WithParamInterface<std::string> {
protected:
    LostLineOf() : DuelFixture("", 1, GetParam()) {}

    /// What the battle screen shows of the own vehicle: each sprite with its colour.
    static std::set<std::string> Screen(Player& player) {
        // The sprites are turned into text inside the player's own game, so the set stays valid
        // when the return replaces the objects, and two looks can be compared as a whole.
        return player.In([] {
            std::set<std::string> shown;
            for (const Ui2dSprite* sprite : BattleGUI::Instance()->Object().GetAllBelow<Ui2dSprite>()) {
                const std::string path = GOExtensions::GetPath(sprite->Object());
                // Matches any part of the path, so a whole branch below such a name is left out.
                // These parts follow the other players and may differ between two looks although
                // nothing was left behind.
                const auto isOfOthers = [&](const char* part) { return path.find(part) != std::string::npos; };
                if (!sprite->IsRunning() ||
                    std::ranges::any_of(std::array{"Labels", "Minimap", "Radar", "KillFeed"}, isOfOthers))
                    continue;
                const Color& color = sprite->color;
                // One decimal tells a changed colour but hides the tail of a fade: 0.98 and 1 both
                // become 1.0.
                shown.insert(fmt::format("{} {} {:.1f} {:.1f} {:.1f} {:.1f}", path, sprite->SpriteName(), color.r,
                                         color.g, color.b, color.a));
            }
            return shown;
        });
    }
};

TEST_P(LostLineOf, AVehicleLeavesNothingToTheNextOne) {
    Player& master = Join({}, false);
    Player& player = Join({}, false);
    // The same two seconds pass after the return before the second look, so that both screens are
    // compared at a like age.
    stage.RunFor(2);
    // A copy, because the values are needed after the return, when the player has another vehicle.
    const TankData before = *Vehicle(player).data;
    const std::set<std::string> screen = Screen(player);
    player.In([&] {
        Dispatcher::Send(EventId::ChangeZoomState);
        BattleDataRoot::AutoWalk().SetActiveState(true);
        Vehicle(player).PrimaryFire();
        BattleSettings::SetActive(true);
        // Each factor differs from 1, so one that is carried over shows in the checks below: a
        // takenDamageRatio of 1 would read 0.5.
        for (const auto& [type, factor] : {std::pair{Parameter::Attack, 1.5f},
                                           std::pair{Parameter::RoF, 2.0f},
                                           {Parameter::Speed, 1.5f},
                                           {Parameter::TakenDamageRatio, 0.5f}}) {
            Vehicle(player).ApplyEffect(VehicleEffect(-1, type, VehicleEffect::ModifierType::Product, factor, 30, 0,
                                                      BonusType::Attack, IEIcon::Bonus_Attack, -1));
        }
    });
    stage.RunFor(0.3);
    // The other player must have seen the effect first, or the checks after the return would prove
    // nothing. Times 3 / 2 is the factor 1.5 in whole numbers: 101 gives 151.
    ASSERT_EQ(Seen(master, Id(player)).Attack(), before.attack * 3 / 2);

    ReturnAfterALostLine(stage, player);
    for (Player* viewer : {&master, &player}) {
        const TankData& now = *Seen(*viewer, Id(player)).data;
        EXPECT_EQ(now.attack, before.attack);
        EXPECT_FLOAT_EQ(now.rof, before.rof);
        EXPECT_FLOAT_EQ(now.speed, before.speed);
        EXPECT_FLOAT_EQ(now.takenDamageRatio, 1);
    }
    EXPECT_FALSE(player.In([] { return BattleDataRoot::AutoWalk().IsActive(); }));
    stage.RunFor(2);
    EXPECT_EQ(Screen(player), screen);
}

INSTANTIATE_TEST_SUITE_P(Kinds, LostLineOf, testing::ValuesIn([] {
                             std::vector<std::string> kinds = playtest::SIBLING_KINDS;
                             kinds.emplace_back(); // the robots
                             return kinds;
                         }()),
                         [](const auto& kind) {
                             std::string name = kind.param.empty() ? "robot" : kind.param;
                             // Test names may hold only letters, digits and underscores, and none
                             // may be empty, so hyphens go and the empty kind gets a word.
                             std::erase(name, '-');
                             return name;
                         });

class LostLine : public ScoresFixture {
protected:
    LostLine() : ScoresFixture(300, 8) {} // a return takes about 4 s

    void CutAnn() { ReturnAfterALostLine(stage, Ann()); }
    // Looks the vehicle up at each call, since a place kept from before a return would belong to
    // the former vehicle.
    Vector3 PlaceOfAnn() { return Vehicle(Ann()).Object().Position(); }
};

TEST_F(LostLine, ADeadPlayersReturnIsHisNextLifeWithWhatHeBoughtForIt) {
    Begin();
    const int attack = Vehicle(Ann()).Attack();
    Hit(Bob(), Ann(), DEADLY);
    AwaitTable(Ann(), TableState::AfterDeath);
    // Bought during the countdown for the life to come. The return takes the place of the respawn,
    // so the bonus has to be there as soon as she is back.
    Ann().Tap("btnBuyBonusAttack");
    CutAnn();
    EXPECT_EQ(Vehicle(Ann()).Attack(), attack * 3 / 2);

    // Marks this life. If the old countdown were still running, it would put a new vehicle in
    // place of this one, and the missing 100 of armour or the unchanged place would give it away.
    Hit(Bob(), Ann(), 100);
    const Vector3 place = PlaceOfAnn();
    stage.RunFor(8); // in which the countdown of that death would have ended
    EXPECT_LT(glm::distance(PlaceOfAnn(), place), 1);
    EXPECT_EQ(Vehicle(Ann()).Armor(), Vehicle(Ann()).MaxArmor() - 100);
}

TEST_F(LostLine, WhatAPlayerBoughtForALifeWithADeadLineGoesOnAfterHisReturn) {
    Begin();
    const int attack = Vehicle(Ann()).Attack();
    Hit(Bob(), Ann(), DEADLY);
    AwaitTable(Ann(), TableState::AfterDeath);
    Ann().Tap("btnBuyBonusAttack");
    Ann().CutLine(); // noticed after 10 s, when the countdown is over
    AwaitRespawn(Ann());
    // The bonus is timed from the respawn. Only the seconds up to the noticed loss are taken off
    // the 29, not those of the way back, so it has to stand still while she is away. If 6 s were
    // used, 23 more follow; 3 s later, at 32 s in battle, it must be over.
    const double start = stage.Seconds();
    stage.Await("the loss", [&] { return !Ann().IsInBattle(); });
    const double used = stage.Seconds() - start;
    Ann().AwaitBattle();
    stage.RunFor(29 - used);
    EXPECT_EQ(Vehicle(Ann()).Attack(), attack * 3 / 2);
    stage.RunFor(3);
    EXPECT_EQ(Vehicle(Ann()).Attack(), attack);

    // The purchase was for one life. A return after the next death must not bring it back.
    Hit(Bob(), Ann(), DEADLY);
    CutAnn();
    EXPECT_EQ(Vehicle(Ann()).Attack(), attack);
}

TEST_F(LostLine, ACountdownToTheHangarEndsWithIt) {
    Begin();
    Ann().Press(Key::Escape);
    Ann().Tap("btnExit");
    AwaitTable(Ann(), TableState::ExitWaiting);
    CutAnn();
    // Long enough for the former countdown to have taken her to the hangar, had it gone on. Escape
    // must then open the Quit table afresh instead of ExitWaiting.
    stage.RunFor(8);
    EXPECT_TRUE(Ann().IsInBattle());
    Ann().Press(Key::Escape);
    AwaitTable(Ann(), TableState::Quit, 1);
}

TEST_F(LostLine, TheScreenWarnsOfNothingThatIsOver) {
    Begin();
    // The pointers are used again after the return, so this test relies on the battle screen
    // keeping these objects while the vehicle is replaced.
    auto& sign = *Ann().Game().FindOne<Module_BadInternetSign>();
    const auto& crack = *Ann().Game().FindOne<CameraCrack>();
    const auto* fire =
        Ann().In([] { return dynamic_cast<FireButtonZL*>(BattleGUI::FireButton(GunShellInfo::ShellType::Usual)); });
    // Leaves three tenths of the armour: of 1000, 700 go and 300 stay, which is low enough for the
    // crack to show.
    Hit(Bob(), Ann(), Vehicle(Ann()).MaxArmor() * 7 / 10);
    ASSERT_TRUE(crack.IsPlaying());
    Ann().In([] {
        Dispatcher::Send(EventId::HighPingAlarm, EventInfo_B(true)); // as when every other answer is late
        BattleController::MyVehicle()->PrimaryFire();
    });
    ASSERT_TRUE(sign.IsActive());
    ASSERT_TRUE(fire->IsReloading);

    CutAnn();
    EXPECT_FALSE(sign.IsActive());
    EXPECT_FALSE(fire->IsReloading);
    EXPECT_EQ(fire->sprIcon->color, fire->sprIconNormalColor);
    EXPECT_TRUE(crack.IsPlaying()) << "the vehicle is as badly damaged as before";

    Hit(Bob(), Ann(), DEADLY);
    stage.RunFor(0.5);
    CutAnn();
    EXPECT_FALSE(crack.IsPlaying()) << "the next life begins with a whole one";
}

/// A slow device, whose robot is ready after its copies.
TEST_F(LostLine, ABadlyDamagedRobotBurnsAsBeforeForEverybody) {
    Begin();
    // Id and vehicle are looked up at each call, since the robot that burns after the return is
    // not the one that was hit. The viewer matters too, as each game has its own copy of her
    // vehicle and its flames.
    const auto burns = [&](Player& viewer) {
        const auto all = Seen(viewer, Id(Ann())).Object().GetAllBelow<ParticleSystem>();
        return std::ranges::any_of(all, [](auto* one) { return one->Object().name == "Flames" && one->IsPlaying(); });
    };
    Hit(Bob(), Ann(), Vehicle(Ann()).MaxArmor() * 9 / 10);
    ASSERT_TRUE(burns(Ann()) && burns(Bob()));
    // Freezes her game on every other frame, so it gets half the frames of the rest and falls
    // behind them.
    stage.afterFrame = [&] { Ann().isFrozen = !Ann().isFrozen; };
    CutAnn();
    EXPECT_TRUE(burns(Ann()));
    EXPECT_TRUE(burns(Bob()));
}

class WhatAnnDid : public ScoresFixture {
protected:
    WhatAnnDid() : ScoresFixture(25, 1) {
        // The table is edited before the restart and the battle begins after it, so the players
        // are given this task list. It holds a single task, which is why WalkedForTask may read
        // index 0 without a search.
        stage.serverOptions.EditTable()["DailyTasks"] =
            ReadJson(R"({"groups": [[{"action": "Move", "amount": 1000}]]})").value;
        stage.RestartServer();
        Begin();
    }

    /// Each kills the other once, and she walks.
    void Fight() {
        Hit(Ann(), Bob(), DEADLY);
        Hit(Bob(), Ann(), DEADLY);
        // She was the last to be killed, so she can walk only in her next life. The kills counted
        // before must survive into it.
        AwaitRespawn(Ann());
        Hold(Ann(), "W", 1);
    }
    static void Leave(Player& player) {
        player.Press(Key::Escape);
        player.Tap("btnExit");
        player.AwaitHangar();
    }
    int ForLife(const char* figure) {
        return Ann().In([&] { return BattleStatisticsManager::OverallStat(figure); });
    }
    int WalkedForTask() { return Ann().StoredProfile()["DailyTasks"]["tasks"][0]["progress"].AsInt(); }
};

TEST_F(WhatAnnDid, CountsOnceForLifeHoweverHerLineBreaks) {
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"she comes back",
         [&] {
             ReturnAfterALostLine(stage, Ann());
             Leave(Ann());
             Leave(Bob());
         }},
        {"in the last seconds",
         [&] {
             // With 8 s left and a silent line noticed after about 10, the battle ends before her
             // game knows of the loss.
             stage.Await("them", [&] { return Ann().In(BattleController::TimeRemaining) == 8; });
             Ann().CutLine(); // noticed while she takes her leave
             for (Player* player : {&Bob(), &Ann()}) {
                 AwaitTable(*player, TableState::BattleEnd);
                 player->Tap("btnEnd");
             }
         }},
        {"alone",
         [&] {
             // She presses nothing here: once the loss is noticed, her game has to find the way to
             // the hangar by itself.
             Leave(Bob());
             Ann().CutLine();
         }},
    };
    int battles = 0, walked = 0;
    for (const auto& [way, end] : ways) {
        SCOPED_TRACE(way);
        // The constructor has already begun the first battle, so only the later ones are started
        // here. After the increment, battles is the number of battles including this one.
        if (battles++ > 0) {
            for (Player* player : {&Ann(), &Bob()}) player->GoToMainMenu();
            StartTogether({&Ann(), &Bob()});
            for (Player* player : {&Ann(), &Bob()}) player->AwaitBattle();
            stage.RunFor(1);
        }
        Fight();
        end();
        Ann().AwaitHangar();
        stage.RunFor(1);
        // Fight gives her one kill and one death, so each lifetime figure equals the number of
        // battles. A battle counted twice would read 2 after the first way, a lost one 0.
        EXPECT_EQ(ForLife("TotalFrags"), battles);
        EXPECT_EQ(ForLife("TotalDeaths"), battles);
        // Puts the new total into walked and compares it with the former one: from 0 to 12 it
        // checks 12 > 0 and keeps 12, which the task's progress must then match exactly.
        EXPECT_GT(ForLife("TotalMileage"), std::exchange(walked, ForLife("TotalMileage")));
        EXPECT_EQ(WalkedForTask(), walked);
    }
}

TEST_F(WhatAnnDid, CountsForHerDailyTaskWhenSheCannotComeBack) {
    Fight();
    Ann().CutLine(true);
    stage.Await("the loss", [&] { return !Ann().IsInBattle(); });
    // There is no way back this time, so she leaves by hand. What she walked before the loss must
    // still reach the stored profile.
    stage.RunFor(4);
    Ann().Press(Key::Escape);
    Ann().AwaitHangar();
    EXPECT_GT(WalkedForTask(), 0);
}

/// The server has burnt his last fuel, and his game gives up: it has not heard of it, or his line breaks before, or
/// while his robot is made.
TEST_F(LostLine, WhoNeverCameIntoHisBattleHasItsFuelForAnother) {
    using enum server::StagedFault::Kind;
    // CutJson spoils the server's answer, Late holds it back for a second, and None lets it
    // through, so that the line breaks while the robot is made.
    for (const auto fault : {CutJson, Late, None}) {
        SCOPED_TRACE(NameOf(fault));
        Player& player = AddInHangar({.profile = {{"Fuel", 1}, {"LastVisit", ToClock(stage.UnixTime())}}});
        // Fuel is read as a fraction, so a threshold is used instead of equality: 1 counts as
        // fuel, a small remainder does not.
        const auto hasFuel = [&] { return player.StoredProfile()["Fuel"].AsDouble() > 0.5; };
        stage.Server().Misbehave({.kind = fault, .path = "/battle/start", .seconds = 1});
        player.ChooseBattle("scnb_zgm_factory");
        // The faults are lifted only after the server has taken the fuel; before that there would
        // be nothing to give back.
        stage.Await("the start", [&] { return !hasFuel(); });
        stage.Server().Misbehave({});
        if (fault == None) {
            stage.Await("the server's word", [&] { return player.In(GameManager::BattleOptionsReceived); });
            stage.RunFor(0.1);
            ASSERT_FALSE(player.In(GameManager::HasVehicleAppeared));
        }
        player.line->isDown = true; // or he would come into another room
        // A spoiled answer makes the game give up by itself. In the other two cases the connection
        // has to be broken for it.
        if (fault != CutJson) player.In(Rooms::Disconnect);
        stage.Await("the message", [&] { return !player.Message().empty(); });
        player.line->isDown = false;
        player.Tap("btnOk");
        player.AwaitHangar();
        stage.RunFor(2);
        EXPECT_TRUE(hasFuel());

        // The returned fuel must be good for a battle, and must be gone after it: given back
        // twice, it would still be there.
        player.GoToMainMenu();
        player.ChooseBattle("scnb_zgm_factory");
        player.AwaitBattle();
        EXPECT_FALSE(hasFuel());
        ExcuseErrors(fault == CutJson ? "JSON parse error" : "can't be reached");
    }
}

/// The room has not missed his former robot yet: until then each try is a new start for the server.
TEST_F(LostLine, WhoComesBackSoonAfterClosingHisGamePaysForOneBattle) {
    Join();
    Player& player = Join();
    const auto fuel = [&] { return Nearest(player.StoredProfile()["Fuel"].AsDouble()); };
    stage.RunFor(21); // with a report, the battle counts
    player.Restart();
    player.AwaitHangar();
    player.GoToMainMenu();
    // Read just before the start, so that only the new battle's cost lies between the two
    // readings, however many tries it takes to get in.
    const int before = fuel();
    player.ChooseBattle("scnb_zgm_factory");
    player.AwaitBattle();
    EXPECT_EQ(fuel(), before - 1);
}

} // namespace
