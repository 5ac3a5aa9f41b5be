#pragma once
#include <gtest/gtest.h>

#include "engine/core/App.h"

/// A fresh App for each test: silent, with its log kept and its clocks driven by hand.
class AppFixture : public ::testing::Test {
protected:
    AppFixture() { app.log.keepsLines = true; }

    engine::App app;
    engine::App::Scope scope{app};
};
