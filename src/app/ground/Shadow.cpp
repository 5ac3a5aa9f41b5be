#include "app/ground/Shadow.h"

#include "engine/math/Matrices.h"
#include "engine/physics/Physics.h"
#include "engine/render/Rendering.h"

using namespace engine;

namespace ground {

void Shadow::OnLateFrame() {
    // A ray that starts inside the own collider passes it.
    const auto below = Physics::RayCast(Object().Position() + UP * height, -UP, 5);
    if (!below) return;
    const float strength = 1 - below->distance / 10; // wider and weaker with the height
    const Vector3 place = below->point + below->normal * 0.02f;
    Rendering::Draw(spot, Matrix(place, FromTo(UP, below->normal), Vector3(width / strength, 1, width / strength)),
                    paint);
}

} // namespace ground
