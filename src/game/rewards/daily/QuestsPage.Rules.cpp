/*
 * Decides what the player can claim, what the badge counts and which tasks are new, and sends the
 * claims. The rules read questsModel through Quests() and compare its tasks with savedQuestHashes,
 * slot by slot. Saving the hashes marks the current tasks as seen, so anything that reports new
 * tasks has to run before it. A claim goes to the server, and its success leads to a sound and an
 * analytics report; the model itself isn't changed here.
 */
#include "game/rewards/daily/QuestsPage.h"

#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/data/options/GameFacts.h"
#include "game/net/server/HttpManager.h"
#include "game/net/server/HttpResponse.h"
#include "game/rewards/daily/QuestsModel.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"

namespace game {

using namespace engine;

// A missing model and a missing list both look like zero tasks, so callers can loop without
// checks. Where the difference matters, they have to test questsModel themselves.
std::span<const QuestsPage::Quest> QuestsPage::Quests() const {
    if (!questsModel || !questsModel->Quests) return {};
    return *questsModel->Quests;
}

// False without a model, so false doesn't prove that there are tasks to play. This is the end of
// the whole set; each task also has its own expiration.
bool QuestsPage::IsAllQuestsExpired() const {
    return questsModel && GameFacts::CorrectedCurrentTimeStamp() >= UnixSecond(questsModel->ExpirationTime);
}

bool QuestsPage::IsRewardForEachQuestReceived() const {
    return questsModel && questsModel->Quests && CalculateRewardNotReceivedQuests() == 0;
}

int QuestsPage::CalculateRewardNotReceivedQuests() const {
    // Counts the tasks whose flag equals false, whether or not they are completed or expired.
    return static_cast<int>(std::ranges::count(Quests(), false, &Quest::IsRewardReceived));
}

// The streak reward opens only after each task has been paid, not merely completed: with 3 tasks
// and 2 paid, it stays closed.
bool QuestsPage::IsStreakClaimable() const {
    return IsRewardForEachQuestReceived() && !questsModel->IsRewardReceived && !IsAllQuestsExpired();
}

int QuestsPage::CalculateBadgeNumber() const {
    const auto claims = std::ranges::count_if(Quests(), &Quest::IsClaimable) + (IsStreakClaimable() ? 1 : 0);
    // The streak's claim is counted although no task is left to claim: 3 paid and seen tasks give
    // min(1 + 0, 3) = 1. With an empty list the cap makes the badge 0.
    return static_cast<int>(std::min(claims + std::ssize(FindNewOrChangedQuests()), std::ssize(Quests())));
}

std::string QuestsPage::GetQuestHash(const Quest& quest) {
    std::uint32_t hash = 2'166'136'261; // FNV-1a
    for (const char letter :
         fmt::format("{} {} {}", static_cast<int>(quest.Action), quest.ExpirationTime, quest.Amount)) {
        // The cast keeps a char with its high bit set from being sign-extended into the upper bits
        // of the hash.
        hash = (hash ^ static_cast<unsigned char>(letter)) * 16'777'619;
    }
    return std::to_string(hash);
}

// Compares by position, so a known task that moves to a slot with a different saved hash counts as
// new.
std::vector<QuestsPage::Quest> QuestsPage::FindNewOrChangedQuests() const {
    std::vector<Quest> found;
    for (const Quest& quest : Quests()) {
        const auto slot = static_cast<std::size_t>(quest.SlotId);
        if (slot >= savedQuestHashes.size() || savedQuestHashes[slot] != GetQuestHash(quest)) found.push_back(quest);
    }
    return found;
}

std::vector<std::string> QuestsPage::LoadQuestHashesForIndicator() {
    const Value stored = ReadJson(Prefs::Text(SavedQuestHashesKey)).value;
    std::vector<std::string> hashes;
    for (const Value& hash : stored.AsList()) {
        // The position in this list stands for the slot, and entries that aren't text are left
        // out.
        if (hash.IsText()) hashes.push_back(hash.AsText());
    }
    return hashes;
}

void QuestsPage::SaveQuestHashesForIndicator() {
    if (Quests().empty()) return;
    savedQuestHashes.clear();
    for (const Quest& quest : Quests()) savedQuestHashes.push_back(GetQuestHash(quest));
    const std::string text = WriteJson(Value::List(savedQuestHashes.begin(), savedQuestHashes.end()));
    // If storing fails, the hashes in memory still count the tasks as seen until OnProfileLoaded
    // reads the store again.
    if (Prefs::SetText(SavedQuestHashesKey, text) != PrefsStatus::Ok)
        Log::Error("The seen tasks can't be stored: the store is full");
    Prefs::Flush();
}

void QuestsPage::LoggingNewOrChangedQuests() const {
    for (const Quest& quest : FindNewOrChangedQuests())
        DTDShortSender::UserSawNewQuest(NameOf(quest.Action), quest.Amount);
}

void QuestsPage::ReceiveReward(std::optional<int> slotId, ActivatedUpDownButton& button) {
    // Switched off before the request starts, so the button doesn't invite a second claim while
    // the first is under way.
    button.SetActivated(false);
    const auto request = Http::Manager::CreateRequest("/dailyTasks/receive/reward");
    if (slotId) request->Form.Add("slot", std::to_string(*slotId));
    Http::Request::WWWResultCallback success;
    if (QuestsPage* page = Instance())
        success = With(page, [page, slotId](const Http::Response&) { page->ReportReward(slotId); });
    Http::Manager::StartForPlayer(request, success,
                                  With(&button, [&button](const Http::Response&) { button.SetActivated(true); }));
}

void QuestsPage::ReportReward(std::optional<int> slotId) const {
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    for (const Quest& quest : Quests()) {
        if (quest.SlotId != slotId) continue;
        // Returning here keeps a claim for one task from also being reported as a streak. The
        // number of unpaid tasks comes from the model as it stands when the answer arrives.
        return DTDShortSender::RewardForQuestReceived(NameOf(quest.Action), CalculateRewardNotReceivedQuests(),
                                                      quest.Amount);
    }
    DTDShortSender::RewardForQuestStreakReceived();
}

} // namespace game
