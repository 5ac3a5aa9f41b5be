#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {

/// Places at which light could be measured for what moves. Only they are kept: the display lights all places alike.
class LightProbeGroup : public Component {
public:
    std::vector<Vector3> probePositions; ///< in the object's own axes

    BOOST_DESCRIBE_CLASS(LightProbeGroup, (Component), (probePositions), (), ())
};

} // namespace engine
