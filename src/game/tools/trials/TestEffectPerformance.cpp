/*
 * Brings the number of live copies of each listed effect towards its wanted quantity, a few per
 * frame, and replays the copies on timers. The component's frame callback walks the groups; a
 * group shows or hides its root and then spawns or removes copies beneath it. The group's own
 * counter, not the root's child count, decides which way to go.
 */
#include "game/tools/trials/TestEffectPerformance.h"

#include "engine/content/Content.h"
#include "engine/core/App.h"
#include "engine/math/Rotations.h"
#include "engine/random/Random.h"
#include "engine/render/ParticleSystem.h"

namespace game {

using namespace engine;

void Invoker::SetInvokeParams(ParticleSystem& particleSystem, float timeForInvoking) {
    particleSystemForPlay = &particleSystem;
    // The random factor keeps copies from restarting in step: a time of 2 seconds gives intervals
    // between 1.6 and 2.4.
    const float interval = Random::Range(0.8f, 1.2f) * timeForInvoking;
    Every(interval, interval, On<&Invoker::Play>(this));
}

void Invoker::Play() { particleSystemForPlay->Play(); }

SceneObject& EffectAndTestSettings::RootForSpawn() {
    if (!rootForSpawn) rootForSpawn = &App::Current().Create(EffectTemplate->name + "'s");
    return *rootForSpawn;
}

void EffectAndTestSettings::SetMainRoot(SceneObject* mainRoot) {
    RootForSpawn().SetParent(mainRoot);
    RootForSpawn().SetLocalPosition({});
}

void EffectAndTestSettings::CheckEffectGroupActive() {
    // Hiding the root doesn't pause the bookkeeping: copies are still made and removed beneath it.
    RootForSpawn().SetActive(NeedTest);
    CheckEffectsQuantity();
}

void EffectAndTestSettings::CheckEffectsQuantity() {
    NeedQuantity = std::max(NeedQuantity, 0);
    if (currentQuantity > NeedQuantity) {
        return RemoveSomeEffects(std::min(currentQuantity - NeedQuantity, MOST_IN_ONE_FRAME));
    }
    // The gap shrinks as they are made, so one call closes half of it at most.
    for (int made = 0; made < std::min(MOST_IN_ONE_FRAME, NeedQuantity - currentQuantity); ++made) SpawnOne();
}

void EffectAndTestSettings::SpawnOne() {
    const Vector3 offset{Random::Range(-100.0f, 100.0f), Random::Range(0.0f, 150.0f), Random::Range(-100.0f, 100.0f)};
    SceneObject& copy = Content::Instantiate(EffectTemplate, RootForSpawn().Position() + offset, NO_ROTATION);
    auto* particles = copy.Get<ParticleSystem>();
    if (!particles) {
        Log::Error("[Ошибка] {} Не содержит компонента ParticleSystem !!!", EffectTemplate->name);
        Destroy(copy);
        // Ends the attempts: the caller's loop sees no gap any more, and later frames don't try
        // the same template again unless the quantity is raised.
        NeedQuantity = 0;
        return;
    }
    particles->Play();
    copy.SetParent(&RootForSpawn());
    // A single burst has no duration: it comes again when its particles are gone.
    copy.Add<Invoker>().SetInvokeParams(*particles,
                                        particles->duration > 0 ? particles->duration : particles->startLifetime);
    ++currentQuantity;
}

void EffectAndTestSettings::RemoveSomeEffects(int howManyRemove) {
    // The list is a local copy, so the loop below doesn't depend on what Destroy does to the
    // root's children.
    const std::vector<SceneObject*> copies = RootForSpawn().Children();
    if (std::ssize(copies) < howManyRemove) {
        return Log::Error("Не достаточно элементов для удаления из {} есть: {}, нужно удалить {}", RootForSpawn().name,
                          copies.size(), howManyRemove);
    }
    std::for_each_n(copies.begin(), howManyRemove, [](SceneObject* copy) { Destroy(*copy); });
    currentQuantity -= howManyRemove;
}

void TestEffectPerformance::OnCreated() {
    for (EffectAndTestSettings& group : EffectsForTestSettingses) group.SetMainRoot(RootForSpawn.Get());
}

void TestEffectPerformance::OnFrame() {
    for (EffectAndTestSettings& group : EffectsForTestSettingses) group.CheckEffectGroupActive();
}

} // namespace game
