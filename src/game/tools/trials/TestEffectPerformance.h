#pragma once
#include "engine/content/Template.h"
#include "engine/core/SceneObject.h"

namespace engine {
class ParticleSystem;
} // namespace engine

namespace game {

/// Plays one copy of an effect again and again.
class Invoker : public engine::Component {
public:
    /// Each copy has its own interval, within a fifth of this one.
    void SetInvokeParams(engine::ParticleSystem& particleSystem, float timeForInvoking);

private:
    void Play();

    engine::Ref<engine::ParticleSystem> particleSystemForPlay;
};

/// The copies of one effect, scattered over a box of 200 x 150 x 200 m.
class EffectAndTestSettings {
public:
    static constexpr int MOST_IN_ONE_FRAME = 5; ///< copies made or removed

    engine::Template<engine::SceneObject> EffectTemplate = engine::needed; ///< with a particle system on its top
    int NeedQuantity = 0;
    bool NeedTest = true;             ///< otherwise the copies are hidden
    int MaxOprerationsInOneFrame = 0; ///< not read

    /// The parent of its copies, made at the first use.
    engine::SceneObject& RootForSpawn();
    void SetMainRoot(engine::SceneObject* mainRoot);
    /// One frame's step towards the wanted number.
    void CheckEffectGroupActive();

    BOOST_DESCRIBE_CLASS(EffectAndTestSettings, (), (EffectTemplate, NeedQuantity, NeedTest, MaxOprerationsInOneFrame),
                         (), ())

private:
    void CheckEffectsQuantity();
    void SpawnOne();
    void RemoveSomeEffects(int howManyRemove);

    engine::Ref<engine::SceneObject> rootForSpawn;
    int currentQuantity = 0;
};

/// Keeps chosen numbers of effects playing, so that a developer can watch what they cost.
class TestEffectPerformance : public engine::Component {
public:
    engine::Ref<engine::SceneObject> RootForSpawn;
    std::vector<EffectAndTestSettings> EffectsForTestSettingses;

    void OnCreated() override;
    void OnFrame() override;

    BOOST_DESCRIBE_CLASS(TestEffectPerformance, (engine::Component), (RootForSpawn, EffectsForTestSettingses), (), ())
};

} // namespace game
