/*
 * Describes a row whose first item stands leftmost, each item with its own padding on either side.
 */
#pragma once
#include "engine/value/Enum.h"
#include "game/ui/layout/Layout.h"

namespace game {

class HorizontalLayout : public Layout {
public:
    // Align halves these numbers to get the fraction of the free room left of the row, so they
    // can't be renumbered.
    ENUM_IN_CLASS(HorizontalPositions, int, Left = 0, Center = 1, Right = 2)
    struct HorizontalAlignItem {
        engine::Ref<engine::Renderer> objectToAlign;
        float paddingLeft = 0;
        float paddingRight = 0;

        BOOST_DESCRIBE_CLASS(HorizontalAlignItem, (), (objectToAlign, paddingLeft, paddingRight), (), ())
    };

    HorizontalPositions position = HorizontalPositions::Left;
    std::vector<HorizontalAlignItem> objectsToAlign;

    void Align() override;

    BOOST_DESCRIBE_CLASS(HorizontalLayout, (Layout), (position, objectsToAlign), (), ())
};

} // namespace game
