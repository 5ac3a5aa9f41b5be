/*
 * Collects lines and solids during a frame and hands them to the display as instanced meshes. The
 * shape methods come down to `Line` or to one solid, and each entry takes the matrix and colour
 * that are set at that moment, so set these first. `Draw` turns the lines into thin boxes and
 * sends one request for each shape in use. It empties neither list.
 */
#include "engine/render/Gizmos.h"

#include "engine/render/Rendering.h"

namespace engine {

void Gizmos::Line(const Vector3& from, const Vector3& to) {
    strokes.push_back({TransformPoint(matrix, from), TransformPoint(matrix, to), color});
}

void Gizmos::Path(const std::vector<Vector3>& corners) {
    for (std::size_t i = 1; i < corners.size(); ++i) Line(corners[i - 1], corners[i]);
}

void Gizmos::Box(const Bounds& box) {
    // The solid is a metre wide before its matrix, so the full size of the box serves as the
    // scale.
    solids.push_back({Shape::Box, matrix * Matrix(box.center, NO_ROTATION, box.Size()), color});
}

void Gizmos::Sphere(const Vector3& center, float radius) {
    solids.push_back({Shape::Sphere, matrix * Matrix(center, NO_ROTATION, Vector3(radius * 2)), color});
}

void Gizmos::WireBox(const Bounds& box) {
    for (int axis = 0; axis < 3; ++axis) {
        // Four edges run along each axis, twelve in all. For axis 0 and the pair (-1, 1) the edge
        // leads from (-1, -1, 1) to (1, -1, 1), in units of the extents.
        for (const Vector2& edge : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, -1), Vector2(1, 1)}) {
            Vector3 from(-1);
            from[(axis + 1) % 3] = edge.x;
            from[(axis + 2) % 3] = edge.y;
            Vector3 to = from;
            to[axis] = 1;
            Line(box.center + from * box.extents, box.center + to * box.extents);
        }
    }
}

void Gizmos::WireSphere(float radius) {
    constexpr int STEP = 15; // degrees
    // One circle around each axis. The start must be perpendicular to its axis, or the turn would
    // not give a full circle. Each has 24 strokes.
    for (const auto& [axis, start] : {std::pair(UP, RIGHT), std::pair(RIGHT, FORWARD), std::pair(FORWARD, UP)}) {
        for (int angle = 0; angle < 360; angle += STEP) {
            Line(AngleAxis(float(angle), axis) * start * radius, AngleAxis(float(angle + STEP), axis) * start * radius);
        }
    }
}

void Gizmos::Arrow(const Vector3& side) {
    // The shaft runs from z = -2 to z = 1, and the head from there to its tip at z = 3.
    const Vector3 tail = FORWARD * -2.0f;
    for (const Vector3& way : {-side, side}) {
        Line(way + FORWARD, way + tail);
        Line(way * 2.0f + FORWARD, FORWARD * 3.0f);
    }
    Line(tail - side, tail + side);
    Line(FORWARD - side * 2.0f, FORWARD + side * 2.0f);
}

void Gizmos::Draw() const {
    constexpr float THICKNESS = 0.12f;
    // A copy, so that the boxes made from strokes don't pile up in `solids`.
    std::vector<Solid> all = solids;
    for (const auto& [from, to, tint] : strokes) {
        // The box is stretched along z by the length of the stroke, then turned from `FORWARD` to
        // its direction.
        const Vector3 size(THICKNESS, THICKNESS, glm::distance(from, to));
        all.push_back({Shape::Box, Matrix((from + to) / 2.0f, FromTo(FORWARD, to - from), size), tint});
    }
    for (const Shape shape : {Shape::Box, Shape::Sphere}) {
        DrawRequest request;
        for (const Solid& solid : all) {
            if (solid.shape != shape) continue;
            // Matrix and colour are added in pairs: the colour at an index belongs to the matrix
            // at the same index.
            request.matrices.push_back(solid.matrix);
            request.properties["_Color"].push_back(solid.color);
        }
        if (request.matrices.empty()) continue;
        request.mesh = std::make_shared<Mesh>(MakeMesh(shape, {Vector3(0), Vector3(0.5f)}));
        request.mesh->RecalculateBounds();
        request.castsShadows = false;
        Rendering::DrawInstanced(std::move(request));
    }
}

} // namespace engine
