#pragma once
#include <string>

#include "engine/core/Component.h"

namespace game {

/// Makes the label beside it show the player's key for an action, as it is printed on his keyboard.
class KeyCaption : public engine::Component {
public:
    std::string action; ///< or one side of an axis

    void OnEnabled() override;

    BOOST_DESCRIBE_CLASS(KeyCaption, (engine::Component), (action), (), ())
};

} // namespace game
