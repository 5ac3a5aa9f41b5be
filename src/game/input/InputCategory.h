#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/input/InputPlayer.h"
#include "game/input/Input.h"

namespace game {

/// While it exists, the keys and controls of another kind of vehicle take the place of the robot's. With both on, a
/// stick or a mouse that both know would count twice.
class InputCategory : public engine::Component {
public:
    std::string category; ///< of `input.json`

    void OnCreated() override { Switch("Robot", category); }
    void OnDestroyed() override { Switch(category, "Robot"); }

    BOOST_DESCRIBE_CLASS(InputCategory, (engine::Component), (category), (), ())

private:
    static void Switch(std::string_view from, std::string_view to) {
        Brimvale::Input::InputPlayer()->DisableMaps(from);
        Brimvale::Input::InputPlayer()->EnableMaps(to);
    }
};

} // namespace game
