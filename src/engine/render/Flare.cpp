/*
 * Puts a glare into the particles of the draw list as one square that is spanned by the camera's
 * right and up, so that it faces the viewer.
 */
#include "engine/render/Flare.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Light.h"

namespace engine {

void Flare::Draw(DrawList& list) {
    const SceneObject& eye = list.camera.Object();
    const Vector3 middle = Object().Position();
    const auto* lamp = Object().Get<Light>();
    // Growing with the distance keeps the size on the screen. At brightness 1 and 10 metres this
    // is 2.5, a square 5 metres wide; a lamp with a range of 8 makes it 8 wide.
    const float half = std::max(brightness * glm::distance(eye.Position(), middle) / 2, lamp ? lamp->range : 0) / 2;
    const Vector3 right = eye.Right() * half;
    const Vector3 up = eye.Up() * half;

    Quad quad = TileQuad(SharedMaterial().Get(), 0);
    quad.corners = {middle - right - up, middle + right - up, middle + right + up, middle - right + up};
    quad.color *= color;
    quad.additive = 0.5f;
    list.particles.push_back(quad);
}

} // namespace engine
