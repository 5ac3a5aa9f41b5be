#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Service.h"
#include "engine/input/InputConfiguration.h"
#include "engine/input/InputPlayer.h"

namespace engine {

/// Named actions from keys and on-screen controls, as the player has set them. In each frame, before the physics
/// steps: the custom controllers are cleared, `InputSourceUpdate` lets every control write its state, then the actions
/// are worked out.
class InputMapping : public Service {
public:
    static constexpr int SYSTEM_PLAYER = -1;
    static constexpr int GAME_PLAYER = 0;

    // Of the current App.
    static bool IsReady(); ///< the configuration has been loaded
    static const InputConfiguration& Configuration();
    /// The system's own first, then the game's.
    static const std::vector<std::shared_ptr<InputPlayer>>& Players();
    /// Null for an unknown id.
    static std::shared_ptr<InputPlayer> FindPlayer(int id);

    static Event<>& InputSourceUpdate();
    static ControllerKind LastActiveController();
    static Event<ControllerKind>& ActiveControllerChanged();

    InputMapping();
    /// Takes a configuration and its default maps in place of what was loaded from content.
    void Configure(InputConfiguration newConfiguration);

    void OnInput() override;

private:
    void NoteActiveController();

    Devices& devices;
    InputConfiguration configuration;
    std::vector<std::shared_ptr<InputPlayer>> players;
    Event<> inputSourceUpdate;
    ControllerKind lastActive = ControllerKind::Keyboard;
    Event<ControllerKind> activeControllerChanged;
};

} // namespace engine
