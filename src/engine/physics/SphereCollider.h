#pragma once
#include "engine/physics/Collider.h"

namespace engine {

/// Stays round: the largest part of the object's scale counts.
class SphereCollider : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float value) { Set(radius, value); }

protected:
    Shape MakeShape(const Vector3& scale, bool isOnBody) const override;

private:
    float radius = 0.5f;

    BOOST_DESCRIBE_CLASS(SphereCollider, (Component), (radius, center, isTrigger, friction, bounce), (), ())
};

} // namespace engine
