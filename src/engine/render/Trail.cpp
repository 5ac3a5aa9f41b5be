#include "engine/render/Trail.h"

#include "engine/core/App.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"

namespace engine {

void Trail::OnLateFrame() {
    const double now = Time::Now();
    while (!points.empty() && now - points.front().since >= time) points.pop_front();
    const Vector3 place = Object().Position();
    if (points.empty() || !NearlyEqual(points.back().place, place)) points.push_back({place, now});
}

void Trail::OnDisabled() {
    Renderer::OnDisabled();
    Clear();
}

Bounds Trail::WorldBounds() {
    Bounds bounds{Object().Position()};
    for (const Point& point : points) bounds.Encapsulate(point.place);
    bounds.extents += width / 2;
    return bounds;
}

void Trail::Draw(DrawList& list) {
    const Vector3 eye = list.camera.Object().Position();
    const auto edge = [&](std::size_t i) { // half the width, across both the band and the look
        const Vector3 along = points[std::min(i + 1, points.size() - 1)].place - points[i > 0 ? i - 1 : 0].place;
        return Normalized(glm::cross(along, eye - points[i].place)) * (width / 2);
    };
    const double now = Time::Now();
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const Vector3& from = points[i].place;
        const Vector3& to = points[i + 1].place;
        Quad quad;
        quad.corners = {from - edge(i), to - edge(i + 1), to + edge(i + 1), from + edge(i)};
        quad.color = color;
        quad.color.a *= 1 - std::clamp(static_cast<float>(now - points[i].since) / time, 0.0f, 1.0f);
        list.particles.push_back(quad);
    }
}

} // namespace engine
