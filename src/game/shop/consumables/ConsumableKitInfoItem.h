#pragma once
#include <optional>

#include "game/data/catalogue/Entity.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class BgChanger;

/// One line of a kit's details: the item's picture, its name, and how much of it the kit holds.
class ConsumableKitInfoItem : public engine::Component, public IItem {
public:
    /// The data is the boxed entity and its place in the kit.
    void Initialize(const engine::Value& data, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override { return std::to_string(index); }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;

    void OnCreated() override;

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblText = engine::needed;
    engine::Ref<engine::Ui2dTextMesh> lblDesc = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sprite = engine::needed;
    engine::Ref<BgChanger> bgChanger;
    bool useConsumableSpriteWithFrame = false;

    BOOST_DESCRIBE_CLASS(ConsumableKitInfoItem, (engine::Component),
                         (sizeBg, lblText, lblDesc, sprite, bgChanger, useConsumableSpriteWithFrame), (), ())

private:
    std::optional<Brimvale::Entity> entity;
    int index = 0;
};

} // namespace game
