#pragma once
#include <map>
#include <optional>

#include "game/vehicles/VehicleController.h"
#include "game/vehicles/robot/RootMotionController.h"
#include "game/weapons/guns/WeaponHand.h"

namespace game {

class BaseComponentLogicHierarchy;
class BaseComponentRobotVisualController;
class ConsumableIconEffectLibrary;
class IClosableProcess;
class RobotsSpeedTable;
class ShaderAnimationStandart;
class ShieldPointInfo;

/// The walking robot: its legs go where the camera looks, its spine follows the camera, its two hands fire in turns.
/// It moves its body only through `RobotVisualController`.
class RobotController : public VehicleController, public IHaveRootMotionController {
public:
    static constexpr float ODOMETER_RATIO = 1.5f;
    static constexpr float CORRECTION_TIME = 0.5f;
    static constexpr float MAX_SHOOT_ANGLE = 30;
    static constexpr float ZGM_SPEED_RATIO = 10; ///< the catalogue's speed for one metre a second
    static constexpr std::string_view LANDMINE_CONSUMABLE_NAME = "Landmine";

    std::vector<engine::Ref<ShaderAnimationStandart>> shaderEffectPlayers; ///< played whenever it appears
    engine::Ref<ShaderAnimationStandart> blueShaderAnimation;              ///< speed
    engine::Ref<ShaderAnimationStandart> redShaderAnimation;               ///< attack
    engine::Ref<ShaderAnimationStandart> greenShaderAnimation;             ///< healing
    engine::Asset<ConsumableIconEffectLibrary> consumableIconEffectLibrary;
    engine::Ref<engine::SceneObject> consumableIconEffectPoint;
    float gunHeatPerShot = 0.02f;
    float coolingSpeed = 0.2f;
    int shootOneHandStreakLength = 1; ///< shots of one hand before the other takes over
    engine::Ref<engine::SceneObject> pointInHierarchyForCamera = engine::needed;
    engine::Ref<engine::SceneObject> pointInHierarchyCameraRootForRotation = engine::needed;
    float CameraRotationSpeed = 180; ///< degrees a second at full input
    engine::Ref<BaseComponentLogicHierarchy> LogicHierarchy = engine::needed;
    engine::Ref<BaseComponentRobotVisualController> RobotVisualController = engine::needed;
    engine::Asset<RobotsSpeedTable> RobotsSpeeds;
    engine::Ref<SpecialPointsForAimingContainerBase> SpecialPointsForAimingContainer;
    engine::Ref<engine::SceneObject> RobotSpine = engine::needed;
    engine::Ref<engine::SceneObject> RobotShotPoint = engine::needed;
    mutable engine::Ref<engine::SceneObject> cannonEnd;        ///< found by its path when none
    mutable engine::Ref<engine::SceneObject> superWeaponPoint; ///< found by its path when none
    engine::Template<engine::SceneObject> tankHitTemplate;
    engine::Template<engine::SceneObject> terrainHitTemplate;
    engine::Ref<ShieldPointInfo> InfoAboutShieldPoint;
    std::vector<engine::Asset<engine::AudioClip>> collisionSounds;
    engine::Asset<engine::AudioClip> PreDeathSound;

    engine::SceneObject* Body() const override { return &Object(); }
    engine::SceneObject* Turret() const override { return RobotSpine.Get(); }
    void SetTurret(engine::SceneObject* value) override { RobotSpine = value; }
    engine::SceneObject* ShotPoint() const override { return (IsMine() ? RobotShotPoint : lookPoint).Get(); }
    void SetShotPoint(engine::SceneObject* value) override { RobotShotPoint = value; }
    engine::SceneObject* CannonEnd() const override { return CachedChild(cannonEnd, "Body/Turret/CannonEnd"); }
    engine::SceneObject* WeaponInRightHandShotPoint() const override;
    engine::SceneObject* WeaponInLeftHandShotPoint() const override;
    engine::SceneObject* GetShotPoint(const BattleItem& weapon) const override;
    engine::SceneObject* CameraInModelLookDirection() const override {
        return pointInHierarchyCameraRootForRotation.Get();
    }
    engine::SceneObject* CameraBackPoint() const override { return ForCam(); }
    engine::SceneObject* CameraForwardPoint() const override { return ShotPoint(); }
    Vector3 LookDirection() const override;
    Vector3 PositionForDrone() const override { return Object().Position() + Vector3(0, 8, 0); }
    SpecialPointsForAimingContainerBase* SpecialPointsForAiming() const override {
        return SpecialPointsForAimingContainer.Get();
    }
    engine::SphereCollider* ColliderForEnemyAiming() const override { return sphereColliderForOtherAiming.Get(); }
    void BoundPointsToList(std::vector<Vector3>& points) const override;
    float MaxShootAngle() const override { return MAX_SHOOT_ANGLE; }

    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    /// Again after the speeds of `data` were changed by hand.
    virtual void SetupVehiclesSpeedParams();
    void UpdateBotTemplates(VehicleController&) override {}
    /// Copies what the template sets to the bot of the same model.
    void FillBotFields(RobotController& bot) const;

    void OnPhysicsStep() override;
    void MovePlayerOrOurBot() override;
    float RealMoveDirectionX() const override { return oldXAxisControl; }
    float RealMoveDirectionY() const override { return oldYAxisControl; }
    virtual float RotationSpeed() const { return MaxSpeed() * rotationSpeedQualifier * XAxisControl(); }
    virtual float ZoomRotationSpeed() const { return RotationSpeed() * 0.5f; }
    bool IsOnGround() const;
    RootMotionController* GetRootMotionController() override;
    void TurretRotation() override;
    void ResetCameraRootHierarcy();

    bool PrimaryFire() override;
    void StartBurst() override;
    float GetHeating(ShellType) const override { return gunHeatPerShot; }
    float GetCooling(ShellType) const override { return coolingSpeed; }
    /// Remote call: a hit-scan shot of this robot. `position` is in the victim's space; 0 is no victim.
    void Shoot(int victimId, Vector3 position, int damage);

    void Explode() override;
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;
    engine::Routine CallDeathEventWithDelay(int attackerId, ShellType shellType, float delayTime);
    void PlayPreDeathSound();
    void PlayCollisionSound(const engine::Contact& collision) const;

    static ConsumableEffectType DefineConsumableEffectType(const VehicleEffect& effect);
    /// Lets the icon of this type rise above the robot.
    void IconConsumableEffect(ConsumableEffectType type);

    BOOST_DESCRIBE_CLASS(RobotController, (VehicleController),
                         (shaderEffectPlayers, blueShaderAnimation, redShaderAnimation, greenShaderAnimation,
                          consumableIconEffectLibrary, consumableIconEffectPoint, gunHeatPerShot, coolingSpeed,
                          shootOneHandStreakLength, pointInHierarchyForCamera, pointInHierarchyCameraRootForRotation,
                          CameraRotationSpeed, LogicHierarchy, RobotVisualController, RobotsSpeeds,
                          SpecialPointsForAimingContainer, RobotSpine, RobotShotPoint, cannonEnd, superWeaponPoint,
                          tankHitTemplate, terrainHitTemplate, InfoAboutShieldPoint, collisionSounds, PreDeathSound,
                          PlayPreDeathSound),
                         (), ())

protected:
    float OdometerRatioLegacy() const override { return ODOMETER_RATIO; }
    float SpeedRatioLegacy() const override { return ZGM_SPEED_RATIO; }
    float SpeedRatio() const override { return SpeedRatioLegacy(); }
    float CorrectionTime() const override { return CORRECTION_TIME; }
    bool NeedCorrectAimY() const override { return true; }
    Vector3 IndicatorDeltaOffset() const override { return {0, 6, 0}; }
    engine::SceneObject* IndicatorPoint() const override { return CachedChild(indicatorPoint, "IndicatorPoint"); }
    engine::SceneObject* CritZones() const override { return CachedChild(critZones, "CritZones"); }
    engine::SceneObject* Bumper() const override { return &Object(); }

    virtual void InitRobotVisualController();
    void OnMaxSpeedChanged() override;
    void RefreshRenderers() override;
    void Subscriptions() override;
    void Unsubscriptions() override;

    void UpdateForNoComponentComponents() override;
    /// Bots call it each frame, since their owner changes.
    void UpdateAnimatorRootMotion();
    virtual bool CheckIsOnGround() const { return true; }
    virtual void CameraRootRotation();
    float GetCurrentTurretRotation() const override;
    void ApplyState(const State& state) override;

    virtual void DrawShoot();
    virtual void MissedShootSoundPlay(const Vector3& /*position*/) {}
    virtual engine::Asset<engine::AudioClip> CollisionSound() const;
    void OnShellHit(EventId eventId, const EventInfo* info) override;
    void VehicleTakeDeadlyDamage() override;
    void PlayExplosionEffect() override;

    void ApplyAvailability() override;
    void EffectItself(const VehicleEffect& effect, bool inverted) override;

    float currentCameraDeltaRotation = 0; ///< degrees that the camera root has turned since the last respawn

private:
    void CollectBodyBoundPoints();
    void AttachBattleCamera();
    void SetSolid(bool solid);
    Vector3 WantedDirection(float x, float y) const;

    WeaponHand ChooseHandForFire();
    void IncrementCurrentShootStreak();
    void ResetCurrentShootStreak();
    void SwitchShootHand();
    void FireFromHand(WeaponHand hand);
    void OnStartBurstFireWithPositionAndWeaponId(EventId eventId, const EventInfo* info);

    ShaderAnimationStandart* DefineConsumableEffectByType(ConsumableEffectType type) const;
    void VehicleEffectVisualization(ConsumableEffectType type, bool inverted);
    void OnConsumableUsed(EventId eventId, const EventInfo* info);

    mutable engine::Ref<engine::SceneObject> indicatorPoint, critZones;
    engine::Ref<engine::SphereCollider> sphereColliderForOtherAiming;
    std::vector<Vector3> bodyBoundPoints; ///< around the body at half its height
    std::optional<RootMotionController> rootMotionController;
    float oldXAxisControl = 0;
    float oldYAxisControl = 0;
    mutable CachedValueFrame<bool> cachedIsOnGround;

    WeaponHand lastWeaponHandId = WeaponHand::None;
    /// Up to 0 the left hand is preferred, from 1 the right; its size counts the shots of that side.
    int shootsLeftRightControlValue = 0;

    std::map<std::string, int> continuesVisualEffectsInProgress; ///< how many effects hold each shader animation
    std::vector<std::shared_ptr<IClosableProcess>> onDeathClosableProcesses;
};

} // namespace game
