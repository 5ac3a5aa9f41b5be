/*
 * Sets up the leaderboard box once the hangar has started, sends the player's name and experience
 * to the server and hands the boards in the reply to the controller. SaveScoresToServer only
 * raises areBoardsDue and starts LoadBoards if it isn't running; that loop sends requests until
 * the flag stays down. TakeBoards runs on the reply and starts the building, which the loop waits
 * for before it goes round again.
 */
#include "game/community/scores/ScoresManager.h"

#include "engine/content/Content.h"
#include "game/community/scores/FriendsManager.h"
#include "game/community/scores/ScoresController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"

namespace game {

using namespace engine;

namespace {

constexpr double PAUSE_AFTER_FAILURE = 10; ///< seconds

void WarnOfFailure(const Http::Response& response) {
    Log::Warning("Can't send score to our server. Error: {}", response.error());
}

} // namespace

void ScoresManager::OnCreated() {
    ClaimInstance();
    // First, so that the box hears this very event, and all that others ask of it because of it.
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&ScoresManager::Init>(this), 0);
    Dispatcher::Subscribe(EventId::ClanChanged, On<&ScoresManager::OnClanChanged>(this));
}

void ScoresManager::OnDestroyed() { ReleaseInstance(); }

void ScoresManager::Init() {
    if (templateContainer->ChildCount() == 0) {
        // It wakes outside the container, which is inactive on every page but the main menu.
        scoresBoxWrapper = &Content::Instantiate(*scoresTemplate).Object();
        scoresBoxWrapper->name = "ScoresBoxWrapper";
        scoresBoxWrapper->Add<FriendsManager>();
        scoresBoxWrapper->SetParent(templateContainer.Get(), Keep::Local);
    }
    controller = scoresBoxWrapper->Get<ScoresController>();
    scoresBoxWrapper->SetActive(false);
    SaveScoresToServer();
}

void ScoresManager::OnClanChanged() {
    // Before Init there is no controller to take the boards, and Init sends a request itself.
    if (controller) SaveScoresToServer();
}

void ScoresManager::SaveScoresToServer() {
    areBoardsDue = true;
    if (loading.IsDone()) loading = StartTask(LoadBoards());
}

Task<> ScoresManager::LoadBoards() {
    // The flag is lowered before the request is made, so a clan change during the call raises it
    // again and brings another round.
    while (std::exchange(areBoardsDue, false)) {
        const auto request = Http::Manager::CreateAwaitedRequest("/statistics/setScore");
        request->Form.Add("nickName", ProfileInfo::PlayerName());
        request->Form.Add("score", std::to_string(ProfileInfo::Experience()));
        const auto exchange = StartTask(request->Call(On<&ScoresManager::TakeBoards>(this), &WarnOfFailure));
        co_yield Until(exchange);
        if (request->GetResponse().HaveErrors()) {
            // A failed call counts as still due; the loop tries again after 10 seconds.
            areBoardsDue = true;
            co_yield Seconds(PAUSE_AFTER_FAILURE);
        }
        co_yield Until(building);
    }
}

void ScoresManager::TakeBoards(const Http::Response& response) {
    if (areBoardsDue) return; // the clan has changed since these were asked for
    // A reply without a usable table is only logged: the flag stays down, so no new request
    // follows from it.
    if (!response.Prefs().Contains("stats")) return Log::Warning("Not found 'stats' key in Statistics result");
    const Value& stats = response.Prefs().Value("stats");
    if (!stats.IsTable()) return Log::Warning("Can't convert 'stats' object to Dictionary");
    building = StartTask(controller->ScoresReceived(stats));
    FriendsManager::ForceUpdateFriends();
}

} // namespace game
