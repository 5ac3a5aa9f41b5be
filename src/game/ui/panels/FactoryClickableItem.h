/*
 * Stores the scroll area handed to a list item and returns it through the IFactoryClickableItem
 * interface, so that deriving items share one implementation; the reference stays empty until
 * SetScrollableArea is called.
 */
#pragma once
#include "game/ui/panels/Factory.h"

namespace game {

/// Base of list items that can be clicked.
class FactoryClickableItem : public engine::Component, public IFactoryClickableItem {
public:
    engine::Ref<engine::Ui2dScrollArea> ScrollableArea() const override { return scrollableArea; }
    void SetScrollableArea(engine::Ref<engine::Ui2dScrollArea> area) override { scrollableArea = std::move(area); }

    BOOST_DESCRIBE_CLASS(FactoryClickableItem, (engine::Component), (), (), ())

private:
    engine::Ref<engine::Ui2dScrollArea> scrollableArea;
};

} // namespace game
