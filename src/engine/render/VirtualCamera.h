#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace engine {

/// A place from which a `CameraBrain` can film. It draws nothing itself.
class VirtualCamera : public Component {
public:
    float fieldOfView = 60;  ///< vertical, degrees
    int priority = 0;        ///< the highest one films, unless one is solo
    Ref<SceneObject> lookAt; ///< kept in the middle of the picture; none: it looks along its own axis

    BOOST_DESCRIBE_CLASS(VirtualCamera, (Component), (fieldOfView, priority, lookAt), (), ())
};

/// Puts the camera beside it where the virtual camera in force is, after all else has moved.
class CameraBrain : public Component {
public:
    static constexpr int LATE_ORDER = 1000;

    /// Keeps this one in force until it is replaced, destroyed or switched off.
    static void Solo(VirtualCamera* camera) { *solo = camera; }
    /// Null when none runs.
    static VirtualCamera* InForce();

    void OnLateFrame() override;

    BOOST_DESCRIBE_CLASS(CameraBrain, (Component), (), (), ())

private:
    static inline PerApp<Ref<VirtualCamera>> solo;
};

} // namespace engine
