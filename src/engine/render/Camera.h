#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/Layers.h"
#include "engine/math/Colors.h"
#include "engine/math/Matrices.h"

namespace engine {

/// An eye in the scene. Projection needs no drawing. A class that overrides `OnEnabled` or `OnDisabled` calls the one
/// here first.
class Camera : public Component {
public:
    struct Rect {
        float x = 0;
        float y = 0;
        float width = 1;
        float height = 1;

        BOOST_DESCRIBE_CLASS(Rect, (), (x, y, width, height), (), ())
    };

    float fieldOfView = 60; ///< vertical, degrees
    bool isOrthographic = false;
    float orthographicSize = 5; ///< half of the visible height
    float nearPlane = 0.3f;
    float farPlane = 1000;
    Rect viewport;   ///< part of the screen, 0 to 1 from the lower left
    float depth = 0; ///< higher ones draw later, over the others
    LayerMask layerMask{~0u};
    bool clearsColor = true;
    Color background{0.19f, 0.3f, 0.47f, 1};
    bool makesDepthTexture = false;

    /// Width by height of its part of the screen, unless set.
    float Aspect() const;
    void SetAspect(float ratio) { ownAspect = ratio; }
    void ResetAspect() { ownAspect = 0; }

    /// First running one tagged "MainCamera", or null.
    static Camera* Main();
    /// Running ones by depth.
    static std::vector<Camera*> All();
    /// The one whose notices or drawing run now, or null.
    static Camera* Rendering();

    /// x, y in 0..1 from the lower left; z is metres in front, negative behind.
    Vector3 WorldToViewport(const Vector3& point) const;
    Vector3 ViewportToWorld(const Vector3& point) const;
    /// The same in pixels.
    Vector3 WorldToScreen(const Vector3& point) const;
    Vector3 ScreenToWorld(const Vector3& point) const;

    Matrix4 ToView() const;
    Matrix4 Projection() const;

    // Of every running camera in every frame, whether anything is drawn or not.
    static Event<Camera&>& OnBeforeCull();
    static Event<Camera&>& OnBeforeRender();
    static Event<Camera&>& OnAfterRender();

    void OnEnabled() override;
    void OnDisabled() override;

    BOOST_DESCRIBE_CLASS(Camera, (Component),
                         (fieldOfView, isOrthographic, orthographicSize, nearPlane, farPlane, viewport, depth,
                          layerMask, clearsColor, background, makesDepthTexture),
                         (), ())

private:
    float HalfHeight(float metres) const; ///< of what it sees at this distance

    float ownAspect = 0;
};

} // namespace engine
