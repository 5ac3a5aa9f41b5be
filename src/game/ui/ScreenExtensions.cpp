/*
 * Watches the screen's size and mode each frame and sends an event when either changes. A size
 * change starts a routine that waits, narrows the picture if it is too wide, and then reports.
 * Only one such routine runs at a time, held in changing, and OnFrame compares nothing until it is
 * done.
 */
#include "game/ui/ScreenExtensions.h"

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/math/Numbers.h"
#include "engine/render/Camera.h"
#include "game/core/HelpTools.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

// Despite the name, true for a screen wider than 16:9: 2400 by 1080 gives 2.22 against 1.78.
// Exactly 16:9 is false.
bool ScreenExtensions::IsNarrowScreen() {
    return static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()) > THE_MOST_NARROW_RESOLUTION;
}

ScreenExtensions::AspectRatio ScreenExtensions::Aspect() {
    const Camera* camera = Camera::Main();
    // Without a main camera the answer is SixteenToNine, as for every ratio not near 1.33 or 1.6.
    const float aspect = camera ? camera->Aspect() : THE_MOST_NARROW_RESOLUTION;
    if (HelpTools::Approximately(aspect, 1.33f, 0.01f)) return AspectRatio::FourToThree;
    if (HelpTools::Approximately(aspect, 1.6f, 0.01f)) return AspectRatio::SixteenToTen;
    return AspectRatio::SixteenToNine;
}

void ScreenExtensions::Remember() {
    width = Screen::Width();
    height = Screen::Height();
}

void ScreenExtensions::OnCreated() {
    Remember();
    if (IsNarrowScreen()) changing = Start(FixForNarrowScreen());
}

void ScreenExtensions::OnFrame() {
    if (!changing.IsDone()) return;
    if (Screen::Width() != width || Screen::Height() != height) {
        // Stored before the routine starts, so a resize made by the fix differs from it and is
        // noticed as a change of its own once the routine ends.
        Remember();
        changing = Start(OnChangeResolution());
    }
    const State now = Screen::IsFullScreen() ? State::Fullscreen : State::Window;
    // The state begins as Window, so a start in full screen sends the event too.
    if (std::exchange(state, now) != now) Dispatcher::Send(EventId::WindowModeChanged);
}

Routine ScreenExtensions::OnChangeResolution() {
    co_yield NextFrame;
    co_yield NextFrame;
    if (IsNarrowScreen()) {
        const RoutineHandle fix = Start(FixForNarrowScreen());
        co_yield Until(fix);
    }
    if (Device::Facts().isDevelopmentBuild) {
        Log::Info("ScreenExtensions. ChangeResolution {}x{}. Screen.fullScreen = {}", Screen::Width(), Screen::Height(),
                  Screen::IsFullScreen());
    }
    Dispatcher::Send(EventId::ResolutionChanged);
}

Routine ScreenExtensions::FixForNarrowScreen() {
    Log::Info("ScreenExtensions: Fix Narrow Screen");
    if (Screen::IsFullScreen() && Device::Facts().isHandheld) {
        Screen::SetResolution(Screen::Width(), Screen::Height(), false);
        co_yield NextFrame;
    }
    // Rounding down keeps the ratio from exceeding 16:9, so the fix doesn't call for itself again:
    // a height of 800 gives 1422, not 1422.2.
    const int newWidth = Truncate(static_cast<float>(Screen::Height()) * THE_MOST_NARROW_RESOLUTION);
    // The mode is read anew, after a handheld has been asked to leave full screen.
    Screen::SetResolution(newWidth, Screen::Height(), Screen::IsFullScreen());
    co_yield NextFrame;
    co_yield NextFrame;
}

} // namespace game
