/*
 * Runs a pool of audio sources behind static calls. A call to play finds an idle slot of its
 * channel or adds one, loads it with clip, gain and place, and starts it. All slots share one
 * list, together with the sources made for other objects, so that volume changes, Stop and
 * IsPlaying reach them all. A routine trims the list back when it has grown. Without an instance
 * the static calls that play or stop do nothing.
 */
#include "game/audio/AudioDispatcher.h"

#include "engine/audio/AudioSource.h"
#include "engine/math/Scalars.h"
#include "engine/render/Camera.h"
#include "game/audio/SoundVolumeEvents.h"
#include "game/hangar/settings/Settings.h"

namespace game {

using namespace engine;

namespace {

/// Puts a slot of the pool below `parent`, or back where it was made, and loads it.
void LoadSlot(AudioSourceInsert& insert, const Asset<AudioClip>& clip, float gain, const Vector3& position,
              SceneObject* parent) {
    SceneObject& object = insert.source->Object();
    // A slot that last followed some object goes back to its first parent here, so it no longer
    // depends on that object.
    SceneObject* newParent = parent ? parent : insert.initialParent.Get();
    if (object.Parent() != newParent) object.SetParent(newParent);
    // Set after the parent, so that this position holds whatever the change of parent did to the
    // place.
    object.SetPosition(position);
    insert.source->clip = clip;
    insert.source->volume = gain;
}

// A slot keeps its clip after the sound has ended, so the clip alone does not tell that it plays.
bool SlotPlays(const AudioSourceInsert& insert, const Asset<AudioClip>& clip) {
    return insert.IsPlaying() && insert.source->clip == clip;
}

} // namespace

void AudioDispatcher::OnCreated() {
    ClaimInstance();
    SubscribeToSoundVolume(On<&AudioDispatcher::SetAudioSourcesVolume>(this));
    Dispatcher::Subscribe(EventId::BeforeReconnecting, On<&AudioDispatcher::Init>(this));
    Init();
}

void AudioDispatcher::OnStarted() { Start(SourcesCleaning()); }

void AudioDispatcher::OnDestroyed() { ReleaseInstance(); }

// Runs at creation and again before each reconnect. Idle slots are replaced by new ones and busy
// ones stay, so with 2 sounds still playing the list has 7 entries afterwards; Trim takes the
// surplus later.
void AudioDispatcher::Init() {
    // What is attached or still sounds stays in the list, where the volume and `Stop` reach it.
    std::erase_if(audioSourceInserts, [](const AudioSourceInsert& insert) {
        // The source is gone when its object was destroyed, for instance along with the parent it
        // followed. This has to be tested before the source is used below.
        if (!insert.source) return true;
        if (insert.IsAttachedToSpecificSceneObject || insert.IsPlaying()) return false;
        Destroy(insert.source->Object());
        return true;
    });
    for (std::size_t i = 0; i < AUDIO_SOURCE_AMOUNT; ++i) {
        AudioSourceInsert::CreateAudioSource(lastInsertId++, Channel::Master, &Object(), audioSourceInserts);
    }
    SetAudioSourcesVolume();
}

// Takes the first match in order of creation. Init makes slots for Master only, so the first sound
// on another channel adds a slot. Use the reference at once, before anything adds to the list or
// erases from it.
AudioSourceInsert& AudioDispatcher::FindFreeInsert(Channel channel) {
    for (AudioSourceInsert& insert : audioSourceInserts) {
        if (insert.channel != channel || insert.IsAttachedToSpecificSceneObject || !insert.source) continue;
        if (insert.source->IsEnabled() && !insert.source->IsPlaying()) return insert;
    }
    return AudioSourceInsert::CreateAudioSource(lastInsertId++, channel, &Object(), audioSourceInserts);
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, float volume, Channel channel, const Vector3& position,
                                         SceneObject* parent, bool needLoop) {
    AudioDispatcher* pool = Instance();
    const Camera* listener = pool ? Camera::Main() : nullptr;
    // Measured once, at the start: a sound that follows its parent out of range is not stopped
    // here. Exactly 65 metres still plays.
    if (!listener || glm::distance(listener->Object().Position(), position) > MAX_DISTANCE) return;
    AudioSourceInsert& insert = pool->FindFreeInsert(channel);
    LoadSlot(insert, clip, volume, position, parent);
    insert.source->loop = needLoop;
    // Loop and blend are set anew each time because the slot may come from another call; PlayClip
    // leaves the blend at 0, which would make this sound flat.
    insert.source->spatialBlend = insert.spatialBlend;
    insert.Play();
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, SceneObject& parent) {
    // The overloads pass the work on until one reaches the version with a final gain. The player's
    // volume is multiplied in once on the way, so an overload that calls another one must not do
    // it again.
    PlayClipAtPosition(clip, Channel::Master, parent.Position(), &parent);
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, float volume, SceneObject& parent, bool needLoop) {
    PlayClipAtPosition(clip, Settings::SoundVolume() * volume, Channel::Master, parent.Position(), &parent, needLoop);
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, float volume, Channel channel, SceneObject& parent) {
    PlayClipAtPosition(clip, Settings::SoundVolume() * volume, channel, parent.Position(), &parent, false);
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, const Vector3& position, SceneObject* parent) {
    PlayClipAtPosition(clip, Channel::Master, position, parent);
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, const Vector3& position, float volume, SceneObject* parent) {
    PlayClipAtPosition(clip, Settings::SoundVolume() * volume, Channel::Master, position, parent, false);
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, const Vector3& position, SoundGroup group,
                                         SceneObject* parent) {
    // Without a dispatcher or a library the factor is 1. With a sound volume of 0.5 and a group
    // factor of 0.8 the gain becomes 0.4, as the overload called below multiplies the two.
    const SpecialSoundCoeffsLibrary* library = HasInstance() ? Instance()->specialSoundCoeffsLibrary.Get() : nullptr;
    PlayClipAtPosition(clip, position, library ? library->GetVolumeForType(group) : 1, parent);
}

void AudioDispatcher::PlayClipAtPosition(const Clip& clip, Channel channel, const Vector3& position,
                                         SceneObject* parent) {
    PlayClipAtPosition(clip, Settings::SoundVolume(), channel, position, parent, false);
}

// Needs no camera and knows no distance: with a blend of 0 the place does not matter, so the slot
// just goes to the dispatcher's own position.
void AudioDispatcher::PlayClip(const Clip& clip) {
    AudioDispatcher* pool = Instance();
    if (!pool) return;
    AudioSourceInsert& insert = pool->FindFreeInsert(Channel::Master);
    LoadSlot(insert, clip, Settings::SoundVolume(), pool->Object().Position(), nullptr);
    insert.source->loop = false;
    insert.source->spatialBlend = 0;
    insert.Play();
}

void AudioDispatcher::Stop(const Clip& clip) {
    if (!HasInstance()) return;
    // Stops every slot that plays the clip, whoever started it. The slots stay in the list, ready
    // for the next sound.
    for (const AudioSourceInsert& insert : Instance()->audioSourceInserts) {
        if (SlotPlays(insert, clip)) insert.source->Stop();
    }
}

bool AudioDispatcher::IsPlaying(const Clip& clip) {
    return HasInstance() && std::ranges::any_of(Instance()->audioSourceInserts, [&](const AudioSourceInsert& insert) {
               return SlotPlays(insert, clip);
           });
}

AudioSource* AudioDispatcher::CreateAudioSource(SceneObject& targetObject, Channel channel) {
    AudioDispatcher* pool = Instance();
    if (!pool) return nullptr;
    const int id = pool->lastInsertId++;
    // Entering the shared list is what lets the source follow later changes of the volume.
    return AudioSourceInsert::CreateAudioSource(id, channel, targetObject, pool->audioSourceInserts).source.Get();
}

float AudioDispatcher::CompressSoundVolume(float uncompressedVolume, float compression) {
    return Clamp01(uncompressedVolume / compression);
}

float AudioDispatcher::UncompressSoundVolume(float compressedVolume, float compression) {
    return Clamp01(compressedVolume * compression);
}

// Slots of the pool get their gain anew in LoadSlot at each sound; for sources on other objects
// this is the place where the setting reaches them.
void AudioDispatcher::SetAudioSourcesVolume() {
    for (const AudioSourceInsert& insert : audioSourceInserts) {
        if (insert.source) insert.source->volume = Settings::SoundVolume();
    }
}

// Trims once at the start, then after each interval.
Routine AudioDispatcher::SourcesCleaning() {
    while (true) {
        Trim();
        co_yield Seconds(SOURCES_CLEANING_INTERVAL);
    }
}

void AudioDispatcher::Trim() {
    // Goes from the newest entry to the oldest, so erasing one does not shift those still to be
    // visited, and the oldest slots tend to survive. The size is tested at each step: of 8 entries
    // with the last 3 idle, those 3 go and the loop ends at 5.
    for (auto i = std::ssize(audioSourceInserts); i-- > 0 && audioSourceInserts.size() > AUDIO_SOURCE_AMOUNT;) {
        const auto insert = audioSourceInserts.begin() + i;
        if (insert->source) {
            if (insert->IsAttachedToSpecificSceneObject || insert->IsPlaying() || insert->IsPlayedRecently()) continue;
            Destroy(insert->source->Object());
        }
        // An entry whose source is already gone has no object left to destroy and is just dropped.
        audioSourceInserts.erase(insert);
    }
}

} // namespace game
