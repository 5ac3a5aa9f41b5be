#include "game/community/scores/ScoresManager.h"

#include "engine/content/Content.h"
#include "game/community/scores/FriendsManager.h"
#include "game/community/scores/ScoresController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"

namespace game {

using namespace engine;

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
    if (controller && controller->IsScoresReceived) SaveScoresToServer(); // the first boards know the clan already
}

void ScoresManager::SaveScoresToServer() {
    const auto request = Http::Manager::CreateRequest("/statistics/setScore");
    request->Form.Add("nickName", ProfileInfo::PlayerName());
    request->Form.Add("score", std::to_string(ProfileInfo::Experience()));
    Http::Manager::StartAsyncRequest(request, On<&ScoresManager::TakeBoards>(this), [](const Http::Response& response) {
        Log::Warning("Can't send score to our server. Error: {}", response.error());
    });
}

void ScoresManager::TakeBoards(const Http::Response& response) {
    if (!response.Prefs().Contains("stats")) return Log::Warning("Not found 'stats' key in Statistics result");
    const Value& stats = response.Prefs().Value("stats");
    if (!stats.IsTable()) return Log::Warning("Can't convert 'stats' object to Dictionary");
    StartTask(controller->ScoresReceived(stats));
    FriendsManager::ForceUpdateFriends();
}

} // namespace game
