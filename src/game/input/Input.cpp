/*
 * Gives the game one player per app, looked up on first use and kept, through which the button and
 * axis queries go. The kind of interface decides which maps are switched on.
 */
#include "game/input/Input.h"

#include "engine/core/Log.h"
#include "engine/input/InputMapping.h"
#include "game/data/options/GameFacts.h"

namespace game::Brimvale {

using engine::InputMapping;

const std::shared_ptr<engine::InputPlayer>& Input::InputPlayer() {
    std::shared_ptr<engine::InputPlayer>& player = *inputPlayer;
    if (!player) {
        player = InputMapping::FindPlayer(InputMapping::GAME_PLAYER);
        // The player is stored before this call because UpdateMapsStatus asks InputPlayer() for it
        // again and must find it there.
        UpdateMapsStatus();
    }
    return player;
}

engine::CustomController* Input::TouchController() { return InputPlayer()->customController.get(); }

void Input::UpdateMapsStatus() {
    switch (GameFacts::CurInterface()) {
        // Two interfaces share one set of maps; an unlisted one switches on none and logs an
        // error.
        case Interface::Polvrek:
        case Interface::Lumisk: InputPlayer()->EnableMaps("Tank"); break;
        case Interface::Gathmor: InputPlayer()->EnableMaps("Robot"); break;
        default: engine::Log::Error("Set required input category for new game!");
    }
}

bool Input::GetButton(std::string_view actionName) { return InputPlayer()->GetButton(actionName); }
bool Input::GetButtonDown(std::string_view actionName) { return InputPlayer()->GetButtonDown(actionName); }
float Input::GetAxis(std::string_view actionName) { return InputPlayer()->GetAxis(actionName); }

} // namespace game::Brimvale
