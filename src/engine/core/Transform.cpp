/*
 * Keeps the placement below the parent as the only source and works out world values from it.
 * World setters convert to local values and end in the local setters, which call Moved when
 * something really changed. Moved marks the cached matrices of the whole subtree as out of date,
 * and ToWorld rebuilds them when next asked.
 */
#include "engine/core/Transform.h"

#include "engine/core/App.h"
#include "engine/math/Matrices.h"
#include "engine/math/Rotations.h"

namespace engine {

void Transform::Moved() {
    // Listed before the early return below, because an object whose matrix is already out of date
    // may still have to be reported. The flag keeps it from being listed twice.
    if (reportsMoves && !isListedAsMoved) {
        auto& self = static_cast<SceneObject&>(*this);
        isListedAsMoved = true;
        self.HomeApp().movedObjects.emplace_back(&self);
    }
    if (!isCurrent) return;
    isCurrent = false;
    for (SceneObject* child : children) child->Moved();
}

const glm::mat4& Transform::ToWorld() const {
    // The parent is brought up to date first, so a matrix is current only when all above it are.
    // Moved relies on this when it stops at one that is out of date.
    if (!isCurrent) {
        toWorld = Matrix(localPosition, localRotation, localScale);
        if (parent) toWorld = parent->ToWorld() * toWorld;
        isCurrent = true;
    }
    return toWorld;
}

void Transform::SetLocalPosition(const glm::vec3& position) {
    if (position == localPosition) return;
    localPosition = position;
    Moved();
}

void Transform::SetLocalRotation(const glm::quat& rotation) {
    // Normalized before comparing, so a mere multiple of the present rotation does not count as a
    // move.
    const glm::quat turned = Normalized(rotation);
    if (turned == localRotation) return;
    localRotation = turned;
    Moved();
}

void Transform::SetLocalScale(const glm::vec3& scale) {
    if (scale == localScale) return;
    localScale = scale;
    Moved();
}

glm::vec3 Transform::LocalAngles() const { return ToEuler(localRotation); }
void Transform::SetLocalAngles(const glm::vec3& degrees) { SetLocalRotation(FromEuler(degrees)); }

// Multiplied up to the root at each call and not read from the matrix, which also holds scale.
glm::quat Transform::Rotation() const { return parent ? Product(parent->Rotation(), localRotation) : localRotation; }
glm::vec3 Transform::Angles() const { return ToEuler(Rotation()); }
glm::vec3 Transform::WorldScale() const { return parent ? parent->WorldScale() * localScale : localScale; }

void Transform::SetPosition(const glm::vec3& position) {
    SetLocalPosition(parent ? parent->PointToLocal(position) : position);
}

void Transform::SetRotation(const glm::quat& rotation) {
    // Takes the parent's turn off: with the parent at 90 degrees about y, a wanted 120 leaves 30
    // here.
    SetLocalRotation(parent ? Product(Inverse(parent->Rotation()), rotation) : rotation);
}

void Transform::SetAngles(const glm::vec3& degrees) { SetRotation(FromEuler(degrees)); }

glm::vec3 Transform::Right() const { return Rotation() * glm::vec3(1, 0, 0); }
glm::vec3 Transform::Up() const { return Rotation() * glm::vec3(0, 1, 0); }
glm::vec3 Transform::Forward() const { return Rotation() * glm::vec3(0, 0, 1); }

void Transform::SetUp(const glm::vec3& direction) { SetRotation(Product(FromTo(Up(), direction), Rotation())); }
void Transform::SetForward(const glm::vec3& direction) { SetRotation(LookRotation(direction)); }

// For an unturned object at (5, 0, 0) with scale 2, (1, 0, 0) becomes (7, 0, 0) as a point, (2, 0,
// 0) as a vector and stays (1, 0, 0) as a direction.
glm::vec3 Transform::PointToWorld(const glm::vec3& point) const { return glm::vec3(ToWorld() * glm::vec4(point, 1)); }
glm::vec3 Transform::PointToLocal(const glm::vec3& point) const {
    return glm::vec3(Inverse(ToWorld()) * glm::vec4(point, 1));
}
glm::vec3 Transform::DirectionToWorld(const glm::vec3& direction) const { return Rotation() * direction; }
glm::vec3 Transform::DirectionToLocal(const glm::vec3& direction) const { return Inverse(Rotation()) * direction; }
glm::vec3 Transform::VectorToWorld(const glm::vec3& vector) const { return glm::mat3(ToWorld()) * vector; }
glm::vec3 Transform::VectorToLocal(const glm::vec3& vector) const {
    // The fourth component 0 keeps the position out of the result.
    return glm::vec3(Inverse(ToWorld()) * glm::vec4(vector, 0));
}

void Transform::Translate(const glm::vec3& offset, Axes axes) {
    SetPosition(Position() + (axes == Axes::Own ? DirectionToWorld(offset) : offset));
}

void Transform::Rotate(const glm::vec3& degrees, Axes axes) {
    const glm::quat turn = FromEuler(degrees);
    // The order of the factors picks the axes: a turn on the right happens in the object's own
    // frame, one on the left in the world's.
    if (axes == Axes::Own) {
        SetLocalRotation(Product(localRotation, turn));
    } else {
        SetRotation(Product(turn, Rotation()));
    }
}

void Transform::RotateAround(const glm::vec3& point, const glm::vec3& axis, float degrees) {
    const glm::quat turn = AngleAxis(degrees, axis);
    // Turns the offset from the point: from (3, 0, 0) by 180 degrees about y around (1, 0, 0), the
    // object comes to (-1, 0, 0).
    SetPosition(point + turn * (Position() - point));
    SetRotation(Product(turn, Rotation()));
}

void Transform::LookAt(const glm::vec3& point, const glm::vec3& up) {
    SetRotation(LookRotation(point - Position(), up));
}

} // namespace engine
