#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "game/ui/panels/Factory.h"

namespace engine {
class Ui2dSlicedSprite;
class Ui2dSprite;
class Ui2dTextMesh;
} // namespace engine

namespace game {

class ActivatedUpDownButton;
class BgChanger;
class DailyBonusInfo;

/// One day of the bonus ladder: passed, current, to come, or struck off its end for a day that the player missed.
class DailyBonusItem : public engine::Component, public IItem {
public:
    /// The data is a boxed `std::shared_ptr<DailyBonusInfo>`.
    void Initialize(const engine::Value& info, const ParamDict& parameters) override;
    engine::Vector2 GetSize() const override;
    std::string GetUniqId() const override { return std::to_string(DayIndex()); }
    engine::SceneObject& MainTransform() const override { return Object(); }
    void UpdateElements() override;
    int DayIndex() const;

    engine::Ref<engine::Ui2dSlicedSprite> sizeBg = engine::needed;
    engine::Ref<engine::Ui2dSlicedSprite> sprite = engine::needed;
    bool useConsumableSpriteWithFrame = true;
    bool useManualDimensionsSprite = false; ///< the picture grows to the sprite's dimensions
    std::vector<engine::Ref<engine::Ui2dTextMesh>> dayNumLabels;
    engine::Ref<engine::Ui2dTextMesh> lblCount = engine::needed;
    engine::Ref<engine::Ui2dSprite> currencySprite = engine::needed;
    engine::Ref<BgChanger> bgChanger;
    // That of the day's state is activated.
    engine::Ref<ActivatedUpDownButton> objectsToChangeAlphaWhenDayPassed, objectsToActivateForCurrentDay,
        objectsToActivateInFutureDays, objectsToActivateInMissedDays;
    engine::Ref<engine::SceneObject> takenToday;         ///< on the current day, once its bonus was taken
    engine::Ref<ActivatedUpDownButton> specialActivator; ///< activated in the states chosen below
    bool specialActivator_passedDay = false;
    bool specialActivator_curDay = false;
    bool specialActivator_futureDay = false;
    bool specialActivator_missedDay = false;

    BOOST_DESCRIBE_CLASS(DailyBonusItem, (engine::Component),
                         (sizeBg, sprite, useConsumableSpriteWithFrame, useManualDimensionsSprite, dayNumLabels,
                          lblCount, currencySprite, bgChanger, objectsToChangeAlphaWhenDayPassed,
                          objectsToActivateForCurrentDay, objectsToActivateInFutureDays, objectsToActivateInMissedDays,
                          takenToday, specialActivator, specialActivator_passedDay, specialActivator_curDay,
                          specialActivator_futureDay, specialActivator_missedDay),
                         (), ())

private:
    void ShowState();

    std::shared_ptr<DailyBonusInfo> data;
};

} // namespace game
