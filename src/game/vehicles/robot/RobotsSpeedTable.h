#pragma once
#include <cmath>
#include <optional>
#include <span>
#include <vector>

#include "engine/content/Template.h"
#include "game/vehicles/robot/RobotSpeedContainer.h"

namespace game {

class RobotController;

/// What the speed test has measured of one robot, in metres a second.
struct RobotSpeedTestsResult {
    engine::Template<RobotController> robot;
    double minSpeedAverage = NAN; ///< not a number until it is measured
    double maxSpeedAverage = NAN;
    std::vector<double> minSpeedTests{}; ///< one for each repetition
    std::vector<double> maxSpeedTests{};

    void ResetAllTestsData() { *this = {robot}; }

    BOOST_DESCRIBE_CLASS(RobotSpeedTestsResult, (), (robot), (), ())
};

class RobotsSpeedTableBase {
public:
    virtual ~RobotsSpeedTableBase() = default;
    /// Throws for a robot that it does not hold.
    virtual RobotSpeedContainer GetRobotSpeedData(int robotId) const = 0;
};

/// Between which speeds each robot can walk. The catalogue's speed, with all upgrades and boosts, must lie in between.
class RobotsSpeedTable : public RobotsSpeedTableBase {
public:
    std::vector<RobotSpeedContainer> robotSpeedList;

    RobotSpeedContainer GetRobotSpeedData(int robotId) const override;
    /// Makes the table anew. Throws at the first result that is of no use; the rows before it stay.
    void SetRobotsSpeeds(std::span<const std::optional<RobotSpeedTestsResult>> robotSpeedTestsResults);

    BOOST_DESCRIBE_CLASS(RobotsSpeedTable, (), (robotSpeedList), (), ())
};

} // namespace game
