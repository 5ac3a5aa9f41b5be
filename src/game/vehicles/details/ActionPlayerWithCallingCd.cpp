/*
 * Runs an action only when the subclass's pause has passed since the last run; a forced call skips
 * that check but starts the pause anew.
 */
#include "game/vehicles/details/ActionPlayerWithCallingCd.h"

#include "engine/render/ParticleSystem.h"
#include "game/audio/AudioDispatcher.h"

namespace game {

using namespace engine;

bool ActionPlayerWithCallingCdBase::CallAction() {
    // A refused call leaves lastPlayTime alone, so calling too often doesn't lengthen the wait.
    if (PauseBetweenTwoCalls() > Time::Now() - lastPlayTime) return false;
    CallActionForced();
    return true;
}

void ActionPlayerWithCallingCdBase::CallActionForced() {
    Action();
    lastPlayTime = Time::Now();
}

void AudioPlayerWithCallingCd::Action() { AudioDispatcher::PlayClipAtPosition(clip, soundRoot->Position()); }

EffectPlayerWithCallingCd::EffectPlayerWithCallingCd(ParticleSystem* effectForPlaying)
    : effectForPlaying(effectForPlaying) {}

void EffectPlayerWithCallingCd::Action() {
    if (effectForPlaying) effectForPlaying->Play();
}

} // namespace game
