/*
 * Plays the speed course in one copy of the game and turns the measured averages into a table and
 * a list of complaints. The course runs first, frame by frame, until the test component says it is
 * done or the time is up; then its results are compared with the listed speeds. Logged errors, a
 * run out of time and speeds off the table all land in the same list.
 */
#include "app/playtest/SpeedTrial.h"

#include "app/gathmor/Game.h"
#include "game/tools/trials/ComponentRobotSpeedTests.h"
#include "game/vehicles/robot/RobotController.h"

namespace playtest {

using namespace engine;

SpeedVerdict MeasureSpeeds(const std::string& projectFolder, std::optional<int> only) {
    constexpr double TOLERANCE = 0.02;
    constexpr double LONGEST = 7200; // seconds
    SpeedVerdict verdict;
    App app(gathmor::DeveloperSceneOptions(projectFolder + "/content"));
    const App::Scope scope(app);
    // The listener holds a reference to `verdict`, which is therefore declared before `app` and
    // outlives it.
    app.log.Add([&](LogLevel level, std::string_view text) {
        if (level == LogLevel::Error) verdict.complaints.emplace_back(text);
    });
    gathmor::OpenDeveloperScene("SpeedCourse");
    auto& test = *app.FindOne<game::ComponentRobotSpeedTests>();
    test.RobotIdForTest = only;
    test.StartSpeedTest();
    if (!app.RunUntil([&] { return !test.IsInTest; }, LONGEST))
        verdict.complaints.emplace_back("a robot never arrived");

    verdict.table.emplace_back("robot          slowest, m/s  (table)  fastest, m/s  (table)");
    for (const game::RobotSpeedTestsResult& result : test.TestResults->SpeddTestsResults) {
        if (result.maxSpeedTests.empty()) continue;
        const std::string& name = result.robot->Object().name;
        const game::RobotSpeedContainer listed =
            test.TestResults->SpeedTableObject->GetRobotSpeedData(result.robot->id);
        verdict.table.push_back(fmt::format("{:14} {:12.3f} {:8.1f} {:13.3f} {:8.1f}", name, result.minSpeedAverage,
                                            listed.MinAnimationSpeed, result.maxSpeedAverage,
                                            listed.MaxAnimationSpeed));
        // The deviation is relative: with 1.5 m/s listed, 1.52 gives 0.013 and passes, 1.55 gives
        // 0.033 and is a complaint.
        if (std::abs(result.minSpeedAverage / listed.MinAnimationSpeed - 1) > TOLERANCE ||
            std::abs(result.maxSpeedAverage / listed.MaxAnimationSpeed - 1) > TOLERANCE) {
            verdict.complaints.push_back(name + " disagrees with the speed table");
        }
    }
    return verdict;
}

} // namespace playtest
