#pragma once
#include <vector>

#include "engine/core/Ref.h"
#include "engine/value/Enum.h"

namespace engine {
class AudioSource;
class SceneObject;
} // namespace engine

namespace game {

/// One slot of the sound pool. Its source dies with the object that it sits on or follows.
class AudioSourceInsert {
public:
    /// `Master` is flat in the hangar and placed elsewhere, `Crash` always placed, the other two always flat.
    ENUM_IN_CLASS(Channel, int, Master = 0, Voice = 1, Crash = 2, SpatialBlendOff = 3)
    using List = std::vector<AudioSourceInsert>;

    static constexpr double RECENTLY_DURATION = 35; ///< seconds

    // Each appends a slot to the list; the result holds until the list changes.
    /// On a new object when there is no `targetObject`.
    static AudioSourceInsert& CreateAudioSource(int id, Channel channel, bool useParent, engine::SceneObject* parent,
                                                engine::SceneObject* targetObject, List& list);
    /// A slot of the pool, on a new object below `parent`.
    static AudioSourceInsert& CreateAudioSource(int id, Channel channel, engine::SceneObject* parent, List& list);
    /// An attached slot, on the caller's object.
    static AudioSourceInsert& CreateAudioSource(int id, Channel channel, engine::SceneObject& targetObject, List& list);

    void Play();
    bool IsPlaying() const;
    bool IsPlayedRecently() const;

    engine::Ref<engine::AudioSource> source;
    engine::Ref<engine::SceneObject> initialParent;
    Channel channel = Channel::Master;
    float spatialBlend = 0;                       ///< that of its channel when it was made
    double lastPlayed = 0;                        ///< game time
    bool IsAttachedToSpecificSceneObject = false; ///< never handed out for other sounds, never trimmed
};

} // namespace game
