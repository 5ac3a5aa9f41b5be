#pragma once
#include "engine/value/Enum.h"
#include "game/ui/layout/Layout.h"

namespace game {

/// The first item stands on top.
class VerticalLayout : public Layout {
public:
    ENUM_IN_CLASS(VerticalPositions, int, Top = 0, Middle = 1, Bottom = 2)
    struct VerticalAlignItem {
        engine::Ref<engine::Renderer> objectToAlign;
        // Contrary to their names, as the scenes were tuned with them.
        float paddingTop = 0;    ///< space below
        float paddingBottom = 0; ///< space above

        BOOST_DESCRIBE_CLASS(VerticalAlignItem, (), (objectToAlign, paddingTop, paddingBottom), (), ())
    };

    VerticalPositions position = VerticalPositions::Top;
    std::vector<VerticalAlignItem> objectsToAlign;

    void Align() override;

    BOOST_DESCRIBE_CLASS(VerticalLayout, (Layout), (position, objectsToAlign), (), ())
};

} // namespace game
