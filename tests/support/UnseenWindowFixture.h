#pragma once
#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/core/App.h"

namespace engine {

/// For tests that draw without screen or GPU.
class UnseenWindowFixture : public ::testing::Test {
protected:
    /// The graphics driver stays loaded: what it keeps for the next window would count as leaks when it is unloaded.
    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        SDL_GL_LoadLibrary(nullptr);
    }
    static AppOptions Unseen() {
        AppOptions options;
        options.hasDisplay = true;
        return options;
    }
};

} // namespace engine
