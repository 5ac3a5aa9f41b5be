#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/content/Asset.h"
#include "game/core/scene/SingletonComponent.h"

namespace game {

class ConsumableInfo;

/// The sounds of the consumables that the player applies in battle.
class ConsumableAudioContainer : public SingletonComponent<ConsumableAudioContainer> {
public:
    engine::Asset<engine::AudioClip> AudioBoost;
    engine::Asset<engine::AudioClip> AudioArmor;

    /// Plays one sound at the player's vehicle for each effect that has one.
    void GetAudio(const ConsumableInfo& info) const;

    BOOST_DESCRIBE_CLASS(ConsumableAudioContainer, (engine::Component), (AudioBoost, AudioArmor), (), ())
};

} // namespace game
