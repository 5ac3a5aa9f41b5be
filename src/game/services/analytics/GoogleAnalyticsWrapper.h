#pragma once
#include "game/services/analytics/CustomEventHitBuilder.h"

namespace game {

/// Sends each hit to the app analytics and to the web analytics; nothing leaves a development build.
struct GoogleAnalyticsWrapper {
    static void LogEvent(const CustomEventHitBuilder& builder);
    static void LogScreen(GAScreens screen);
    static void LogScreen(const std::string& title);
    static void LogItem(const engine::ItemHit& hit);
    static void LogTiming(const engine::TimingHit& hit);
};

} // namespace game
