#pragma once
#include "engine/core/Component.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// The key that is printed on the auto-walk button, hidden when the player has chosen another.
class LableAutomoveButton : public engine::Component {
public:
    static constexpr const char* DEFAULT_CHAR = "R";

    engine::Ref<engine::Ui2dSprite> lableSprite = engine::needed;

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(LableAutomoveButton, (engine::Component), (lableSprite), (), ())
};

} // namespace game
