/*
 * Limits how often a line is spoken and plays a random variant of it. Callers ask
 * CheckPlaybackAvailability first, because Play doesn't check again. Only a successful Play starts
 * a new interval.
 */
#include "game/audio/voice/VoiceClip.h"

#include "engine/core/Time.h"
#include "game/audio/AudioDispatcher.h"
#include "game/battle/camera/BattleCamera.h"
#include "game/core/collections/CollectionExtensions.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

bool VoiceClip::CheckPlaybackAvailability() {
    if (Time::Now() < lastPlayedTime + intervalLimitSeconds) return false;
    const bool isFirst = tries == 0;
    // With a triesLimit of 3, the first request passes, the second is refused, and the third
    // passes and resets the count. A limit of 0 or 1 lets each one through.
    const bool isLast = ++tries >= triesLimit;
    if (isLast) tries = 0;
    return isFirst || isLast;
}

bool VoiceClip::Play(float volume) {
    currentSound = CollectionExtensions::GetRandomItemOrDefault(variantSounds);
    if (!currentSound) return false;
    if (GameFacts::IsHangarScene()) {
        AudioDispatcher::PlayClip(currentSound);
    } else {
        if (!BattleCamera::HasInstance()) return false;
        AudioDispatcher::PlayClipAtPosition(currentSound, volume * DEFAULT_VOICE_VOLUME_RATIO,
                                            AudioDispatcher::Channel::Voice, BattleCamera::Instance()->Object());
    }
    lastPlayedTime = Time::Now();
    return true;
}

bool VoiceClip::IsPlaying() const { return AudioDispatcher::IsPlaying(currentSound); }

void VoiceClip::Stop() const { AudioDispatcher::Stop(currentSound); }

} // namespace game
