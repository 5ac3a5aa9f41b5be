// When the rewards of the daily tasks can be claimed, and claiming them.
#include "game/rewards/daily/QuestsPage.h"

#include "game/audio/interface/SoundsUILibrary.h"
#include "game/data/options/GameFacts.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/HttpResponse.h"
#include "game/rewards/daily/QuestsModel.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

// The span borrows from questsModel, so it must not be kept across OnProfileLoaded, which rebuilds
// the model.
std::span<const QuestsPage::Quest> QuestsPage::Quests() const {
    if (!questsModel || !questsModel->Quests) return {};
    return *questsModel->Quests;
}

bool QuestsPage::IsAllQuestsExpired() const {
    return questsModel && GameFacts::CorrectedCurrentTimeStamp() >= UnixSecond(questsModel->ExpirationTime);
}

// The check for a list matters: Quests() is empty without one, and a count of 0 would then read as
// everything received.
bool QuestsPage::IsRewardForEachQuestReceived() const {
    return questsModel && questsModel->Quests && CalculateRewardNotReceivedQuests() == 0;
}

int QuestsPage::CalculateRewardNotReceivedQuests() const {
    return static_cast<int>(std::ranges::count(Quests(), false, &Quest::IsRewardReceived));
}

bool QuestsPage::IsStreakClaimable() const {
    // The first operand proves that questsModel has a value, so it has to stay in front of the
    // dereference.
    return IsRewardForEachQuestReceived() && !questsModel->IsRewardReceived && !IsAllQuestsExpired();
}

void QuestsPage::ReceiveReward(std::optional<int> slotId, ActivatedUpDownButton& button) {
    button.SetActivated(false);
    const auto request = Http::Manager::CreateRequest("/dailyTasks/receive/reward");
    // A request without this field claims the reward for the whole set of tasks.
    if (slotId) request->Form.Add("slot", std::to_string(*slotId));
    Http::Request::WWWResultCallback success;
    // This method is static and can run without a page; the claim is then still sent, but success
    // is an empty callback and nothing is reported.
    if (QuestsPage* page = Instance())
        success = With(page, [page, slotId](const Http::Response&) { page->ReportReward(slotId); });
    // Only the failure callback switches the button on again. After a success its state comes from
    // the next repaint of the item or page.
    Http::Manager::StartForPlayer(request, success,
                                  With(&button, [&button](const Http::Response&) { button.SetActivated(true); }));
}

void QuestsPage::ReportReward(std::optional<int> slotId) const {
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    for (const Quest& quest : Quests()) {
        // An empty slotId is unequal to each number, so a streak claim passes through the whole
        // loop and reaches the streak report below. For slotId 1, the loop stops at the task with
        // slot 1.
        if (quest.SlotId != slotId) continue;
        return DTDShortSender::RewardForQuestReceived(NameOf(quest.Action), CalculateRewardNotReceivedQuests(),
                                                      quest.Amount);
    }
    DTDShortSender::RewardForQuestStreakReceived();
}

} // namespace game
