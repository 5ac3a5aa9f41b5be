#pragma once

#include "engine/core/Component.h"
#include "engine/value/Enum.h"
#include "game/hangar/pages/IQueueablePage.h"
#include "game/net/server/HttpResponse.h"

namespace engine {
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class LabelLocalizationAgent;

/// The popup that pays the gold kit's gold of the day, then each level that was not paid yet: gold, silver and a full
/// tank on one button.
class LevelUpAward : public engine::Component, public IQueueablePage {
public:
    ENUM_IN_CLASS(Award, int, GoldKit = 0, Gold = 1, Silver = 2, Fuel = 3)
    using FinishCallback = engine::Callback<const Http::Response&, bool>; ///< with whether it was paid

    static constexpr const char* PAGE_NAME = "LevelUpAward";

    /// Queues the popup, shows its next award, or closes it.
    void CheckForLevelUpPopup();
    void BeforeActivation() override;
    void Activated() override {}
    void Setup(Award award);
    void OnButtonClick();
    void RequestAwardFromServer(const FinishCallback& finished) { Claim("/player/getLevelUpAward", finished); }
    void RequestAwardForGoldKitFromServer(const FinishCallback& finished) {
        Claim("/player/getNewbieGoldKitReward", finished);
    }

    engine::Ref<engine::Ui2dSprite> sprCurrency = engine::needed;
    engine::Ref<engine::Ui2dSprite> sprFuel = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> levelUpAwardValue = engine::needed;
    engine::Ref<LabelLocalizationAgent> lblHeader = engine::needed; ///< its parameter is the level that is paid

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(LevelUpAward, (engine::Component),
                         (sprCurrency, sprFuel, levelUpAwardValue, lblHeader, OnButtonClick), (), ())

private:
    void OnLevelChanged();
    void OnOptionsChanged();
    bool IsGoldKitWaiting() const;
    void Claim(const char* path, const FinishCallback& finished);
    void OnClaimed(const Http::Response& response, bool isPaid);

    Award currentAward = Award::GoldKit;
    int level = 0; ///< that is paid
    int silverAward = 0;
    int goldAward = 0;
    bool isSaving = false;
    bool isGoldKitPutOff = false; ///< its claim failed: it comes again with the next hangar
};

} // namespace game
