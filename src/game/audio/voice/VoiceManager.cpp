/*
 * Finds the clip for a key in the profile's language and speaks it, unless the vehicle is
 * crashing, the key was heard too recently, the clip's own limits refuse, or a line of equal or
 * higher priority is playing.
 */
#include "game/audio/voice/VoiceManager.h"

#include "engine/core/Time.h"
#include "game/battle/flow/BattleController.h"
#include "game/data/profile/ProfileInfo.h"
#include "game/hangar/HangarController.h"
#include "game/vehicles/VehicleController.h"

namespace game {

using namespace engine;

void VoiceManager::OnCreated() {
    ClaimInstance();
    CacheClipsDictionary();
}

void VoiceManager::CacheClipsDictionary() {
    for (const VoiceLocale& locale : locales) {
        // The clip is copied, so its tries and last play time live in the map. A later duplicate
        // replaces an earlier one.
        for (const VoiceClip& clip : locale.clips) clips[{locale.language, clip.eventKey}] = clip;
    }
}

double VoiceManager::IsBattle() { return HangarController::IsReady() ? INTERVAL_HANGAR : INTERVAL_BATTLE; }

void VoiceManager::Play(VoiceEventKey eventKey, float volume) {
    if (HasInstance()) Instance()->Say(eventKey, volume);
}

void VoiceManager::Say(VoiceEventKey eventKey, float volume) {
    const VehicleController* vehicle = BattleController::MyVehicle();
    if (vehicle && vehicle->IsCrashing() && eventKey != VoiceEventKey::Crashing) return;
    if (eventKey == previousClipEventKey && Time::Now() - previousClipTime < IsBattle()) return;

    const auto found =
        clips.find({static_cast<Localizer::LocalizationLanguage>(*ProfileInfo::languageIndex), eventKey});
    if (found == clips.end()) return;
    VoiceClip& clip = found->second;
    // This counts as a try even if the priority check below then refuses the line.
    if (!clip.CheckPlaybackAvailability()) return;
    if (previousClip && previousClip->IsPlaying()) {
        if (previousClip->priority >= clip.priority) return;
        previousClip->Stop();
    }
    if (!clip.Play(volume)) return;
    // The pointer stays good because std::map doesn't move its elements.
    previousClip = &clip;
    previousClipTime = Time::Now();
    previousClipEventKey = eventKey;
}

} // namespace game
