/*
 * Runs whole rooms with bots and checks how they fill up, make room for players, use their
 * equipment and live on when the master changes. Many tests follow one path: a master gets his
 * bots, an heir joins, something happens to a bot, the master leaves, is disconnected or falls
 * silent, and the heir's view is examined once he is master. How the master goes matters, since a
 * manual end frees his place while a lost line keeps it for him. Small fixtures change only the
 * bot options, often to a single bot, so that the first in the list is the one meant.
 */
#include "engine/rooms/Rooms.h"
#include "game/battle/bots/BotBattleFixture.h"
#include "game/battle/bots/BotRobotAndEquipment.h"
#include "game/battle/bots/BotSettings.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/data/catalogue/ConsumableInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/UserVehicle.h"
#include "game/data/profile/VehicleUpgrades.h"
#include "game/weapons/consumables/BattleConsumable.h"
#include "game/weapons/consumables/ShieldZGM.h"

using namespace engine;
using namespace game;

namespace {

using BotRoom = BotBattleFixture;

TEST_F(BotRoom, ALonePlayerMeetsTwoFullTeamsWithinSeconds) {
    Player& master = AddInBattle({.vehicle = 5});
    ASSERT_TRUE(stage.RunUntil([&] { return Bots(master).size() == 9; }, 5));
    stage.RunFor(0.5);
    master.In([&] {
        std::set<std::string> names;
        std::set<int> layers;
        int friends = 0;
        for (const auto& bot : Bots(master)) {
            names.insert(bot->data->playerName);
            layers.insert(bot->OwnLayer());
            friends += bot->IsMainsFriend() ? 1 : 0;
            EXPECT_EQ(bot->VehicleGroup(), BattleController::MyVehicle()->VehicleGroup());
            EXPECT_TRUE(BotDispatcher::IsPlayerBot(bot->PlayerId()));
            EXPECT_NE(bot->data->country, "xx"); // a name from the server
        }
        // Four friends and the player himself make five, against the other five bots.
        EXPECT_EQ(friends, 4);
        EXPECT_EQ(names.size(), 9u);
        // No two bots share a layer. This is what limits their number in a crowded room.
        EXPECT_EQ(layers.size(), 9u);
        EXPECT_EQ(Rooms::Room().properties[RoomKey::BOT_COUNT].AsInt(), 9);
    });
}

class BotRoomOfMode : public BotBattleFixture, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(TeamAndDeathmatch, BotRoomOfMode, testing::Bool());

TEST_P(BotRoomOfMode, ABotMakesRoomForAPlayerWhoSeesTheOthersAndOneComesBackWhenHeLeaves) {
    Player& master = AddMaster(9, GetParam());
    Player& guest = AddInBattle({}, "scnb_zgm_factory", GetParam());
    stage.RunFor(2);
    EXPECT_EQ(CountVehicles(master), 10u);
    EXPECT_EQ(BotIds(master).size(), 8u);
    // The guest must see the same eight as the master: ten places, less the two players.
    EXPECT_EQ(BotIds(guest), BotIds(master));
    for (const auto& copy : Bots(guest)) {
        const VehicleController* bot = master.In([&] { return BattleController::FindVehicle(copy->PlayerId()); });
        // A bot that is dead in either view has no position worth comparing.
        if (!bot->IsAvailable() || !copy->IsAvailable()) continue;
        EXPECT_LT(glm::distance(copy->Object().Position(), bot->Object().Position()), 5);
    }
    guest.In([&] {
        // The guest is not the master, so this must change nothing and log exactly one error,
        // which is excused here so that it does not fail the test.
        BotDispatcher::Instance()->RemoveBot(*BotIds(guest).begin());
        EXPECT_EQ(ExcuseErrors("Only master can add/remove bots"), 1u);
        BattleController::EndBattle(BattleController::EndBattleCause::Manually);
    });
    EXPECT_TRUE(stage.RunUntil([&] { return Bots(master).size() == 9; }, 5));
    EXPECT_EQ(CountVehicles(master), 10u);
}

TEST_P(BotRoomOfMode, ABotComesBackWhenThePlayerItMadeRoomForGivesUpWhileHeLoads) {
    Player& master = AddMaster(9, GetParam());
    Player& guest = AddInHangar();
    guest.ChooseBattle("scnb_zgm_factory", GetParam());
    // The place is freed as soon as he asks for the battle, long before he is in it. Killed at
    // this point, he never joins, and the room still has to notice that the place is empty again.
    stage.Await("the removal of a bot", [&] { return Bots(master).size() == 8; });
    guest.Kill();
    AwaitBots(master, 9);
}

TEST_F(BotRoom, BotsGoOnUnderTheNextMasterWhoAlsoBringsBackTheDead) {
    Player& master = AddMaster(9);
    Player& heir = AddInBattle();
    stage.RunFor(1);
    // Kept by id, because after the master has left the bot can only be found in the heir's game.
    const int deadId = Bots(master)[0]->PlayerId();
    master.In([&] { Hit(*Bots(master)[0], 0, 1'000'000); });
    stage.RunFor(1.5);
    master.In([] { BattleController::EndBattle(BattleController::EndBattleCause::Manually); });
    stage.Await("the new master", [&] { return heir.In(Rooms::IsMaster); });
    stage.RunFor(1);
    EXPECT_TRUE(heir.In([&] { return BattleController::FindVehicle(deadId)->IsAvailable(); }));

    std::vector<std::pair<Ref<VehicleController>, Vector3>> before;
    for (const auto& bot : Bots(heir)) before.emplace_back(bot, bot->Object().Position());
    // Each bot is struck off once it is more than 5 away from where it stood, so they need not all
    // have moved at the same moment. Bots that stand idle under the new master stay in the list
    // and fail the test.
    const auto haveAllMoved = [&] {
        std::erase_if(before,
                      [](const auto& was) { return glm::distance(was.first->Object().Position(), was.second) > 5; });
        return before.empty();
    };
    EXPECT_TRUE(stage.RunUntil(haveAllMoved, 15));
    EXPECT_EQ(Bots(heir).size(), 9u);
    EXPECT_NE(heir.In(BotDispatcher::EnemiesEpicenter), Vector3());
}

TEST_F(BotRoom, ANewBotIsAsStrongAsTheRobotOfAPlayerWhoBecameMasterLater) {
    VehicleUpgrades strong(1);
    for (const ModuleType module : {ModuleType::Armor, ModuleType::Reloader, ModuleType::Cannon}) {
        strong.SetModuleLevel(module, 10);
    }
    Player& master = AddMaster(9);
    Player& heir = AddInBattle({.vehicle = 1, .profile = {{"Tanks", Value::Table{{"1", strong.ToDictionary()}}}}});
    // Taken after the heir has joined, so it holds the eight that were left. The bot with an id
    // outside this set is the one created under the heir.
    const std::set<int> before = BotIds(master);
    master.In([] { BattleController::EndBattle(BattleController::EndBattleCause::Manually); });
    AwaitBots(heir, 9);
    const Vehicles bots = Bots(heir);
    const auto added = std::ranges::find_if(bots, [&](const auto& bot) { return !before.contains(bot->PlayerId()); });
    ASSERT_NE(added, bots.end());
    heir.In([&] {
        const double base = (*added)->VehicleInfo()->BaseParameter(VehicleInfo::VehicleParameter::Armor);
        // The heir's modules are far above the base. A bot modelled on the old master would stay
        // near the base armor and miss the factor of 1.3.
        EXPECT_GT((*added)->data->maxArmor, 1.3 * base);
    });
}

TEST_F(BotRoom, NoBotGoesForThePlaceThatIsKeptForALostMaster) {
    Player& master = AddMaster(9);
    Player& heir = AddInBattle();
    AwaitBots(heir, 8);
    const std::set<int> bots = BotIds(heir);
    // Disconnected without ending the battle, so his place stays reserved. The heir sees eight
    // bots and two places for players, and must not take the lost one's for a free place.
    master.In(Rooms::Disconnect);
    stage.Await("the new master", [&] { return heir.In(Rooms::IsMaster); });
    stage.Frame();
    EXPECT_EQ(BotIds(heir), bots);
}

TEST_F(BotRoom, WhoBecomesMasterWhileHeAsksForATeamGetsThePlaceOfABot) {
    Player& master = AddMaster(9);
    Player& heir = AddInHangar();
    // A frozen master cannot answer, so the heir's request for a team is still open when he
    // becomes master himself. He then has to settle it on his own, or AwaitBattle would never
    // return.
    master.isFrozen = true;
    stage.network.conditions.delay = 0.1;
    heir.ChooseBattle("scnb_zgm_factory");
    stage.Await("the room", [&] { return heir.In(Rooms::InRoom); });
    stage.network.conditions.delay = 0;
    master.In(Rooms::Disconnect);
    heir.AwaitBattle();
    EXPECT_TRUE(heir.In(Rooms::IsMaster));
}

TEST_F(BotRoom, TheLowestScoresOfTheLargerTeamGoFirstAndEachOnlyOnce) {
    Player& master = AddMaster(9);
    std::set<int> expected = BotIds(master);
    master.In([&] {
        // Five enemies against four friends: first an enemy goes, then one of team 0, then one of team 1.
        std::array<Vehicles, 2> teams;
        for (const auto& bot : Bots(master)) teams.at(static_cast<std::size_t>(bot->data->teamId)).push_back(bot);
        const std::size_t larger = teams[1].size() > teams[0].size() ? 1 : 0;
        // The larger team gives one, then team 0, then team 1. Starting from five and four, this
        // leaves three on each side whichever team was larger.
        for (const std::size_t team : {larger, std::size_t(0), std::size_t(1)}) {
            // Below any score a bot has at the start, so this one must be chosen. It is taken off
            // the list afterwards, or the same bot could be marked twice.
            teams[team].back()->Statistics()->score = -1;
            expected.erase(teams[team].back()->PlayerId());
            teams[team].pop_back();
        }
        BotDispatcher::Instance()->RemoveUnnecessaryBots(3);
    });
    stage.Frame();
    EXPECT_EQ(BotIds(master), expected);
}

TEST_F(BotRoom, AHitOnABotInTheFrameOfItsRemovalLeavesNoTrace) {
    Player& master = AddMaster(9);
    const Ref<VehicleController> bot = Bots(master)[0];
    // Copied now, since the bot is gone by the time the room is asked for this key.
    const std::string healthKey = bot->KeyForHealth;
    master.In([&] {
        const int armor = bot->Armor();
        // Built before the removal, like a shell already in flight. It is then delivered by both
        // ways, to the owner and at once.
        const DamageMessage hit{bot->PlayerId(), 100, BattleController::MyPlayerId()};
        BotDispatcher::Instance()->RemoveBot(bot->PlayerId());
        SendToOwnerOf(*bot, EventId::ShellHit, hit.ToPayload());
        hit.SendAtOnce(*bot);
        EXPECT_EQ(bot->Armor(), armor);
    });
    stage.RunFor(0.04);
    // A late hit that wrote the health again would leave a key in the room that belongs to no bot.
    EXPECT_TRUE(master.In([&] { return Rooms::Room().properties[healthKey].IsNone(); }));
}

class BotRoomOfShortLives : public BotBattleFixture {
protected:
    BotRoomOfShortLives() : BotBattleFixture(R"("botLifetime": 3, "maxBotCount": 1)") {}
};

TEST_F(BotRoomOfShortLives, ABotWhoseTimeIsUpLeavesAfterEightQuietSecondsWithoutATrace) {
    Player& master = AddMaster(1);
    const Ref<VehicleController> bot = Bots(master)[0];
    const std::string scoreKey = bot->KeyForScore;
    // The lifetime of 3 runs out during the quiet time. The hit at one second starts the eight
    // seconds anew, so the bot must still be there 7.9 seconds after it and be gone at 8.1.
    stage.RunFor(1);
    master.In([&] { Hit(*bot, 0, 1); });
    stage.RunFor(7.9);
    EXPECT_TRUE(bot);
    stage.RunFor(0.2);
    EXPECT_FALSE(bot);
    EXPECT_TRUE(master.In([&] { return Rooms::Room().properties[scoreKey].IsNone(); }));

    Player& guest = AddInBattle();
    stage.RunFor(1);
    EXPECT_EQ(BotIds(guest), BotIds(master)); // its successor, and no ghost
}

class BotRoomOfACrowd : public BotBattleFixture {
protected:
    // The text closes the section of the bots and opens another one. The two braces that the base
    // class appends then close that section and the whole object.
    BotRoomOfACrowd() : BotBattleFixture(R"("minBotCount": 11, "maxBotCount": 11}, "GameData": {"maxPlayers": 12)") {}
};

TEST_F(BotRoomOfACrowd, NoMoreBotsComeThanThereAreLayersForThem) {
    // Eleven are asked for, but only nine ever come. Five more seconds must not bring a tenth.
    Player& master = AddMaster(9);
    const std::set<int> bots = BotIds(master);
    stage.RunFor(5);
    EXPECT_EQ(BotIds(master), bots);
}

class RoomOfOneBot : public BotBattleFixture {
protected:
    RoomOfOneBot() : BotBattleFixture(R"("minBotCount": 1, "maxBotCount": 1)") {}
};

TEST_F(RoomOfOneBot, ItsTimedEffectEndsUnderTheNextMaster) {
    Player& master = AddMaster(1);
    Player& heir = AddInBattle();
    AwaitBots(heir, 1);
    // The heir's copy. It stays valid throughout, since the bot itself lives on and only its
    // master changes.
    const VehicleController& bot = *Bots(heir)[0];
    const int attack = bot.Attack();
    master.In([&] {
        // Applied in the old master's game: attack times 2 for 5 seconds. The heir must see it at
        // first, and also end it when he takes over in between.
        BattleController::FindVehicle(bot.PlayerId())
            ->ApplyEffect(VehicleEffect(-1, VehicleEffect::ParameterType::Attack, VehicleEffect::ModifierType::Product,
                                        2, 5, 0, BonusType::Attack, IEIcon::Bonus_Attack, -1));
    });
    stage.RunFor(0.3);
    EXPECT_EQ(bot.Attack(), 2 * attack);
    master.In(Rooms::Disconnect);
    // Together with the 0.3 seconds before, 6.3 have passed, more than the effect's 5.
    stage.RunFor(6);
    EXPECT_EQ(bot.Attack(), attack);
}

TEST_F(RoomOfOneBot, ItsHealthUnderTheNextMasterIsTheSameForAll) {
    Player& master = AddMaster(1, false);
    const int botId = Bots(master)[0]->PlayerId();
    // The bot dies before the two others join, so they meet it around its respawn and learn its
    // health in different ways.
    master.In([&] { Hit(*Bots(master)[0], 0, 1'000'000); });
    AddInBattle({}, "scnb_zgm_factory", false);
    AddInBattle({}, "scnb_zgm_factory", false);
    AwaitBots(master, 1);
    stage.RunFor(2);
    // From now on the master confirms no hit. What each shooter sees of his own hit is only his
    // own guess.
    master.isFrozen = true;
    const auto seen = [&](int player) {
        return stage[player].In([&] { return BattleController::FindVehicle(botId); });
    };
    for (const int shooter : {1, 2}) {
        stage[shooter].In([&] {
            const SceneObject& bot = seen(shooter)->Object();
            // Puts the shooter 15 in front of the bot and a little above it, turned half round so
            // that he faces it.
            BattleController::MyVehicle()->MakeRespawn(bot.Position() + bot.Forward() * 15.0f + UP,
                                                       bot.Rotation() * FromEuler(0, 180, 0), false);
        });
        // Fires until his own copy of the bot has lost armor.
        stage.Await("a hit", [&] {
            stage[shooter].In([] { BattleController::MyVehicle()->PrimaryFire(); });
            return seen(shooter)->Armor() < seen(shooter)->MaxArmor();
        });
        stage[shooter].In([] { BattleController::MyVehicle()->MakeRespawn(false); }); // out of the other's way
    }
    stage.Await("the new master", [&] { return stage[1].In(Rooms::IsMaster); });
    stage.RunFor(0.1);
    // Both guesses have to be withdrawn at the change, so that the two agree on full health. One
    // keeping his own hit would see less armor than the other.
    for (const int player : {1, 2}) EXPECT_EQ(seen(player)->Armor(), seen(player)->MaxArmor());
}

TEST_F(RoomOfOneBot, ItComesBackWhenItsMasterFallsSilentBeforeHeHasToldItsDeath) {
    Player& master = AddMaster(1);
    Player& heir = AddInBattle();
    AwaitBots(heir, 1);
    const VehicleController& copy = *Bots(heir)[0];
    master.In([&] { Hit(*Bots(master)[0], 0, 1'000'000); });
    // The heir already knows that the health is gone but has not been told of the death. The
    // master is frozen in exactly this gap.
    stage.Await("its health", [&] { return copy.Armor() <= 0; });
    master.isFrozen = true;
    // A frozen player still holds his place for a while, hence the long limit of 60 seconds.
    stage.Await(
        "the new master", [&] { return heir.In(Rooms::IsMaster); }, 60);
    stage.RunFor(0.5);
    // Nobody announces the death any more, so the new master has to conclude it from the health
    // and bring the bot back himself.
    EXPECT_TRUE(copy.IsAvailable());
    EXPECT_EQ(copy.Armor(), copy.MaxArmor());
}

TEST_F(RoomOfOneBot, ItsPointsStayWhenItsNextMasterIsOnlyJustJoining) {
    Player& master = AddMaster(1);
    const int botId = Bots(master)[0]->PlayerId();
    stage.RunFor(1);
    // The bot is named as the attacker and so gets one kill, the point that has to survive.
    master.In([&] { Hit(*BattleController::MyVehicle(), botId, 1'000'000); });
    stage.RunFor(0.5);
    Player& heir = AddInHangar();
    heir.ChooseBattle("scnb_zgm_factory");
    const auto copy = [&] { return heir.In([&] { return BattleController::FindVehicle(botId); }); };
    // The pointer itself is the condition: it is null until the heir's game has created the copy.
    stage.Await("the bot's copy", copy);
    // The premise of the test: the change of master must reach a copy that has no data yet.
    ASSERT_FALSE(copy()->IsInitialized());
    master.In(Rooms::Disconnect);
    heir.AwaitBattle();
    EXPECT_EQ(copy()->Statistics()->kills, 1);
}

class RoomOfOneEquippedBot : public BotBattleFixture {
protected:
    static constexpr int PATCH = 2, SHIELD = 6;

    // Each kind of bot gets both items with a chance of 1, so it does not matter which kind is
    // drawn for the only bot.
    RoomOfOneEquippedBot()
        : BotBattleFixture(R"("minBotCount": 1, "maxBotCount": 1,
              "targetBot": {"consumables": [{"id": 2, "chance": 1}, {"id": 6, "chance": 1}]},
              "fighterBot": {"consumables": [{"id": 2, "chance": 1}, {"id": 6, "chance": 1}]},
              "agressorBot": {"consumables": [{"id": 2, "chance": 1}, {"id": 6, "chance": 1}]})") {}

    static bool SeesShield(Player& player) {
        return player.In([&] { return Bots(player).at(0)->Object().GetBelow<ShieldZGM>() != nullptr; });
    }
};

TEST_F(RoomOfOneEquippedBot, ItsShieldEndsAlsoWhileTheMasterIsSilent) {
    Player& master = AddMaster(1);
    Player& heir = AddInBattle();
    AwaitBots(heir, 1);
    master.In([&] { Hit(*Bots(master)[0], 0, Bots(master)[0]->Armor() / 2); });
    // The use is tried again at each check, since a single try may come before the shield is
    // ready. The master uses it, but the wait is for the heir's view.
    stage.Await("the shield", [&] {
        master.In([&] { Bots(master)[0]->UseConsumable(SHIELD); });
        return SeesShield(heir);
    });
    // About two seconds of the shield are left when the master freezes, so its end falls into his
    // silence and nobody hears of it from him.
    stage.RunFor(heir.In([&] { return ConsumableInfo::GetInfo(SHIELD)->duration; }) - 2);
    master.isFrozen = true;
    stage.Await(
        "the new master", [&] { return heir.In(Rooms::IsMaster); }, 60);
    Player& joiner = AddInBattle();
    stage.RunFor(0.5);
    // A player who joins afterwards builds his picture from what the room still holds, so a shield
    // nobody had ended would show up here.
    EXPECT_FALSE(SeesShield(joiner));
}

TEST_F(RoomOfOneEquippedBot, ItsShieldAlsoProtectsItUnderAMasterWhoCameAfterIt) {
    Player& master = AddMaster(1);
    master.In([&] { Hit(*Bots(master)[0], 0, Bots(master)[0]->Armor() / 2); });
    stage.Await("the shield", [&] {
        master.In([&] { Bots(master)[0]->UseConsumable(SHIELD); });
        return SeesShield(master);
    });
    // He joins after the shield went up and knows it only from the state of the bot, not from the
    // moment of its use.
    Player& heir = AddInBattle();
    AwaitBots(heir, 1);
    stage.RunFor(0.5);
    master.In(Rooms::Disconnect);
    stage.Await("the new master", [&] { return heir.In(Rooms::IsMaster); });
    VehicleController& bot = *Bots(heir)[0];
    // Damage is dealt in the new master's game and the armor read straight after, without letting
    // the stage run. The shield halves it: 20 costs 10, and once it has ended the full 20.
    const auto lossBy = [&](int damage) {
        const int before = bot.Armor();
        heir.In([&] { Hit(bot, 0, damage); });
        return before - bot.Armor();
    };
    EXPECT_TRUE(SeesShield(heir));
    EXPECT_EQ(lossBy(20), 10);
    stage.Await("the shield's end", [&] { return !SeesShield(heir); });
    EXPECT_EQ(lossBy(20), 20);
}

TEST_F(RoomOfOneEquippedBot, ItHasUnderTheNextMasterWhatItHadLeft) {
    Player& master = AddMaster(1);
    Player& heir = AddInBattle();
    AwaitBots(heir, 1);
    master.In([&] { Hit(*Bots(master)[0], 0, Bots(master)[0]->Armor() / 2); });
    for (const int id : {SHIELD, PATCH}) { // whoever is patched up raises no shield
        stage.Await("its use", [&] {
            return master.In([&] {
                Bots(master)[0]->UseConsumable(id);
                // Tried until one piece of the item is left, so a refused use is repeated but a
                // successful one is not.
                return Bots(master)[0]->GetConsumable(id)->Amount() == 1;
            });
        });
    }
    stage.RunFor(0.2);
    master.In(Rooms::Disconnect);
    stage.Await("the new master", [&] { return heir.In(Rooms::IsMaster); });
    // A single frame after the change, so the state must have been known to the heir already and
    // not be gathered slowly.
    stage.Frame();
    const VehicleController& bot = *Bots(heir)[0];
    for (const int id : {PATCH, SHIELD}) {
        const BattleConsumable* consumable = bot.GetConsumable(id);
        ASSERT_TRUE(consumable);
        EXPECT_EQ(consumable->Amount(), 1);
        // The cool-down passes on as well, or each change of master would let the bot use its
        // items again at once.
        EXPECT_FALSE(heir.In([&] { return consumable->ReadyForUse(); }));
    }
    EXPECT_TRUE(SeesShield(heir));
    Player& joiner = AddInBattle();
    stage.RunFor(0.5);
    // The joiner arrives under the new master, who therefore has to pass the running shield on.
    EXPECT_TRUE(SeesShield(joiner));
    // After its full duration the shield must be gone for the heir, for the one who saw it
    // running, and for a third who comes later.
    stage.RunFor(heir.In([&] { return ConsumableInfo::GetInfo(SHIELD)->duration; }) + 1);
    Player& later = AddInBattle();
    stage.RunFor(0.5);
    for (Player* player : {&heir, &joiner, &later}) EXPECT_FALSE(SeesShield(*player));
}

class BotRoomThatFillsSlowly : public BotBattleFixture {
protected:
    BotRoomThatFillsSlowly()
        : BotBattleFixture(R"("minBotCount": 1, "maxBotCount": 3, "minBotEngageDelay": 2, "maxBotEngageDelay": 2)") {}
};

TEST_F(BotRoomThatFillsSlowly, FurtherBotsEnterOneByOneUpToTheMost) {
    Player& master = AddMaster(1);
    std::vector<double> entries;
    for (const std::size_t count : {2u, 3u}) {
        stage.Await("a further bot", [&] { return Bots(master).size() == count; });
        entries.push_back(stage.Seconds());
    }
    // Least and greatest delay are both 2, so two entries can never be closer together than that.
    EXPECT_GE(entries[1] - entries[0], 2);
    stage.RunFor(3.5); // the delay, and the next look after it
    EXPECT_EQ(Bots(master).size(), 3u);
}

TEST_F(BotRoom, EquipmentFollowsTheMastersStrengthAndTheShippedListsFitTogether) {
    Player& master = AddInBattle();
    master.In([&] {
        using enum VehicleInfo::VehicleParameter;
        const UserVehicle robot(1, nullptr, UsualWeaponTypes::None);
        // The tutorial's bot copies the robot unchanged, even at a strength of 100. For a fighter
        // the strength counts: 10 must give less armor than 61.
        EXPECT_EQ(BotEquipment::DrawParameters(robot, BotBehaviours::Tutorial, 100)[Armor], robot.Armor());
        EXPECT_LT(BotEquipment::DrawParameters(robot, BotBehaviours::Fighter, 10)[Armor],
                  BotEquipment::DrawParameters(robot, BotBehaviours::Fighter, 61)[Armor]);

        // Repair kit and patch exclude each other; nothing comes twice.
        for (int i = 0; i < 50; ++i) {
            // A multiset, so that an item drawn twice is counted twice.
            std::multiset<int> ids;
            for (const auto& drawn :
                 BotEquipment::GenerateBotConsumables({{1, 5}, {2, 5}, {3, 5}}, {{1, 9}, {2, 9}, {3, 9}})) {
                ids.insert(drawn.Id);
            }
            // Exactly one of the two, neither both nor none. Repeated 50 times, because each draw
            // is random.
            EXPECT_EQ(ids.count(1) + ids.count(2), 1u);
            EXPECT_LE(ids.count(3), 1u);
        }
        for (const auto& [behaviour, lists] : *GameData::botsBodyKitChanceData) {
            const auto cooldowns = BotSettings::Loaded().GetBotSettings(behaviour);
            // An item in the shipped lists needs a cool-down for the same kind of bot. An entry
            // with id 0 is exempt.
            for (const auto& entry : lists->Consumables) EXPECT_TRUE(entry.id == 0 || cooldowns->contains(entry.id));
        }
    });
}

} // namespace
