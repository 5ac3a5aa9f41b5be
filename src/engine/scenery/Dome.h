#pragma once
#include "engine/render/Mesh.h"

namespace engine {

/// A belt of the sky around the origin, seen from inside. A picture runs around it, upright.
class Dome : public Mesh {
public:
    Vector2 elevation{0, 90}; ///< degrees above the horizon of its lower and upper rim
    int repeats = 1;          ///< of the picture

    void Build() override;

    BOOST_DESCRIBE_CLASS(Dome, (Mesh), (elevation, repeats), (), ())
};

} // namespace engine
