#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/PerApp.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Rotations.h"
#include "engine/physics/RayHit.h"
#include "game/data/catalogue/GunShellInfo.h"
#include "game/weapons/shells/ColliderMark.h"
#include "game/weapons/shells/SoundSet.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

class VehicleController;

/// One projectile. It comes from a pool, flies straight ahead in physics steps, explodes on what its path meets and
/// goes back. Every client flies its own copy of a shot; only that of the shooter's client deals damage.
class Shell : public engine::Component {
public:
    static constexpr float SHELL_RADIUS = 0.05f;
    static constexpr int NO_VICTIM = -1;
    static float GetShellRadius() { return SHELL_RADIUS; }

    /// The owner's first shell in the air that is a T, of templates with `trackingOwnersEnabled`; else null.
    template <class T>
    static T* SelectFirstShellOrDefault(int ownerId) {
        for (const engine::Ref<Shell>& shell : allActiveShells[ownerId]) {
            if (auto* found = dynamic_cast<T*>(shell.Get())) return found;
        }
        return nullptr;
    }

    /// Arms and shows it. `victimId` is the vehicle on to which copies on other clients are steered.
    virtual void Activate(VehicleController& owner, int damage, std::uint32_t hitMask, int victimId = NO_VICTIM,
                          GunShellInfo::ShellType shellType = GunShellInfo::ShellType::None);
    /// Hides it and returns it to its pool.
    virtual void Disactivate();
    /// Without damage; it returns to its pool at once.
    void Explosion(const engine::Vector3& position, bool hitsVehicle = false, VehicleController* victim = nullptr);
    /// Where it stands, without damage.
    void ForceExplosionWithColliderMarkAndShellParams();
    /// Whether something foreign stands between it and its owner's turret.
    bool IsInsideSomeCollider() const;

    void SetPositionAndRotation(const engine::Vector3& position, const engine::Quaternion& rotation);
    void SetAimPoint(const engine::Vector3& point) { aimPointLocalToTarget = point; }
    /// The same for a template and all its shells; drawn at the first question.
    int GetUniqueKey();
    void SetKey(int templateKey) { key = templateKey; }

    bool IsMain() const;  ///< fired by the local player
    bool BotOwns() const; ///< fired by a bot
    bool IsLocal() const; ///< this client answers for it: only then it deals damage
    bool IsExploded() const { return isExploded; }
    engine::Asset<engine::AudioClip> ShotSound() const;
    /// Metres that the statistics want to know of splash and drone shells, else 0.
    int GetShellDistanceParam() const;
    std::string ToString() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnPhysicsStep() override;

    float defaultSpeed = 1000; ///< metres a second, for shooters without a bullet speed of their own
    float maxDistance = 1500;  ///< metres; then it ends without an explosion
    std::vector<engine::Ref<engine::SceneObject>> PartForPredisactivate; ///< hidden at the explosion
    engine::Ref<engine::ParticleSystem> smoke;                           ///< stopped then; what is in the air fades
    // By the material that was hit; the first one stands in for those that are missing.
    engine::Template<engine::SceneObject> hitTemplate;
    engine::Template<engine::SceneObject> terrainHitTemplate;
    engine::Template<engine::SceneObject> woodHitTemplate;
    engine::Template<engine::SceneObject> metallHitTemplate;
    engine::Template<engine::SceneObject> rockHitTemplate;
    SoundSet BlowStandartSounds;
    SoundSet BlowGroundSounds;
    SoundSet BlowWoodSounds;
    SoundSet BlowMetalSounds;
    SoundSet BlowRockSounds;
    float BlowSoundsVolumeCoeff = 1;
    int blowSoundsQuantity = 1;
    float blowSoundsInterval = 0.2f; ///< seconds
    bool trackingOwnersEnabled = false;

    std::string shellName; ///< of its pool
    int Damage = 0;
    int AoeDistance = 0;
    int ShootingDistance = 0;
    float AdditionalSpeed = 0; ///< of the shooter; the flight does not depend on it

    BOOST_DESCRIBE_CLASS(Shell, (engine::Component),
                         (defaultSpeed, maxDistance, PartForPredisactivate, smoke, hitTemplate, terrainHitTemplate,
                          woodHitTemplate, metallHitTemplate, rockHitTemplate, BlowStandartSounds, BlowGroundSounds,
                          BlowWoodSounds, BlowMetalSounds, BlowRockSounds, BlowSoundsVolumeCoeff, blowSoundsQuantity,
                          blowSoundsInterval, trackingOwnersEnabled),
                         (), ())

protected:
    /// True when the step is used up.
    virtual bool CheckCollisions(const engine::Vector3& deltaPos, float deltaPosLenght);
    virtual void Move(const engine::Vector3& deltaPos, float deltaPosLenght);
    virtual void RotateShell(VehicleController* victim, const engine::Vector3& deltaPos);
    virtual engine::Vector3 CalculateDeltaPosForCurrentFrame();
    /// Null when the template has no effect.
    virtual engine::SceneObject* PlayEffect(bool hitsVehicle, ColliderMark::MaterialType materialType,
                                            const engine::Vector3& position, const engine::Quaternion& rotation,
                                            VehicleController* victim);
    /// The vehicle that the explosion follows, if any.
    virtual VehicleController* FindAndDamageTargets(const engine::RayHit& hit);
    virtual int InflictDamage(VehicleController& hitVictim, const engine::RayHit& hit, bool isCritHit);
    virtual int CalcShellDamage(VehicleController& hitVictim, bool isCritHit);

    void AnnounceOwnShot() const;
    void AnnounceMiss() const;

    float speed = 0;
    std::uint32_t hitMask = 0;
    int victimId = NO_VICTIM;
    GunShellInfo::ShellType shellType = GunShellInfo::ShellType::Usual;
    engine::Ref<VehicleController> ownerVehicle;
    int ownerId = 0;
    bool isExploded = false;
    float flightDistance = 0;
    engine::Vector3 aimPointLocalToTarget{0};

private:
    struct Impact {
        const engine::Template<engine::SceneObject>& effect;
        const SoundSet& sounds;
    };

    Impact ImpactOn(ColliderMark::MaterialType material) const;
    std::optional<engine::RayHit> FindHit(const engine::Vector3& direction, float length) const;
    void ExplosionWithColliderMarkAndShellParams(const engine::RayHit& hit, VehicleController* victim);
    void ExplodeAndLinger(ColliderMark mark, const engine::Vector3& position, const engine::Quaternion& rotation,
                          VehicleController* victim);
    void PlayExplosionSound(ColliderMark mark, const engine::Vector3& position);
    void ShowParts(bool areShown);

    static inline engine::PerApp<std::map<int, std::vector<engine::Ref<Shell>>>> allActiveShells; ///< by owner
    static inline engine::PerApp<int> lastKey{0};

    int key = 0;
    bool wasSteered = false;
};

} // namespace game
