#pragma once
#include "engine/content/Template.h"
#include "engine/core/Component.h"

namespace game {

class RobotController;

/// Puts a robot without all that needs a battle at its place, for the `InputReader` beside it.
class BareRobot : public engine::Component {
public:
    engine::Template<RobotController> robot = engine::needed;

    /// A living copy whose body driver alone moves it. What is removed is never created.
    static engine::SceneObject& GetPreparedInstanceOfRobot(RobotController& robot);

    void OnCreated() override;

    BOOST_DESCRIBE_CLASS(BareRobot, (engine::Component), (robot), (), ())
};

} // namespace game
