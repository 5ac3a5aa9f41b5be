#pragma once

namespace engine {

class SceneObject;

/// A service of the layer, owned by its App and reached by `App::Use<T>()`. Each operation belongs to one step of the
/// frame; services are called in the order of their first use.
class Service {
public:
    virtual ~Service() = default;

    virtual void OnDeliver() {}     ///< step 1: what came from outside
    virtual void OnInput() {}       ///< step 2: devices, interface items, actions
    virtual void OnStepsBegin() {}  ///< step 3, once, before all physics steps of the frame; there may be none
    virtual void OnPhysicsStep() {} ///< step 3, after the components' own
    virtual void OnStepsEnd() {}    ///< step 3, once, after them
    virtual void OnAnimate() {}     ///< step 6
    virtual void OnDraw() {}        ///< step 8
    virtual void OnFrameEnd() {}    ///< step 9, before routines that wait for it
    /// An active subtree is about to be switched off or destroyed; all of it is still there.
    virtual void OnLeaving(SceneObject& /*top*/) {}
    /// Between two scenes: of the old one only kept objects are left.
    virtual void OnSceneEnded() {}
    virtual void OnLayerChanging(SceneObject& /*object*/, int /*newLayer*/) {}
    virtual void OnAppPaused(bool /*paused*/) {}
    virtual void OnAppFocus(bool /*focused*/) {}
    virtual void OnAppQuit() {}
};

} // namespace engine
