#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

class SceneObject;

/// Where a scene object is: placement below its parent, and everything worked out from it.
/// x right, y up, z forward; metres (interface units in the 2D kit) and degrees.
class Transform : public Referable {
public:
    const glm::vec3& LocalPosition() const { return localPosition; }
    const glm::quat& LocalRotation() const { return localRotation; }
    const glm::vec3& LocalScale() const { return localScale; }
    glm::vec3 LocalAngles() const;
    void SetLocalPosition(const glm::vec3& position);
    void SetLocalRotation(const glm::quat& rotation);
    void SetLocalAngles(const glm::vec3& degrees);
    void SetLocalScale(const glm::vec3& scale);

    glm::vec3 Position() const { return glm::vec3(ToWorld()[3]); }
    glm::quat Rotation() const;
    glm::vec3 Angles() const;
    /// Product of all scales up to the root, exact only without turned, unevenly scaled parents.
    glm::vec3 WorldScale() const;
    void SetPosition(const glm::vec3& position);
    void SetRotation(const glm::quat& rotation);
    void SetAngles(const glm::vec3& degrees);

    glm::vec3 Right() const;
    glm::vec3 Up() const;
    glm::vec3 Forward() const;
    /// Turns by the shortest way; a zero vector changes nothing.
    void SetUp(const glm::vec3& direction);
    void SetForward(const glm::vec3& direction);

    const glm::mat4& ToWorld() const;

    /// Points take position, rotation and scale; directions rotation only; vectors rotation and scale.
    glm::vec3 PointToWorld(const glm::vec3& point) const;
    glm::vec3 PointToLocal(const glm::vec3& point) const;
    glm::vec3 DirectionToWorld(const glm::vec3& direction) const;
    glm::vec3 DirectionToLocal(const glm::vec3& direction) const;
    glm::vec3 VectorToWorld(const glm::vec3& vector) const;
    glm::vec3 VectorToLocal(const glm::vec3& vector) const;

    enum class Axes { Own, World };
    void Translate(const glm::vec3& offset, Axes axes = Axes::Own);
    void Rotate(const glm::vec3& degrees, Axes axes = Axes::Own);
    void RotateAround(const glm::vec3& point, const glm::vec3& axis, float degrees);
    void LookAt(const glm::vec3& point, const glm::vec3& up = {0, 1, 0});

    /// Told to the App's list of moved objects from now on: for those that physics must know of.
    bool reportsMoves = false;

protected:
    friend class App;
    void Moved();

    glm::vec3 localPosition{0};
    glm::vec3 localScale{1};
    glm::quat localRotation{1, 0, 0, 0};
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    bool isListedAsMoved = false;

private:
    // When a matrix is out of date, so are all below it.
    mutable bool isCurrent = false;
    mutable glm::mat4 toWorld{1};
};

} // namespace engine
