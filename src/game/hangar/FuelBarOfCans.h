#pragma once
#include <string>

#include "game/hangar/FuelBarManager.h"

namespace engine {
class Ui2dTextMesh;
} // namespace engine

namespace game {

/// A fuel bar with one sprite for each of the twelve cans: the empty can and eleven copies of it.
class FuelBarOfCans : public FuelBarManager {
public:
    std::vector<engine::Ref<engine::Ui2dSprite>> fuelBars;

    /// The last two.
    std::vector<engine::Ref<engine::Ui2dSprite>> GetFuelBonusBars() const override;

    void OnCreated() override;

protected:
    virtual void PlaceCopy(engine::SceneObject& can, int index) const = 0;
};

/// Cans in a row.
class FuelBarManagerZN : public FuelBarOfCans {
public:
    float spaceBetweenCans = 0;
    std::string emptyCanSpriteName = "fuel_empty";
    std::string filledCanSpriteName = "fuel_filled";
    std::string disabledCanSpriteName = "fuel_disabled"; ///< the bonus cans of those who don't have them

    void UpdateFuelCans() override;

    BOOST_DESCRIBE_CLASS(FuelBarManagerZN, (FuelBarManager),
                         (spaceBetweenCans, emptyCanSpriteName, filledCanSpriteName, disabledCanSpriteName), (), ())

protected:
    void PlaceCopy(engine::SceneObject& can, int index) const override;
};

/// Segments of a round gauge, with the fuel as a number.
class FuelBarManagerZD : public FuelBarOfCans {
public:
    float angle = 30; ///< degrees from one segment to the next
    engine::Ref<engine::Ui2dTextMesh> lblCurFuel;
    std::string lblCurFuelFormatString = "{0}"; ///< {0}: the fuel, {1}: the number of segments

    void UpdateFuelCans() override;

    BOOST_DESCRIBE_CLASS(FuelBarManagerZD, (FuelBarManager), (angle, lblCurFuel, lblCurFuelFormatString), (), ())

protected:
    void PlaceCopy(engine::SceneObject& can, int index) const override;
};

} // namespace game
