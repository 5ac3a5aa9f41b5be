#include "game/battle/net/HighPingDetector.h"

#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "game/battle/net/BattleConnectManager.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"

namespace game {

using namespace engine;

void HighPingDetector::OnCreated() {
    *isSampling = true; // the last battle may have ended in the background
    Dispatcher::Subscribe(EventId::MainTankAppeared, On<&HighPingDetector::OnMainTankAppeared>(this));
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&Component::StopRoutines>(this));
}

void HighPingDetector::OnAppPaused(bool paused) {
    if (BattleConnectManager::IsKeptInBackground()) *isSampling = !paused;
}

void HighPingDetector::OnMainTankAppeared() {
    if (!Rooms::IsOffline()) Start(Watch());
}

Routine HighPingDetector::Watch() {
    const float interval = *GameData::pingDetectionInterval;
    const int detectionCount = std::max(1, Nearest(Ratio(*GameData::pingDetectionPeriod, interval)));
    const int maxFailureCount = std::clamp(detectionCount / 2 - 1, 1, detectionCount);
    bool pingAlertEnabled = false;
    while (Rooms::IsConnected()) {
        while (!*isSampling) co_yield NextFrame;
        int failureCount = 0;
        for (int sample = 1; sample <= detectionCount && *isSampling && Rooms::IsConnected(); ++sample) {
            const bool isBad = Rooms::Ping() > GameData::MaxPing() && ++failureCount > maxFailureCount;
            if (isBad && Rooms::IsMaster()) {
                // He slows everybody down: he hands the room on and comes back as an ordinary player. But he stays when
                // nobody is there to take it, or when it has come back to him, since the others are no better.
                if (Rooms::Players().size() > 1 && !std::exchange(hasHandedOn, true)) co_return Rooms::Disconnect();
            } else if (isBad) {
                const Ref keeper(BattleConnectManager::Instance());
                keeper->reasonKey = "PingTooHigh";
                co_return keeper->ForcedDisconnect();
            }
            const bool highPingByMedian = failureCount > sample / 2;
            if (highPingByMedian != pingAlertEnabled && sample >= detectionCount / 2) {
                pingAlertEnabled = highPingByMedian;
                Dispatcher::Send(EventId::HighPingAlarm, EventInfo_B(pingAlertEnabled));
            }
            co_yield Seconds(interval);
        }
    }
}

} // namespace game
