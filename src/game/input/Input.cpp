#include "game/input/Input.h"

#include "engine/input/InputMapping.h"

namespace game::Brimvale {

using engine::InputMapping;

std::shared_ptr<engine::InputPlayer> Input::InputPlayer() {
    return InputMapping::FindPlayer(InputMapping::GAME_PLAYER);
}

bool Input::GetButton(std::string_view actionName) { return InputPlayer()->GetButton(actionName); }
bool Input::GetButtonDown(std::string_view actionName) { return InputPlayer()->GetButtonDown(actionName); }
float Input::GetAxis(std::string_view actionName) { return InputPlayer()->GetAxis(actionName); }

} // namespace game::Brimvale
