/*
 * Takes numbered PNG pictures on request, by key or by timer, and toggles slow motion. Every
 * trigger ends in GetScreenshot, which starts a routine that may wait for the end of the frame.
 * The list of interface cameras is rebuilt after each scene load, since the object outlives its
 * scene and the routine hides the interface through that list.
 */
#include "game/tools/dev/ScreenShoot.h"

#include "engine/content/Scenes.h"
#include "engine/core/App.h"
#include "engine/device/Screen.h"
#include "engine/input/DeviceInput.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/storage/Files.h"
#include "engine/ui2d/Ui2dCamera.h"

namespace game {

using namespace engine;

void ScreenShoot::OnCreated() {
    if (ClaimInstance()) KeepAcrossScenes(Object());
}

void ScreenShoot::OnStarted() {
    Scenes::Current().loaded.Add(On<&ScreenShoot::OnSceneLoaded>(this));
    OnSceneLoaded(); // its own scene was loaded before it could listen
    if (screenOnStart) GetScreenshot();
}

void ScreenShoot::OnSceneLoaded() {
    guiCameras.clear();
    for (const Ui2dCamera* camera : HomeApp().FindAll<Ui2dCamera>()) guiCameras.emplace_back(&camera->EngineCamera());
}

void ScreenShoot::OnFrame() {
    // The request is cleared as it is read, so one request gives one picture.
    if (std::exchange(needScreen, false)) GetScreenshot();
    if (DeviceInput::KeyDown(FindKey(slowmoKey))) {
        Time::SetScale(Approximately(static_cast<float>(Time::Scale()), slowmoRatio) ? 1 : slowmoRatio);
    }
    if (DeviceInput::KeyUp(FindKey(instantShotKey))) GetScreenshot();
    if (DeviceInput::KeyUp(FindKey(timerShotKey))) {
        useTimer = !useTimer;
        // Turning the timer on delays the first picture by a full interval.
        shootTime = Time::Now() + timerSeconds;
    }
    if (useTimer && shootTime < Time::Now()) {
        // Counted from now, not from the missed moment, so a long frame gives one picture and no
        // burst.
        shootTime = Time::Now() + timerSeconds;
        GetScreenshot();
    }
}

void ScreenShoot::GetScreenshot() { Start(GettingScreenshot()); }

Routine ScreenShoot::GettingScreenshot() {
    std::string file;
    do {
        // The index is raised before use and never goes back: with 001 and 002 on disk, the first
        // picture becomes 003.
        file = fmt::format("{}_{:03}.png", name, ++index);
    } while (Files::Data().Exists(file));
    // Kept in a local, since hideGUI may change during the wait and the cameras must be switched
    // back on exactly when they were switched off.
    const bool isHiding = hideGUI;
    if (isHiding) {
        co_yield EndOfFrame;
        ShowInterface(false); // the picture is drawn anew, so the screen itself never loses its interface
    }
    const std::string path = Files::Data().PathOf(file);
    const bool isTaken = !path.empty() && Screen::SavePng(path, scale);
    // Comes before the result is looked at, so a failed write also brings the interface back.
    if (isHiding) ShowInterface(true);
    if (isTaken) {
        Log::Info("{} taken!", file);
    } else {
        Log::Error("{} could not be written", file);
    }
}

void ScreenShoot::ShowInterface(bool isShown) {
    for (const Ref<Camera>& camera : guiCameras) {
        if (camera) camera->SetEnabled(isShown);
    }
}

} // namespace game
