#pragma once
#include <gtest/gtest.h>

#include "engine/core/App.h"

/// A fresh App for each test: silent, with its log kept and its clocks driven by hand.
class AppFixture : public ::testing::Test {
protected:
    AppFixture() { app.log.keepsLines = true; }

    /// Solid ground of 200 x 200 m whose surface is at this height.
    engine::SceneObject& MakeFloor(float height = 0);

    engine::App app;
    engine::App::Scope scope{app};
};
