#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"
#include "game/core/time/Clock.h"

namespace game {

/// Ticks once a second on the server's time, sends `EventId::TimerTick` and runs what was booked for that second.
/// Seconds that pass without a tick are made up for, oldest first.
class BrimvaleTimer : public engine::Component, public Singleton<BrimvaleTimer, SecondCopy::Replaces> {
public:
    using Action = engine::Handler<>;

    /// Books for a whole second. One that has just passed runs at once, an older one is refused.
    static void Subscribe(UnixSecond timeToRing, const Action& action);
    static void Unsubscribe(UnixSecond timeToRing, const Action& action);
    static void Unsubscribe(const Action& action); ///< from every second
    static bool ShowLogs() { return *instance && (*instance)->showLogs; }

    bool showLogs = false;

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(BrimvaleTimer, (engine::Component), (showLogs), (), ())

private:
    static constexpr std::int64_t NETWORK_MAX_DELAY = 2; ///< seconds

    void OnTimerTick();
    static void InvokeDelegates(UnixSecond second);

    static inline engine::PerApp<std::map<UnixSecond, std::vector<Action>>> handlersByTime;
    static inline engine::PerApp<UnixSecond> lastTime{UnixSecond(-1)};
};

} // namespace game
