/*
 * Keeps the friends board in step with the server and the social network. The network's friend ids
 * are cached in static state and go along with the requests sent here, whether those ask for the
 * board or change a friendship. A successful reply reaches ShowBoard, which starts FriendsUpdated
 * as a routine to refill the page row by row and then announce the board with an event. The
 * queries at the end read the cached ids and the rows of the page.
 */
#include "game/community/scores/FriendsManager.h"

#include "engine/text/Case.h"
#include "engine/value/Json.h"
#include "game/community/ContextMenu.h"
#include "game/community/Player.h"
#include "game/community/scores/FriendsScoresPage.h"
#include "game/community/scores/ScoresController.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameFacts.h"
#include "game/hangar/HangarController.h"
#include "game/net/server/HttpManager.h"
#include "game/social/SocialSettings.h"

namespace game {

using namespace engine;

namespace {

// Null while there is no ScoresController, so callers have to check the result.
FriendsScoresPage* FriendsPage() {
    const ScoresController* box = ScoresController::Instance();
    return box ? box->friendsScores.Get() : nullptr;
}

} // namespace

// Asks for friends at once and again after a later login, since the ids may differ then.
void FriendsManager::OnCreated() {
    ClaimInstance();
    GetSocialFriends();
    if (SocialSettings* social = SocialSettings::Instance()) social->LoginSucceed.Add(On<&OnSocialLogin>());
}

void FriendsManager::OnDestroyed() {
    if (SocialSettings* social = SocialSettings::Instance()) social->LoginSucceed.Remove(On<&OnSocialLogin>());
    ReleaseInstance();
}

// Stores the ids before ForceUpdateFriends, which puts the stored ones into its request. Without a
// service the ids are cleared, so that later requests carry none.
void FriendsManager::GetSocialFriends() {
    const auto service = SocialSettings::GetSocialService();
    if (!service) {
        socialFriendsUids->clear();
        return Log::Error("There is no social service to ask for friends");
    }
    *socialFriendsUids = service->GetFriendsAppUsersIds();
    ForceUpdateFriends();
}

void FriendsManager::UpdateFriends() {
    const auto service = SocialSettings::GetSocialService();
    if (!service) return;
    // A network may learn of the friends long after its login.
    const bool hasOthers = service->GetFriendsAppUsersIds() != *socialFriendsUids;
    // With an interval of 300, a request at 1000 sets the next time to 1300: a call at 1200 asks
    // only if the ids differ, a call at 1301 asks in any case.
    if (hasOthers || *nextFriendsUpdateTime < GameFacts::CurrentTimeStamp()) GetSocialFriends();
}

// The next time is set when the request starts, not when it is answered, so a failed request also
// waits out the interval before UpdateFriends repeats it on time alone.
void FriendsManager::ForceUpdateFriends() {
    const auto request = Http::Manager::CreateRequest("/statistics/friends");
    AddSocialFriendsToRequest(*request);
    Http::Manager::StartAsyncRequest(request, On<&ShowBoard>(), [] { Log::Info("Friends update failed"); });
    *nextFriendsUpdateTime = GameFacts::CurrentTimeStamp() + FRIENDS_UPDATE_INTERVAL;
}

void FriendsManager::AddSocialFriendsToRequest(Http::Request& request) {
    // Both fields go together or not at all: ids mean nothing without the name of their network.
    if (!SocialSettings::IsLoggedIn() || socialFriendsUids->empty()) return;
    request.Form.Add("friends", WriteJson(Value::List(socialFriendsUids->begin(), socialFriendsUids->end())));
    request.Form.Add("social", Lower(NameOf(SocialSettings::Platform())));
}

void FriendsManager::AddToFriends(int playerId, Callback<> success) {
    ChangeFriends("/player/addFriend", playerId, std::move(success), "Failed to add friend");
}

void FriendsManager::RemoveFromFriends(int playerId, Callback<> success) {
    ChangeFriends("/player/removeFriend", playerId, std::move(success), "Failed to remove friend");
}

// Shared by adding and removing, which differ only in path and failure text. Without a hangar
// nothing is sent and success is not called.
void FriendsManager::ChangeFriends(const char* path, int playerId, Callback<> success, const char* failure) {
    HangarController* hangar = HangarController::Instance();
    if (!hangar) return;
    const auto request = Http::Manager::CreateRequest(path);
    request->Form.Add("playerId", std::to_string(playerId));
    AddSocialFriendsToRequest(*request);
    const auto onSuccess = [success = std::move(success)](const Http::Response& response) {
        // This only starts the refill. When success runs, rows may still be missing, so
        // IsOnFriendsBoard may not yet give the new answer.
        ShowBoard(response);
        success();
    };
    const auto onFailure = [failure] { MessageBox::Show(MessageBox::Type::Info, failure); };
    Http::Manager::StartForPlayer(request, With(hangar, onSuccess), With(hangar, onFailure));
}

void FriendsManager::ShowBoard(const Http::Response& response) {
    HangarController* hangar = HangarController::Instance();
    if (!hangar) return;
    // An earlier refill may still be adding rows, and two at once would mix their rows on one
    // page.
    lastFriendUpdateRoutine->Stop();
    *lastFriendUpdateRoutine = hangar->Start(FriendsUpdated(response.Prefs()));
}

// Takes the reply by value because the routine goes on for several frames after ShowBoard has
// returned.
Routine FriendsManager::FriendsUpdated(JsonPrefs reply) {
    const Ref<FriendsScoresPage> page = FriendsPage();
    if (!page || !reply.Contains("status") || !reply.Contains("stats")) co_return;
    const int status = reply.ValueInt("status");
    if (status == 0) Log::Error("Failed to update friends list or no friends");
    // Only status 1 brings a board. The page is cleared after these checks, so that other replies
    // do not empty it.
    if (status != 1) co_return;

    const Value::List rows = reply.ValueObjectList("stats");
    *FriendsScoresData = rows;
    page->Clear();
    for (const Value& row : rows) {
        page->AddItem(row);
        // One row a frame spreads the cost of a long list.
        co_yield NextFrame;
    }
    // Rows are laid out once all are in, and the event follows so that its listeners find the
    // finished board.
    page->Reposition();
    Dispatcher::Send(EventId::FriendsScoresHighlightedItemsReady);
}

bool FriendsManager::IsOnFriendsBoard(int playerId) {
    const FriendsScoresPage* page = FriendsPage();
    return page && page->CheckIfAlreadyFriends(playerId);
}

bool FriendsManager::IsSocialFriend(const Models::Player& player) {
    return player.Social && std::ranges::count(*socialFriendsUids, player.Social->Uid) > 0;
}

// The menu entry and the result are independent: for a social friend with a row the entry is
// hidden and the result is false, for a stranger it is shown and the result is true.
bool FriendsManager::isAlreadyFriends(const Models::Player& player, PlayerContextMenu& menu) {
    if (player.Id == *ProfileInfo::profileId || IsSocialFriend(player)) {
        menu.HideMenuItem("AddRemoveFriends");
    } else {
        menu.ShowMenuItem("AddRemoveFriends");
    }
    return !IsOnFriendsBoard(player.Id);
}

} // namespace game
