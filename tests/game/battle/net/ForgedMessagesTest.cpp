/*
 * Tests that a game does not believe everything it receives. In the battle tests one player, the
 * forger, sends messages from inside his own game that name another player, another role or
 * impossible amounts; the stage then runs briefly so that they arrive, and the log, vehicles and
 * profile of the others are checked. Some tests give the forger the role of master, where his rank
 * alone is no reason to refuse him. The remaining ones write odd values with the game's own
 * serializers and expect them to be unreadable or shortened.
 */
#include "engine/math/Rotations.h"
#include "engine/rooms/NetworkView.h"
#include "engine/value/Wire.h"
#include "game/battle/DuelFixture.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/flow/GoldRush.h"
#include "game/battle/matchmaking/MatchMaker.h"
#include "game/battle/net/BattleEvents.h"
#include "game/battle/net/PlayerDisconnectInfo.h"
#include "game/battle/net/PropertyKeys.h"
#include "game/battle/stats/BattleStatisticsManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/BotBehaviours.h"
#include "game/data/profile/ProfileInfo.h"

namespace {

using namespace engine;
using namespace game;

using ForgedMessagesTest = DuelFixture;

TEST_F(ForgedMessagesTest, NobodySpeaksForAnotherOrForTheMaster) {
    Player& master = Join();
    Player& forger = Join();
    Player& victim = Join();
    const int victimId = Id(victim);
    const int team = victim.In(GameManager::MatchedTeam);
    const TankData his = *Vehicle(victim).data;
    const TankData own = *Vehicle(forger).data;
    // A view id from the block that belongs to the victim, since a player's ids begin at his own
    // id times VIEWS_OF_ONE.
    const int hisView = victimId * VIEWS_OF_ONE + 50;
    const Vector3 at(0, 5, 0);
    const Quaternion turned(1, 0, 0, 0);
    const VehicleEffect rush(1, VehicleEffect::ParameterType::Speed, VehicleEffect::ModifierType::Product, 9e8f, 0, 0,
                             BonusType::Consumable, IEIcon::None, 1);

    // Goes to the others and not to the sender, so whatever changes in the victim's game came over
    // the network.
    const auto send = [](EventId id, const EventInfo& info) {
        Dispatcher::Send(id, info, Dispatcher::EventTargetType::ToOthers);
    };
    // The table is taken by value because the view id is added to it, under a key that depends on
    // the event. Rooms::Raise is called directly, so the forger may fill in any id.
    const auto raise = [](BattleEvent event, int view, Value::Table content) {
        content[BattleEvents::ViewIdKey(event)] = view;
        Rooms::Raise(static_cast<std::uint8_t>(event), content);
    };
    // Data and view id are passed separately, so that one of them can be false while the other is
    // genuine: the victim's data with an id of the forger's, and the reverse.
    const auto spawn = [&](const TankData& data, int view) {
        BattleController::Instance()->NetworkView()->Call("VehicleSpawn", CallTarget::Others, "01_ZGM_battle", at,
                                                          turned, view, data, 0, 1);
    };
    // The name must match the one in the log line for the refusal, which is why some occur twice.
    // The functions hold references to the locals above and run in the forger's game, so
    // AllocateViewId gives ids that are really his.
    const std::pair<const char*, std::function<void()>> forgeries[] = {
        {"TakeYourTeamId", [&] { send(EventId::TakeYourTeamId, EventInfo_I(1 - team)); }},
        {"ItemTaken",
         [&] { send(EventId::ItemTaken, EventInfo_III(static_cast<int>(BonusType::Gold), 50, victimId)); }},
        {"MasterDisconnectAnswer", [&] { send(EventId::MasterDisconnectAnswer, EventInfo_SimpleEvent()); }},
        {"NormalDisconnectNotice", [&] { send(EventId::NormalDisconnectNotice, EventInfo_I(victimId)); }},
        {"FirstRequestToMaster", [&] { send(EventId::FirstRequestToMaster, EventInfo_U({Value::Box(his)})); }},
        {"BattleChatCommand",
         [&] {
             send(EventId::BattleChatCommand, EventInfo_U({victimId, 1}));
         }},
        {"TankKilled", [&] { send(EventId::TankKilled, EventInfo_III(Id(master), victimId, 0)); }},
        {"VehicleExploded", [&] { send(EventId::VehicleExploded, EventInfo_I(victimId)); }},
        {"TankOutOfTime", [&] { send(EventId::TankOutOfTime, EventInfo_I(victimId)); }},
        {"TryingTakeItem", [&] { send(EventId::TryingTakeItem, EventInfo_II(FIRST_ROOM_VIEW, victimId)); }},
        {"ShellHit",
         [&] {
             send(EventId::ShellHit, DamageMessage{victimId, DEADLY, Id(master)}.ToPayload());
         }},
        {"TankEffectApply", [&] { send(EventId::TankEffectApply, EventInfo_IE(victimId, rush)); }},
        {"TankEffectRequest", [&] { send(EventId::TankEffectRequest, EventInfo_IE(victimId, rush)); }},
        {"BattleItemSpawn",
         [&] {
             // The id is the forger's own here, but the data starts with the victim's id. The last
             // entry of the list does it the other way round and takes its id from the victim's
             // block.
             raise(BattleEvent::BattleItemSpawn, Rooms::AllocateViewId(),
                   {{"templateName", "Drone_Guns"},
                    {"position", at},
                    {"rotation", turned},
                    {"data", Value::List{victimId, 101, Id(master), at}}});
         }},
        {"VehicleSpawn", [&] { spawn(his, Rooms::AllocateViewId()); }},
        {"VehicleSpawn", [&] { spawn(own, hisView); }},
        {"BotSpawn",
         [&] {
             // 500 and the 501 of the next forgery are fixed numbers, so that the end of the test
             // can look for these views.
             raise(BattleEvent::BotSpawn, 500,
                   {{"data", Value::List{"01_ZGM_bot", Value::Box(own), BotBehaviours::Target, 1e9, 1, at, turned}}});
         }},
        {"BonusSpawn",
         [&] {
             raise(BattleEvent::BonusSpawn, 501,
                   {{"data", Value::List{"Bonus_Gold", at, false, Value::Box(BonusInfo{.amount = 9})}}});
         }},
        {"BattleItemSpawn",
         [&] {
             raise(BattleEvent::BattleItemSpawn, hisView,
                   {{"templateName", "Landmine"}, {"position", at}, {"rotation", turned}});
         }},
    };
    for (const auto& [name, forge] : forgeries) {
        // Without clearing, the line from an earlier forgery of the same name could pass for this
        // one.
        victim.Game().log.lines.clear();
        forger.In(forge);
        stage.RunFor(0.2);
        EXPECT_TRUE(victim.Game().log.Has(fmt::format("{} from player {} was refused", name, Id(forger)))) << name;
    }
    EXPECT_EQ(victim.In(GameManager::MatchedTeam), team);
    // A line in the log does not prove that nothing happened, so the number of vehicles and the
    // forged views are checked as well, in the master's game too.
    for (Player* viewer : {&master, &victim}) {
        EXPECT_EQ(viewer->In([] { return BattleController::allVehicles->size(); }), 3u);
        for (const int view : {500, 501, hisView}) EXPECT_FALSE(viewer->In([&] { return NetworkView::Find(view); }));
    }
}

TEST_F(ForgedMessagesTest, NotEvenTheMasterMovesAPlayerOrTakesWhatHeHas) {
    // Whoever joins first is the master, so these messages cannot be turned down for the sender's
    // rank; what they ask for has to be judged.
    Player& forger = Join();
    Player& victim = Join();
    const int victimId = Id(victim);
    const Vector3 place = Vehicle(victim).Object().Position();
    const Quaternion turned(1, 0, 0, 0);
    const int gold = victim.In(ProfileInfo::Gold);
    const auto give = [&](BonusType type, int amount) {
        Dispatcher::Send(EventId::ItemTaken, EventInfo_III(static_cast<int>(type), amount, victimId),
                         Dispatcher::EventTargetType::ToOthers);
    };
    forger.In([&] {
        Seen(forger, victimId).NetworkView()->Call("Respawn", CallTarget::Others, place + UP * 50.f, turned, true);
        Rooms::SetRoomProperties({{fmt::format("btsc{}", victimId), -500}, {"stake", -40}});
        give(BonusType::Gold, -50);
        // Unlike the negative gift this one counts. Whatever silver he had, the sum must stop at
        // INT_MAX and not wrap around to a negative number.
        give(BonusType::Silver, INT_MAX);
        const auto announce = [](BattleEvent event, int view, Value::List data) {
            BattleEvents::Announce(event, {{BattleEvents::ViewIdKey(event), view}, {"data", std::move(data)}});
        };
        announce(BattleEvent::BonusSpawn, 500, {"Bonus_Gold", place, false, Value::Box(BonusInfo{.amount = -50})});
        // Uses the id of the victim's own vehicle, which must not be replaced by or mixed up with
        // the bonus.
        announce(BattleEvent::BonusSpawn, Vehicle(victim).NetworkView()->Id(),
                 {"Bonus_Gold", place, false, Value::Box(BonusInfo{.amount = 1})});
        // The bot carries the data of the victim, player id included, and must not turn his
        // vehicle into a bot.
        announce(BattleEvent::BotSpawn, 501,
                 {"01_ZGM_bot", Value::Box(*Vehicle(victim).data), BotBehaviours::Target, 1e9, 1, place, turned});
    });
    stage.RunFor(0.5);

    EXPECT_EQ(ExcuseErrors("Incorrect bot"), 2u);
    EXPECT_FALSE(Vehicle(victim).IsBot());
    EXPECT_LT(glm::distance(Vehicle(victim).Object().Position(), place), 1);
    EXPECT_EQ(Vehicle(victim).Statistics()->score, 0);
    EXPECT_EQ(victim.In(GoldRush::TotalStake), 0);
    EXPECT_EQ(victim.In(ProfileInfo::Gold), gold);
    EXPECT_EQ(victim.In(ProfileInfo::Silver), INT_MAX);
}

TEST_F(ForgedMessagesTest, NotEvenTheMasterHealsByAHitOrDealsOneInAPlayersName) {
    Player& forger = Join();
    Player& victim = Join();
    // Damages the victim first, because healing could not be noticed on full armor.
    Hit(forger, victim, 100);
    const int armor = Vehicle(victim).Armor();
    for (const EventId event : {EventId::ShellHit, EventId::TankTakesDamage}) {
        // The fields are target, damage and who dealt it. The first hit would give the victim 50
        // armor back, the second would credit him with 70 damage he never dealt; with two events
        // that makes four messages.
        for (const DamageMessage& hit : {DamageMessage{Id(victim), -50, Id(forger)}, {Id(forger), 70, Id(victim)}})
            forger.In([&] { Dispatcher::Send(event, hit.ToPayload(), Dispatcher::EventTargetType::ToOthers); });
    }
    stage.RunFor(0.2);
    EXPECT_EQ(Vehicle(victim).Armor(), armor);
    EXPECT_EQ(victim.In([] { return BattleStatisticsManager::BattleStats["GivenDamage"]; }), 0);
}

TEST_F(ForgedMessagesTest, OnlyTheMasterSaysWhatTheLobbySees) {
    Player& master = Join();
    Player& forger = Join();
    forger.In([] {
        MatchMaker::PublishCountries({{"xy", 0}});
        // If the others believed this, the room would look full and the next player would be sent
        // elsewhere. That Join finds the master's room shows that the lobby still sees the true
        // numbers.
        Rooms::SetRoomProperties({{RoomKey::RESERVED_COUNT, 1000}});
        const Value place = Value::Box(Disconnect::PlayerDisconnectInfo{.InnerId = 1000, .ReconnectTill = 1e9f});
        Rooms::SetRoomProperties({{RoomKey::RESERVED_PLACES, Value::List(20, place)}});
    });
    stage.RunFor(1.5);
    EXPECT_EQ(RoomOf(Join()), RoomOf(master));

    const Matchmaking::RoomCountryInfo team{"xy", 1};
    // The intact bytes have to be readable first, so that the refusal below can be put down to the
    // change. The added letter fits the raised length, 2 to 3, so the bytes do not simply run out.
    Value::Bytes bytes = Matchmaking::RoomCountryInfo::Serialize(team);
    EXPECT_EQ(Matchmaking::RoomCountryInfo::Deserialize(bytes), team);
    bytes.push_back('z');
    ++bytes[4]; // the length of the name: it could be read, and not be sent on
    EXPECT_FALSE(Matchmaking::RoomCountryInfo::Deserialize(bytes));
}

TEST_F(ForgedMessagesTest, WhoClaimsAFightersAccountDoesNotDriveHimOutOfTheBattle) {
    Player& victim = Join();
    Player& forger = Join();
    TankData data = *Vehicle(forger).data;
    data.profileId = Vehicle(victim).data->profileId;
    // Removes his own vehicle first, since the new one bears the same player id and would
    // otherwise be a second one for him.
    forger.In([&] { Rooms::Destroy(Vehicle(forger).Object()); });
    stage.RunFor(0.2);
    forger.In([&] {
        BattleController::Instance()->NetworkView()->Call("VehicleSpawn", CallTarget::Others, "01_ZGM_battle", UP,
                                                          NO_ROTATION, Rooms::AllocateViewId(), data, 0, 1);
    });
    stage.RunFor(1);
    ASSERT_TRUE(victim.IsInBattle());
    // The vehicle itself is accepted, because its player id is the sender's own; just the claimed
    // profile must have no effect on the victim.
    EXPECT_TRUE(Seen(victim, data.playerId).IsInitialized());
}

TEST_F(ForgedMessagesTest, AnEndlessNameDoesNotReachTheScoreboard) {
    Player& viewer = Join();
    Player& forger = Join();
    // Written straight into the player property from which the viewer takes the name, so no limit
    // on the sender's side can help.
    TankData data;
    data.playerName = data.clanName = std::string(5000, 'W');
    forger.In([&] { Rooms::SetPlayerProperties({{"st", data.playerName + ", False"}}); });
    stage.RunFor(0.2);
    EXPECT_LT(Seen(viewer, Id(forger)).Statistics()->playerName.size(), 100u);
    // The data comes back with a shorter name and is not refused, so such a player can still take
    // part.
    EXPECT_LT(TankData::Deserialize(TankData::Serialize(data)).value().clanName.size(), 100u);
}

TEST(ForgedNumbersTest, AMessageWithAFractionThatIsNoneOrHugeIsUnreadable) {
    const WireTypes types;
    // 3e38 is still a finite float, as the largest is about 3.4e38, so a test for NaN and infinity
    // alone would let it through.
    for (const float odd : {NAN, -INFINITY, 3e38f}) {
        // The odd number is tried alone and as a component of a vector and of a rotation, since
        // these are read in different ways.
        for (const Value& value : Value::List{odd, Vector3(0, odd, 0), Quaternion(1, odd, 0, 0)})
            EXPECT_FALSE(ReadList(WriteList({value}, types).value(), types)) << odd;
        // The stream does not report a bad value through what Read returns; it has to be asked
        // with Ok afterwards.
        ByteWriter state;
        StateStream(state).Write(Vector3(odd));
        StateStream stream(state.bytes);
        stream.Read<Vector3>();
        EXPECT_FALSE(stream.Ok()) << odd;
        EXPECT_FALSE(EventInfo_IIIV().Deserialize(EventInfo_IIIV(1, 2, 3, Vector3(odd)).Serialize().value())) << odd;
        TankData data;
        data.speed = odd;
        EXPECT_FALSE(TankData::Deserialize(TankData::Serialize(data))) << odd;
    }
}

TEST(ForgedNumbersTest, AVehicleOfAThirdTeamIsUnreadable) {
    // Takes both valid teams and the nearest number on either side of them.
    for (const int team : {-1, 0, 1, 2}) {
        TankData data;
        data.teamId = team;
        EXPECT_EQ(TankData::Deserialize(TankData::Serialize(data)).has_value(), team == 0 || team == 1) << team;
    }
}

TEST_F(ForgedMessagesTest, AMalformedAnnouncementMakesNothing) {
    Player& master = Join();
    const Value info = Value::Box(BonusInfo{});
    // The first has text where a position belongs, the second a name that leads out of the folder,
    // and the third the name of something that exists but is no bonus.
    for (const Value::List& data :
         {Value::List{"Bonus_Gold", "here", false, info}, Value::List{"../hangar/TopPanel", Vector3(0), false, info},
          Value::List{"01_ZGM_bot", Vector3(0), false, info}}) {
        // Sent by the master, who may announce a bonus, so it is the content that has to be turned
        // down.
        master.In([&] { BattleEvents::Announce(BattleEvent::BonusSpawn, {{"bonusNetworkId", 500}, {"data", data}}); });
        stage.RunFor(0.3);
        EXPECT_FALSE(master.In([] { return NetworkView::Find(500); }));
        EXPECT_GE(ExcuseErrors(""), 1u);
    }
}

} // namespace
