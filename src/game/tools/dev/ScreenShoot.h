#pragma once
#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Camera;
} // namespace engine

namespace game {

/// Takes pictures into the device's data folder, by key or by timer, and switches slow motion. It outlives its scene.
class ScreenShoot : public engine::Component, public Singleton<ScreenShoot, SecondCopy::LosesObject> {
public:
    bool needScreen = false;         ///< asks for one picture in the next frame
    std::string name = "Screenshot"; ///< of the files, before "_001.png"
    int scale = 1;                   ///< times the screen's size
    bool screenOnStart = false;
    bool hideGUI = false;
    bool useTimer = false;
    float timerSeconds = 1;
    float slowmoRatio = 0.25f;
    // By their names on the keyboard.
    std::string instantShotKey = "F12";
    std::string timerShotKey = "F11";
    std::string slowmoKey = "P";

    /// With the next free number: no older picture is written over.
    void GetScreenshot();

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override { ReleaseInstance(); }

    BOOST_DESCRIBE_CLASS(ScreenShoot, (engine::Component),
                         (needScreen, name, scale, screenOnStart, hideGUI, useTimer, timerSeconds, slowmoRatio,
                          instantShotKey, timerShotKey, slowmoKey, GetScreenshot),
                         (), ())

private:
    void OnSceneLoaded();
    engine::Routine GettingScreenshot();
    void ShowInterface(bool isShown);

    std::vector<engine::Ref<engine::Camera>> guiCameras;
    int index = 0;        ///< of the last picture
    double shootTime = 0; ///< of the timer's next one
};

/// Marks an object of the interface; nothing reacts to it.
class HideGUI : public engine::Component {
    BOOST_DESCRIBE_CLASS(HideGUI, (engine::Component), (), (), ())
};

} // namespace game
