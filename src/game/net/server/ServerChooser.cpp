/*
 * Settles which region's server is used. Work begins once the web platform is known and both the
 * texts and the splash screen are there; these may come in either order, and StartWhenReady waits
 * for both. StartInit then takes the only server or the saved one at once, or opens a window with
 * a row for each. ServerChoosed ends the choice: it saves the region, sets it in the Manager and
 * announces it with ProfileServerChoosed.
 */
#include "game/net/server/ServerChooser.h"

#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/rooms/Rooms.h"
#include "engine/storage/Prefs.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "game/boot/BrimvaleSplashScreen.h"
#include "game/core/events/Dispatcher.h"
#include "game/core/json/ParamDict.h"
#include "game/data/options/GameData.h"
#include "game/localization/Localizer.h"
#include "game/net/server/ChooseServerButton.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/layout/UniAligner.h"
#include "game/ui/panels/Factory.h"

namespace game {

using namespace engine;

void ServerChooser::OnCreated() {
    if (*GameData::ServerDataReceived) return;
    Dispatcher::Subscribe(EventId::AfterWebPlatformDefined, On<&ServerChooser::OnWebPlatformDefined>(this), 1);
    Dispatcher::Subscribe(EventId::ResolutionChanged, On<&ServerChooser::UpdateWindow>(this));
}

void ServerChooser::OnStarted() {
    if (!*GameData::ServerDataReceived) StartTask(WaitForTexts());
}

Task<> ServerChooser::WaitForTexts() {
    while (!Localizer::Loaded() || !BrimvaleSplashScreen::Instance()) co_yield NextFrame;
    isGameDataInitialized = true;
    StartWhenReady();
}

void ServerChooser::OnWebPlatformDefined() {
    isWebPlatformDefined = true;
    StartWhenReady();
}

void ServerChooser::StartWhenReady() {
    if (isWebPlatformDefined && isGameDataInitialized && !isStartInitExecuted) StartInit();
}

void ServerChooser::StartInit() {
    // Set before the list is looked at, so a later event doesn't try again after an empty list.
    isStartInitExecuted = true;
    const std::vector<Http::Server> servers = Http::Manager::GetAvailableServers();
    if (servers.empty()) {
        Log::Error("No any server available for connecting!");
        return;
    }
    // Has to come before the saved region is read, since it may write that very key.
    MoveOldDeviceId();
    const auto saved =
        std::ranges::find(servers, static_cast<WorldRegion>(Prefs::Int(PREFS_KEY, -1)), &Http::Server::region);
    // A single server wins even over a different saved region, which ServerChoosed then
    // overwrites. A saved region that is missing from a longer list leads to the window, as if
    // none were saved.
    if (servers.size() == 1) {
        ServerChoosed(servers.front());
    } else if (saved != servers.end()) {
        ServerChoosed(*saved);
    } else {
        ShowWindow(servers);
    }
}

/// Older versions knew one server only, the European one.
void ServerChooser::MoveOldDeviceId() {
    constexpr const char* OLD_KEY = "GUID";
    if (!Prefs::Has(OLD_KEY)) return;
    Prefs::SetText("GUID_" + NameOf(WorldRegion::Europe), Prefs::Text(OLD_KEY));
    // If the old key stayed, each start would set Europe again over a later choice.
    Prefs::Delete(OLD_KEY);
    Prefs::SetInt(PREFS_KEY, static_cast<int>(WorldRegion::Europe));
    Prefs::Flush();
}

void ServerChooser::ShowWindow(const std::vector<Http::Server>& servers) {
    wrapper->SetActive(true);
    BrimvaleSplashScreen::SetActive(false);
    BrimvaleSplashScreen::SetActiveWaitingIndicator(false);
    // The rows are made once; a further call only shows the window again.
    if (!factory->Items().empty()) return;
    Value::List rows;
    for (const Http::Server& server : servers) rows.push_back(Value::Box(server));
    factory->CreateAll(rows, ParamDict().Add("ServerChooser", Value::Box(Ref<ServerChooser>(this))));
    UpdateWindow();
    StartTask(LearnRegions());
}

/// The realtime service tells its regions only to those who connect.
Task<> ServerChooser::LearnRegions() {
    Rooms::ConnectBest("-1");
    while (Rooms::Regions().empty()) co_yield NextFrame;
    Rooms::Disconnect();
}

void ServerChooser::ServerChoosed(const Http::Server& server) {
    Log::Info("Server choosed: {} - {}", NameOf(server.region), server.Url());
    Prefs::SetInt(PREFS_KEY, static_cast<int>(server.region));
    BrimvaleSplashScreen::SetActive(true);
    BrimvaleSplashScreen::SetActiveWaitingIndicator(true);
    wrapper->SetActive(false);
    // Comes before the event, so that its listeners find the region already set.
    Http::Manager::SetRegion(server.region);
    Dispatcher::Send(EventId::ProfileServerChoosed, EventInfo_SimpleEvent());
}

void ServerChooser::ClearChoose() {
    Prefs::Delete(PREFS_KEY);
    Prefs::Flush();
}

std::vector<ChooseServerButton*> ServerChooser::Rows() const {
    std::vector<ChooseServerButton*> rows;
    for (const auto& item : factory->Items()) {
        if (auto* row = dynamic_cast<ChooseServerButton*>(item.Get())) rows.push_back(row);
    }
    return rows;
}

void ServerChooser::OnServerPingReceived() {
    const std::vector<ChooseServerButton*> rows = Rows();
    const auto fastest = std::ranges::min_element(rows, {}, &ChooseServerButton::Ping);
    // Of equal pings the first row wins: 80, 45, 45 recommends the second. Without rows the loop
    // doesn't run, so the end iterator is not dereferenced.
    for (ChooseServerButton* row : rows) row->SetIsRecommended(row == *fastest);
}

void ServerChooser::UpdateWindow() {
    // A header of 40 at scale 1.5 takes up 60; with a list of 300 the content is 360.
    const float content = factory->ContentLength() + headerBg->dimensions.y * headerBg->scale.y;
    bg->dimensions.y = Ratio(content, bg->scale.y);
    if (aligner) aligner->Align();
}

} // namespace game
