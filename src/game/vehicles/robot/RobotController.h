/*
 * Joins the general land vehicle to the parts that make it walk, aim and fire like a robot. On the
 * owner's side steering and camera become a direction for the visual controller, and a shot picks
 * a hand and is announced by an event. On other players' side the received state places the body
 * and the event repeats the shot. Both sides share the same fields, but several stay empty until
 * OnNetworkInstantiate has finished, among them the root motion and the collider for aiming.
 * Effects add their lights and icons on top, and an explosion closes the icons still running.
 */
#pragma once
#include <map>
#include <optional>

#include "game/vehicles/LandVehicle.h"
#include "game/vehicles/robot/RootMotionController.h"
#include "game/weapons/guns/WeaponHand.h"

namespace game {

// These are merely named here to keep the header light; a source file that follows one of the
// references has to include the full definition.
class BaseComponentLogicHierarchy;
class BaseComponentRobotVisualController;
class ConsumableIconEffectLibrary;
class IClosableProcess;
class RobotsSpeedTable;
class ShaderAnimationStandart;
class ShieldPointInfo;

/// The walking robot: its legs go where the camera looks, its spine follows the camera, its two hands fire in turns.
/// It moves its body only through `RobotVisualController`.
class RobotController : public LandVehicle, public IHaveRootMotionController {
public:
    // A catalogue speed of 80 thus means 8 metres a second.
    static constexpr float ZGM_SPEED_RATIO = 10; ///< the catalogue's speed for one metre a second
    // Compared letter by letter with the template name in the catalogue, so a renamed template
    // would lose its icon.
    static constexpr std::string_view LANDMINE_CONSUMABLE_NAME = "Landmine";

    std::vector<engine::Ref<ShaderAnimationStandart>> shaderEffectPlayers; ///< played whenever it appears
    // This and red are held by a count of running effects, while green flashes and is not counted.
    engine::Ref<ShaderAnimationStandart> blueShaderAnimation;              ///< speed
    engine::Ref<ShaderAnimationStandart> redShaderAnimation;               ///< attack
    engine::Ref<ShaderAnimationStandart> greenShaderAnimation;             ///< healing
    // Icons need both this library and the point below; if either is absent, none is shown.
    engine::Asset<ConsumableIconEffectLibrary> consumableIconEffectLibrary;
    engine::Ref<engine::SceneObject> consumableIconEffectPoint;
    float gunHeatPerShot = 0.02f;
    float coolingSpeed = 0.2f;
    // At 1 the hands go left, right, left, right. At 2 the first shot is left, then come two
    // right, two left and so on, because the count starts at 0 and not at 1.
    int shootOneHandStreakLength = 1; ///< shots of one hand before the other takes over
    // The battle camera becomes a child of this object when the main robot spawns, and so follows
    // its turns.
    engine::Ref<engine::SceneObject> pointInHierarchyForCamera = engine::needed;
    // Turned by the player's looking; it also gives the walking direction while there is no battle
    // camera.
    engine::Ref<engine::SceneObject> pointInHierarchyCameraRootForRotation = engine::needed;
    float CameraRotationSpeed = 180; ///< degrees a second at full input
    engine::Ref<BaseComponentLogicHierarchy> LogicHierarchy = engine::needed;
    // Spawning, walking, turning the spine and firing go through it without a test for null, which
    // is why content has to set it.
    engine::Ref<BaseComponentRobotVisualController> RobotVisualController = engine::needed;
    engine::Asset<RobotsSpeedTable> RobotsSpeeds;
    engine::Ref<SpecialPointsForAimingContainerBase> SpecialPointsForAimingContainer;
    // Serves as the turret for the base class, and a received state writes its local rotation
    // directly.
    engine::Ref<engine::SceneObject> RobotSpine = engine::needed;
    engine::Ref<engine::SceneObject> RobotShotPoint = engine::needed;
    // Mutable because GetShotPoint is const yet stores what it has found.
    mutable engine::Ref<engine::SceneObject> superWeaponPoint; ///< found by its path when none
    engine::Ref<ShieldPointInfo> InfoAboutShieldPoint;
    engine::Asset<engine::AudioClip> PreDeathSound;

    engine::SceneObject* Body() const override { return &Object(); }
    engine::SceneObject* Turret() const override { return RobotSpine.Get(); }
    void SetTurret(engine::SceneObject* value) override { RobotSpine = value; }
    // The owner aims from the real shot point, other players' copies from lookPoint. LookDirection
    // and CameraForwardPoint build on this choice.
    engine::SceneObject* ShotPoint() const override { return (IsMine() ? RobotShotPoint : lookPoint).Get(); }
    // Changes the owner's point alone: on a copy ShotPoint() goes on returning lookPoint.
    void SetShotPoint(engine::SceneObject* value) override { RobotShotPoint = value; }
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
    // Null before the spawn has run to its end, or if the visual controller's object carries no
    // sphere collider.
    engine::SphereCollider* ColliderForEnemyAiming() const override { return sphereColliderForOtherAiming.Get(); }

    // Runs over several frames; the robot must not be taken as ready when the call returns, but
    // when isInitialized is set.
    engine::Task<> OnNetworkInstantiate(engine::MessageInfo info) override;
    /// Again after the speeds of `data` were changed by hand.
    virtual void SetupVehiclesSpeedParams();
    /// Copies what the template sets to the bot of the same model.
    void FillBotFields(RobotController& bot) const;

    void OnPhysicsStep() override;
    void MovePlayerOrOurBot() override;
    // These report the stored axes, so during auto walk they still show the held direction after
    // the key is released.
    float RealMoveDirectionX() const override { return oldXAxisControl; }
    float RealMoveDirectionY() const override { return oldYAxisControl; }
    RootMotionController* GetRootMotionController() override;
    void TurretRotation() override;
    // Resets the rotations and the summed turn in one go; resetting just one would make the spine
    // jump at the next look.
    void ResetCameraRootHierarcy();

    // Returns whether a shot was fired. It also chooses the hand that StartBurst sends, so it has
    // to come first.
    bool PrimaryFire() override;
    void StartBurst() override;
    // Heating and cooling are the same for every shell type.
    float GetHeating(ShellType) const override { return gunHeatPerShot; }
    float GetCooling(ShellType) const override { return coolingSpeed; }

    // Does nothing while the robot is unavailable, so the icons and the legs are left alone then.
    void Explode() override;
    void Respawn(Vector3 position, Quaternion rotation, bool restoreLife) override;
    engine::Routine CallDeathEventWithDelay(int attackerId, ShellType shellType, float delayTime);
    void PlayPreDeathSound();

    static ConsumableEffectType DefineConsumableEffectType(const VehicleEffect& effect);
    /// Lets the icon of this type rise above the robot.
    void IconConsumableEffect(ConsumableEffectType type);

    // A content field belongs in this list too, since Boost.Describe reports just the members
    // named here.
    BOOST_DESCRIBE_CLASS(RobotController, (LandVehicle),
                         (shaderEffectPlayers, blueShaderAnimation, redShaderAnimation, greenShaderAnimation,
                          consumableIconEffectLibrary, consumableIconEffectPoint, gunHeatPerShot, coolingSpeed,
                          shootOneHandStreakLength, pointInHierarchyForCamera, pointInHierarchyCameraRootForRotation,
                          CameraRotationSpeed, LogicHierarchy, RobotVisualController, RobotsSpeeds,
                          SpecialPointsForAimingContainer, RobotSpine, RobotShotPoint, superWeaponPoint,
                          InfoAboutShieldPoint, PreDeathSound, PlayPreDeathSound),
                         (), ())

protected:
    float SpeedRatioLegacy() const override { return ZGM_SPEED_RATIO; }
    // Both ratios share one value, so overriding the legacy one changes this as well.
    float SpeedRatio() const override { return SpeedRatioLegacy(); }
    Vector3 IndicatorDeltaOffset() const override { return {0, 6, 0}; }
    engine::SceneObject* Bumper() const override { return &Object(); }

    virtual void InitRobotVisualController();
    void OnMaxSpeedChanged() override;
    void RefreshRenderers() override;
    void Subscriptions() override;
    void Unsubscriptions() override;

    // Updates the root motion, which is a plain member and not a component, and therefore depends
    // on this call.
    void UpdateForNoComponentComponents() override;
    /// Bots call it each frame, since their owner changes.
    void UpdateAnimatorRootMotion();
    virtual void CameraRootRotation();
    float GetCurrentTurretRotation() const override;
    void ApplyState(const State& state) override;

    void OnShellHit(EventId eventId, const EventInfo* info) override;
    void VehicleTakeDeadlyDamage() override;
    void PlayExplosionEffect() override;

    void ApplyAvailability() override;
    void EffectItself(const VehicleEffect& effect, bool inverted) override;

    // Changes together with the camera root's rotation; the spine is steered by this value.
    float currentCameraDeltaRotation = 0; ///< degrees that the camera root has turned since the last respawn

private:
    void AttachBattleCamera();
    void SetSolid(bool solid);
    Vector3 WantedDirection(float x, float y) const;

    // With 1 stored, the right hand is preferred. If it does not see the target, the value stays 1
    // and the left hand fires; if it does, 2 exceeds a streak of 1, the value becomes -1 and the
    // right hand fires.
    WeaponHand ChooseHandForFire();
    void IncrementCurrentShootStreak();
    void ResetCurrentShootStreak();
    void SwitchShootHand();
    void FireFromHand(WeaponHand hand);
    // Shows the shot on copies; the shooter's own robot ignores the event.
    void OnStartBurstFireWithPositionAndWeaponId(EventId eventId, const EventInfo* info);

    ShaderAnimationStandart* DefineConsumableEffectByType(ConsumableEffectType type) const;
    void VehicleEffectVisualization(ConsumableEffectType type, bool inverted);
    void OnConsumableUsed(EventId eventId, const EventInfo* info);

    engine::Ref<engine::SphereCollider> sphereColliderForOtherAiming;
    // Empty until the spawn, because it is built from the Animator found below the robot.
    std::optional<RootMotionController> rootMotionController;
    // Last accepted steering, which is not always the current input: auto walk may keep it
    // unchanged.
    float oldXAxisControl = 0;
    float oldYAxisControl = 0;

    // None until the first shot, and FireFromHand rejects that value with an error.
    WeaponHand lastWeaponHandId = WeaponHand::None;
    /// Up to 0 the left hand is preferred, from 1 the right; its size counts the shots of that side.
    int shootsLeftRightControlValue = 0;

    // Keyed by the animation's name, so effects that show the same colour share one count.
    std::map<std::string, int> continuesVisualEffectsInProgress; ///< how many effects hold each shader animation
    // Holds the icons that may still be running. Explode empties it, and each new icon clears out
    // the finished ones.
    std::vector<std::shared_ptr<IClosableProcess>> onDeathClosableProcesses;
};

} // namespace game
