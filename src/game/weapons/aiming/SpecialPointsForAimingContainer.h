#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

namespace game {

/// Points of a vehicle at which the player aims when neither its centre nor its top can be hit.
class SpecialPointsForAimingContainerBase : public engine::Component {
public:
    using PointList = std::span<const engine::Ref<engine::SceneObject>>;

    virtual PointList Points() const { return {}; }
    /// In the order in which they are tried; `range` in metres.
    virtual PointList GetPointsForRangeToTarget(float /*range*/) const { return {}; }

    BOOST_DESCRIBE_CLASS(SpecialPointsForAimingContainerBase, (engine::Component), (), (), ())
};

/// The nearer the shooter, the more points count.
class SpecialPointsForAimingContainerStandart : public SpecialPointsForAimingContainerBase {
public:
    static constexpr float DISTANCE_BOUNDARY_FOR_LOW = 15;
    static constexpr float DISTANCE_BOUNDARY_FOR_MIDDLE = 50;

    PointList Points() const override { return allPoints; }
    PointList GetPointsForRangeToTarget(float range) const override;

    void OnCreated() override;

    std::vector<engine::Ref<engine::SceneObject>> handsetPointsLongRange;
    std::vector<engine::Ref<engine::SceneObject>> handsetPointsMiddleRange;
    std::vector<engine::Ref<engine::SceneObject>> handsetPointsLowRange;
    std::vector<engine::Ref<engine::SceneObject>> autofillPoints;
    std::vector<engine::Ref<engine::SceneObject>> handsetPoints;
    std::vector<std::string> namesForFindInHierarchy; ///< objects below it that fill an empty `autofillPoints`

    BOOST_DESCRIBE_CLASS(SpecialPointsForAimingContainerStandart, (SpecialPointsForAimingContainerBase),
                         (handsetPointsLongRange, handsetPointsMiddleRange, handsetPointsLowRange, autofillPoints,
                          handsetPoints, namesForFindInHierarchy),
                         (), ())

private:
    std::vector<engine::Ref<engine::SceneObject>> allPoints; ///< those for the longest range first
};

} // namespace game
