#pragma once
#include <vector>

#include "engine/core/Component.h"

namespace engine {
class Renderer;
class Ui2dLayout;
class Ui2dSlicedSprite;
} // namespace engine

namespace game {

/// Stretches a layout down to the bottom of the screen, or to the bar there.
class VerticalExpander : public engine::Component {
public:
    engine::Ref<engine::Ui2dLayout> mainLayout = engine::needed;
    engine::Ref<engine::Renderer> bottomSpriteRenderer;                 ///< the bar
    float manualBottomOffset = 0;                                       ///< in place of the bar's height
    std::vector<engine::Ref<engine::Ui2dSlicedSprite>> spritesToExpand; ///< get whole heights

    void VerticalAlign();

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(VerticalExpander, (engine::Component),
                         (mainLayout, bottomSpriteRenderer, manualBottomOffset, spritesToExpand), (), ())

private:
    int lastCamHeight = 0;
};

} // namespace game
