/*
 * Sends the owner's position and rotation and lets copies glide after them. OnNetworkSerializeView
 * keeps the newest state with a velocity, and OnFrame moves the transform towards a target
 * reckoned from both while hasTarget is set.
 */
#include "engine/rooms/TransformView.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/rooms/MessageInfo.h"
#include "engine/rooms/NetworkView.h"

namespace engine {

namespace {
constexpr float JUMP = 5;            ///< metres; a longer way is no movement but a new place
constexpr float EASING = 8;          ///< share of the way in a second, to begin with
constexpr float LONGEST_GUESS = 0.3; ///< seconds for which a copy goes on without news
} // namespace

Transform& TransformView::SynchronizedTransform() { return Object(); }

void TransformView::OnNetworkSerializeView(StateStream& stream, const MessageInfo& info) {
    if (stream.IsWriting()) {
        const Transform& transform = SynchronizedTransform();
        stream.Write(IsEnabled());
        stream.Write(transform.Position());
        stream.Write(transform.Rotation());
        return;
    }
    const bool isTold = stream.Read<bool>();
    const auto newPosition = stream.Read<glm::vec3>();
    const auto newRotation = stream.Read<glm::quat>();
    // A quaternion of nearly no length cannot be normalised into a rotation. Without a target, the
    // next good state counts as a new place and is taken over at once.
    if (!stream.Ok() || !isTold || !IsEnabled() || glm::length(newRotation) < 0.5f) {
        hasTarget = false;
        return;
    }
    const float way = glm::distance(newPosition, position);
    const auto seconds = static_cast<float>(info.time - toldAt);
    const bool isNewPlace = !hasTarget || way > JUMP;
    // From 1 m in 0.1 s comes 10 m/s; a way of 6 m is beyond JUMP and gives none. Equal or older
    // times give none either, which also avoids dividing by zero.
    velocity = isNewPlace || seconds <= 0 ? glm::vec3(0) : (newPosition - position) / seconds;
    position = newPosition;
    rotation = glm::normalize(newRotation);
    toldAt = info.time;
    age = 0;
    hasTarget = true;
    if (!isNewPlace) return;
    SynchronizedTransform().SetPosition(position);
    SynchronizedTransform().SetRotation(rotation);
}

void TransformView::OnFrame() {
    if (!hasTarget) return;
    const NetworkView* view = Object().Get<NetworkView>();
    if (!view || view->IsMine()) return;
    age += Time::Delta();
    Transform& transform = SynchronizedTransform();
    // Makes the easing independent of the frame rate: one frame of 0.1 s covers about 0.55 of the
    // way, and so do two of 0.05 s.
    const float share = 1 - std::exp(-EASING * Time::Delta());
    // At 10 m/s the target runs at most 3 m past the last position told, then stands still.
    const glm::vec3 target = position + velocity * std::min(age, LONGEST_GUESS);
    transform.SetPosition(glm::mix(transform.Position(), target, share));
    transform.SetRotation(glm::slerp(transform.Rotation(), rotation, share));
}

} // namespace engine
