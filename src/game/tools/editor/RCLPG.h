#pragma once
#include <optional>

#include "engine/core/Component.h"
#include "engine/render/Gizmos.h"

namespace game {

/// Places the probes of the light-probe group beside it: a grid over a box, with one layer dropped onto the ground, and
/// none inside closed geometry.
class RCLPG : public engine::Component, public engine::HasGizmos {
public:
    engine::Bounds ProbeVolume;                            ///< its extents count as the whole size
    engine::Vector3 Subdivisions{5};                       ///< each axis has one point more
    engine::Vector3 steps{5};                              ///< by which each layer from the third on is wider
    std::vector<std::string> tag_ground_accounting_object; ///< the tags of what counts as ground
    bool Auto = false;                                     ///< places them in every frame
    bool TopRaycastAlways = false; ///< every ray starts at the top of the box, and no layer is shifted

    void genprobe();

    void OnFrame() override;
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(RCLPG, (engine::Component),
                         (ProbeVolume, Subdivisions, steps, tag_ground_accounting_object, Auto, TopRaycastAlways,
                          genprobe),
                         (), ())

private:
    void AddProbes(int layer, int column, int row, std::vector<engine::Vector3>& probes) const;
    bool IsInsideGeometry(const engine::Vector3& probe) const;
};

} // namespace game
