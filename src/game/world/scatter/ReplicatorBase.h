#pragma once
#include "engine/content/Template.h"
#include "game/world/scatter/PointCloud.h"

namespace game {

/// What goes to one point of a cloud, and how it stands there.
struct Replica {
    engine::Vector2 uv{0};
    engine::Vector3 position{0};
    engine::Vector3 posOffset{0};
    engine::Quaternion rotation = engine::NO_ROTATION;
    engine::Vector3 rotOffset{0}; ///< degrees
    engine::Quaternion rotationPost = engine::NO_ROTATION;
    engine::Vector3 normal = engine::UP;
    engine::Vector3 scale{1};
    engine::Color color{0.5f, 0.5f, 0.5f, 1};
    bool visibility = false;
    engine::Ref<engine::SceneObject> clone;
    int numPrototype = -1;
    engine::Bounds bound; ///< of its prototype

    engine::Vector3 PositionPost() const { return position + posOffset; }
    engine::Matrix4 Placement() const { return engine::Matrix(PositionPost(), rotationPost, scale); }
};

struct RandomParams {
    engine::Vector3 offset{0};
    engine::Vector3 minPos{0};
    engine::Vector3 maxPos{0};
    engine::Vector3 rotation{0};
    engine::Vector3 minRotation{0, -180, 0};
    engine::Vector3 maxRotation{0, 180, 0};
    bool uniformScale = false; ///< then only the x of the three scales counts
    engine::Vector3 scale{1};
    engine::Vector3 minScale{1};
    engine::Vector3 maxScale{1};

    BOOST_DESCRIBE_CLASS(RandomParams, (),
                         (offset, minPos, maxPos, rotation, minRotation, maxRotation, uniformScale, scale, minScale,
                          maxScale),
                         (), ())
};

/// The second stage of the scatter, as far as both replicators share it: points become replicas of prototypes.
class ReplicatorBase : public engine::Component, public engine::HasGizmos {
public:
    struct Prototype {
        engine::Template<engine::SceneObject> template_; // NOLINT(readability-identifier-naming)
        int weight = 100;
        RandomParams rndParams; ///< only kept: a replicator draws with its own

        BOOST_DESCRIBE_CLASS(Prototype, (), (template_, weight, rndParams), (), ())
    };

    std::vector<Prototype> prototypes;
    GizmosDrawing showGizmos = GizmosDrawing::Selected;
    int randomSeed = 0;
    RandomParams rndParams;
    bool vertColorBlending = false;
    engine::Color vertColor = engine::Colors::WHITE;
    float vertColorRange = 0.2f;
    bool blendNormal = true;
    engine::Vector3 vector = engine::UP;
    float normalBlend = 1; ///< 0 stands along `vector`, 1 along the normal

    std::vector<Replica> replicas;
    int hidden = 0;
    bool needUpdate = false; ///< the replicas are stale

    void PointToReplicas(const PointCloud& cloud);
    /// Goes on with the shared random stream. Chooses nothing when the weights add up to nothing.
    void DefinePrototypes();
    /// Reseeds it.
    void Randomize();
    void HiddenCount();
    static bool ColorToMask(const engine::Color& color, const engine::Color& target, float range);

    BOOST_DESCRIBE_CLASS(ReplicatorBase, (engine::Component),
                         (prototypes, showGizmos, randomSeed, rndParams, vertColorBlending, vertColor, vertColorRange,
                          blendNormal, vector, normalBlend),
                         (), ())

protected:
    /// What the random scale multiplies.
    virtual engine::Vector3 StartScale(const Replica& replica) const = 0;
    /// Null before the choice.
    engine::SceneObject* TemplateOf(const Replica& replica) const;
};

} // namespace game
