#pragma once
#include <string>

#include "engine/core/Component.h"
#include "engine/input/InputPlayer.h"
#include "game/input/Input.h"

namespace game {

/// Switches on the keys and controls of a kind of vehicle that is not the product's own.
class InputCategory : public engine::Component {
public:
    std::string category; ///< of `input.json`

    void OnCreated() override { Brimvale::Input::InputPlayer()->EnableMaps(category); }

    BOOST_DESCRIBE_CLASS(InputCategory, (engine::Component), (category), (), ())
};

} // namespace game
