#pragma once
#include "game/ui/panels/FactoryClickableItem.h"

namespace game {

/// The bank's card that opens the offer wall. Its object carries the clickable item and the box that gives its size.
class TapjoyItem : public FactoryClickableItem, public IItem {
public:
    void Initialize(const engine::Value& /*data*/, const ParamDict& /*parameters*/) override {}
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override;
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override {}

    void OnItemClickHandler();

    BOOST_DESCRIBE_CLASS(TapjoyItem, (FactoryClickableItem), (OnItemClickHandler), (), ())
};

} // namespace game
