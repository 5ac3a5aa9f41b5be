#pragma once
#include <deque>
#include <optional>

#include "engine/core/Component.h"
#include "game/core/scene/Singleton.h"
#include "game/world/effects/EffectPool.h"

namespace game {

/// Hands out the short particle effects of a battle (flashes, hits, explosions) from one pool for each template.
class EffectPoolDispatcher : public engine::Component, public Singleton<EffectPoolDispatcher, SecondCopy::IsIgnored> {
public:
    static constexpr int START_POOL_SIZE = 1;
    static constexpr int MAX_POOL_SIZE = 50;

    /// A copy of the template that is placed and plays. The caller may hold and move it while it does, but never
    /// destroys it. With `useEffectMover` it travels with `moverTarget`. Null without a template, and with an error
    /// line without a dispatcher or for a template without particles.
    static engine::SceneObject* GetFromPool(const engine::Ref<engine::SceneObject>& effect,
                                            const engine::Vector3& position, const engine::Quaternion& rotation,
                                            bool useEffectMover = false, engine::SceneObject* moverTarget = nullptr,
                                            bool keepRotationOfTarget = false);
    /// Of all copies; null without a dispatcher.
    static engine::SceneObject* GetEffectsParent();

    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;

    BOOST_DESCRIBE_CLASS(EffectPoolDispatcher, (engine::Component), (), (), ())

private:
    /// Null for a template without particles.
    Pools::EffectPool* PoolOf(engine::SceneObject& effect);

    /// By template. A battle has some twenty.
    std::deque<std::pair<engine::Ref<engine::SceneObject>, std::optional<Pools::EffectPool>>> effectPoolsDict;
};

} // namespace game
