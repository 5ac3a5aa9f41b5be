/*
 * Keeps the scene's link between the frames drawn on the screen and the tests that aiming makes
 * against them. The corner objects and the interface's camera must be set before OnStarted, which
 * reads them and creates the areas. Callers have to expect null until then.
 */
#pragma once
#include <memory>

#include "game/core/scene/SingletonComponent.h"
#include "game/weapons/aiming/AreaInCameraScreenForAiming.h"

namespace game {

/// Measures the two aiming frames of the battle's screen, once.
class AreaInCameraScreenForAimingWrapper : public SingletonComponent<AreaInCameraScreenForAimingWrapper> {
public:
    /// Null until it has measured.
    const AreaInCameraScreenForAimingBase* AreaInCameraScreenForAiming() const { return area.get(); }

    // Reads the corners a single time, so corners that move afterwards don't change the areas.
    void OnStarted() override;

    // Projects the corners only; vehicles are projected through the battle camera.
    engine::Ref<engine::Camera> camForInterfaceCheck = engine::needed;
    // Three corners tell a frame.
    engine::Ref<engine::SceneObject> bottomLeftFramePoint = engine::needed;
    engine::Ref<engine::SceneObject> bottomRightFramePoint = engine::needed;
    engine::Ref<engine::SceneObject> topLeftFramePoint = engine::needed;
    engine::Ref<engine::SceneObject> topRightFramePoint; ///< not read
    engine::Ref<engine::SceneObject> smallBottomLeftFramePoint = engine::needed;
    engine::Ref<engine::SceneObject> smallBottomRightFramePoint = engine::needed;
    engine::Ref<engine::SceneObject> smallTopLeftFramePoint = engine::needed;
    engine::Ref<engine::SceneObject> smallTopRightFramePoint; ///< not read

    // A new field that the scene is to fill must be listed here too, or Boost.Describe won't
    // report it.
    BOOST_DESCRIBE_CLASS(AreaInCameraScreenForAimingWrapper, (engine::Component),
                         (camForInterfaceCheck, bottomLeftFramePoint, bottomRightFramePoint, topLeftFramePoint,
                          topRightFramePoint, smallBottomLeftFramePoint, smallBottomRightFramePoint,
                          smallTopLeftFramePoint, smallTopRightFramePoint),
                         (), ())

private:
    // Owned here, so the bare pointer handed out is valid no longer than this component.
    std::unique_ptr<AreaInCameraScreenForAimingBase> area;
};

} // namespace game
