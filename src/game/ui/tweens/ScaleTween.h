#pragma once
#include "engine/core/Component.h"
#include "engine/math/Vectors.h"

namespace game {

/// Presses the object in for a moment each time it is shown.
class ScaleTween : public engine::Component {
public:
    engine::Vector3 onDownScale{0.9f};
    // Seconds.
    float tweenDuration = 0.1f; ///< of shrinking, and of growing back; 0: it stays small
    float startDelay = 0;       ///< before each of them

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { StopRoutines(); }

    BOOST_DESCRIBE_CLASS(ScaleTween, (engine::Component), (onDownScale, tweenDuration, startDelay), (), ())

private:
    engine::Routine Press();

    engine::Vector3 onUpScale{1};
};

} // namespace game
