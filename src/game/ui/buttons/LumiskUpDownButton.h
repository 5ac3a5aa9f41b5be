/*
 * Keeps two pairs of colours, one for sprites and one for labels, and the press state picks one
 * side of both pairs.
 */
#pragma once
#include <vector>

#include "engine/math/Colors.h"
#include "engine/ui2d/Ui2dItemControl.h"

namespace game {

/// Colours its sprites and labels anew while it is pressed.
class LumiskUpDownButton : public engine::Ui2dItemControl {
public:
    // Empty entries are skipped, and an object that has both a sprite and a label gets both
    // colours.
    std::vector<engine::Ref<engine::SceneObject>> objectsToChangeColor;
    engine::Color upStateSpriteColor = engine::Colors::WHITE;
    engine::Color downStateSpriteColor = engine::Colors::WHITE;
    engine::Color upStateLabelColor = engine::Colors::WHITE;
    engine::Color downStateLabelColor = engine::Colors::WHITE;

    void OnCreated() override;
    // Paints once without waiting for an event; with no item the up colours are used.
    void OnStarted() override { ApplyColors(); }

    BOOST_DESCRIBE_CLASS(LumiskUpDownButton, (engine::Ui2dItemControl),
                         (objectsToChangeColor, upStateSpriteColor, downStateSpriteColor, upStateLabelColor,
                          downStateLabelColor),
                         (), ())

private:
    void OnPressChanged();
    void ApplyColors();
};

} // namespace game
