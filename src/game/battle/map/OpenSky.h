#pragma once
#include "engine/core/SceneObject.h"

namespace game {

/// Takes away the unseen walls that keep walking and driving vehicles on a map. Those below this object stay.
class OpenSky : public engine::Component {
public:
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(OpenSky, (engine::Component), (), (), ())
};

} // namespace game
