/*
 * Keeps a map from server seconds to lists of actions and runs a list once its second is reached.
 * `Subscribe` files an action or runs it on the spot, the tick moves `lastTime` forward and then
 * empties the map from its smallest key up, and `Unsubscribe` takes bookings out. Map and
 * `lastTime` are static, so they do not belong to one instance, but the map is drained only by the
 * tick that an instance starts in `OnCreated`.
 */
#include "game/core/time/BrimvaleTimer.h"

#include "engine/core/Log.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameFacts.h"

namespace game {

using engine::Log;

void BrimvaleTimer::OnCreated() {
    ClaimInstance();
    Every(0, 1, engine::On<&BrimvaleTimer::OnTimerTick>(this));
}

void BrimvaleTimer::OnDestroyed() { ReleaseInstance(); }

void BrimvaleTimer::Subscribe(UnixSecond timeToRing, const Action& action) {
    // When the clock was set back, the last tick lies ahead of it.
    const UnixSecond reached = std::min(*lastTime, GameFacts::CorrectedCurrentTimeStamp());
    // With `reached` at 100, a booking for 99 is 1 second late and runs now, one for 98 is
    // refused, and one for 101 waits in the map. Before the first tick `lastTime` is -1, so a
    // second from 0 on is booked even when it has passed, and the first tick runs it.
    if (timeToRing <= reached) {
        if (reached - timeToRing < NETWORK_MAX_DELAY) {
            action();
        } else {
            Log::Error("Can't Subscribe on passed time {}!", timeToRing.Whole());
        }
        return;
    }
    std::vector<Action>& actions = (*handlersByTime)[timeToRing];
    if (std::ranges::find(actions, action) != actions.end()) {
        Log::Warning("Ignore second subscribe to Timer!");
        return;
    }
    if (ShowLogs()) Log::Info("Timer Subscribe on time {}", Clock::UnixTimeStampToDateTime(timeToRing.seconds).Text());
    actions.push_back(action);
}

void BrimvaleTimer::Unsubscribe(UnixSecond timeToRing, const Action& action) {
    const auto booked = handlersByTime->find(timeToRing);
    if (booked == handlersByTime->end() || std::erase(booked->second, action) == 0) return;
    if (ShowLogs())
        Log::Info("Timer Unsubscribe on time {}", Clock::UnixTimeStampToDateTime(timeToRing.seconds).Text());
    if (booked->second.empty()) handlersByTime->erase(booked);
}

void BrimvaleTimer::Unsubscribe(const Action& action) {
    // The seconds are copied first, since the other overload may erase the entry that a loop over
    // the map stands on.
    std::vector<UnixSecond> seconds;
    for (const auto& [second, actions] : *handlersByTime) seconds.push_back(second);
    for (const UnixSecond second : seconds) Unsubscribe(second, action);
}

void BrimvaleTimer::OnTimerTick() {
    Dispatcher::Send(EventId::TimerTick);
    *lastTime = GameFacts::CorrectedCurrentTimeStamp();
    if (ShowLogs()) {
        Log::Warning("OnHangarTimerTick = {}", GameFacts::CorrectedDateTime().Text());
        if (!handlersByTime->empty() && handlersByTime->begin()->first < *lastTime)
            Log::Info("Invoking missed delegates");
    }
    // The first entry is looked up afresh on each pass, because an action may itself book or
    // cancel and so change the map.
    while (!handlersByTime->empty() && handlersByTime->begin()->first <= *lastTime) {
        InvokeDelegates(handlersByTime->begin()->first);
    }
}

void BrimvaleTimer::InvokeDelegates(UnixSecond second) {
    // Taken out first: an action that fails must not bring back the whole second at the next tick.
    const std::vector<Action> actions = std::move(handlersByTime->extract(second).mapped());
    for (const Action& action : actions) {
        try {
            action();
        } catch (...) {
            engine::LogCaught("BrimvaleTimer");
        }
    }
    if (ShowLogs()) Log::Error("Timer Unsubscribe on time {}", Clock::UnixTimeStampToDateTime(second.seconds).Text());
}

} // namespace game
