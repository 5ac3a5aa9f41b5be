#pragma once
#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/physics/RegisterPhysics.h"
#include "engine/render/RegisterRender.h"
#include "engine/ui2d/RegisterUi2d.h"
#include "game/boot/RegisterBoot.h"
#include "game/hangar/HangarFixture.h"
#include "game/hangar/RegisterHangar.h"
#include "game/hangar/RegisterPages.h"
#include "game/ui/RegisterUi.h"

/// The shipped hangar scene. The player has level 4.
class HangarSceneFixture : public HangarFixture {
protected:
    HangarSceneFixture() {
        auto& content = app.Use<engine::Content>();
        for (const auto registerTypes :
             {engine::RegisterPhysics, engine::RegisterRender, engine::RegisterUi2d, game::RegisterBoot,
              game::RegisterUi, game::RegisterHangar, game::RegisterPages}) {
            registerTypes(content.types);
        }
        content.files.AddFolder(PROJECT_FOLDER "/content");
    }
    /// With the start-up behind it.
    void OpenScene() {
        engine::Scenes::Load("gathmor/scnh_zgm_standart_lvl5/scnh_zgm_standart_lvl5");
        app.RunFor(1);
        ASSERT_TRUE(game::HangarController::IsReady());
    }
};
