#pragma once
#include "engine/content/Asset.h"
#include "engine/content/Template.h"
#include "engine/core/Layers.h"
#include "game/weapons/consumables/BattleItem.h"

namespace engine {
class AudioClip;
} // namespace engine

namespace game {

/// Lies on the ground and, once armed, explodes under the first vehicle in its trigger sphere, whoever's it is.
class Landmine : public BattleItem {
public:
    void OnNetworkInstantiate(const engine::MessageInfo& info) override;
    void OnTriggerEntered(engine::Collider& other) override { CheckForExplode(other); }
    void OnTriggerStaying(engine::Collider& other) override { CheckForExplode(other); }
    void OnDestroyed() override;

    engine::Template<engine::SceneObject> explosionEffect;
    float DamageRadiusForOneEffectScale = 1; ///< metres
    engine::Asset<engine::AudioClip> layingSound;
    engine::Asset<engine::AudioClip> explosionSound;
    engine::LayerMask terrainMask;

    BOOST_DESCRIBE_CLASS(Landmine, (BattleItem),
                         (explosionEffect, DamageRadiusForOneEffectScale, layingSound, explosionSound, terrainMask), (),
                         ())

private:
    void PutOnGround();
    void Arm() { activated = true; }
    void CheckForExplode(const engine::Collider& other);
    void PlayEffects() const;

    bool activated = false; ///< only ever on the owning client
    bool exploded = false;
};

} // namespace game
