#pragma once
#include <string>

#include "game/core/scene/SingletonComponent.h"

namespace game {

/// Starts the custom-event analytics once the server has told who the player is. It lives for the whole run.
class DevToDevAnalyticsWrapper : public SingletonComponent<DevToDevAnalyticsWrapper> {
public:
    // Names below "services" in the deployment's settings.
    static constexpr const char* APPID_DEFAULT = "devToDevAppId";
    static constexpr const char* KEY_DEFAULT = "devToDevKey";

    static bool IsReady() { return *isReady; }
    static void DevToDevInitWithUserId(const std::string& userId);

    bool useDebugLogs = false;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(DevToDevAnalyticsWrapper, (engine::Component), (useDebugLogs), (), ())

private:
    void OnServerDataReceived();
    void OnAfterHangarInit();
    void SendStartEvent();

    static inline engine::PerApp<bool> isReady{false};
    bool needSendStartAnalytic = true;
};

} // namespace game
