#pragma once
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/value/Value.h"
#include "game/core/scene/Singleton.h"
#include "game/services/ads/AdsShowingMode.h"

namespace game {

class ThirdPartyAdsService;

/// Owns the advertising services and tries them in turn for a full-screen advert. It lives for the whole run.
class ThirdPartyAdsManager : public engine::Component, public Singleton<ThirdPartyAdsManager, SecondCopy::LosesObject> {
public:
    /// Takes one service's section of the server's options.
    static void SetupService(std::string_view serviceName, const engine::Value::Table& settingsDict);
    /// `closingCallback` comes exactly once: when the advert has closed or failed, at once when there is none. A call
    /// during a showing waits for the end of that one.
    static void Show(AdsShowingMode targetPlace, const engine::Callback<>& closingCallback);
    static bool IsShowing() { return HasInstance() && !instance->closing.empty(); }
    static ThirdPartyAdsService* GetServiceWithName(std::string_view platform);

    std::vector<engine::Ref<ThirdPartyAdsService>> services; ///< by priority; those that don't start are dropped

    void OnCreated() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(ThirdPartyAdsManager, (engine::Component), (services), (), ())

private:
    void BeginShowing(AdsShowingMode targetPlace);
    void OnServiceClosed(bool adShowed);
    void EndShowing();

    std::vector<engine::Callback<>> closing;                        ///< of those who wait for this showing
    std::vector<engine::Ref<ThirdPartyAdsService>> showingServices; ///< the first is being tried
};

} // namespace game
