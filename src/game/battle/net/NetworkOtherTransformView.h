#pragma once
#include "engine/core/SceneObject.h"
#include "engine/rooms/TransformView.h"

namespace game {

/// Streams the place of another object than its own.
class NetworkOtherTransformView : public engine::TransformView {
public:
    engine::Ref<engine::SceneObject> transformForSynchronization = engine::needed;

    engine::Transform& SynchronizedTransform() override { return *transformForSynchronization; }

    BOOST_DESCRIBE_CLASS(NetworkOtherTransformView, (engine::TransformView), (transformForSynchronization), (), ())
};

} // namespace game
