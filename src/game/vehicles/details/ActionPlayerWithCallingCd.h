/*
 * Separates the timing of a repeated action from the action itself. Callers hold the interface,
 * the base class keeps the time of the last run, and each subclass supplies the action and its
 * pause, one for a sound and one for a particle system.
 */
#pragma once
#include "engine/content/Asset.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace engine {
class AudioClip;
class ParticleSystem;
} // namespace engine

namespace game {

/// An action with a cooldown.
class IActionWithCallingCd {
public:
    virtual ~IActionWithCallingCd() = default;
    /// False when it is too soon.
    virtual bool CallAction() = 0;
    // Runs at once and restarts the cooldown, so a CallAction right after it is refused.
    virtual void CallActionForced() = 0;
};

/// The first cooldown runs from its creation.
class ActionPlayerWithCallingCdBase : public IActionWithCallingCd {
public:
    bool CallAction() override;
    void CallActionForced() override;

protected:
    virtual void Action() = 0;
    virtual float PauseBetweenTwoCalls() const = 0; ///< seconds

private:
    // A double, since a float clock would get too coarse for short pauses as the time grows.
    double lastPlayTime = engine::Time::Now();
};

class AudioPlayerWithCallingCd : public ActionPlayerWithCallingCdBase {
public:
    static constexpr float MIN_PAUSE_BETWEEN_TWO_PLAY_CALLS = 0.2f;

    AudioPlayerWithCallingCd(engine::Asset<engine::AudioClip> clip, engine::Ref<engine::SceneObject> soundRoot)
        : clip(std::move(clip)), soundRoot(soundRoot) {}

private:
    void Action() override;
    float PauseBetweenTwoCalls() const override { return MIN_PAUSE_BETWEEN_TWO_PLAY_CALLS; }

    engine::Asset<engine::AudioClip> clip;
    // Asked for its position at each play, so the sound comes from where the object is by then.
    engine::Ref<engine::SceneObject> soundRoot;
};

class EffectPlayerWithCallingCd : public ActionPlayerWithCallingCdBase {
public:
    static constexpr float MIN_PAUSE_BETWEEN_TWO_PLAY_CALLS = 0.2f;

    /// With none it only keeps the time.
    explicit EffectPlayerWithCallingCd(engine::ParticleSystem* effectForPlaying);

private:
    void Action() override;
    float PauseBetweenTwoCalls() const override { return MIN_PAUSE_BETWEEN_TWO_PLAY_CALLS; }

    engine::Ref<engine::ParticleSystem> effectForPlaying;
};

} // namespace game
