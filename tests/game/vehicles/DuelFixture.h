#pragma once
#include "engine/math/Numbers.h"
#include "game/battle/flow/BattleController.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/robot/RobotController.h"
#include "game/weapons/shells/DamageMessage.h"
#include "support/WholeGameFixture.h"

/// Writes down the events of one copy of the game, each with its payload.
class EventLog : public engine::Component {
public:
    void Listen(std::initializer_list<game::EventId> ids) {
        for (const game::EventId id : ids) game::Dispatcher::Subscribe(id, engine::On<&EventLog::OnEvent>(this));
    }

    std::vector<game::EventId> heard;
    std::vector<game::WeaponHand> hands; ///< of the shots among them

private:
    void OnEvent(game::EventId id, const game::EventInfo* info) {
        heard.push_back(id);
        if (const auto* shot = dynamic_cast<const game::EventInfo_IIIV*>(info)) {
            hands.push_back(static_cast<game::WeaponHand>(shot->int3));
        }
    }
};

/// Players at their desks in a deathmatch without bots.
class DuelFixture : public WholeGameFixture {
protected:
    DuelFixture() : WholeGameFixture(R"({"BotSettings": {"isBotsEnabled": false}})") {}

    Player& Join(int vehicle = 0) {
        Player& player = AddInBattle({.vehicle = vehicle, .isAtDesk = true}, "scnb_zgm_factory", false);
        stage.RunFor(1); // until everybody sees everybody
        return player;
    }

    /// The robot of `owner` in the game of `viewer`. Whatever asks for the current App must be called inside `In`.
    static game::RobotController& RobotOf(Player& owner, Player& viewer) {
        const int id = owner.In(game::BattleController::MyPlayerId);
        return *engine::Ref(
            dynamic_cast<game::RobotController*>(viewer.In([&] { return game::BattleController::FindVehicle(id); })));
    }
    static game::RobotController& RobotOf(Player& owner) { return RobotOf(owner, owner); }

    static EventLog& Listen(Player& player, std::initializer_list<game::EventId> ids) {
        return player.In([&]() -> EventLog& {
            auto& log = player.Game().Create("EventLog").Add<EventLog>();
            log.Listen(ids);
            return log;
        });
    }

    /// As a mine or missile of `attacker` does.
    static void Hit(Player& attacker, Player& victim, int damage) {
        const game::VehicleController& target = RobotOf(victim, attacker);
        const game::DamageMessage message{target.PlayerId(), damage, RobotOf(attacker).PlayerId()};
        attacker.In([&] { message.SendAtOnce(target); });
    }

    void Hold(Player& player, std::string_view key, double seconds) {
        const engine::Key code = engine::FindKey(key);
        const int frames = engine::Nearest(seconds / engine::Time::FIXED_DELTA);
        player.Play(engine::Script().KeyDown(code).Wait(frames).KeyUp(code));
        stage.RunFor(seconds);
    }
};
