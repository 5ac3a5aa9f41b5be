#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"

namespace game {

/// Ticks once a second on the server's time, sends `EventId::TimerTick` and runs what was booked for that second.
/// Seconds that pass without a tick are made up for, oldest first.
class BrimvaleTimer : public engine::Component, public Singleton<BrimvaleTimer, SecondCopy::Replaces> {
public:
    using Action = engine::Handler<>;

    /// Books for a Unix second. One that has just passed runs at once, an older one is refused. With
    /// `timeToRingIsServerBuggedTime` the second is counted from 1971, as the game's clock does.
    static void Subscribe(std::int64_t timeToRing, const Action& action, bool timeToRingIsServerBuggedTime = false);
    static void Unsubscribe(std::int64_t timeToRing, const Action& action);
    static void Unsubscribe(const Action& action); ///< from every second
    static bool ShowLogs() { return *instance && (*instance)->showLogs; }

    bool showLogs = false;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BrimvaleTimer, (engine::Component), (showLogs), (), ())

private:
    static constexpr std::int64_t NETWORK_MAX_DELAY = 2; ///< seconds

    void OnTimerTick();
    static void InvokeDelegates(std::int64_t second);

    static inline engine::PerApp<std::map<std::int64_t, std::vector<Action>>> handlersByTime;
    static inline engine::PerApp<std::int64_t> lastTime{-1};
};

} // namespace game
