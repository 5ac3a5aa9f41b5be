#pragma once
#include "engine/content/Asset.h"
#include "engine/core/SceneObject.h"
#include "game/vehicles/robot/RobotsSpeedTable.h"

namespace game {

class LegMoverForwardOnly;
class StandartRobotVisualController;

/// The robots to be measured, in their order, with what was measured.
struct RobotsResultTable {
    engine::Asset<RobotsSpeedTable> SpeedTableObject; ///< to compare with; the test does not read it
    std::vector<RobotSpeedTestsResult> SpeddTestsResults;

    BOOST_DESCRIBE_CLASS(RobotsResultTable, (), (SpeedTableObject, SpeddTestsResults), (), ())
};

/// Lets each robot of a table walk from one marker to another, at its slowest and at its fastest pace.
class ComponentRobotSpeedTests : public engine::Component {
public:
    engine::Asset<RobotsResultTable> TestResults;
    engine::Ref<engine::SceneObject> startPosition;
    engine::Ref<engine::SceneObject> stopPosition;    ///< its forward axis points past the finish line
    engine::Ref<engine::SceneObject> cameraTransform; ///< follows the robot
    int testCount = 10;                               ///< repetitions
    bool useMinSpeed = true;
    bool writeDataToStorage = true;    ///< otherwise the table stays as it is
    std::optional<int> RobotIdForTest; ///< only the robot at this place of the table
    bool IsInTest = false;

    void StartSpeedTest();
    /// Of the robot that is measured, or was last.
    const RobotSpeedTestsResult& CurrentSpeedTestResult() const { return currentSpeedTestResult; }

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(ComponentRobotSpeedTests, (engine::Component),
                         (TestResults, startPosition, stopPosition, cameraTransform, testCount, useMinSpeed,
                          writeDataToStorage, RobotIdForTest, StartSpeedTest),
                         (), ())

private:
    engine::Routine SpeedTestRoutine();
    /// False, with an error line, when the robot lacks one.
    bool FindDrivers();
    engine::Routine RunSpeedTests();
    engine::Routine EvaluateSpeed(float pace, std::vector<double> RobotSpeedTestsResult::*speeds);
    bool IsItCrossFinish(const glm::vec3& position) const;
    void HangCameraOn(engine::SceneObject* robot);
    void StoreResult();

    bool isPosibleRunTest = false;
    std::size_t currentRobotIndex = 0;
    engine::Ref<engine::SceneObject> currentRobotInTest;
    engine::Ref<StandartRobotVisualController> driver;
    engine::Ref<LegMoverForwardOnly> legs;
    RobotSpeedTestsResult currentSpeedTestResult;
    glm::vec3 defaultCamPosition{};
    glm::quat defaultCamRotation{1, 0, 0, 0};
};

} // namespace game
