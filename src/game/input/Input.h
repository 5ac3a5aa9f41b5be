#pragma once
#include <memory>
#include <string_view>

namespace engine {
class InputPlayer;
} // namespace engine

namespace game::Brimvale {

/// The player's named actions, whatever key or control drives them.
class Input {
public:
    static std::shared_ptr<engine::InputPlayer> InputPlayer();

    static bool GetButton(std::string_view actionName);
    static bool GetButtonDown(std::string_view actionName); ///< in this frame
    static float GetAxis(std::string_view actionName);
};

} // namespace game::Brimvale
