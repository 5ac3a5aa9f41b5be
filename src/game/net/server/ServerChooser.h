#pragma once
#include <string>

#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"
#include "game/net/server/Deployment.h"

namespace engine {
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

class ChooseServerButton;
class Factory;
class UniAligner;

/// Decides at start-up which region's server the game talks to: the saved one, the only one, or the player's choice in
/// a window that shows how far away each is.
class ServerChooser : public engine::Component {
public:
    static constexpr const char* PREFS_KEY = "CurrentServer";

    /// The next start asks again.
    static void ClearChoose();
    void ServerChoosed(const Http::Server& server);
    /// A row has measured its ping: the fastest one is recommended.
    void OnServerPingReceived();
    bool IsAsking() const { return wrapper->IsActive(); }
    std::vector<ChooseServerButton*> Rows() const;

    engine::Ref<engine::SceneObject> wrapper = engine::needed; ///< the window
    engine::Ref<engine::Ui2dSlicedSprite> bg = engine::needed; ///< its height follows the list
    engine::Ref<engine::Ui2dSlicedSprite> headerBg = engine::needed;
    engine::Ref<UniAligner> aligner;
    engine::Ref<Factory> factory = engine::needed;

    void OnCreated() override;
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(ServerChooser, (engine::Component), (wrapper, bg, headerBg, aligner, factory), (), ())

private:
    engine::Task<> WaitForTexts();
    engine::Task<> LearnRegions();
    void OnWebPlatformDefined();
    void StartWhenReady();
    void StartInit();
    void MoveOldDeviceId();
    void ShowWindow(const std::vector<Http::Server>& servers);
    void UpdateWindow();

    bool isWebPlatformDefined = false;
    bool isGameDataInitialized = false;
    bool isStartInitExecuted = false;
};

} // namespace game
