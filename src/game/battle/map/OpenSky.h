#pragma once
#include "engine/core/SceneObject.h"

namespace game {

/// Takes away the unseen walls that keep walking and driving vehicles on a map. Those below this object stay.
/// It widens the terrain too, and must be created before that.
class OpenSky : public engine::Component {
public:
    float terrainSize = 0; ///< metres from rim to rim, all of it solid; 0: as it is
    float terrainCell = 6;

    void OnCreated() override;
    void OnStarted() override;

    BOOST_DESCRIBE_CLASS(OpenSky, (engine::Component), (terrainSize, terrainCell), (), ())
};

} // namespace game
