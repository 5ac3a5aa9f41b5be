/*
 * Shows a button on the main menu page, where the platform check allows it, and lets it flip
 * between full screen and a 960 by 600 window. Page events decide whether the object is active,
 * window mode events rename its label. ChangeState only asks for the new mode; the label follows
 * when WindowModeChanged arrives.
 */
#include "game/ui/Fullscreen.h"

#include "engine/device/Screen.h"
#include "game/core/events/Dispatcher.h"
#include "game/hangar/pages/GUIPager.h"
#include "game/localization/LabelLocalizationAgent.h"

namespace game {

using namespace engine;

void Fullscreen::OnCreated() {
    ClaimInstance();
    if (IsTargetPlatformForShowingButton()) {
        Dispatcher::Subscribe(EventId::WindowModeChanged, On<&Fullscreen::WindowModeChanged>(this));
        Dispatcher::Subscribe(EventId::PageChanged, On<&Fullscreen::UpdateButtonState>(this));
    }
    // Runs on every platform, so where the check fails the object is switched off at once.
    UpdateButtonState();
}

void Fullscreen::OnDestroyed() { ReleaseInstance(); }

bool Fullscreen::IsCurPageSuitableForShowingButton() { return GUIPager::ActivePageName() == GUIPager::MAIN_MENU; }

void Fullscreen::UpdateButtonState() {
    Object().SetActive(IsTargetPlatformForShowingButton() && IsCurPageSuitableForShowingButton());
}

void Fullscreen::ChangeState() { Screen::IsFullScreen() ? GoWindow() : GoFullscreen(); }

void Fullscreen::GoWindow() { Screen::SetResolution(960, 600, false); }

void Fullscreen::GoFullscreen() {
    const Screen& screen = Screen::Current();
    Screen::SetResolution(screen.displayWidth, screen.displayHeight, true);
}

void Fullscreen::WindowModeChanged() {
    if (!fullscreenLabelAgent) return;
    // The label names the mode that a click leads to, not the present one.
    fullscreenLabelAgent->key = Screen::IsFullScreen() ? "lblWindow" : "lblFullscreen";
    fullscreenLabelAgent->LocalizeLabel();
}

} // namespace game
