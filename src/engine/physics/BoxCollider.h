/*
 * A box-shaped collider that stores its size and builds its shape from it.
 */
#pragma once
#include "engine/physics/Collider.h"

namespace engine {

class BoxCollider : public Collider {
public:
    const Vector3& Size() const { return size; }
    void SetSize(const Vector3& value) { Set(size, value); }

protected:
    Shape MakeShape(const Vector3& scale, bool isOnBody) const override;

private:
    // Full lengths, not halves, before scaling.
    Vector3 size{1};

    BOOST_DESCRIBE_CLASS(BoxCollider, (Component), (size, center, isTrigger, friction, bounce), (), ())
};

} // namespace engine
