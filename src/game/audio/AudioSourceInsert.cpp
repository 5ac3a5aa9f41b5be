/*
 * Builds the slots of the sound pool and tells whether a slot is busy or was used lately. The two
 * short overloads of the factory both go through the long one, which finds or creates the object,
 * gives it a source and records both in the caller's list. The time that `Play` stores is what the
 * recency check reads.
 */
#include "game/audio/AudioSourceInsert.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/App.h"
#include "game/audio/AudioDispatcher.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

namespace {

constexpr float SLOT_SPREAD = 179; ///< degrees

float SpatialBlendOf(AudioSourceInsert::Channel channel) {
    using Channel = AudioSourceInsert::Channel;
    const bool isPlaced = channel == Channel::Crash || (channel == Channel::Master && !GameFacts::IsHangarScene());
    return isPlaced ? 1 : 0;
}

} // namespace

AudioSourceInsert& AudioSourceInsert::CreateAudioSource(int id, Channel channel, bool useParent, SceneObject* parent,
                                                        SceneObject* targetObject, List& list) {
    SceneObject& object =
        targetObject ? *targetObject : App::Current().Create(fmt::format("AudioSource_{} ({})", id, NameOf(channel)));
    // Without `useParent` the `parent` argument is ignored and the object stays where it is.
    if (useParent) object.SetParent(parent);
    auto& source = object.Add<AudioSource>();
    source.maxDistance = AudioDispatcher::MAX_DISTANCE;
    source.spread = SLOT_SPREAD;
    source.spatialBlend = SpatialBlendOf(channel);

    // Appending may move the whole vector, which ends references to earlier slots as well.
    AudioSourceInsert& insert = list.emplace_back();
    insert.source = &source;
    // Read after `SetParent`, so it is the new parent if one was set.
    insert.initialParent = object.Parent();
    insert.channel = channel;
    insert.spatialBlend = source.spatialBlend;
    return insert;
}

AudioSourceInsert& AudioSourceInsert::CreateAudioSource(int id, Channel channel, SceneObject* parent, List& list) {
    return CreateAudioSource(id, channel, true, parent, nullptr, list);
}

AudioSourceInsert& AudioSourceInsert::CreateAudioSource(int id, Channel channel, SceneObject& targetObject,
                                                        List& list) {
    AudioSourceInsert& insert = CreateAudioSource(id, channel, false, nullptr, &targetObject, list);
    // Set only here; the long overload leaves it false even when it is given a target object.
    insert.IsAttachedToSpecificSceneObject = true;
    return insert;
}

void AudioSourceInsert::Play() {
    source->Play();
    lastPlayed = Time::Now();
}

bool AudioSourceInsert::IsPlaying() const { return source && source->IsPlaying(); }

// A slot played at 100 s counts as recent until just before 135 s.
bool AudioSourceInsert::IsPlayedRecently() const { return Time::Now() < lastPlayed + RECENTLY_DURATION; }

} // namespace game
