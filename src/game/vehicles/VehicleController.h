#pragma once
#include <array>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/content/Template.h"
#include "engine/core/Layers.h"
#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Bounds.h"
#include "engine/rooms/MessageInfo.h"
#include "engine/rooms/StateStream.h"
#include "engine/value/OrderedMap.h"
#include "game/core/collections/ValueHolders.h"
#include "game/core/time/CancellationSource.h"
#include "game/data/UsualWeaponTypes.h"
#include "game/data/VehicleClass.h"
#include "game/data/VehicleEffect.h"
#include "game/data/catalogue/GunShellInfo.h"
#include "game/weapons/consumables/ConsumableEffectType.h"

namespace engine {
class AudioClip;
class AudioSource;
class ClipPlayer;
class Mesh;
class NavObstacle;
class Renderer;
class RigidBody;
class SphereCollider;
struct NetworkPlayer;
struct RayHit;
} // namespace engine

namespace game {

enum class EventId : int;
class BattleConsumable;
class BattleItem;
class BodykitController;
class BotAI;
class ConsumableInfo;
class EventInfo;
class IAimingController;
class InstantiationDataPlayer;
class PlayerStat;
class SpecialPointsForAimingContainerBase;
class SuperWeaponReloadSoundPlayer;
class TankData;
class TankIndicator;
class VehicleInfo;
class VehicleMarker;
class Weapon;
class WeaponReloadSoundsLibrary;
struct DamageMessage;

/// A vehicle in a battle: the player's own, another player's or a bot's. Every client of the room has a copy of it on
/// the vehicle's root object; the owner decides and announces, the others show.
///
/// The sections below are those of the files `VehicleController.<Topic>.cpp`.
class VehicleController : public engine::Component, public engine::Streamed {
public:
    using ShellType = GunShellInfo::ShellType;
    using Vector3 = glm::vec3;
    using Quaternion = glm::quat;

    /// One state of the owner's stream.
    struct State {
        double timestamp = 0; ///< network time when it was sent
        Vector3 pos{};
        Quaternion rot{1, 0, 0, 0};
        Vector3 vel{};
        float tRot = 0;               ///< the turret's yaw, degrees
        Quaternion tRotQ{1, 0, 0, 0}; ///< the turret's local rotation
        float steering = 0;           ///< of wheeled vehicles
        bool isAvailable = false;
    };

    static constexpr float DEFAULT_SOUND_DISTANCE = 65;
    static constexpr int EXTRAPOLATION_TICKS = 3;
    static constexpr float MIN_DISTANCE_BETWEEN_SYNC_POSITIONS_FOR_EXTRAPOLATION = 0.2f;
    static constexpr ShellType DEFAULT_SHELL_TYPE = ShellType::Usual;
    static constexpr double INTERPOLATION_BACK_TIME = 0.25; ///< seconds that copies are shown in the past
    static constexpr float DEFAULT_ROCKET_FIRE_RATE = 6;    ///< shots a minute

    // ---- What the template sets

    int id = 0; ///< in the catalogue
    game::VehicleClass VehicleClass = game::VehicleClass::None;
    engine::Template<engine::SceneObject> shotTemplate;
    engine::Template<engine::SceneObject> hitTemplate;
    engine::Template<engine::SceneObject> explosionTemplate;
    engine::Ref<engine::SceneObject> lookPoint;
    engine::Ref<engine::SceneObject> cameraEndPoint;
    mutable engine::Ref<engine::SceneObject> forCam;
    std::vector<engine::Ref<engine::SceneObject>> shootEffectPoints;
    engine::Asset<engine::AudioClip> engineSound;
    engine::Asset<engine::AudioClip> turretRotationSound;
    engine::Asset<engine::AudioClip> shotSound;
    engine::Asset<engine::AudioClip> blowSound;
    engine::Asset<engine::AudioClip> explosionSound;
    engine::Asset<engine::AudioClip> respawnSound;
    engine::Asset<WeaponReloadSoundsLibrary> weaponReloadSoundsLibrary;
    float maxSpeed = 5; ///< not the speed parameter, which is in `data`
    Vector3 centerOfMass{};
    bool continuousFire = false; ///< fires while the button is held
    float shotCorrection = 0.3f; ///< metres that the owner moves a hit point towards the muzzle
    float turretRotationSpeedQualifier = 0.03f;
    float rotationSpeedQualifier = 1.2f;
    engine::Ref<engine::ClipPlayer> shootAnimation;

    // ---- Identity and roles

    std::shared_ptr<TankData> data; ///< shared with the battle's registry; none before the spawn
    std::shared_ptr<InstantiationDataPlayer> instantiationData; ///< of a bot: an `InstantiationDataBot`

    engine::NetworkView* NetworkView() const { return networkView.Get(); }
    void SetNetworkView(engine::NetworkView* view);
    bool IsMine() const; ///< this client drives it: its player's own and, on the master, every bot
    bool IsMain() const; ///< the local player's own
    bool IsBot() const;
    int PlayerId() const; ///< of `data`; 0 before the spawn
    int OwnerId() const;  ///< the master's player id for a bot
    const std::shared_ptr<const engine::NetworkPlayer>& Player() const { return player; } ///< none for a bot
    const game::VehicleInfo* VehicleInfo() const; ///< none when the catalogue lacks `id`
    int VehicleId() const;
    int VehicleGroup() const;
    bool IsInitialized() const { return isInitialized; }
    double KickBotAt() const { return kickBotAt; } ///< network time when a bot leaves
    const std::shared_ptr<PlayerStat>& Statistics() const { return statistics; }
    virtual game::BotAI* BotAI() const { return nullptr; }
    bool HasCamouflage() const;
    bool HasSticker() const;
    bool DoubleExperience() const;

    /// The vehicle that a ray hit; none for anything else.
    static VehicleController* TryGetHitTarget(const engine::RayHit& hit);

    // ---- Parameters: they live in `data`, and no setter tells the other clients

    int Armor() const;
    void SetArmor(int value); ///< 0 to `MaxArmor`
    int MaxArmor() const;
    void SetMaxArmor(int value);
    int Attack() const;
    void SetAttack(int value);
    int RocketAttack() const;
    void SetRocketAttack(int value);
    float MaxSpeedPure() const; ///< as the catalogue counts it
    void SetMaxSpeedPure(float value);
    float MaxSpeed() const; ///< metres a second
    float ROF() const;      ///< shots a minute
    void SetROF(float value);
    float IRCMROF() const;
    void SetIRCMROF(float value);
    int Shield() const;
    void SetShield(int value);
    float TakenDamageRatio() const;
    void SetTakenDamageRatio(float value);
    void SetParameter(VehicleEffect::ParameterType parameter, float value);
    /// What an effect computes with: the maximum for `Armor`.
    float GetParameterForCalc(VehicleEffect::ParameterType parameter) const;

    // Where the values are published: in the owning player's properties, for a bot in the room's.
    std::string KeyForHealth, KeyForScore, KeyForKills, KeyForDeaths;
    std::string KeyForAttack, KeyForRoF, KeyForSpeed, KeyForMaxArmor, KeyForDamageRatio;
    std::string KeyForRegen, KeyForShield; ///< always empty: these are not published
    void Publish(const std::string& key, const engine::Value& value) const;

    // ---- Points and motion

    virtual engine::SceneObject* Body() const;
    virtual engine::SceneObject* BodyMeshTransform() const;
    virtual engine::SceneObject* Turret() const { return nullptr; }
    virtual void SetTurret(engine::SceneObject* value) { turret = value; }
    virtual engine::SceneObject* ShotPoint() const { return nullptr; }
    virtual void SetShotPoint(engine::SceneObject* value) { shotPoint = value; }
    virtual engine::SceneObject* CannonEnd() const { return nullptr; }
    virtual engine::SceneObject* WeaponInRightHandShotPoint() const { return nullptr; }
    virtual engine::SceneObject* WeaponInLeftHandShotPoint() const { return nullptr; }
    engine::SceneObject* ForCam() const;
    virtual engine::SceneObject* CameraInModelLookDirection() const { return Turret(); }
    virtual engine::SceneObject* CameraBackPoint() const { return nullptr; }
    virtual engine::SceneObject* CameraForwardPoint() const { return nullptr; }
    virtual Vector3 LookDirection() const;
    virtual Vector3 PositionForDrone() const;
    virtual Vector3 TargetPoint() const { return Object().Position(); } ///< where others aim
    Vector3 IndicatorPointPosition() const { return Object().Position() + indicatorDelta; }

    engine::RigidBody* Rb() const { return rb.Get(); }
    Vector3 Velocity() const;
    virtual Vector3 AngularVelocity() const;
    Vector3 LocalVelocity() const;
    Vector3 LocalAngularVelocity() const;
    virtual float CurrentSpeed() const { return LocalVelocity().z; }
    float OdometerRatio() const;
    float Odometer() const { return odometer; }
    /// One step of the odometer.
    void StoreVehiclePosition();

    // ---- Inactivity

    /// It moved or fired, so its player is not away.
    void MarkActivity() { inactivityTime = 0; }

    // ---- Spawn

    /// The set-up on every client, over several frames. `TankJoinedBattle` tells its end.
    virtual engine::Task<> OnNetworkInstantiate(engine::MessageInfo info);
    /// Starts a bot's AI on this client, the master.
    virtual void ReanimateBot();
    /// A bot variant takes the template's values of the vehicle that it is made from.
    virtual void UpdateBotTemplates(VehicleController& nativeController) = 0;

    std::shared_ptr<ConsumableInfo> SuperWeaponInfo; ///< may be none
    engine::Asset<engine::Mesh> BodyMesh;
    engine::Ref<engine::NavObstacle> SelfObstacle;
    engine::Ref<TankIndicator> indicator; ///< none over the player's own
    game::BodykitController* BodykitController() const { return bodykitController.Get(); }

    // ---- Stream

    void OnNetworkSerializeView(engine::StateStream& stream, const engine::MessageInfo& info) override;
    /// One frame of a copy's motion.
    virtual void MoveClone();
    virtual void AnimateClone() {}
    virtual void StoreCloneRotation() {}
    /// Remote call: the owner publishes the armour again.
    void SendActualVehicleDataForOther();

    // ---- Friends, and what the vehicle is to the local player

    static bool AreFriends(const VehicleController* a, const VehicleController* b);
    static bool AreClanmates(const VehicleController* a, const VehicleController* b);
    bool IsMainsFriend() const;
    void SetMembership();
    int OwnLayer() const { return ownLayer; }
    void SetOwnLayer(int layer) { ownLayer = layer; }
    engine::LayerMask HitMask() const { return hitMask; }                 ///< what its shots may hit
    engine::LayerMask OthersLayerMask() const { return othersLayerMask; } ///< all other vehicles
    engine::LayerMask HitExceptSelfLayer;
    virtual void InitAimingController(); ///< a vehicle that picks its targets itself makes none
    bool IsInParallelWorld() const;
    void SetIsInParallelWorld(bool value);

    const std::vector<engine::Ref<engine::Renderer>>& Renderers() const { return renderers; }
    const std::vector<engine::Ref<engine::Collider>>& BoundColliders() const { return boundColliders; }
    /// An empty box at the vehicle's position when it has no bound collider.
    engine::Bounds GetEntireAimBounds() const;
    virtual void BoundPointsToList(std::vector<Vector3>& /*points*/) const {}
    virtual engine::SphereCollider* ColliderForEnemyAiming() const { return nullptr; }
    virtual SpecialPointsForAimingContainerBase* SpecialPointsForAiming() const { return nullptr; }

    // ---- Damage and death

    /// What a hit does to this vehicle; worked out on the shooter's client. At least 1.
    virtual int CalcDamage(int attack, bool critHit) const;
    void SendNewArmorForAllWithNetwork() const;
    /// What the battle does with a vehicle whose death was announced, whoever killed it.
    void ExplodeOnKill() { Explode(); }
    /// Ends the life of this copy.
    virtual void Explode();
    void PlayDeathAnimation() {}
    virtual bool IsCrashing() const { return false; }
    virtual void SetIsCrashing(bool /*value*/) {}
    engine::Task<> DoShellExplosionAsync(ShellType shellType, Vector3 position);

    // ---- Respawn and availability

    bool IsAvailable() const { return isAvailable; } ///< alive and in play
    void SetIsAvailable(bool value);
    bool IsExploded() const { return isExploded; }
    bool IsVisible() const { return visible; }
    void SetIsVisible(bool value);
    bool IsMarked() const; ///< outlined as a target
    void SetIsMarked(bool value);
    bool ReadyForTakeDamage() const; ///< bots spare a player who has just appeared

    void MakeRespawn(bool restoreLife);
    void MakeRespawnForced(bool restoreLife);
    void MakeRespawn(Vector3 position, Quaternion rotation, bool restoreLife);
    /// Remote call, on every client. A copy that is still being set up carries it out when it is ready.
    virtual void Respawn(Vector3 position, Quaternion rotation, bool restoreLife);
    void RemoveAllItems();

    // ---- Repair, by itself

    int Regeneration() const; ///< armour a second
    void SetRegeneration(int value);

    // ---- Effects

    const engine::OrderedMap<int, VehicleEffect>& Effects() const { return effects; } ///< by id; to be taken back
    /// An id that no running effect of this vehicle has: those of a bot may come from an earlier master.
    int GetFreeEffectId() const;
    /// On the owner: announces a copy of the effect that starts now.
    void ApplyEffect(const VehicleEffect& effect);
    /// Merges an announced effect with the running ones. True when it wants a new cell of the effect panel.
    bool FixateEffect(const VehicleEffect& effect);
    void TakeEffectAway(int effectId);
    /// On the owner: ends those whose time is over.
    void UpdateEffects();
    void CancelAllEffects();
    void CancelAllEffectsForUI_ID(int uiId);
    /// `effect` itself when one of its source runs on the same parameter.
    const VehicleEffect* FindRelatedEffect(const VehicleEffect& effect) const;
    /// On the owner: tells the others a parameter's value once the announcement that changed it has left.
    void PublishParameter(VehicleEffect::ParameterType parameter);

    // ---- Bonuses and consumables

    engine::OrderedMap<int, std::shared_ptr<BattleConsumable>> consumables; ///< by catalogue id
    bool HasSpeedConsumable = false;                                        ///< of a bot

    void TakeBonus(BonusType bonusType, int amount);
    /// From the battle's inventory: id and amount.
    void InitConsumables(const engine::OrderedMap<int, int>& consumableDict);
    BattleConsumable* GetConsumable(int consumableId) const;
    BattleConsumable* SuperWeaponBC() const;
    bool UseConsumable(int consumableId);
    bool UseConsumableByIndex(int index);
    bool UseSuperWeaponByIndex(int index);
    void UseConsumableByType(ConsumableEffectType type);
    bool UseItem(const std::string& /*itemName*/) { return true; }
    virtual Vector3 GetConsumableInstantiatePosition(const std::string& templateName) const;

    // ---- Control

    void OnFrame() override;
    void OnDestroyed() override;
    virtual void MovePlayerOrOurBot() = 0;

    bool GlobalControlSystemIsOn = true;
    bool PrimaryFireIsOn = false;
    bool SecondaryFireIsOn = false;
    bool LegMoveSystemIsOn() const { return GlobalControlSystemIsOn && legMoveSystemIsOn; }
    void SetLegMoveSystemIsOn(bool value) { legMoveSystemIsOn = value; }
    bool SpineRotateSystemIsOn() const { return GlobalControlSystemIsOn && spineRotateSystemIsOn; }
    void SetSpineRotateSystemIsOn(bool value) { spineRotateSystemIsOn = value; }

    virtual float XAxisControl() const;
    virtual float YAxisControl() const;
    virtual float XAxisAltControl() const;
    virtual float YAxisAltControl() const;
    virtual float RealMoveDirectionX() const { return XAxisControl(); }
    virtual float RealMoveDirectionY() const { return YAxisControl(); }
    virtual float XAxisAcceleration() const { return 0; }
    virtual float YAxisAcceleration() const { return 0; }
    virtual bool IsRequirePrimaryFire() const;
    virtual bool IsRequireSecondaryFire() const { return false; }
    Vector3 NeedMoveDirection() const { return NeedDirectionByBotAI; }
    Vector3 NeedDirectionByBotAI{};
    float DistanceToTargetWayPointByBotAI = std::numeric_limits<float>::max();

    bool TurretCentering = false; ///< asked for, until the turret looks ahead or is turned by hand
    virtual void TurretRotation();
    virtual float TurretRotationSpeedQualifier() const;
    float TurretRotationZoomSpeedQualifier() const;
    float TurretRotationSpeed() const; ///< degrees a second

    // ---- Weapons and aim

    UsualWeaponTypes RightWeaponType = UsualWeaponTypes::None;
    UsualWeaponTypes LeftWeaponType = UsualWeaponTypes::None;
    void SetRightWeaponType(UsualWeaponTypes weaponType);
    void SetLeftWeaponType(UsualWeaponTypes weaponType);

    ShellType DefaultShellType() const { return DEFAULT_SHELL_TYPE; }
    /// None before the spawn has made them and, with an error line, for a type that no vehicle fires.
    Weapon* GetWeapon(ShellType shellType);
    float GetROF(ShellType shellType) const;                ///< shots a minute
    virtual float GetHeating(ShellType) const { return 0; } ///< for one shot; 1 is the limit
    virtual float GetCooling(ShellType) const { return 0; } ///< a second
    virtual float WeaponReloadingProgress() const;          ///< 1 is ready
    virtual engine::SceneObject* GetShotPoint(const BattleItem& weapon) const;
    /// True when a shot went out.
    virtual bool PrimaryFire() = 0;
    virtual void SecondaryFire(ShellType, int /*targetId*/, Vector3 /*aimPointLocalToTarget*/) {}
    bool Burst() const { return burst; }
    virtual void StartBurst() {}
    virtual void StopBurst() {}
    void PlayWeaponReloadSound(UsualWeaponTypes reloadedWeaponType) const;

    virtual float MaxShootAngle() const = 0; ///< degrees
    float MaxShootAngleCos = 0;
    virtual float MaxAimDistance() const;
    IAimingController* AimingController() const { return aimingController.get(); } ///< none until the masks are set
    virtual void Aiming();
    void ResetGunsight();
    VehicleController* Target() const;
    void SetTarget(VehicleController* value) { target = value; } ///< counts only without an aiming controller
    bool TargetAimed() const { return Target() != nullptr; }
    int TargetId() const; ///< -1 without a target
    Vector3 TargetPosition() const;
    void SetTargetPosition(const Vector3& value) { targetPosition = value; }
    Vector3 AimPointLocalToTarget() const;
    bool IsTargetVisibleForHead() const;

    BOOST_DESCRIBE_CLASS(VehicleController, (engine::Component),
                         (id, VehicleClass, shotTemplate, hitTemplate, explosionTemplate, lookPoint, cameraEndPoint,
                          forCam, shootEffectPoints, engineSound, turretRotationSound, shotSound, blowSound,
                          explosionSound, respawnSound, weaponReloadSoundsLibrary, maxSpeed, centerOfMass,
                          continuousFire, shotCorrection, turretRotationSpeedQualifier, rotationSpeedQualifier,
                          shootAnimation),
                         (), ())

protected:
    // ---- What a kind of vehicle fixes

    virtual float OdometerRatioLegacy() const = 0; ///< when the server gives none
    virtual float SpeedRatioLegacy() const = 0;    ///< when the server gives none
    virtual float SpeedRatio() const;
    virtual float CorrectionTime() const = 0;
    virtual bool NeedCorrectAimY() const = 0;
    virtual float VertAimCapture() const { return 20; }
    virtual float HorizAimCapture() const { return 0.1f; }
    virtual Vector3 IndicatorDeltaOffset() const { return {}; }
    virtual engine::SceneObject* IndicatorPoint() const { return nullptr; }
    virtual engine::SceneObject* CritZones() const { return nullptr; }
    virtual engine::SceneObject* Bumper() const { return nullptr; }
    virtual void OnMaxSpeedChanged() {}
    /// The child at `path`, kept in `cache`; a missing one is looked for again the next time.
    engine::SceneObject* CachedChild(engine::Ref<engine::SceneObject>& cache, std::string_view path) const;
    /// The child at `path`; `ShotPoint`, with an error line, when there is none.
    engine::SceneObject* FindShotPoint(std::string_view path) const;
    void Log(const std::string& message) const;

    // ---- Spawn

    engine::Routine ParametersRegistration();
    virtual void OnIamMaster(EventId eventId, const EventInfo* info);
    /// Asked after each wait of a set-up: true, with a warning, when the vehicle was destroyed meanwhile.
    bool IsSpawnCutOff() const;
    void OnNetworkInstantiateNotEndedDebug() const;

    // ---- Stream

    Quaternion SerializeLegRotation() const { return Object().Rotation(); }
    float SerializeTurret() const;
    virtual void ApplyState(const State& state);
    /// A copy that catches up after a silence comes faster than its owner drives, and would throw whom it meets.
    void LimitPush(const engine::Vector3& velocity) const;
    void ApplyStateAfterRespawnOrTeleport(const State& state) { ApplyState(state); }
    void UpdateVehicleData();
    void BufferState(const State& state);
    bool IsRespawned() const;
    void ForgetBufferedStates();
    static float GetSmoothCoeffBetweenStates(const State& left, const State& right, double interpolationTime);
    State LerpBetweenStates(const State& left, const State& right, float smoothCoeff) const;

    // ---- Friends and events

    virtual void RefreshRenderers();
    void SetLayerForObjectAndChildrens(int newLayer);
    virtual void Subscriptions();
    virtual void Unsubscriptions();

    // ---- Damage, death and availability

    virtual void OnShellHit(EventId eventId, const EventInfo* info);
    virtual void OnVehicleTakesDamage(EventId eventId, const EventInfo* info);
    virtual void OurVehicleTakeDamage() {}
    void CountKillIfDestroyed(const DamageMessage& lastHit);
    virtual void CallDeathEvent(int attackerId, ShellType shellType);
    virtual void VehicleTakeDeadlyDamage(); ///< never runs; a vehicle ends with `Explode`
    virtual void OnTankKilledForMain(EventId eventId, const EventInfo* info);
    virtual void PlayExplosionEffect();
    virtual void PlayExplosionSound();
    virtual void ApplyAvailability();

    // ---- Effects and bonuses

    /// Applies an effect or, `inverted`, takes a running one back.
    virtual void EffectItself(const VehicleEffect& effect, bool inverted);
    void TakeExperienceBonus(int amount);
    void TakeGoldBonus(int amount);
    void TakeSilverBonus(int amount);
    void TakeHealthBonus();
    void TakeFuelBonus();
    void TakeGoldRushBonus();

    // ---- Control and sound

    virtual void UpdateForNoComponentComponents();
    virtual bool FireButtonPressed() const;
    virtual float TurretAxisControl() const; ///< for this frame: the axis times the frame's time
    virtual void OnTargetAimed(EventId, const EventInfo*) {}
    virtual float GetCurrentTurretRotation() const;
    void UpdateTurretSound();
    virtual void SetEngineAudio();
    virtual void SetTurretAudio();
    virtual void SetEngineNoise(float t); ///< 0 idle, 1 full

    static inline engine::PerApp<int> terrainLayer{0}; ///< 0 until a vehicle has looked it up

    engine::Ref<engine::RigidBody> rb;
    mutable engine::Ref<engine::SceneObject> turret, shotPoint, body, bodyMeshTransform;
    std::vector<engine::Ref<engine::Renderer>> renderers;
    std::vector<engine::Ref<engine::Collider>> boundColliders;
    engine::Ref<game::BodykitController> bodykitController;
    engine::Ref<VehicleMarker> vehicleMarker;
    engine::Ref<engine::AudioSource> engineAudio, turretAudio;

    engine::OrderedMap<ShellType, std::shared_ptr<Weapon>> weapons;
    const GunShellInfo* primaryShellInfo = nullptr;
    const GunShellInfo* secondaryShellInfo = nullptr;
    std::shared_ptr<IAimingController> aimingController;
    engine::Ref<VehicleController> target;
    Vector3 targetPosition{};
    engine::OrderedMap<std::string, int> items; ///< picked up, by name
    bool burst = false;

    engine::LayerMask hitMask;
    engine::LayerMask othersLayerMask;
    int ownLayer = 0;

    bool isInitialized = false;
    bool isAvailable = true; ///< so that the spawn's putting it out of play is a change
    bool isExploded = false;
    bool isLockedAvailability = false; ///< the stream's flag is ignored
    float lifeTime = 0;                ///< seconds since the last spawn or respawn
    float inactivityTime = 0;
    float odometer = 0;
    Vector3 storedVehiclePosition{};

    // The newest received state.
    Vector3 correctPosition{};
    Vector3 correctVelocity{};
    Quaternion correctRotation{1, 0, 0, 0};
    float correctTurretAngle = 0;
    Quaternion correctTurretAngleQ{1, 0, 0, 0};
    std::array<State, 20> bufferedState; ///< the newest first
    int timestampCount = 0;              ///< how many of them were received

    float lastTurretLocalRotation = 0;
    bool isTurretIdleFrameBefore = false;

private:
    static constexpr const char* STORED_ODOMETER = "MyOdometer"; ///< kept over a reconnect

    // Spawn, in the order of its steps.
    void TakeIdentity(const engine::MessageInfo& info);
    void JoinRegistries();
    void SetPropertyKeys();
    void FindParts();
    void SetNavMeshObstacle();
    void MakeWeapons();
    void Equip();
    void TakePublishedValues();
    void EnterBattle();
    void StartBot();
    void SetStartBotProperties();
    void TryGetBotParams();
    void FillVehicleData();
    static int CheckBotStat(const std::string& propertyKey);
    void CheckAllBotStats();
    void RoomPropsChanged();
    engine::Task<> ForgetPropsChanged();

    State Interpolated(double time) const;
    State Extrapolated(double time) const;

    void ResetMasks();
    engine::Task<> ResetMasksAsync();
    void CollectBoundColliders();
    void ShowRenderers();

    struct Subscription;
    std::vector<Subscription> EventTable();
    bool IsNamedBy(const EventInfo* info) const;
    void OnMainTankAppeared();
    void OnReconnect();
    void OnVehLeavesForMain(EventId eventId, const EventInfo* info);
    void OnBattleSettingsSubmited();
    void OnBattleVehicleMaterialsChanged(EventId eventId, const EventInfo* info);
    void OnBattleStickerDrawn();
    void OnVehiceExploded(EventId eventId, const EventInfo* info);
    void OnVehicleTakeDeadlyDamage(EventId eventId, const EventInfo* info);
    void OnStartTurretRotation(EventId eventId, const EventInfo* info);
    void OnStopTurretRotation(EventId eventId, const EventInfo* info);

    engine::Task<> LockAvailability();
    engine::Routine Regenerate();
    void CancelEffectsIf(const std::function<bool(const VehicleEffect&)>& condition);
    void PublishChangedParameters();
    bool UseSlotted(const std::vector<int>& slots, int index);

    /// True when it has ended the battle.
    bool WatchInactivity();
    void UpdateWeapons();
    void HandleInput();

    engine::Ref<engine::NetworkView> networkView;
    std::shared_ptr<const engine::NetworkPlayer> player;
    std::shared_ptr<PlayerStat> statistics;
    double kickBotAt = 0;
    Vector3 indicatorDelta{};
    bool visible = false;
    bool wasVisibilitySet = false;
    bool wasKickAsked = false;
    bool legMoveSystemIsOn = true;
    bool spineRotateSystemIsOn = true;
    engine::OrderedMap<int, VehicleEffect> effects;
    std::vector<VehicleEffect::ParameterType> unpublishedParameters;
    engine::RoutineHandle regeneration;
    engine::RoutineHandle changingVehicleMaterialTask;

    struct RespawnCall {
        Vector3 position;
        Quaternion rotation;
        bool restoreLife;
    };
    std::optional<RespawnCall> earlyRespawn; ///< without it the wreck of the death before would stay
    CancellationSource cts;                  ///< of that task
    std::shared_ptr<SuperWeaponReloadSoundPlayer> superWeaponReloadSoundPlayer;
    mutable CachedValueFrame<bool> cachedIsMine, cachedIsMain;
    mutable CachedValueFrame<float> cachedXAxisControl, cachedYAxisControl;
    mutable CachedValueFrame<float> cachedXAxisAltControl, cachedYAxisAltControl;
};

} // namespace game
