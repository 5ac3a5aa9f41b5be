/*
 * Gives developer scene tests an app that keeps its log lines for later checks, and a way to press
 * keys.
 */
#pragma once
#include <gmock/gmock.h>

#include "app/gathmor/Game.h"
#include "engine/input/Devices.h"
#include "engine/input/Script.h"
#include "support/Folders.h"

/// An App with all shipped content, for the scenes of content/dev.
class DeveloperSceneFixture : public testing::Test {
protected:
    DeveloperSceneFixture() { app.log.keepsLines = true; }

    void Hold(engine::Key key, int frames = 1) {
        // Runs one frame more than the key is held, so the release is played too.
        app.Use<engine::Devices>().Play(engine::Script().KeyDown(key).Wait(frames).KeyUp(key));
        for (int frame = 0; frame <= frames; ++frame) app.Frame();
    }

    engine::App app{gathmor::DeveloperSceneOptions(ProjectFolder() + "/content")};
    engine::App::Scope scope{app};
};
