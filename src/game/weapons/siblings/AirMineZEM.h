#pragma once
#include "engine/core/Component.h"

namespace game {

/// Keeps a floating mine upright and plays all its clips in a row.
class AirMineZEM : public engine::Component {
public:
    static constexpr float STABILIZATION_SPEED = 1; ///< of the tip of its up axis, a second

    void OnEnabled() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(AirMineZEM, (engine::Component), (), (), ())
};

} // namespace game
