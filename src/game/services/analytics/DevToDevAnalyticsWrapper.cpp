#include "game/services/analytics/DevToDevAnalyticsWrapper.h"

#include "engine/device/Device.h"
#include "engine/ports/CustomAnalytics.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"
#include "game/services/analytics/DTDHelpTools.h"

namespace game {

using namespace engine;

void DevToDevAnalyticsWrapper::OnCreated() {
    SingletonComponent::OnCreated();
    if (Instance() != this) return;
    KeepAcrossScenes(Object());
    CustomAnalytics::SetDebugLog(useDebugLogs);
    Dispatcher::Subscribe(EventId::ServerDataReceived, On<&DevToDevAnalyticsWrapper::OnServerDataReceived>(this));
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&DevToDevAnalyticsWrapper::OnAfterHangarInit>(this));
}

void DevToDevAnalyticsWrapper::DevToDevInitWithUserId(const std::string& userId) {
    CustomAnalytics::SetUserId(userId);
    CustomAnalytics::SetApplicationVersion(Device::Facts().version);
    CustomAnalytics::Start(Deployment::ServiceSetting(APPID_DEFAULT), Deployment::ServiceSetting(KEY_DEFAULT));
    *isReady = true;
}

void DevToDevAnalyticsWrapper::OnServerDataReceived() {
    DevToDevInitWithUserId(NameOf(Http::Manager::CurrentRegion()) + std::to_string(*ProfileInfo::profileId));
    SendStartEvent();
}

void DevToDevAnalyticsWrapper::SendStartEvent() {
    if (!std::exchange(needSendStartAnalytic, false)) return;
    DTDHelpTools::SendEvent("PlayerEnterInGame", {{"Region", NameOf(Http::Manager::CurrentRegion())},
                                                  {"Platform", Device::Facts().platform}});
}

void DevToDevAnalyticsWrapper::OnAfterHangarInit() {
    if (IsReady()) CustomAnalytics::SendBufferedEvents();
}

} // namespace game
