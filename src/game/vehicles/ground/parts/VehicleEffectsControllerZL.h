/*
 * Ties a vehicle's particle effects to its condition and its engine through handlers that take bus
 * events. The subscriptions are held in bus until OnDestroyed clears them, so a derived class that
 * overrides OnDestroyed must call this one. The vehicle is protected, so that derived effects can
 * read it too.
 */
#pragma once
#include <optional>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/math/Colors.h"
#include "game/core/events/BusSubscriptions.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

class ParticleSystemWrapper;
class VehicleController;

/// Smoke and fire of a damaged ground vehicle; exhaust and dust while the player's own pulls away.
class VehicleEffectsControllerZL : public engine::Component {
public:
    // Shares of health, not points: with 1000 health they are 250 and 500, so falling health
    // passes the smoke's threshold first.
    static constexpr float FIRE_START_HEALTH_RATIO_THRESHOLD = 0.25f;
    static constexpr float SMOKE_START_HEALTH_RATIO_THRESHOLD = 0.5f;
    // At full health and at none.
    static constexpr engine::Color FIRE_START_COLOR = engine::Colors::BLACK;
    static constexpr engine::Color FIRE_FINAL_COLOR{1, 0.47f, 0, 1};
    static constexpr engine::Color SMOKE_START_COLOR{0.35f, 0.35f, 0.35f, 1};
    static constexpr engine::Color SMOKE_FINAL_COLOR = engine::Colors::BLACK;

    engine::Ref<ParticleSystemWrapper> fireEffect, smokeEffect;
    engine::Ref<engine::ParticleSystem> startEffect;
    std::vector<engine::Ref<engine::SceneObject>> dustEffectPoints;

    void OnStarted() override;
    void OnDestroyed() override { bus.Clear(); }

    BOOST_DESCRIBE_CLASS(VehicleEffectsControllerZL, (engine::Component),
                         (fireEffect, smokeEffect, startEffect, dustEffectPoints), (), ())

protected:
    engine::Ref<VehicleController> vehicleController;

private:
    void ApplyDamageEffects();
    void OnConditionChanged(EventId id, const EventInfo* info);
    void OnEngineStateChanged(EventId id, const EventInfo* info);
    void MakeDustEffects();

    // No value means not made yet; an empty vector inside means made, with nothing in it.
    std::optional<std::vector<engine::Ref<engine::ParticleSystem>>> dustEffects; ///< made when first needed
    BusSubscriptions bus;
};

} // namespace game
