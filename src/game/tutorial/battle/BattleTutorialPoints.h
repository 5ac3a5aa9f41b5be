#pragma once
#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"

namespace game {

/// Places of the training ground. Its template is made at the world's origin.
class BattleTutorialPoints : public engine::Component {
public:
    engine::Ref<engine::SceneObject> MovementCheckpoint;

    BOOST_DESCRIBE_CLASS(BattleTutorialPoints, (engine::Component), (MovementCheckpoint), (), ())
};

} // namespace game
