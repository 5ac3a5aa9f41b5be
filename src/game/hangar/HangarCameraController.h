#pragma once
#include <map>
#include <string>
#include <vector>
#include "engine/math/Vectors.h"
#include "game/core/scene/Singleton.h"
#include "game/hangar/CamLookTransform.h"

namespace engine {
class Camera;
class Renderer;
} // namespace engine

namespace game {

class HangarVehicleCamParams;

/// Circles the vehicle on show. Its object stands at the vehicle and turns; the camera is a child whose local z, below
/// 0, is the distance. One finger or the mouse turns it; two fingers or the wheel zoom.
class HangarCameraController : public engine::Component,
                               public Singleton<HangarCameraController, SecondCopy::Replaces> {
public:
    /// `Approaching`, in the armory, only stops the automatic moves.
    ENUM_IN_CLASS(States, int, Orbiting = 0, Approaching = 1, ZoomingOut = 2, ReturningBackToOrbiting = 3, Still = 4)

    static constexpr int LATE_ORDER = -1;
    static constexpr float BACK_VIEW_ENERGY_BLOCKS_CORRECT_ANGLE = 20;       ///< degrees that count as from behind
    static constexpr float ENERGY_BLOCKS_CAMERA_CORRECT_RATATION_SPEED = 60; ///< degrees a second

    States State() const { return state; }

    engine::Ref<engine::Camera> cam = engine::needed;
    bool logEnabled = false;
    int minXAngle = 0; ///< of the pitch, degrees
    int maxXAngle = 87;
    float minCameraZoomZ = -13; ///< the far end
    float maxCameraZoomZ = -8;  ///< the near end, until a vehicle names its `minDistanceToVehicle`
    float minCameraZoomZVip = -10;
    float maxCameraZoomZVip = -4.2f;
    float defaultRotationSpeedX = 0;  ///< the idle spin, degrees a second
    float defaultRotationSpeedY = 10; ///< its sign follows the last swipe
    bool autoMaxZoom = true;
    float fromToOrbitApproachTime = 2;  ///< seconds for the return from the armory
    float camMoveToMaxZoomSpeed = 3;    ///< metres a second
    float camMoveToMaxZoomDelay = 0.2f; ///< real seconds after a model has come
    float approximationTolerance = 0.01f;
    // Touches on these panels are theirs.
    engine::Ref<engine::Renderer> cachedTopGuiPanelRenderer;
    std::vector<engine::Ref<engine::Renderer>> cachedBottomPanelsRenderers;

    void OnCreated() override;
    void OnStarted() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(HangarCameraController, (engine::Component),
                         (cam, logEnabled, minXAngle, maxXAngle, minCameraZoomZ, maxCameraZoomZ, minCameraZoomZVip,
                          maxCameraZoomZVip, defaultRotationSpeedX, defaultRotationSpeedY, autoMaxZoom,
                          fromToOrbitApproachTime, camMoveToMaxZoomSpeed, camMoveToMaxZoomDelay, approximationTolerance,
                          cachedTopGuiPanelRenderer, cachedBottomPanelsRenderers),
                         (), ())

private:
    void SetState(States newState);
    float CameraZ() const;
    void MoveCameraZ(float target, float speed);
    bool ZoomOut();         ///< true when it is done
    bool MoveBackToOrbit(); ///< the same
    bool MoveHome();        ///< the same
    void TurnToBackView();
    void Rotate();
    void SetRotationSpeedY(float speed);

    void OnPageChange(const std::string& previous, const std::string& current);
    void OnVehicleSelected();
    engine::Routine Homing();
    void OnCamParamsLoaded(HangarVehicleCamParams* camParams);
    engine::Task<> ZoomOutSoon();
    void FindLookPoints();
    void OnModuleSelected();
    void OnDecalSelected() { isCameraRotationUnderLazySystemControl = true; }
    void UseVipZoomRange();

    // --- Fingers and mouse (HangarCameraController.Touches.cpp)
    bool TouchControl(); ///< true when a touch was for the camera
    bool IsTouchable(const engine::Vector2& pixel) const;
    void TurnWheel();
    bool Swipe();
    void Pinch();
    void Zoom(float speed);
    void UpdateTouchableArea();

    States state = States::Orbiting;
    float rotationSpeedX = 0; ///< degrees a second
    float rotationSpeedY = 0;
    float lastDistanceBetweenFingers = 0;             ///< inches
    float wheelWay = 0;                               ///< metres that the wheel still moves the camera away
    engine::Vector2 touchableFrom{0}, touchableTo{0}; ///< opposite corners, pixels
    engine::Vector3 initialPosition{0};
    float camInitialZ = 0; ///< the distance, above 0, to which it returns from the armory
    // Speeds of that return.
    float wrapperMaxDistDelta = 0;
    float camMaxDistDeltaZ = 0;
    float camToDefaultUpDeltaAngles = 0;
    std::map<ModuleType, CamLookTransform> camLookTransforms;
    bool isCamLookPointsFound = false;
    float lastModuleClickedTime = 0;
    bool isDecalChopActive = false;                      ///< the decal shop is shown
    bool isCameraRotationUnderLazySystemControl = false; ///< there it turns to the vehicle's back, until a touch
};

} // namespace game
