/*
 * Joins a vehicle's lists of aiming points into one at creation and hands out the part that suits
 * the range.
 */
#include "game/weapons/aiming/SpecialPointsForAimingContainer.h"

#include "game/core/scene/TransformExtensions.h"

namespace game {

using namespace engine;

void SpecialPointsForAimingContainerStandart::OnCreated() {
    if (autofillPoints.empty()) {
        for (const std::string& name : namesForFindInHierarchy) {
            const auto found = TransformExtensions::FindChildsInHierarchy(Object(), name);
            autofillPoints.insert(autofillPoints.end(), found.begin(), found.end());
        }
    }
    // The order matters: the middle range takes the front of the joined list, so the long and
    // middle points must come first.
    for (const auto* points : {&handsetPointsLongRange, &handsetPointsMiddleRange, &handsetPointsLowRange,
                               &autofillPoints, &handsetPoints}) {
        allPoints.insert(allPoints.end(), points->begin(), points->end());
    }
}

SpecialPointsForAimingContainerBase::PointList SpecialPointsForAimingContainerStandart::GetPointsForRangeToTarget(
    float range) const {
    // Both boundaries belong to the nearer range: 15 m gives all points, 50 m the middle set.
    if (range <= DISTANCE_BOUNDARY_FOR_LOW) return allPoints;
    if (range > DISTANCE_BOUNDARY_FOR_MIDDLE) return handsetPointsLongRange;
    // With 3 long and 4 middle points this is the first 7. The minimum keeps the span valid while
    // `allPoints` is still empty.
    return Points().first(std::min(handsetPointsLongRange.size() + handsetPointsMiddleRange.size(), allPoints.size()));
}

} // namespace game
