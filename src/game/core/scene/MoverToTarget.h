#pragma once
#include "engine/core/SceneObject.h"
#include "engine/math/Vectors.h"

namespace game {

/// Keeps an object at the distance from another one that it has at the start.
class MoverToTarget : public engine::Component {
public:
    engine::Ref<engine::SceneObject> _forMoveTransform;
    engine::Ref<engine::SceneObject> _targetTransform;

    void OnStarted() override {
        if (_forMoveTransform && _targetTransform) {
            _startDeltaPosition = _forMoveTransform->Position() - _targetTransform->Position();
        }
    }
    void OnLateFrame() override {
        if (_forMoveTransform && _targetTransform) {
            _forMoveTransform->SetPosition(_targetTransform->Position() + _startDeltaPosition);
        }
    }

    BOOST_DESCRIBE_CLASS(MoverToTarget, (engine::Component), (_forMoveTransform, _targetTransform), (), ())

private:
    engine::Vector3 _startDeltaPosition{0};
};

} // namespace game
