#pragma once
#include <optional>
#include <string>
#include <vector>

namespace playtest {

struct SpeedVerdict {
    std::vector<std::string> table; ///< a heading, then one row for each robot
    /// Error lines, and robots that walk more than 2 % slower or faster than the speed table says.
    std::vector<std::string> complaints;
};

/// Runs the scene "SpeedCourse" to its end: for all its robots, or only for the one at this place of its list.
SpeedVerdict MeasureSpeeds(const std::string& projectFolder, std::optional<int> only = {});

} // namespace playtest
