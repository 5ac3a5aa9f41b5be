#pragma once
#include "engine/content/Template.h"
#include "game/vehicles/death/siblings/CrashableVehicleWithWreck.h"

namespace engine {
class ClipPlayer;
} // namespace engine

namespace game {

/// An aeroplane's wreck goes down burning, by a clip, and blows up on its way. The owner's hidden vehicle follows it,
/// and so does his camera.
class CrashableVehicleAircraft : public CrashableVehicleWithWreck {
public:
    // Shares of the clip.
    static constexpr float EXPLOSION_DELAY = 0.7f;
    static constexpr float ANIMATION_LENGTH = 0.95f;

    engine::Ref<engine::ClipPlayer> animation = engine::needed; ///< with one clip
    engine::Ref<engine::SceneObject> animatedBody = engine::needed;
    engine::Ref<engine::SceneObject> damageEffect = engine::needed; ///< of the vehicle; the wreck takes it along
    engine::Template<engine::SceneObject> explosionTemplate;

    void OnCreated() override;
    void OnPhysicsStep() override;

    BOOST_DESCRIBE_CLASS(CrashableVehicleAircraft, (CrashableVehicleWithWreck),
                         (animation, animatedBody, damageEffect, explosionTemplate), (), ())

protected:
    void Crash() override;
    void Restore() override;

private:
    /// Of an object below its parent.
    struct Place {
        engine::Ref<engine::SceneObject> parent;
        engine::Vector3 position{};
        engine::Quaternion rotation = engine::NO_ROTATION;
        engine::Vector3 scale{1};

        static Place Of(const engine::SceneObject& object);
        void Put(engine::SceneObject& object) const;
    };

    bool IsPlayingAnimation() const { return !HasPlayed(ANIMATION_LENGTH); }
    bool IsRequireExplosion() const { return HasPlayed(EXPLOSION_DELAY); }
    bool HasPlayed(float share) const;
    void MoveDamageEffect();
    void RestoreDamageEffect();

    Place animatedBodyPlace;
    Place damageEffectPlace;
    bool isCrashStarted = false;
    bool isExploded = false;
    float lastVehicleSpeed = 0;
    double animationStartTime = 0;
    float clipLength = 0; ///< seconds
};

} // namespace game
