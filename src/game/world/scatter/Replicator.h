#pragma once
#include "game/world/scatter/ReplicatorBase.h"

namespace game {

/// Places real copies of its prototypes on the points of clouds. A replica is used when a colour test accepts it and
/// its ground is not too steep.
class Replicator : public ReplicatorBase {
public:
    std::vector<engine::Ref<PointCloud>> clouds;
    std::vector<engine::Ref<PointCloud>> selfClouds; ///< its own, which come first
    engine::Ref<engine::SceneObject> placingTo;      ///< loses all other children
    engine::Asset<engine::Texture> splatmap;
    bool splatColorBlending = true;
    engine::Color splatColor = engine::Colors::WHITE;
    float splatColorRange = 0.2f;
    float slope = 0.2f; ///< the least y of a normal

    /// All steps below, in their order.
    void Replicate();
    void SourcesModified();
    void VisibilityBySplatmap();
    void VisibilityByColor();
    void VisibilityBySlope();
    void PlacingClones();
    void UpdateClones();
    void DeleteClones();
    static void DeleteChildren(engine::SceneObject* parent);

    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(Replicator, (ReplicatorBase),
                         (clouds, selfClouds, placingTo, splatmap, splatColorBlending, splatColor, splatColorRange,
                          slope),
                         (), ())

private:
    engine::Vector3 StartScale(const Replica& /*replica*/) const override { return {1, 1, 1}; }
};

} // namespace game
