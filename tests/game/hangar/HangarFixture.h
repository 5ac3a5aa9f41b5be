/*
 * Builds a hangar out of plain objects, without loading a scene. The constructor prepares the
 * server's answers and the static data of GameData and ProfileInfo, EnterHangar creates the
 * interface and then the controller, and OpenHangar also waits for the start-up to finish. A test
 * that needs other data changes it between the constructor and those calls. LeaveHangar takes the
 * same objects away again by their names.
 */
#pragma once
#include "engine/http/Web.h"
#include "game/battle/flow/GameManager.h"
#include "game/data/catalogue/MapInfo.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/net/server/Deployment.h"
#include "game/net/server/HttpManager.h"
#include "game/ui/GUIController.h"
#include "support/GameFixture.h"

/// A game whose server has answered, with an experienced player and the pages "MainMenu", "MapSelection" and
/// "QuitGame".
class HangarFixture : public GameFixture {
protected:
    using MapId = game::GameManager::MapId;

    HangarFixture() {
        ChooseServer();
        engine::Web::Script().Answer("/player/save", engine::ScriptedAnswer{.body = R"({"status": 1})"});
        *game::GameData::ServerDataReceived = true;
        *game::GameData::timeGettingError = false;
        *game::GameData::gameModes = {game::GameData::GameMode::Deathmatch, game::GameData::GameMode::Team};
        // The defaults come first, so that the values set below are not overwritten by them.
        game::ProfileInfo::LoadDefaults();
        *game::ProfileInfo::EULA = true;
        for (const game::Tutorials step : engine::ValuesOf<game::Tutorials>()) {
            (*game::ProfileInfo::accomplishedTutorials)[step] = true;
        }
        game::ProfileInfo::SetExperience(game::ProfileInfo::ExperienceForLevel(5));
    }

    game::HangarController& EnterHangar() {
        app.Create("GUIController").Add<game::GUIController>();
        // The pager sleeps until its pages are listed, and the controller is added last, when the
        // pages it switches between exist.
        engine::SceneObject& pages = app.CreateAsleep("Pages");
        auto& pager = pages.Add<game::GUIPager>();
        for (const char* name : {"MainMenu", "MapSelection", "QuitGame"}) pager.pages.emplace_back().name = name;
        app.Wake(pages);
        return app.Create("Hangar").Add<game::HangarController>();
    }
    /// With the start-up behind it.
    game::HangarController& OpenHangar() {
        game::HangarController& hangar = EnterHangar();
        // The start needs less than a second of the app's time; its last event comes after about
        // 0.7 s.
        app.RunFor(1);
        return hangar;
    }
    void LeaveHangar() {
        // The three objects must exist, so this is only for use after EnterHangar or OpenHangar.
        // The frame that follows lets the removal take effect.
        for (const char* name : {"Hangar", "Pages", "GUIController"}) engine::Destroy(*app.Find(name));
        app.Frame();
    }
    // A level of 0 opens the map to everyone, and offering the same id again replaces the earlier
    // entry. The list of available maps has to be rebuilt after the change.
    static void OfferMap(MapId id, int fuel, int level = 0) {
        (*game::GameData::allMapsDic)[id] = std::make_shared<game::MapInfo>(id, true, level, false, fuel);
        game::GameData::UpdateAvailableMaps();
    }
    static int SaveCount() {
        return static_cast<int>(std::ranges::count_if(
            engine::Web::Script().requests, [](const auto& request) { return request.Path() == "/player/save"; }));
    }
};
