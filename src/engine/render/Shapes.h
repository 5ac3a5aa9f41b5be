#pragma once
#include "engine/math/Bounds.h"
#include "engine/value/Enum.h"

namespace engine {

class Mesh;

/// Simple forms, upright, that fill a box. A plane is its lower face, seen from above.
ENUM(Shape, int, Box, Sphere, Capsule, Cylinder, Plane)

Mesh MakeMesh(Shape shape, const Bounds& size);

} // namespace engine
