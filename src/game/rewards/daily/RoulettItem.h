/*
 * Ties the data of one wheel sector to the widgets that show it, and tells where on the wheel that
 * sector lies. The widget references are described fields, while the sector data is private,
 * shared by pointer and set by Initialize. Until then Data returns a null pointer and AngleOffset
 * gives 0.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class BgChanger;
class RoulettItemInfo;

/// One of the wheel's six sectors.
class RoulettItem : public engine::Component, public IItem {
public:
    /// The data is a boxed `std::shared_ptr<RoulettItemInfo>`.
    void Initialize(const engine::Value& info, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override;
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;

    const std::shared_ptr<RoulettItemInfo>& Data() const { return data; }
    float AngleOffset() const; ///< the wheel's angle at which it stands under the pointer
    // Counts the opposite way to AngleOffset: 120 becomes 240. Index 0 gives 360 and not 0, which
    // matters when the result is compared with an angle.
    float CirclePos() const { return 360 - AngleOffset(); }

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sprite = engine::needed;
    bool useConsumableSpriteWithFrame = false;
    engine::Ref<engine::Ui2dTextMesh> lblCount = engine::needed;
    std::vector<engine::Ref<engine::SceneObject>> objectsToRotateWhenRoulettRotates; ///< kept upright
    // May stay unset; UpdateElements then leaves the background alone.
    engine::Ref<BgChanger> bgChanger;

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(RoulettItem, (engine::Component),
                         (sizeBg, sprite, useConsumableSpriteWithFrame, lblCount, objectsToRotateWhenRoulettRotates,
                          bgChanger),
                         (), ())

private:
    std::shared_ptr<RoulettItemInfo> data;
};

} // namespace game
