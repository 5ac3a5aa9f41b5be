#pragma once
#include "engine/core/Ref.h"
#include "engine/math/Vectors.h"
#include "game/weapons/aiming/AimingAreaInInterface.h"

namespace engine {
class Camera;
} // namespace engine

namespace game {

class VehicleController;

/// Says what the battle camera shows inside the aiming areas of the screen.
class AreaInCameraScreenForAimingBase {
public:
    explicit AreaInCameraScreenForAimingBase(engine::Ref<engine::Camera> camera) : CamForAiming(camera) {}
    virtual ~AreaInCameraScreenForAimingBase() = default;

    /// Whether its aiming sphere reaches into the area.
    virtual bool IsTargetInAimingFrame(VehicleController* targetVehicle, AimingAreaInInterface area) const = 0;
    virtual bool IsPointInAimingFrame(const engine::Vector3& point, AimingAreaInInterface area) const = 0;

    /// x and y from 0 to 1 across the screen, z metres in front of the camera.
    static engine::Vector3 PosInScreenSpace(const engine::Camera& camera, const engine::Vector3& position);

    engine::Ref<engine::Camera> CamForAiming;
};

/// Two rectangles, a small one inside the main one.
class AreaInCameraScreenForAimingRect : public AreaInCameraScreenForAimingBase {
public:
    /// In shares of the screen.
    struct Boundaries {
        float left = 0, right = 0, bottom = 0, top = 0;
    };

    AreaInCameraScreenForAimingRect(const Boundaries& mainFrame, const Boundaries& smallFrame,
                                    engine::Ref<engine::Camera> camera)
        : AreaInCameraScreenForAimingBase(camera), mainFrame(mainFrame), smallFrame(smallFrame) {}

    bool IsTargetInAimingFrame(VehicleController* targetVehicle, AimingAreaInInterface area) const override;
    bool IsPointInAimingFrame(const engine::Vector3& point, AimingAreaInInterface area) const override;
    Boundaries DefineBoundarysByArea(AimingAreaInInterface area) const;

private:
    /// How far a point of the screen lies outside the area, sideways and up or down.
    engine::Vector2 Excess(const engine::Vector3& onScreen, AimingAreaInInterface area) const;

    Boundaries mainFrame;
    Boundaries smallFrame;
};

} // namespace game
