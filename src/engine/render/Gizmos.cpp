#include "engine/render/Gizmos.h"

#include "engine/render/Rendering.h"

namespace engine {

void Gizmos::Line(const Vector3& from, const Vector3& to) {
    strokes.push_back({TransformPoint(matrix, from), TransformPoint(matrix, to), color});
}

void Gizmos::WireBox(const Bounds& box) {
    for (int axis = 0; axis < 3; ++axis) {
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
    for (const auto& [axis, start] : {std::pair(UP, RIGHT), std::pair(RIGHT, FORWARD), std::pair(FORWARD, UP)}) {
        for (int angle = 0; angle < 360; angle += STEP) {
            Line(AngleAxis(float(angle), axis) * start * radius, AngleAxis(float(angle + STEP), axis) * start * radius);
        }
    }
}

void Gizmos::Arrow(const Vector3& side) {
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
    DrawRequest bars;
    bars.mesh = std::make_shared<Mesh>(MakeMesh(Shape::Box, {Vector3(0), Vector3(0.5f)}));
    bars.mesh->RecalculateBounds();
    bars.castsShadows = false;
    for (const auto& [from, to, tint] : strokes) {
        const Vector3 size(THICKNESS, THICKNESS, glm::distance(from, to));
        bars.matrices.push_back(Matrix((from + to) / 2.0f, FromTo(FORWARD, to - from), size));
        bars.properties["_Color"].push_back(tint);
    }
    Rendering::DrawInstanced(std::move(bars));
}

} // namespace engine
