#pragma once
#include "engine/ports/AdNetwork.h"
#include "game/services/ads/ThirdPartyAdsService.h"

namespace game {

/// Interstitials and rewarded videos of the advertising network.
class ChartboostService : public ThirdPartyAdsService {
public:
    static constexpr float EMERGENCY_CLOSING_TIME = 10; ///< seconds of silence after which a showing has failed

    bool HasRewardedVideos() const override;
    bool Initialize() override;
    void Terminate() override;
    void ShowInterstitial() override;
    void ShowRewardedVideo() override;
    void Setup(const AdsSettings& newSettings) override;

    BOOST_DESCRIBE_CLASS(ChartboostService, (ThirdPartyAdsService), (), (), ())

private:
    engine::Routine EmergencyClosing(int ownShowing);
    void OnNotice(engine::AdNetwork::Notice& notice);
    void OnInterstitialNotice(const engine::AdNetwork::Notice& notice);
    void OnRewardedVideoNotice(engine::AdNetwork::Happening what);

    std::string defaultLocation;
    bool anyEventFired = false; ///< about the current interstitial
    int showing = 0;            ///< counts them, so that an old timer leaves a newer one alone
};

} // namespace game
