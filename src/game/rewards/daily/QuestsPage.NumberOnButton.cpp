// What the number on the button of the daily tasks counts: rewards to claim, and tasks that the player has not seen.
#include "game/rewards/daily/QuestsPage.h"

#include "engine/storage/Prefs.h"
#include "engine/value/Json.h"
#include "game/services/analytics/DTDShortSender.h"

namespace game {

using namespace engine;

// Adds the claimable rewards, with one more for the streak, to the unseen tasks. A task that is
// both claimable and unseen counts twice, so the sum is capped at the number of tasks: with 3
// tasks, 2 claimable and all 3 unseen, 2 + 3 = 5 becomes 3.
int QuestsPage::CalculateBadgeNumber() const {
    const auto claims = std::ranges::count_if(Quests(), &Quest::IsClaimable) + (IsStreakClaimable() ? 1 : 0);
    return static_cast<int>(std::min(claims + std::ssize(FindNewOrChangedQuests()), std::ssize(Quests())));
}

// Hashes what identifies a task, not its progress or paid state, so playing on doesn't make a seen
// task new again. Action 6, expiration 100 and amount 5 are hashed as the text "6 100 5". The
// product wraps at 32 bits, as FNV-1a needs.
std::string QuestsPage::GetQuestHash(const Quest& quest) {
    std::uint32_t hash = 2'166'136'261; // FNV-1a
    for (const char letter :
         fmt::format("{} {} {}", static_cast<int>(quest.Action), quest.ExpirationTime, quest.Amount)) {
        hash = (hash ^ static_cast<unsigned char>(letter)) * 16'777'619;
    }
    return std::to_string(hash);
}

std::vector<QuestsPage::Quest> QuestsPage::FindNewOrChangedQuests() const {
    std::vector<Quest> found;
    for (const Quest& quest : Quests()) {
        const auto slot = static_cast<std::size_t>(quest.SlotId);
        // A slot beyond the saved hashes is new: with 2 saved, slot 2 has nothing to compare with.
        // The size check must come first, as it guards the index.
        if (slot >= savedQuestHashes.size() || savedQuestHashes[slot] != GetQuestHash(quest)) found.push_back(quest);
    }
    return found;
}

std::vector<std::string> QuestsPage::LoadQuestHashesForIndicator() {
    const Value stored = ReadJson(Prefs::Text(SavedQuestHashesKey)).value;
    std::vector<std::string> hashes;
    for (const Value& hash : stored.AsList()) {
        if (hash.IsText()) hashes.push_back(hash.AsText());
    }
    return hashes;
}

void QuestsPage::SaveQuestHashesForIndicator() {
    // Without tasks the stored hashes stay as they are, instead of being overwritten by an empty
    // list.
    if (Quests().empty()) return;
    savedQuestHashes.clear();
    for (const Quest& quest : Quests()) savedQuestHashes.push_back(GetQuestHash(quest));
    const std::string text = WriteJson(Value::List(savedQuestHashes.begin(), savedQuestHashes.end()));
    if (Prefs::SetText(SavedQuestHashesKey, text) != PrefsStatus::Ok)
        Log::Error("The seen tasks can't be stored: the store is full");
    Prefs::Flush();
}

// Must run before SaveQuestHashesForIndicator, after which no current task counts as new.
void QuestsPage::LoggingNewOrChangedQuests() const {
    for (const Quest& quest : FindNewOrChangedQuests())
        DTDShortSender::UserSawNewQuest(NameOf(quest.Action), quest.Amount);
}

} // namespace game
