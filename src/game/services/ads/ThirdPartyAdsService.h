#pragma once
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/value/Value.h"
#include "game/services/ads/AdsShowingMode.h"
#include "game/services/analytics/GAEvent.h"

namespace game {

/// One network of adverts, as `ThirdPartyAdsManager` sees it.
class ThirdPartyAdsService : public engine::Component {
public:
    /// What the server's options allow this service.
    struct AdsSettings {
        static AdsSettings Parse(const engine::Value::Table& settingsDict);

        AdsShowingMode ShowingMode = AdsShowingMode::Nowhere;
    };

    virtual const AdsSettings& Settings() const { return settings; }
    virtual bool IsSupportedOnCurrentPlatform() const;
    virtual bool HasRewardedVideos() const = 0;
    /// False when the service is unusable.
    virtual bool Initialize() = 0;
    virtual void Terminate() = 0;
    /// Ends in `Close`.
    virtual void ShowInterstitial() = 0;
    virtual void ShowRewardedVideo() = 0;
    virtual void Setup(const AdsSettings& newSettings) { settings = newSettings; }

    /// Arms the service: the first `Close` from now on reaches this callback, later ones do nothing.
    void SetClosingCallback(engine::Callback<bool> callback);

    /// Tells the analytics what became of an advert.
    static void ReportGAEvent(GAEvent::Subject service, GAEvent::Action result, GAEvent::Label zone);

    engine::Event<> OnRewardedVideoLoaded;
    engine::Event<> OnRewardedVideoFailedToLoad;
    engine::Event<> OnRewardedVideoShown;
    engine::Event<> OnRewardedVideoFinished;
    engine::Event<> OnRewardedVideoClosed;

    std::string parsingKey; ///< its name in the server's options and in the profile
    std::vector<std::string> supportedPlatforms;

    BOOST_DESCRIBE_CLASS(ThirdPartyAdsService, (engine::Component), (parsingKey, supportedPlatforms), (), ())

protected:
    void Close(bool adShowed);
    bool WasArmed() const { return static_cast<bool>(closingCallback); }

private:
    AdsSettings settings;
    engine::Callback<bool> closingCallback;
    bool closingCallbackUsed = false;
};

/// The engine maker's own network, which this game does not use: it refuses to start.
class EngineAdsService : public ThirdPartyAdsService {
public:
    bool HasRewardedVideos() const override { return false; }
    bool Initialize() override { return false; }
    void Terminate() override {}
    void ShowInterstitial() override { Close(false); }
    void ShowRewardedVideo() override {}

    BOOST_DESCRIBE_CLASS(EngineAdsService, (ThirdPartyAdsService), (), (), ())
};

} // namespace game
