#pragma once
#include "engine/physics/Collider.h"

namespace engine {

class CapsuleCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float value) { Set(radius, value); }
    /// From tip to tip.
    float Height() const { return height; }
    void SetHeight(float value) { Set(height, value); }
    /// The axis along which it stands: 0 is x, 1 is y, 2 is z.
    int Axis() const { return axis; }
    void SetAxis(int value) { Set(axis, value); }

protected:
    Shape MakeShape(const Vector3& scale, bool isOnBody) const override;

private:
    float radius = 0.5f;
    float height = 2;
    int axis = 1;

    BOOST_DESCRIBE_CLASS(CapsuleCollider, (Component), (radius, height, axis, center, isTrigger, friction, bounce), (),
                         ())
};

} // namespace engine
