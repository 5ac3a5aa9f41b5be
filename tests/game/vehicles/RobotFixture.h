#pragma once
#include "game/battle/DuelFixture.h"
#include "game/core/events/Dispatcher.h"
#include "game/vehicles/robot/RobotController.h"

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

class RobotFixture : public DuelFixture {
protected:
    using DuelFixture::DuelFixture;

    /// With keys, in a deathmatch.
    Player& JoinAtDesk() { return Join({.isAtDesk = true}, false); }

    /// The robot of `owner` in the game of `viewer`.
    static game::RobotController& RobotOf(Player& owner, Player& viewer) {
        return dynamic_cast<game::RobotController&>(Seen(viewer, Id(owner)));
    }
    static game::RobotController& RobotOf(Player& owner) { return RobotOf(owner, owner); }

    static EventLog& Listen(Player& player, std::initializer_list<game::EventId> ids) {
        return player.In([&]() -> EventLog& {
            auto& log = player.Game().Create("EventLog").Add<EventLog>();
            log.Listen(ids);
            return log;
        });
    }
};
