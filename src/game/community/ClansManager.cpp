/*
 * Sends the player to the server's clan and account pages and keeps the profile's clan in step
 * with the profile data. Opening a page sets isSiteOpened; the next return of focus clears it and
 * calls ProfileInfo::SaveToServer(). Separately, each event in PROFILE_ARRIVALS rebuilds the clan
 * from the profile's table, and whether there is a clan decides which page OpenClansWebPage()
 * picks.
 */
#include "game/community/ClansManager.h"

#include "engine/text/Encoding.h"
#include "engine/ui2d/Ui2dSprite.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/JsonPrefs.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/net/server/HttpManager.h"

namespace game {

using namespace engine;

namespace {

constexpr std::pair<ClanPage, const char*> CLANS_WEB_PAGES_ROUTES[] = {
    {ClanPage::Info, "/public/profile/myClan"},
    {ClanPage::Search, "/public/profile/searchClans"},
    {ClanPage::Statistics, Http::Manager::ROUTE_PROFILE},
    {ClanPage::Contribution, "/public/profile/contribution"},
};

// One list for both subscribing and unsubscribing, so that the two can't drift apart.
constexpr EventId PROFILE_ARRIVALS[] = {EventId::AfterHangarInit, EventId::ProfileInfoLoadedFromServer};

} // namespace

void ClansManager::OnCreated() {
    ClaimInstance();
    for (const EventId id : PROFILE_ARRIVALS) Dispatcher::Subscribe(id, On<&ClansManager::TakeClanFromProfile>());
}

void ClansManager::OnDestroyed() {
    for (const EventId id : PROFILE_ARRIVALS) Dispatcher::Unsubscribe(id, On<&ClansManager::TakeClanFromProfile>());
    ReleaseInstance();
}

void ClansManager::OnAppFocus(bool hasFocus) {
    // Losing focus leaves the flag alone, since the exchange runs only when hasFocus is true; a
    // return without an opened page saves nothing.
    if (hasFocus && std::exchange(isSiteOpened, false)) ProfileInfo::SaveToServer();
}

std::string ClansManager::GetURL(ClanPage page, const Models::Clan* clan) {
    std::string path;
    for (const auto& [known, route] : CLANS_WEB_PAGES_ROUTES) {
        if (known == page) path = route;
    }
    // Search with a clan named "Wolves" gives "/public/profile/searchClans/Wolves"; a page without
    // a route leaves path empty.
    return clan ? path + "/" + UrlEncode(clan->Name) : path;
}

std::shared_ptr<Models::Clan> ClansManager::ClanInfoFromDict(const Value::Table& clanInfo) {
    return clanInfo.empty() ? nullptr
                            : std::make_shared<Models::Clan>(Models::Clan::Create(JsonPrefs(Value(clanInfo))));
}

void ClansManager::TakeClanFromProfile() { ProfileInfo::SetClan(ClanInfoFromDict(*ProfileInfo::clanInfoDict)); }

void ClansManager::Open(ClanPage page, const Models::Clan* clan) {
    isSiteOpened = true;
    Http::Manager::OpenURL(GetURL(page, clan));
}

void ClansManager::OpenClansWebPage() { Open(ProfileInfo::Clan() ? ClanPage::Info : ClanPage::Search); }
void ClansManager::OpenParticularClanWebPage(const Models::Clan& clan) { Open(ClanPage::Search, &clan); }

void ClansManager::OpenAccountManagementWebPageStatic() {
    if (HasInstance()) Instance()->Open(ClanPage::Statistics);
}

void ShowClanEmblem(Ui2dSprite& emblem, const Models::Clan& clan) {
    // A name that is not found gives a negative index, which max turns into 0, the first sprite.
    if (emblem.sprite.asset) emblem.SetSprite(std::max(emblem.sprite.asset->Find(clan.Image), 0));
}

} // namespace game
