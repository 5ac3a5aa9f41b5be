/*
 * Keeps copies of one effect template and reuses those whose particle systems have all stopped.
 * GetEffect drops dead copies, takes the first free one or makes another, and puts it in a
 * separate overflow list once the limit is reached. Overflow copies are not reused, so
 * DestroyFinishedOverflow has to be called regularly to remove them.
 */
#include "game/world/effects/EffectPool.h"

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/render/ParticleSystem.h"
#include "game/world/effects/EffectPoolDispatcher.h"

namespace game::Pools {

using namespace engine;

namespace {
constexpr Vector3 OUT_OF_SIGHT{0, -10'000, 0};
}

Effect::Effect(SceneObject& effectObject, SceneObject* parent) {
    SceneObject& copy = Content::Instantiate(effectObject, OUT_OF_SIGHT, Quaternion(1, 0, 0, 0), parent);
    transform = &copy;
    particleSystem = copy.GetBelow<ParticleSystem>();
    // On this path HasParticles stays false, which is how PoolOf recognises a template that can't
    // be pooled.
    if (!particleSystem) {
        Log::Error("There is no ParticleSystem component on effect {}", copy.name);
        return;
    }
    if (&particleSystem->Object() != &copy)
        Log::Error("Particle system Найдена только во вложенной иерархии {}", copy.name);
    // Nested systems count as well, so a copy is busy until the last of them has stopped.
    for (ParticleSystem* system : particleSystem->Object().GetAllBelow<ParticleSystem>(true))
        allSystems.emplace_back(system);
    particleSystem->Stop();
    particleSystem->Clear();
}

bool Effect::IsFree() const {
    return std::ranges::none_of(allSystems, [](const auto& system) { return system && system->IsPlaying(); });
}

SceneObject& Effect::GetPlayedEffect(const Vector3& position, const Quaternion& rotation) {
    SceneObject* home = EffectPoolDispatcher::GetEffectsParent();
    // A caller may have hung the copy below another object. It goes home before it is placed, so
    // that the pose set below has the last word.
    if (transform->Parent() != home) transform->SetParent(home);
    transform->SetPosition(position);
    transform->SetRotation(rotation);
    particleSystem->Play();
    return *transform;
}

EffectPool::EffectPool(SceneObject& effectObject, int startPoolSize, int maxPoolSize, Effect initialEffect,
                       SceneObject* parent)
    : effectObject(&effectObject), startPoolSize(startPoolSize), maxPoolSize(maxPoolSize), parent(parent) {
    effects.reserve(static_cast<std::size_t>(maxPoolSize));
    effects.push_back(std::move(initialEffect));
}

void EffectPool::Init() {
    effects.clear();
    while (CurrentPoolSize() < startPoolSize) effects.emplace_back(*effectObject, parent.Get());
}

SceneObject& EffectPool::GetEffect(const Vector3& position, const Quaternion& rotation) {
    // A caller may have hung a copy below an object that has died since.
    std::erase_if(effects, [](const Effect& effect) { return !effect.HasParticles(); });
    for (Effect& effect : effects) {
        if (effect.IsFree()) return effect.GetPlayedEffect(position, rotation);
    }
    // With a limit of 50, a request that finds 49 busy copies adds the 50th to the pool; the next
    // one, with 50 busy, goes to the overflow list.
    const bool isFull = CurrentPoolSize() >= maxPoolSize;
    if (isFull) Log::Error("Overflow effects stack");
    return (isFull ? instantiated : effects)
        .emplace_back(*effectObject, parent.Get())
        .GetPlayedEffect(position, rotation);
}

void EffectPool::DestroyFinishedOverflow() {
    std::erase_if(instantiated, [](const Effect& effect) {
        if (!effect.IsFree()) return false;
        // Erasing the record only drops its references, so the scene object has to be destroyed
        // separately.
        Destroy(effect.transform);
        return true;
    });
}

} // namespace game::Pools
