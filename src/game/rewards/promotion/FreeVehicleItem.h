#pragma once

#include <string>

#include "engine/core/SceneObject.h"
#include "game/ui/panels/FactoryClickableItem.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// The bank's card of the vehicle that comes as a gift with a pack of gold.
class FreeVehicleItem : public FactoryClickableItem, public IItem {
public:
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override { return Object().name; }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override {}
    void OnItemClickHandler();

    engine::Ref<engine::Ui2dTextMesh> lblGain = engine::needed; ///< of its camouflage

    BOOST_DESCRIBE_CLASS(FreeVehicleItem, (FactoryClickableItem), (lblGain, OnItemClickHandler), (), ())
};

} // namespace game
