/*
 * Remembers where its object has been and draws that as a band of quads turned to the camera.
 * OnLateFrame drops old points at the front and adds the present place at the back; WorldBounds
 * and Draw read the same list. Disabling empties it, so that no band later joins the old place to
 * a new one.
 */
#include "engine/render/Trail.h"

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"

namespace engine {

void Trail::OnLateFrame() {
    const double now = Time::Now();
    while (!points.empty() && now - points.front().since >= time) points.pop_front();
    const Vector3 place = Object().Position();
    // An object at rest adds nothing, so its band runs out as the points age.
    if (points.empty() || !NearlyEqual(points.back().place, place)) points.push_back({place, now});
}

void Trail::OnDisabled() {
    Renderer::OnDisabled();
    Clear();
}

Bounds Trail::WorldBounds() {
    Bounds bounds{Object().Position()};
    for (const Point& point : points) bounds.Encapsulate(point.place);
    // Half of the widest end: width 0.2 and growth 3 give 0.3 to each side.
    bounds.extents += width * std::max(growth, 1.0f) / 2;
    return bounds;
}

void Trail::Draw(DrawList& list) {
    const Vector3 eye = list.camera.Object().Position();
    const double now = Time::Now();
    const auto ageOf = [&](std::size_t i) { return Clamp01(Ratio(static_cast<float>(now - points[i].since), time)); };
    const auto edge = [&](std::size_t i) { // half the width, across both the band and the look
        const Vector3 along = points[std::min(i + 1, points.size() - 1)].place - points[i > 0 ? i - 1 : 0].place;
        return Normalized(glm::cross(along, eye - points[i].place)) * (width * Lerp(1.0f, growth, ageOf(i)) / 2);
    };
    const Quad whole = TileQuad(SharedMaterial().Get(), tile);
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const Vector3& from = points[i].place;
        const Vector3& to = points[i + 1].place;
        Quad quad = whole;
        quad.corners = {from - edge(i), to - edge(i + 1), to + edge(i + 1), from + edge(i)};
        // The picture's right edge belongs to age 0 and its left to age 1, so it slides along as
        // points age.
        quad.uvs[0].x = quad.uvs[3].x = Lerp(whole.uvs[1].x, whole.uvs[0].x, ageOf(i));
        quad.uvs[1].x = quad.uvs[2].x = Lerp(whole.uvs[1].x, whole.uvs[0].x, ageOf(i + 1));
        quad.color *= color;
        quad.color.a *= 1 - ageOf(i);
        quad.additive = additive;
        list.particles.push_back(quad);
    }
}

} // namespace engine
