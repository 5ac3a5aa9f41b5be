#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace engine {

/// The clickable area of an interface item.
class BoxCollider : public Component {
public:
    const Vector3& Size() const { return size; }
    void SetSize(const Vector3& value) { size = value; }
    const Vector3& Center() const { return center; }
    void SetCenter(const Vector3& value) { center = value; }

    BOOST_DESCRIBE_CLASS(BoxCollider, (Component), (), (), (size, center))

private:
    Vector3 size{1};
    Vector3 center{};
};

} // namespace engine
