#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/math/Numbers.h"
#include "engine/render/Mesh.h"

namespace game {

/// The flat shape on which a picture of a far thing is shown.
struct CardShape {
    std::vector<engine::Vector3> vertices;
    std::vector<engine::Vector2> uv;
    std::vector<std::uint32_t> indices;

    std::shared_ptr<engine::Mesh> ToMesh(std::string name) const;

    BOOST_DESCRIBE_CLASS(CardShape, (), (vertices, uv, indices), (), ())
};

/// Turns an object about `up` until it faces the eye, and gives its yaw below its parent: degrees from 0 to 360.
float TurnCardTowards(engine::SceneObject& card, const engine::Vector3& eye, const engine::Vector3& up);

} // namespace game
