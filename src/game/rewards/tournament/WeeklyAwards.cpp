/*
 * Collects the prizes won from the profile into a queue that outlives the hangar, and shows them
 * one by one on a single page. Events drive it: the hangar's start fills the queue, and
 * WeeklyAwardsChanged opens the page, moves it to the next prize or leaves it. With two prizes,
 * opening the page shows the first, the button shows the second, and the next press leads to the
 * main menu.
 */
#include "game/rewards/tournament/WeeklyAwards.h"

#include "engine/text/Case.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/audio/interface/SoundsUILibrary.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/options/GameFacts.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/rewards/tournament/WeeklyAwardsInfo.h"

namespace game {

using namespace engine;

void WeeklyAwards::OnCreated() {
    ClaimInstance();
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&WeeklyAwards::EnqueueWeeklyAwards>(this));
    Dispatcher::Subscribe(EventId::WeeklyAwardsChanged, On<&WeeklyAwards::WeeklyAwardsChanged>(this));
    Dispatcher::Subscribe(EventId::PageChanged, On<&WeeklyAwards::OnPageChanged>(this));
}

void WeeklyAwards::EnqueueWeeklyAwards() {
    // The exchange empties the profile's entry while reading it, so that the next hangar does not
    // queue the same prizes again.
    const JsonPrefs won(Value(std::exchange(*ProfileInfo::weeklyAwardsDict, {})));
    for (const auto& [area, awards] : WeeklyAwardsInfo::AwardsFromJSONPrefs(won))
        weeklyAwards->insert(weeklyAwards->end(), awards.begin(), awards.end());
    Dispatcher::Send(EventId::WeeklyAwardsChanged);
}

void WeeklyAwards::WeeklyAwardsChanged() {
    if (GUIPager::ActivePageName() != PAGE) {
        // Changes can be announced several times before the page opens, and the check keeps it
        // from being queued twice.
        if (!weeklyAwards->empty() && !GUIPager::QueueContainsPage(PAGE)) GUIPager::EnqueuePage(PAGE);
    } else if (weeklyAwards->empty()) {
        GUIPager::ToMainMenu();
    } else {
        // The page is already open, so no activation follows, and the next prize has to be filled
        // in directly.
        BeforeActivation();
    }
}

/// By whatever way he has left the page, the next prize follows.
void WeeklyAwards::OnPageChanged() {
    if (GUIPager::ActivePageName() == GUIPager::MAIN_MENU) WeeklyAwardsChanged();
}

void WeeklyAwards::BeforeActivation() {
    if (weeklyAwards->empty()) return;
    // The prize is passed by reference to the front element, so it may be removed only after it
    // has been shown.
    ShowWeeklyAwardPage(weeklyAwards->front());
    weeklyAwards->pop_front();
    if (weeklyAwards->empty()) ProfileInfo::SaveToServer(); // from then on the server knows that he has seen them
}

void WeeklyAwards::ShowWeeklyAwardPage(const Models::WeeklyAward& award) {
    constexpr float ROW_HEIGHT = GameFacts::IsGame(Game::Polvrek) ? 66 : HEADER_ROW_HEIGHT;
    awardArea = award.Area;
    ShowHeader(*awardLabel, Lower(NameOf(award.Area)), award.AreaName, ROW_HEIGHT);
    awardForPlace.Show(std::to_string(award.Place), award.Award);
    Realign();
}

void WeeklyAwards::TakeWeeklyAwardsBtn() {
    SoundsUILibrary::PlayInHangar(SoundUIType::Buying);
    // Does not touch the queue itself. The handler of this event decides between the next prize
    // and the main menu.
    Dispatcher::Send(EventId::WeeklyAwardsChanged);
}

void WeeklyAwards::ShareWeeklyAwardsBtn() { Start(Share(WeeklyAwardsInfo::PostAbout(awardArea))); }

} // namespace game
