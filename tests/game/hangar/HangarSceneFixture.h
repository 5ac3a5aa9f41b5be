#pragma once
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "game/RegisterGame.h"
#include "game/hangar/HangarFixture.h"
#include "support/Folders.h"

/// The shipped hangar scene. The player has level 4.
class HangarSceneFixture : public HangarFixture {
protected:
    HangarSceneFixture() {
        auto& content = app.Use<engine::Content>();
        game::RegisterGame(content.types);
        content.files.AddFolder(ProjectFolder() + "/content");
    }
    /// With the start-up behind it.
    void OpenScene() {
        *game::ProfileInfo::lastLevelUpAward = game::ProfileInfo::Level(); // no popup waits
        engine::Scenes::Load("gathmor/scnh_zgm_standart_lvl5/scnh_zgm_standart_lvl5");
        app.RunFor(1);
        ASSERT_TRUE(game::HangarController::IsReady());
    }
};
