/*
 * Runs the page of the daily tasks, from the profile's data to the list, the streak reward, the
 * badge and the countdown. Each profile or VIP event rebuilds the model and the badge, and also
 * the list if the page is open. Show marks the tasks as seen and starts the timer's updates, and
 * Hide ends them. The badge is published through a cache and an event, so the hangar's button
 * needs no reference to this page.
 */
#include "game/rewards/daily/QuestsPage.h"

#include "engine/math/Numbers.h"
#include "engine/ui2d/Ui2dItem.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/time/Clock.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/daily/QuestsModel.h"
#include "game/services/analytics/DTDShortSender.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/panels/Factory.h"
#include "game/ui/prices/PriceRenderer.h"
#include "game/ui/sprites/SpriteFromRes.h"

namespace game {

using namespace engine;

void QuestsPage::Create() {
    for (const EventId id : {EventId::ProfileInfoLoadedFromServer, EventId::VipStatusUpdated}) {
        Dispatcher::Subscribe(id, On<&QuestsPage::OnProfileLoaded>(this));
    }
    btnReceiveAllQuestsReward->SetActivated(false);
    btnReceiveAllQuestsReward->Object().Get<Ui2dItem>()->OnClick.Add(On<&QuestsPage::ReceiveStreakReward>(this));
    btnBack->OnClick.Add(On<&GUIPager::Back>());
    const BQ::Models::QuestsOptionsModel questsOptionsModel(*GameData::questsOptionsDict);
    // The price shown comes from the options, not from the Reward in the profile's model; without
    // one the label is left as it is.
    if (questsOptionsModel.Reward) allQuestsReward->SetPrice(*questsOptionsModel.Reward);
}

void QuestsPage::Init() {
    ClaimInstance();
    OnProfileLoaded(); // the profile came before the hangar
}

void QuestsPage::OnProfileLoaded() {
    questsModel.emplace(*ProfileInfo::questsDict);
    // Read again with each profile, so the badge compares the new tasks with what was last stored
    // as seen.
    savedQuestHashes = LoadQuestHashesForIndicator();
    UpdateBadge();
    // A closed page needs no list yet, as Show builds it. Tasks that arrive while the page is open
    // are listed here but not marked as seen until the next Show.
    if (GUIPager::ActivePageName() == PAGE_NAME) CreateOrUpdateItems();
}

void QuestsPage::UpdateBadge() const {
    *CachedBadgeNumber = CalculateBadgeNumber();
    // Raised after the cache is written, so a listener that reads the cache gets the same number
    // as the event carries.
    BadgeNumberUpdated->Raise(*CachedBadgeNumber);
}

void QuestsPage::Show() {
    DTDShortSender::UserOpenPage(PageOrDirectoryName::Quests);
    // The order matters: new tasks are logged while the old hashes still tell them apart, then
    // saved as seen, and only then is the badge counted without them.
    LoggingNewOrChangedQuests();
    SaveQuestHashesForIndicator();
    UpdateBadge();
    CreateOrUpdateItems();
    // Called once directly, so the label is right before the first tick.
    SetQuestsTimer();
    Dispatcher::Subscribe(EventId::TimerTick, On<&QuestsPage::SetQuestsTimer>(this));
}

// Pairs with the subscription in Show; without it, ticks would go on updating a hidden page and
// each new Show would subscribe again.
void QuestsPage::Hide() { Dispatcher::Unsubscribe(EventId::TimerTick, On<&QuestsPage::SetQuestsTimer>(this)); }

void QuestsPage::ReceiveStreakReward() { ReceiveReward(std::nullopt, *btnReceiveAllQuestsReward); }

void QuestsPage::CreateOrUpdateItems() {
    questsVipItems->SetActive(ProfileInfo::IsPlayerVIP());
    // Without a list only the VIP items are updated; the rest of the page keeps its last look.
    if (!questsModel || !questsModel->Quests) return;
    btnReceiveAllQuestsReward->SetActivated(IsStreakClaimable());
    const bool isTaken = questsModel->IsRewardReceived;
    allQuestsRewardTaken->SetActive(isTaken);
    allQuestsReward->Object().SetActive(!isTaken);
    btnReceiveAllQuestsReward->Object().SetActive(!isTaken);
    // The rows hold boxed quests rather than a link to the model, so they are rebuilt to show new
    // progress.
    factory->DestroyAll();
    for (const Quest& quest : Quests()) factory->Create(Value::Box(quest));
}

void QuestsPage::SetQuestsTimer() {
    int left = Truncate(*ProfileInfo::nextDayServerTime - GameData::CorrectedCurrentTimeStamp());
    // If the stored day change has passed, this counts to the next one by adding whole days. With
    // 86,400 seconds in a day, -100 becomes 86,300 and -90,000 becomes -3,600 + 86,400 = 82,800.
    // The remainder of a negative number is zero or negative in C++, so the result lies between 1
    // and a full day.
    if (left < 0) left = left % Clock::DAY_SECONDS + Clock::DAY_SECONDS;
    timer->SetText(Clock::GetTimerString(left, false));
}

void QuestsPage::SetupCharacterTexture() {
    if (mainCharacterTexture) mainCharacterTexture->SetupCharacterTexture(false);
}

} // namespace game
