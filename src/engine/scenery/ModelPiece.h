#pragma once
#include "engine/render/Mesh.h"
#include "engine/scenery/ModelPart.h"
#include "engine/scenery/Palette.h"

namespace engine {

/// One shape of a model in its place. Shapes reach through each other freely, so much of their faces is buried.
class ModelPiece {
public:
    struct Face {
        /// Its corners, each moved inwards by this many metres along both of its edges, at most to their middles.
        std::vector<Vector3> Inside(float rim) const;

        std::vector<Vector3> corners;
        bool isBevel = false;
        Vector3 normal{0};
    };

    ModelPiece(const ModelPart& part, const Paint& paint, const std::vector<ModelPart::Ring>& rings);
    static Bounds BoundsOf(const std::vector<ModelPart::Ring>& rings);

    /// Tells the larger of two.
    float Bulk() const { return bounds.extents.x * bounds.extents.y * bounds.extents.z; }
    /// Whether all lie below its surface, after that has grown by `margin`. Of a hollow shape only the core counts.
    bool Encloses(const std::vector<Vector3>& points, float margin = 0) const;
    /// One of its faces, or a part of one, in its paint.
    void AddFace(const Face& face, Mesh& mesh) const;

    Bounds bounds;
    std::vector<Face> faces;

private:
    Paint paint;
};

} // namespace engine
