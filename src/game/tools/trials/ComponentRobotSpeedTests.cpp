/*
 * Times robots as they walk between two markers. `StartSpeedTest` starts `SpeedTestRoutine`, which
 * makes a bare copy of each chosen robot, finds its drivers and waits for `RunSpeedTests`; that
 * waits in turn for one `EvaluateSpeed` per pace and repetition. The routines share the current
 * index, robot, drivers and result, so two tests must not overlap, which `IsInTest` prevents.
 * `OnCreated` has to run first, as it decides whether a test is possible.
 */
#include "game/tools/trials/ComponentRobotSpeedTests.h"

#include <numeric>

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "game/core/events/Dispatcher.h"
#include "game/tools/trials/BareRobot.h"
#include "game/vehicles/robot/LegMoverForwardOnly.h"
#include "game/vehicles/robot/RobotController.h"
#include "game/vehicles/robot/StandartRobotVisualController.h"

namespace game {

using namespace engine;

namespace {

constexpr float SLOWEST_PACE = 100;
constexpr float FASTEST_PACE = 200;

/// To three decimals; 0 of none.
double MeanSpeed(const std::vector<double>& speeds) {
    // Speeds with a mean of 1.23456 give 1234.56, then 1235, then 1.235.
    const double mean = Ratio(std::accumulate(speeds.begin(), speeds.end(), 0.0), speeds.size());
    return Nearest(mean * 1000) / 1000.0;
}

} // namespace

void ComponentRobotSpeedTests::OnCreated() {
    // Judged once, so a table or marker assigned later does not count.
    isPosibleRunTest = TestResults && !TestResults->SpeddTestsResults.empty() && startPosition && stopPosition;
    if (!cameraTransform) return;
    defaultCamPosition = cameraTransform->Position();
    defaultCamRotation = cameraTransform->Rotation();
}

void ComponentRobotSpeedTests::StartSpeedTest() {
    if (!isPosibleRunTest) return Log::Error("Не настроен объект - контейнер для запуска теста скорости");
    if (!IsInTest) Start(SpeedTestRoutine());
}

Routine ComponentRobotSpeedTests::SpeedTestRoutine() {
    IsInTest = true;
    bool canWalk = true;
    // A robot without its drivers ends the whole test, not just its own turn; its copy is still
    // destroyed first.
    for (currentRobotIndex = 0; canWalk && currentRobotIndex < TestResults->SpeddTestsResults.size();
         ++currentRobotIndex) {
        // `cmp_not_equal` compares by value across signedness, so an id of -1 matches no robot
        // instead of wrapping to a huge index.
        if (RobotIdForTest && std::cmp_not_equal(*RobotIdForTest, currentRobotIndex)) continue;
        // A working copy: the table changes only through `StoreResult`.
        currentSpeedTestResult = TestResults->SpeddTestsResults[currentRobotIndex];
        if (!Dispatcher::HasInstance()) {
            HomeApp().Create("Dispatcher").Add<Dispatcher>();
            co_yield NextFrame;
        }
        currentRobotInTest = &BareRobot::GetPreparedInstanceOfRobot(*currentSpeedTestResult.robot);
        canWalk = FindDrivers();
        if (canWalk) {
            const RoutineHandle measuring = Start(RunSpeedTests());
            co_yield Until(measuring);
        }
        // The camera must not be a child of the robot when that is destroyed, or it would go too.
        HangCameraOn(nullptr);
        Destroy(currentRobotInTest);
        co_yield NextFrame;
    }
    IsInTest = false;
}

bool ComponentRobotSpeedTests::FindDrivers() {
    const SceneObject* components = currentRobotInTest->Child("Components");
    driver = components ? components->Get<StandartRobotVisualController>() : nullptr;
    legs = components ? components->Get<LegMoverForwardOnly>() : nullptr;
    // Without the child both pointers are null as well, so its absence is tested first to name the
    // real cause.
    const char* fault = !components ? "Не удалось найти элемент управления роботом"
                        : !driver ? "Не удалось найти компонент управления роботом"
                        : !legs ? "Не удалось найти компонент управления ногами робота"
                                : nullptr;
    if (fault) Log::Write(LogLevel::Error, fault);
    return !fault;
}

Routine ComponentRobotSpeedTests::RunSpeedTests() {
    currentSpeedTestResult.ResetAllTestsData();
    StoreResult();
    for (int repetition = 0; repetition < testCount; ++repetition) {
        if (useMinSpeed) {
            const RoutineHandle slow = Start(EvaluateSpeed(SLOWEST_PACE, &RobotSpeedTestsResult::minSpeedTests));
            co_yield Until(slow);
        }
        const RoutineHandle fast = Start(EvaluateSpeed(FASTEST_PACE, &RobotSpeedTestsResult::maxSpeedTests));
        co_yield Until(fast);
        // The means cover all repetitions so far and are stored each time, so a test that is cut
        // short keeps its finished rounds. Without `useMinSpeed` the slow list stays empty and its
        // mean is 0.
        currentSpeedTestResult.minSpeedAverage = MeanSpeed(currentSpeedTestResult.minSpeedTests);
        currentSpeedTestResult.maxSpeedAverage = MeanSpeed(currentSpeedTestResult.maxSpeedTests);
        StoreResult();
        co_yield NextFrame;
    }
}

void ComponentRobotSpeedTests::StoreResult() {
    if (writeDataToStorage) TestResults->SpeddTestsResults[currentRobotIndex] = currentSpeedTestResult;
}

// `speeds` picks the list of the current result that receives the one value measured here.
Routine ComponentRobotSpeedTests::EvaluateSpeed(float pace, std::vector<double> RobotSpeedTestsResult::*speeds) {
    constexpr float FAR_AWAY = std::numeric_limits<float>::max();
    const Ref<SceneObject> robot = currentRobotInTest;
    robot->SetPosition(startPosition->Position());
    robot->SetRotation(startPosition->Rotation());
    legs->SetMovePercentSpeed(pace);
    HangCameraOn(robot.Get());
    co_yield NextFrame;

    const float startDistance = glm::distance(robot->Position(), stopPosition->Position());
    const double startTime = Time::Now();
    driver->MoveInDirection(Normalized(stopPosition->Position() - startPosition->Position()), FAR_AWAY);
    while (!IsItCrossFinish(robot->Position())) co_yield NextFrame;

    driver->MoveInDirection({}, FAR_AWAY);
    // The way walked is how much nearer the robot came to the marker: from 20 away to 0.5 away in
    // 5 seconds makes 19.5 / 5 = 3.9.
    const float stopDistance = glm::distance(robot->Position(), stopPosition->Position());
    HangCameraOn(nullptr);
    (currentSpeedTestResult.*speeds).push_back(Ratio(startDistance - stopDistance, Time::Now() - startTime));
}

bool ComponentRobotSpeedTests::IsItCrossFinish(const Vector3& position) const {
    // The dot product is negative before the line and positive past it. Rounding to hundredths
    // lets a robot 0.004 short count as across (-0.4 becomes 0), but not one 0.02 short (-2).
    return Nearest(glm::dot(position - stopPosition->Position(), stopPosition->Forward()) * 100.0) >= 0;
}

void ComponentRobotSpeedTests::HangCameraOn(SceneObject* robot) {
    if (!cameraTransform) return;
    cameraTransform->SetParent(robot);
    if (!robot) return;
    // `EvaluateSpeed` puts the robot at the start before this, so the camera begins each run with
    // the same offset and then rides along as a child.
    cameraTransform->SetPosition(defaultCamPosition);
    cameraTransform->SetRotation(defaultCamRotation);
}

} // namespace game
