#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/pages/HangarPage.h"
#include "game/rewards/daily/QuestsModel.h"

namespace engine {
class Ui2dItem;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class Factory;
class PriceRenderer;
class SpriteFromRes;

/// The page of the daily tasks. It also keeps the badge of their button: rewards to claim and tasks not seen yet.
class QuestsPage : public HangarPage, public Singleton<QuestsPage, SecondCopy::Replaces> {
public:
    using Quest = BQ::Models::Quest;

    static constexpr const char* PAGE_NAME = "Quests";
    static constexpr const char* SavedQuestHashesKey = "QuestHashes";

    // --- Rewards (QuestsPage.Rewards.cpp)
    bool IsAllQuestsExpired() const;
    bool IsRewardForEachQuestReceived() const;
    int CalculateRewardNotReceivedQuests() const;
    /// Of one task, or without a slot that for all of them. The button is off until the request has failed.
    static void ReceiveReward(std::optional<int> slotId, ActivatedUpDownButton& button);

    // --- The badge (QuestsPage.NumberOnButton.cpp)
    int CalculateBadgeNumber() const;
    /// The same in every run and build.
    static std::string GetQuestHash(const Quest& quest);
    std::vector<Quest> FindNewOrChangedQuests() const;
    static std::vector<std::string> LoadQuestHashesForIndicator();
    void SaveQuestHashesForIndicator();
    void LoggingNewOrChangedQuests() const;
    static inline engine::PerApp<int> CachedBadgeNumber{0};
    static inline engine::PerApp<engine::Event<int>> BadgeNumberUpdated;

    void CreateOrUpdateItems();
    void SetQuestsTimer();
    void SetupCharacterTexture();

    engine::Ref<Factory> factory = engine::needed;
    engine::Ref<PriceRenderer> allQuestsReward = engine::needed;
    engine::Ref<ActivatedUpDownButton> btnReceiveAllQuestsReward = engine::needed;
    engine::Ref<engine::SceneObject> allQuestsRewardTaken = engine::needed; ///< then stands in place of those two
    engine::Ref<engine::Ui2dItem> btnBack = engine::needed;
    engine::Ref<engine::SceneObject> questsVipItems = engine::needed; ///< only for VIP players
    engine::Ref<engine::Ui2dTextMesh> timer = engine::needed;         ///< to the next day
    engine::Ref<SpriteFromRes> mainCharacterTexture;

    void Create() override;
    void Destroy() override { ReleaseInstance(); }
    void Init() override;
    void Show() override;
    void Hide() override;
    void OnEnabled() override { SetupCharacterTexture(); }

    BOOST_DESCRIBE_CLASS(QuestsPage, (HangarPage),
                         (factory, allQuestsReward, btnReceiveAllQuestsReward, allQuestsRewardTaken, btnBack,
                          questsVipItems, timer, mainCharacterTexture),
                         (), ())

private:
    std::span<const Quest> Quests() const; ///< empty without a model or a list
    bool IsStreakClaimable() const;
    void ReportReward(std::optional<int> slotId) const;
    void OnProfileLoaded();
    void UpdateBadge() const;
    void ReceiveStreakReward();

    std::optional<BQ::Models::QuestsModel> questsModel;
    std::vector<std::string> savedQuestHashes; ///< of the tasks that the player has seen, by slot
};

} // namespace game
