/*
 * Finds a robot's walking speeds by a linear search and rebuilds the table from the results of the
 * speed tests.
 */
#include "game/vehicles/robot/RobotsSpeedTable.h"

#include "game/vehicles/robot/RobotController.h"

namespace game {

RobotSpeedContainer RobotsSpeedTable::GetRobotSpeedData(int robotId) const {
    const auto found = std::ranges::find(robotSpeedList, robotId, &RobotSpeedContainer::RobotId);
    if (found == robotSpeedList.end()) throw std::out_of_range(fmt::format("The speed table has no robot {}", robotId));
    return *found;
}

void RobotsSpeedTable::SetRobotsSpeeds(std::span<const std::optional<RobotSpeedTestsResult>> robotSpeedTestsResults) {
    // The old rows go before the first result is checked: if the third result is bad, the table
    // holds the first two and nothing of what it had before.
    robotSpeedList.clear();
    for (const std::optional<RobotSpeedTestsResult>& result : robotSpeedTestsResults) {
        if (!result) throw std::invalid_argument("The information of some speed test is not filled in");
        if (!result->robot) throw std::invalid_argument("The robot template for the speed test is not set");
        // NaN is what an average holds until it is measured, so a test that was never run stops
        // here instead of reaching the table.
        if (std::isnan(result->minSpeedAverage) || std::isnan(result->maxSpeedAverage)) {
            throw std::invalid_argument("The speed values are incorrect");
        }
        robotSpeedList.push_back({result->robot->id, static_cast<float>(result->minSpeedAverage),
                                  static_cast<float>(result->maxSpeedAverage)});
    }
}

} // namespace game
