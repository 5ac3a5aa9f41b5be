#pragma once
#include "engine/core/Component.h"
#include "engine/rooms/StateStream.h"

namespace engine {

class Transform;

/// Streams the place of an object from its owner and eases it on all others. Disabled it neither tells nor moves.
class TransformView : public Component, public Streamed {
public:
    /// Which transform is meant; the object's own unless a subclass names another.
    virtual Transform& SynchronizedTransform();

    /// Of a copy, as the last two states tell it.
    const glm::vec3& Velocity() const { return velocity; }

    void OnFrame() override;
    void OnEnabled() override { hasTarget = false; }
    void OnNetworkSerializeView(StateStream& stream, const MessageInfo& info) override;

    BOOST_DESCRIBE_CLASS(TransformView, (Component), (), (), ())

private:
    glm::vec3 position{0}; ///< newest that was told
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 velocity{0}; ///< between the last two
    double toldAt = 0;     ///< network time
    float age = 0;         ///< seconds since it came
    bool hasTarget = false;
};

} // namespace engine
