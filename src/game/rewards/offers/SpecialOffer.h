#pragma once

#include <string>

#include "engine/core/Component.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// Adds the sale's countdown to a card, and takes the card away at its end. It stands before the card's own item.
class SpecialOffer : public engine::Component, public IItem {
public:
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override { return baseItem->GetSize(); }
    std::string GetUniqId() const override { return baseItem->GetUniqId(); }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;
    static bool SpecialOfferIsActive();
    void OffersEndTimeHandler();

    engine::Ref<engine::Ui2dTextMesh> lblRemains = engine::needed;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(SpecialOffer, (engine::Component), (lblRemains), (), ())

private:
    engine::Ref<IItem> baseItem;
};

} // namespace game
