#pragma once
#include <string>

#include "engine/content/Template.h"
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/scene/Singleton.h"

namespace engine {
class Camera;
class Ui2dCamera;
} // namespace engine

namespace game {

/// Runs the loading scene, through which every change of scene goes. On the first pass it starts the game: bundles,
/// texts, shared managers, the server's data, the first save.
class Loading : public engine::Component, public Singleton<Loading, SecondCopy::Replaces> {
public:
    /// Goes to a scene by way of the loading scene.
    static void LoadScene(const std::string& scene);
    /// To the loading scene; afterwards the hangar, unless another scene was asked for.
    static void GotoLoadingScene();
    static const std::string& PreviousScene() { return *previousScene; } ///< asked for last

    // Where the bundles come from: the content server, or for developers their own server or a built-in folder.
    static void InitializeSourceURL();
    static void SetUrlForDevelopmentBuild(std::string_view game, std::string_view version);
    static void SetUrlForEditor();

    engine::Camera* GuiCamera() const;
    engine::Ui2dCamera* Ui2dGuiCamera() const;

    engine::Template<engine::SceneObject> musicBoxTemplate;
    engine::Template<engine::SceneObject> appsFlyerTemplate;

    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(Loading, (engine::Component), (musicBoxTemplate, appsFlyerTemplate), (), ())

private:
    engine::Task<> StartUp();
    engine::Task<> DownloadBundles();
    engine::Task<> MakeSharedManagers();
    engine::Task<> StartAndLoading();
    engine::Task<bool> SaveProfile();
    engine::Task<> Load();
    void MakeSplash();

    static inline engine::PerApp<std::string> nextScene; ///< empty: the hangar
    static inline engine::PerApp<std::string> previousScene;
    static inline engine::PerApp<bool> isAssetsManagerLoaded{false};
};

} // namespace game
