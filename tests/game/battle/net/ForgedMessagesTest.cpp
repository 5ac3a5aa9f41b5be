#include "engine/rooms/NetworkView.h"
#include "game/battle/DuelFixture.h"
#include "game/battle/flow/GameManager.h"
#include "game/battle/net/BattleEvents.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/BotBehaviours.h"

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
    const int hisView = victimId * VIEWS_OF_ONE + 50;
    const Vector3 at(0, 5, 0);
    const Quaternion turned(1, 0, 0, 0);

    const auto send = [](EventId id, const EventInfo& info) {
        Dispatcher::Send(id, info, Dispatcher::EventTargetType::ToOthers);
    };
    const auto raise = [](BattleEvent event, int view, Value::Table content) {
        content[BattleEvents::ViewIdKey(event)] = view;
        Rooms::Raise(static_cast<std::uint8_t>(event), content);
    };
    const auto spawn = [&](const TankData& data, int view) {
        BattleController::Instance()->NetworkView()->Call("VehicleSpawn", CallTarget::Others, "01_ZGM_battle", at,
                                                          turned, view, data, 0, 1);
    };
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
        {"VehicleSpawn", [&] { spawn(his, Rooms::AllocateViewId()); }},
        {"VehicleSpawn", [&] { spawn(own, hisView); }},
        {"BotSpawn",
         [&] {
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
        victim.Game().log.lines.clear();
        forger.In(forge);
        stage.RunFor(0.2);
        EXPECT_TRUE(victim.Game().log.Has(fmt::format("{} from player {} was refused", name, Id(forger)))) << name;
    }
    EXPECT_EQ(victim.In(GameManager::MatchedTeam), team);
    for (Player* viewer : {&master, &victim}) {
        EXPECT_EQ(viewer->In([] { return BattleController::allVehicles->size(); }), 3u);
        for (const int view : {500, 501, hisView}) EXPECT_FALSE(viewer->In([&] { return NetworkView::Find(view); }));
    }
}

TEST_F(ForgedMessagesTest, AMalformedAnnouncementMakesNothing) {
    Player& master = Join();
    const Value info = Value::Box(BonusInfo{});
    for (const Value::List& data :
         {Value::List{"Bonus_Gold", "here", false, info}, Value::List{"../hangar/TopPanel", Vector3(0), false, info},
          Value::List{"01_ZGM_bot", Vector3(0), false, info}}) {
        master.In([&] { BattleEvents::Announce(BattleEvent::BonusSpawn, {{"bonusNetworkId", 500}, {"data", data}}); });
        stage.RunFor(0.3);
        EXPECT_FALSE(master.In([] { return NetworkView::Find(500); }));
        EXPECT_GE(ExcuseErrors(""), 1u);
    }
}

} // namespace
