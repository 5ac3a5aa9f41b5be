#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Colors.h"

namespace engine {
class Ui2dSprite;
} // namespace engine

namespace game {

/// A button that switches a group of objects on and off and shows it by its colour.
class ButtonOff : public engine::Component {
public:
    engine::Ref<engine::Ui2dSprite> Button = engine::needed; ///< the picture of the button
    std::vector<engine::Ref<engine::SceneObject>> OffGroup;
    engine::Color OnColor = engine::Colors::WHITE;
    engine::Color OffColor = engine::Colors::GRAY;

    void Action();

    BOOST_DESCRIBE_CLASS(ButtonOff, (engine::Component), (Button, OffGroup, OnColor, OffColor, Action), (), ())

private:
    bool isOn = false;
};

} // namespace game
