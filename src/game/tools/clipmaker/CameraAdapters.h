#pragma once
#include <memory>

#include "engine/core/Ref.h"

namespace engine {
class Camera;
class SceneObject;
class TimelinePlayer;
class VirtualCamera;
} // namespace engine

namespace game {

/// A camera that a task can cut to, with the timeline beside it.
class ICameraAdapter {
public:
    virtual ~ICameraAdapter() = default;
    virtual bool Activity() const = 0;
    /// Switched on, it films and its timeline plays.
    virtual void SetActivity(bool value) = 0;
    /// Seconds; 0 without a timeline.
    virtual double DurationAnimation() const = 0;
};

/// A real camera; switching it on switches all others off.
class SimpleCamera : public ICameraAdapter {
public:
    explicit SimpleCamera(engine::Camera* camera);

    bool Activity() const override;
    void SetActivity(bool value) override;
    double DurationAnimation() const override;

private:
    engine::Ref<engine::Camera> camera;
    engine::Ref<engine::TimelinePlayer> playableDirector;
};

/// A virtual camera: the real ones stay as they are, and the one with the brain follows it.
class CameraRigVirtualCameraAdapter : public ICameraAdapter {
public:
    explicit CameraRigVirtualCameraAdapter(engine::VirtualCamera* camera);

    bool Activity() const override;
    void SetActivity(bool value) override;
    double DurationAnimation() const override;

private:
    engine::Ref<engine::VirtualCamera> camera;
    engine::Ref<engine::TimelinePlayer> playableDirector;
};

} // namespace game
