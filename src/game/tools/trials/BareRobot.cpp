/*
 * Makes a robot that can walk outside a battle: it copies a template, strips the battle components
 * and hands the body driver to the `InputReader`. `GetPreparedInstanceOfRobot` does the copying
 * and also serves the speed tests, while `OnCreated` adds the place, `Init` and the pace.
 */
#include "game/tools/trials/BareRobot.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "game/core/scene/TransformExtensions.h"
#include "game/tools/trials/ManualDrivers.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/death/CrashableVehicleBase.h"
#include "game/vehicles/details/AnimationStepEventListener.h"
#include "game/vehicles/details/LowHpEffectsController.h"
#include "game/vehicles/robot/BaseComponentRobotVisualController.h"
#include "game/vehicles/robot/FallController.h"
#include "game/vehicles/robot/RobotController.h"

namespace game {

using namespace engine;

SceneObject& BareRobot::GetPreparedInstanceOfRobot(RobotController& robot) {
    using TransformExtensions::RemoveComponent;
    SceneObject& container = App::Current().Create("TempRobotContainer");
    // Must come before the copy is made: inside an inactive parent its components are not yet
    // created, so they can be removed without having run.
    container.SetActive(false);
    SceneObject& copy = Content::Instantiate(robot.Object(), &container);
    RemoveComponent<BodykitController>(copy);
    RemoveComponent<CrashableRobot>(copy);
    RemoveComponent<RobotController>(copy);
    // These ask the controller.
    RemoveComponent<FallController>(copy);
    RemoveComponent<LowHpEffectsController>(copy);
    RemoveComponent<AnimationStepEventListener>(copy);
    if (auto* animator = copy.Get<Animator>()) animator->applyRootMotion = true; // in a battle the controller's part
    // Leaving the container brings the copy to life, so this follows the last removal. It also
    // precedes `Destroy`, which would take a child along with its parent.
    copy.SetParent(nullptr);
    Destroy(container);
    return copy;
}

void BareRobot::OnCreated() {
    SceneObject& copy = GetPreparedInstanceOfRobot(*robot);
    copy.SetPosition(Object().Position());
    auto& driver = *copy.GetBelow<BaseComponentRobotVisualController>();
    driver.Init();
    driver.SetMovePercentSpeed(100);
    if (auto* reader = Object().Get<InputReader>()) reader->RobotUnderPlayerControll = &driver;
}

} // namespace game
