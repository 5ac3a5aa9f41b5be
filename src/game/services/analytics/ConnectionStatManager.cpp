/*
 * Collects two statistics on the single instance: delays, sorted into four counters as callers
 * report them, and ping, sampled from the frame loop. Sampling begins after 30 seconds of battle
 * and repeats about every five. The getters compute averages and shares from the running totals on
 * demand.
 */
#include "game/services/analytics/ConnectionStatManager.h"

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/flow/BattleController.h"

namespace game {

using namespace engine;

void ConnectionStatManager::OnCreated() {
    ComponentSingleton::OnCreated();
    // Left at zero, it would make the interval look long past and give no spacing from creation.
    lastPigTrackTime = Time::Now();
}

void ConnectionStatManager::OnFrame() {
    if (BattleController::TimeInBattleNetwork() <= TIME_IN_SECONDS_BEFORE_PING_TRACK) return;
    if (Time::Now() - lastPigTrackTime > TIME_IN_SECONDS_BETWEEN_PING_TRACKING) PingTrackTick();
}

void ConnectionStatManager::PingTrackTick() {
    ConnectionStatManager& stats = instance();
    stats.lastPigTrackTime = Time::Now();
    stats.pingTrackSumm += GetActualPing();
    ++stats.pingTrackTimes;
}

void ConnectionStatManager::AddConnectionInStat(double delayTime) {
    ConnectionStatManager& stats = instance();
    // Each band excludes its upper bound, so the tests must stay in rising order: 0.3 is bad, 0.6
    // is critical.
    if (delayTime < GOOD_CONNECTION_DELAY_HI_BOUNDARY) {
        ++stats.goodConnections;
    } else if (delayTime < NORMAL_CONNECTION_DELAY_HI_BOUNDARY) {
        ++stats.normalConnections;
    } else if (delayTime < CRITICAL_CONNECTION_DELAY_BOUNDARY) {
        ++stats.badConnections;
    } else {
        ++stats.criticalConnections;
    }
}

int ConnectionStatManager::GetAveragePing() {
    const ConnectionStatManager& stats = instance();
    // Integer division drops the fraction. Samples taken while disconnected count as 9999, so 100
    // and 9999 average to 5049.
    return stats.pingTrackTimes == 0 ? 0 : stats.pingTrackSumm / stats.pingTrackTimes;
}

int ConnectionStatManager::GetActualPing() { return Rooms::IsConnected() ? Rooms::Ping() : 9999; }
std::string ConnectionStatManager::GetRegion() { return Rooms::Region(); }

int ConnectionStatManager::Percent(int count) const {
    // `ConnectiosSumm` adds one, so the divisor is never zero. One good state among seven gives 1
    // / 8 * 100 = 12.5, rounded up to 13; the four shares need not add up to 100.
    return Ceil<int>(static_cast<float>(count) / static_cast<float>(ConnectiosSumm()) * 100.0f);
}

} // namespace game
