#pragma once
#include "engine/core/Component.h"

namespace game {

/// A trigger below the map that sends a fallen vehicle back to a spawn point.
class TankUnderground : public engine::Component {
public:
    void OnTriggerEntered(engine::Collider& other) override;

    BOOST_DESCRIBE_CLASS(TankUnderground, (engine::Component), (), (), ())
};

} // namespace game
