#pragma once
#include <vector>

#include "engine/core/Ref.h"
#include "engine/math/Rotations.h"

namespace engine {
class ParticleSystem;
class SceneObject;
} // namespace engine

namespace game::Pools {

/// One pooled copy of an effect. It is never switched off: idle, it just emits nothing.
class Effect {
public:
    Effect(engine::SceneObject& effectObject, engine::SceneObject* parent);

    bool HasParticles() const { return static_cast<bool>(particleSystem); }
    /// None of its particle systems plays.
    bool IsFree() const;
    engine::SceneObject& GetPlayedEffect(const engine::Vector3& position, const engine::Quaternion& rotation);

    engine::Ref<engine::SceneObject> transform;

private:
    engine::Ref<engine::ParticleSystem> particleSystem;
    std::vector<engine::Ref<engine::ParticleSystem>> allSystems;
};

/// The copies of one effect template: one more whenever all are busy, up to a limit.
class EffectPool {
public:
    EffectPool(engine::SceneObject& effectObject, int startPoolSize, int maxPoolSize, Effect initialEffect,
               engine::SceneObject* parent);

    /// Starts again with `startPoolSize` fresh copies.
    void Init();
    /// A playing copy; beyond the limit one that lives only while it plays.
    engine::SceneObject& GetEffect(const engine::Vector3& position, const engine::Quaternion& rotation);
    /// Forgets the copies, which stay below their parent.
    void Clear() { effects.clear(); }
    void DestroyFinishedOverflow();
    int CurrentPoolSize() const { return static_cast<int>(effects.size()); }

private:
    engine::Ref<engine::SceneObject> effectObject;
    int startPoolSize;
    int maxPoolSize;
    std::vector<Effect> effects;
    std::vector<Effect> instantiated; ///< made on overflow
    engine::Ref<engine::SceneObject> parent;
};

} // namespace game::Pools
