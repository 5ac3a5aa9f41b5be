#pragma once
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Vectors.h"

namespace game {

/// Turns its object for ever.
class SpinningObject : public engine::Component {
public:
    engine::Vector3 speed{}; ///< degrees a second about its own axes

    void OnFrame() override { Object().Rotate(speed * engine::Time::Delta()); }

    BOOST_DESCRIBE_CLASS(SpinningObject, (engine::Component), (speed), (), ())
};

} // namespace game
