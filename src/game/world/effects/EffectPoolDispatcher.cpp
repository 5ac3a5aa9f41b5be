/*
 * Serves the static GetFromPool through the one claimed instance, which owns a pool for each
 * usable template. A request finds or creates its pool in PoolOf, takes a playing copy from it,
 * and then sets or clears that copy's mover. Each frame the pools get rid of their finished
 * overflow copies.
 */
#include "game/world/effects/EffectPoolDispatcher.h"

#include "engine/core/Log.h"
#include "game/world/effects/EffectMover.h"

namespace game {

using namespace engine;

void EffectPoolDispatcher::OnCreated() {
    if (ClaimInstance()) return;
    Log::Error("There are more than one EffectPoolDispatcher on the scene");
    SetEnabled(false);
}

void EffectPoolDispatcher::OnFrame() {
    for (auto& [effect, pool] : effectPoolsDict) {
        if (pool) pool->DestroyFinishedOverflow();
    }
}

void EffectPoolDispatcher::OnDestroyed() {
    ReleaseInstance();
    effectPoolsDict.clear();
}

SceneObject* EffectPoolDispatcher::GetEffectsParent() { return HasInstance() ? &Instance()->Object() : nullptr; }

SceneObject* EffectPoolDispatcher::GetFromPool(const Ref<SceneObject>& effect, const Vector3& position,
                                               const Quaternion& rotation, bool useEffectMover,
                                               SceneObject* moverTarget, bool keepRotationOfTarget) {
    if (!effect) return nullptr;
    if (!HasInstance()) {
        Log::Error("Effect {} was not showing, EffectPool don't ready yet", effect->name);
        return nullptr;
    }
    Pools::EffectPool* pool = Instance()->PoolOf(*effect);
    if (!pool) return nullptr;

    SceneObject& copy = pool->GetEffect(position, rotation);
    auto* mover = copy.Get<EffectMover>();
    if (useEffectMover && !mover) {
        Log::Error(
            "There is no EffectMover component attached to effect ({}). Added. This will affect performance. Please "
            "fix the effect's template.",
            copy.name);
        mover = &copy.Add<EffectMover>();
    }
    // This also runs without useEffectMover: a reused copy may still follow the target of its
    // previous use, and null releases it. It has to come after GetEffect, because SetTarget
    // measures the offset from the copy's new position.
    if (mover) mover->SetTarget(useEffectMover ? moverTarget : nullptr, useEffectMover && keepRotationOfTarget);
    return &copy;
}

Pools::EffectPool* EffectPoolDispatcher::PoolOf(SceneObject& effect) {
    for (auto& [known, pool] : effectPoolsDict) {
        if (known == &effect) return pool ? &*pool : nullptr;
    }
    Pools::Effect initial(effect, &Object());
    // The entry goes in empty before the check, so that a template without particles is remembered
    // and later requests return null without instantiating it again.
    std::optional<Pools::EffectPool>& pool = effectPoolsDict.emplace_back(&effect, std::nullopt).second;
    if (!initial.HasParticles()) {
        Destroy(initial.transform);
        return nullptr;
    }
    // The copy made for the check becomes the first member of the pool.
    return &pool.emplace(effect, START_POOL_SIZE, MAX_POOL_SIZE, std::move(initial), &Object());
}

} // namespace game
