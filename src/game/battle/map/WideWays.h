#pragma once
#include "engine/core/App.h"
#include "engine/navigation/NavGround.h"

namespace game {

/// Keeps the ways of a map, which are made for robots, out of gaps in which a longer vehicle would be wedged.
class WideWays : public engine::Component {
public:
    float agentRadius = 3; ///< metres

    void OnCreated() override {
        for (engine::NavGround* ground : HomeApp().FindAll<engine::NavGround>(true)) ground->agent.radius = agentRadius;
    }

    BOOST_DESCRIBE_CLASS(WideWays, (engine::Component), (agentRadius), (), ())
};

} // namespace game
