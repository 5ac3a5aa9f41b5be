#pragma once
#include <string>

#include "game/core/scene/ComponentSingleton.h"

namespace game {

/// How late the other players' states came in this battle, and the ping. It goes with the battle's scene.
class ConnectionStatManager : public ComponentSingleton<ConnectionStatManager> {
public:
    // Seconds; single-precision values, so a delay of exactly 0.11 is no longer good.
    static constexpr double GOOD_CONNECTION_DELAY_HI_BOUNDARY = 0.11f;
    static constexpr double NORMAL_CONNECTION_DELAY_HI_BOUNDARY = 0.21f;
    static constexpr double CRITICAL_CONNECTION_DELAY_BOUNDARY = 0.51f;
    static constexpr double TIME_IN_SECONDS_BEFORE_PING_TRACK = 30;
    static constexpr double TIME_IN_SECONDS_BETWEEN_PING_TRACKING = 5;

    /// Seconds between the sending of a state and now.
    static void AddConnectionInStat(double delayTime);
    static void PingTrackTick();

    static int GetAveragePing(); ///< ms; 0 without samples
    static int GetActualPing();  ///< ms; 9999 while disconnected
    static int GetGoodConnectionPercentX100() { return instance().Percent(instance().goodConnections); }
    static int GetNormalConnectionPercentX100() { return instance().Percent(instance().normalConnections); }
    static int GetBadConnectionPercentX100() { return instance().Percent(instance().badConnections); }
    static int GetCriticalConnectionPercentX100() { return instance().Percent(instance().criticalConnections); }
    static std::string GetRegion();

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(ConnectionStatManager, (engine::Component), (), (), ())

private:
    int ConnectiosSumm() const {
        return goodConnections + normalConnections + badConnections + criticalConnections + 1;
    }
    int Percent(int count) const;

    int goodConnections = 0;
    int normalConnections = 0;
    int badConnections = 0;
    int criticalConnections = 0;
    int pingTrackSumm = 0;
    int pingTrackTimes = 0;
    double lastPigTrackTime = 0;
};

} // namespace game
