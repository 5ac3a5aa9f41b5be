#pragma once
#include "engine/content/Asset.h"
#include "game/weapons/consumables/BattleItem.h"

namespace engine {
class AudioClip;
} // namespace engine

namespace game {

/// What is seen and heard of a shield: it sits on its owner for the consumable's duration, or until he dies. The
/// protection itself is among the consumable's effects.
class ShieldBase : public BattleItem {
public:
    void OnNetworkInstantiate(const engine::MessageInfo& info) final;

    // Only the owning client hears them.
    engine::Asset<engine::AudioClip> shieldOnSound;
    engine::Asset<engine::AudioClip> shieldWorkSound;
    engine::Asset<engine::AudioClip> shieldOffSound;

    BOOST_DESCRIBE_CLASS(ShieldBase, (BattleItem), (shieldOnSound, shieldWorkSound, shieldOffSound), (), ())

protected:
    /// False, after an error line, when it can't be shown.
    virtual bool Appear() = 0;
    /// Its time is over.
    virtual void Disappearing();
    void OnOwnerKilled() override { Disappearing(); }
    void PlayOffSound() const;
};

} // namespace game
