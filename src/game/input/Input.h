#pragma once
#include <memory>
#include <string_view>

#include "engine/core/PerApp.h"

namespace engine {
class CustomController;
class InputPlayer;
} // namespace engine

namespace game::Brimvale {

/// The player's named actions, whatever key or control drives them. Controls on the screen never call a vehicle: they
/// write into the touch controller, whose elements `input.json` binds to the same actions as the keys.
class Input {
public:
    /// The first call switches on the maps of this product's kind of vehicle.
    static const std::shared_ptr<engine::InputPlayer>& InputPlayer();
    /// Null when the player has none.
    static engine::CustomController* TouchController();
    static void UpdateMapsStatus();

    static bool GetButton(std::string_view actionName);
    static bool GetButtonDown(std::string_view actionName); ///< in this frame
    static float GetAxis(std::string_view actionName);

private:
    static inline engine::PerApp<std::shared_ptr<engine::InputPlayer>> inputPlayer;
};

} // namespace game::Brimvale
