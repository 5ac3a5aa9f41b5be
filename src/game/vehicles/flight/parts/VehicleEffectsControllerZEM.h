/*
 * Holds the effect objects of one aeroplane and what has to last between calls: the event
 * subscriptions, the streaks gathered on joining, and the progress and time that decide on the
 * next sonic boom.
 */
#pragma once
#include <vector>

#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"
#include "game/core/events/BusSubscriptions.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

class AircraftController;

/// An aeroplane's streaks, trails, sonic boom, fire and smoke. Only the player's own shows them.
class VehicleEffectsControllerZEM : public engine::Component {
public:
    // Parent of the streaks, which are gathered from below it into speedEffects. Without it that
    // group stays empty.
    engine::Ref<engine::SceneObject> speedEffect;
    // Switched on or off by the quality level when the aeroplane joins the battle.
    std::vector<engine::Ref<engine::ParticleSystem>> trailEffects;
    engine::Ref<engine::SceneObject> fireEffect;
    engine::Ref<engine::SceneObject> smokeEffect;
    engine::Template<engine::SceneObject> soundBarrierEffectTemplate;
    // Gives the boom its position and rotation; without it there is no boom.
    engine::Ref<engine::SceneObject> soundBarrierEffectPoint;

    /// Once a frame; `accelerationValue` is 0 at a steady speed.
    void UpdateEffects(float accelerationValue);

    void OnCreated() override;
    // The handlers are bound to this object, so they must not outlive it.
    void OnDestroyed() override { subscriptions.Clear(); }

    BOOST_DESCRIBE_CLASS(VehicleEffectsControllerZEM, (engine::Component),
                         (speedEffect, trailEffects, fireEffect, smokeEffect, soundBarrierEffectTemplate,
                          soundBarrierEffectPoint),
                         (), ())

private:
    void OnAircraftJoinedBattle(EventId id, const EventInfo* info);
    void OnAircraftHealthChanged(EventId id, const EventInfo* info);
    void OnAircraftKilled(EventId id, const EventInfo* info);
    void OnAircraftRespawned(EventId id, const EventInfo* info);
    void CollectEffects();
    void UpdateSoundBarrierEffect();
    void SetDamageEffects();
    bool IsHighQuality() const;

    BusSubscriptions subscriptions;
    engine::Ref<AircraftController> aircraftController;
    std::vector<engine::Ref<engine::ParticleSystem>> speedEffects;
    // Last progress that wasn't negative.
    float previousAccelerationProgress = 0;
    double lastSoundBarrierTime = 0;
};

} // namespace game
