#pragma once
#include <optional>

#include "engine/core/Layers.h"
#include "engine/physics/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "game/world/scatter/PointPreview.h"
#include "game/world/scatter/ToolsHelper.h"

namespace game {

ENUM(ScatterType, int, Vertices = 0, Tris = 1, Array = 2, Surface = 3)

/// The first stage of the scatter: spreads points over meshes and thins them out. The order of its random draws is
/// part of the result, so that one seed always gives the same points.
class PointCloud : public engine::Component, public engine::HasGizmos {
public:
    struct Point {
        engine::Vector3 position{0}; ///< in the world
        engine::Vector3 normal = engine::UP;
        engine::Color color{0.5f, 0.5f, 0.5f, 1};
        engine::Vector2 uv{0};
    };
    using Triangle = ToolsHelper::Triangle;

    GizmosDrawing showGizmos = GizmosDrawing::Selected;
    std::vector<engine::Ref<engine::SceneObject>> sources;
    engine::Bounds bounds{{0, 0, 0}, {100, 100, 100}};    ///< in the world
    std::vector<engine::Ref<engine::Collider>> colliders; ///< if there are any, points lie inside one of them
    ScatterType scatterType = ScatterType::Surface;
    int randomSeed = 0;
    engine::LayerMask collidersMask; ///< layers that repel points
    float avoidingRadius = 1;
    std::string avoidTags; ///< with commas between them
    float avoidTagsRadius = 1;
    engine::Asset<engine::Texture> densityMap; ///< its red is the chance of a point
    engine::Vector3 slopeOrient = engine::UP;
    float slopeFactor = 0.5f; ///< the cosine between that and a normal is greater
    float averageSpacing = 10;
    float minSpace = 0;
    int maxReplicas = 10000;
    float offsetRandom = 1;                   ///< in half cells
    engine::Asset<engine::Material> material; ///< of the preview

    // The result.
    std::vector<Point> points;
    int allCount = 0; ///< before the filters
    int delClose = 0; ///< taken by the filters
    int delExtra = 0; ///< beyond `maxReplicas`
    bool recalculated = false;
    std::vector<engine::Matrix4> gizmoMtx;
    std::vector<PointInst> pointsArray;

    /// Reseeds the shared random stream. Throws when a source lacks normals.
    void CalculatePoints();
    void ClearPoints();
    void SetBuffer();
    void ClearBuffer();

    // PointCloud.Scatter.cpp
    void VertexScatter(const engine::Mesh& mesh, const engine::Transform& transform);
    void PolyScatter(const engine::Mesh& mesh, const engine::Transform& transform);
    void ArrayScatter(const engine::MeshRenderer& source, float jitterShare);
    void SurfaceScatter(const engine::Mesh& mesh, const engine::Transform& transform);
    bool IsDensityAllow(const engine::Vector2& uv) const;
    static bool PointInTriangle(const Triangle& corners, const engine::Vector3& point);
    static engine::Vector3 GetBarycentric(const Triangle& corners, const engine::Vector3& point);

    void RemovePointsOutside();
    // These three spare the first point.
    void AvoidColliders();
    void AvoidTags(std::string_view tags);
    void RemoveClosePoints();
    void RemoveExtraPoints();

    bool InColliders(const engine::Vector3& point) const;
    static bool IsInside(const engine::Collider& collider, const engine::Vector3& point);
    /// The active objects with one of these tags; none for an empty text.
    std::optional<std::vector<engine::SceneObject*>> CheckTags(std::string_view tags) const;

    void OnDisabled() override { ClearBuffer(); }
    void DrawGizmos(engine::Gizmos& gizmos, bool isSelected) override;

    BOOST_DESCRIBE_CLASS(PointCloud, (engine::Component),
                         (showGizmos, sources, bounds, colliders, scatterType, randomSeed, collidersMask,
                          avoidingRadius, avoidTags, avoidTagsRadius, densityMap, slopeOrient, slopeFactor,
                          averageSpacing, minSpace, maxReplicas, offsetRandom, material),
                         (), ())

private:
    void Scatter(const engine::MeshRenderer& source);
    void ScatterOnTriangle(const engine::Mesh& mesh, const engine::Transform& transform,
                           const std::array<std::uint32_t, 3>& indices);
};

} // namespace game
