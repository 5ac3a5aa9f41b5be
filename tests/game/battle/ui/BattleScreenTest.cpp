/*
 * Tests what players see and send during a battle: quick commands, notices, the row of effects and
 * the slots for consumables. The tests about commands attach an Ear to each game that should be
 * heard and compare what arrived there with what was sent. The others act on one player's screen
 * and let the stage run between steps, because most of these rules are about time.
 */
#include <list>

#include "engine/ui2d/Ui2dSprite.h"
#include "game/battle/ui/Notifier.h"
#include "game/battle/ui/buttons/Module_ConsumableButtons.h"
#include "game/battle/ui/chat/BattleChatCommands.h"
#include "game/battle/ui/modules/IEPanel.h"
#include "game/input/ControlsFixture.h"

namespace {

using namespace engine;
using namespace game;

class BattleScreenTest : public ControlsFixture {
protected:
    // Records the command, the second value of the payload, in the order of arrival. The first
    // value is the id of the sender.
    struct Ear {
        void OnCommand(EventId /*id*/, const EventInfo* info) { commands.push_back(As<EventInfo_U>(info)[1].AsInt()); }
        std::vector<int> commands;
    };
    Ear& Listen(Player& player) {
        Ear& ear = ears.emplace_back();
        player.In([&] { Dispatcher::Subscribe(EventId::BattleChatCommand, On<&Ear::OnCommand>(&ear)); });
        return ear;
    }

    // A list, because the subscriptions keep pointers to its elements. A vector would move them
    // when it grows.
    std::list<Ear> ears;
};

TEST_F(BattleScreenTest, AQuickCommandReachesTheOwnTeamOnlyAndThenTheMenuRests) {
    Player& sender = Join();
    for (int i = 0; i < 2; ++i) Join();
    std::vector<std::pair<Ear*, bool>> hearers;
    for (const auto& player : stage.Players()) {
        // The sender has an ear too and counts as its own friend, so it is expected to hear its
        // command as well.
        hearers.emplace_back(&Listen(*player), Vehicle(*player).data->teamId == Vehicle(sender).data->teamId);
    }
    sender.Tap("btnQuickChat");
    sender.Tap("btnThanks");
    stage.RunFor(0.5);
    for (const auto& [ear, isFriend] : hearers)
        EXPECT_EQ(ear->commands, isFriend ? std::vector{5} : std::vector<int>{});

    const auto opens = [&] {
        sender.In([] { BattleChatCommands::Instance()->OpenChatCommands(); });
        return sender.In(BattleChatCommands::OnScreen);
    };
    // Together with the half second above this makes 14 seconds of rest, and the menu must still
    // refuse. After 1.5 more it has to open.
    stage.RunFor(13.5);
    EXPECT_FALSE(opens());
    stage.RunFor(1.5);
    EXPECT_TRUE(opens());
}

TEST_F(BattleScreenTest, WhatIsNoCommandOrComesInAnothersNameReachesNobody) {
    Player& forger = Join();
    Player& other = Join();
    const Ear& ear = Listen(other);
    // In order: a number above the range, one below it, a missing command, a text instead of a
    // number, a command in the other player's name, and a valid one. Only the last may arrive.
    const Value::List messages[] = {{Id(forger), 6},   {Id(forger), -1}, {Id(forger)},
                                    {Id(forger), "x"}, {Id(other), 0},   {Id(forger), 2}};
    for (const Value::List& message : messages) {
        forger.In([&] {
            Dispatcher::Send(EventId::BattleChatCommand, EventInfo_U(message), Dispatcher::EventTargetType::ToOthers);
        });
    }
    // The two payloads of the wrong form are the missing command and the text. The other three bad
    // messages are dropped without this error.
    EXPECT_EQ(ExcuseErrors("BattleChatCommand was sent with another payload"), 2u);
    stage.RunFor(0.5);
    EXPECT_EQ(ear.commands, std::vector{2});
}

TEST_F(BattleScreenTest, ANoticeStaysTwoSecondsAfterTheLastOneAndGivesWayToWindows) {
    Player& player = Join();
    const auto notify = [&](int amount) { player.In([&] { Notifier::ShowBonus(BonusType::Silver, amount); }); };
    notify(41);
    stage.RunFor(1);
    notify(42);
    // The notice of 42 is now 1.9 seconds old and the first one 2.9, so the text is still there
    // only if the second notice started the time anew. At 2.1 seconds it must be gone.
    stage.RunFor(1.9);
    EXPECT_TRUE(Shows(player, "42"));
    stage.RunFor(0.2);
    EXPECT_FALSE(Shows(player, "42"));

    notify(43);
    player.Tap("btnScoreboard");
    // One notice was there before the window opened and one comes while it is open. Neither may be
    // seen.
    notify(44);
    EXPECT_FALSE(Shows(player, "43") || Shows(player, "44"));
}

TEST_F(BattleScreenTest, TheRowOfEffectsClosesItsGapsAndStaysCentred) {
    Join().In([] {
        // A time below zero must be shown as "0", which is checked at the end.
        for (const int id : {1, 2, 3}) IEPanel::AddCell(id, "Boost")->SetTimer(-3);
        EXPECT_EQ(IEPanel::AddCell(4, ""), nullptr);
        IEPanel::RemoveCell(2);
        // Cells 1 and 3 have to survive this call, as both are looked up below.
        IEPanel::RemoveAllItemsCells();
        const float half = IEPanel::Instance()->cellWidth / 2;
        // Two cells remain around the middle at x = 640, each half a cell away from it. With a
        // width of 80, cell 1 would be at 680 and cell 3 at 600, so later cells stand to the left.
        EXPECT_EQ(IEPanel::GetCell(1)->Object().Position().x, 640 + half);
        EXPECT_EQ(IEPanel::GetCell(3)->Object().Position().x, 640 - half);
        EXPECT_EQ(IEPanel::GetCell(1)->timerTextMesh->text, "0");
        EXPECT_EQ(IEPanel::GetCell(1)->sprite->SpriteName(), "Boost_square");
    });
}

TEST_F(BattleScreenTest, ASlotReloadsAfterAUseAndGoesDarkAfterTheLast) {
    using State = BattleConsumableButton::ButtonState;
    Player& player = JoinEquipped();
    Player& enemy = Join();
    const auto& slots = The<Module_ConsumableButtons>(player).buttonsForTouchInterface;
    // Slots count from 0 and buttons from 1: slots[1] belongs to btnConsumable2, and slots[2] is
    // disabled from the start.
    EXPECT_EQ(slots[2]->State(), State::Disabled);
    ASSERT_EQ(slots[1]->lblCount->text, "2");
    // Two pieces are in the slot. The first use leaves one, so the slot reloads; the second leaves
    // none, so it is disabled.
    for (const State after : {State::Reloading, State::Disabled}) {
        stage.Await(
            "the patch", [&] { return slots[1]->State() == State::Active; }, 90);
        // Both hits together take half of the full armor, so the vehicle lives through the two
        // rounds.
        Hit(enemy, player, Vehicle(player).MaxArmor() / 4);
        player.Tap("btnConsumable2");
        EXPECT_EQ(slots[1]->State(), after);
    }
}

} // namespace
