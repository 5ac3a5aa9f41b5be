#pragma once
#include "engine/core/Component.h"
#include "engine/value/Enum.h"
#include "game/core/scene/Singleton.h"

namespace game {

class ThirdPartyAdsService;

/// Shows a video for a reward in the hangar, and tells the server whether it was watched to the end.
class RewardedVideoController : public engine::Component,
                                public Singleton<RewardedVideoController, SecondCopy::Replaces> {
public:
    ENUM_IN_CLASS(State, int, Idle = 0, ModuleDelivery = 1, AfterBattle = 2)

    /// The advertising service has a video ready.
    static bool ServiceHasAds();

    void BtnDeliveryOnClick() { ShowVideo(State::ModuleDelivery); }
    void BtnAfterBattleScreenOnClick() { ShowVideo(State::AfterBattle); }

    void OnCreated() override { ClaimInstance(); }
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(RewardedVideoController, (engine::Component),
                         (BtnDeliveryOnClick, BtnAfterBattleScreenOnClick), (), ())

private:
    void ShowVideo(State place);
    void OnRewardedVideoFinished();
    void OnRewardedVideoClosed();

    engine::Ref<ThirdPartyAdsService> service;
    State state = State::Idle; ///< where the last video was started
};

} // namespace game
