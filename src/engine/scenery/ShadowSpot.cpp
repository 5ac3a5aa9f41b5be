/*
 * Lays one dark quad on the terrain under the object while real shadows are off, tilted to the
 * slope.
 */
#include "engine/scenery/ShadowSpot.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/render/DrawList.h"
#include "engine/render/Quality.h"

namespace engine {

void ShadowSpot::Draw(DrawList& list) {
    constexpr float ABOVE_GROUND = 0.15f; // metres, over small bumps
    if (Quality::ShadowDistance() > 0) return;
    // Starts one metre higher, so that ground level with the object is still hit.
    const auto below =
        Physics::RayCast(Object().Position() + UP, -UP, width, Layers::Bit(Layers::Terrain), Triggers::Ignore);
    if (!below) return;
    const Vector3 middle = below->point + below->normal * ABOVE_GROUND;
    const Quaternion tilt = FromTo(UP, below->normal);
    const Vector3 right = tilt * RIGHT * (width / 2);
    const Vector3 ahead = tilt * FORWARD * (width / 2);
    Quad quad = TileQuad(SharedMaterial().Get(), 0);
    quad.corners = {middle - right - ahead, middle + right - ahead, middle + right + ahead, middle - right + ahead};
    // Fades with height: at a width of 9, an object 2 m up has a distance of 3 and an alpha of
    // 0.67.
    quad.color = {0.05f, 0.05f, 0.15f, 1 - below->distance / width};
    list.particles.push_back(quad);
}

} // namespace engine
