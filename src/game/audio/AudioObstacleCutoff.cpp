/*
 * Each frame casts a line from the object to the main camera and moves the low-pass cutoff to one
 * of two frequencies, depending on whether the line hits.
 */
#include "game/audio/AudioObstacleCutoff.h"

#include "engine/audio/AudioSource.h"
#include "engine/audio/LowPass.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/math/Scalars.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace game {

using namespace engine;

void AudioObstacleCutoff::OnCreated() {
    source = Object().Get<AudioSource>();
    filter = &Object().GetOrAdd<LowPass>();
    layerMask = Layers::Mask({"Default", "Terrain"});
}

void AudioObstacleCutoff::OnFrame() {
    const Camera* listener = source && source->IsPlaying() ? Camera::Main() : nullptr;
    // With a silent source or no camera the filter keeps its last cutoff and no cast is made.
    if (!listener) return;
    const bool isObstructed =
        Physics::LineCast(Object().Position(), listener->Object().Position(), layerMask).has_value();
    const float target = isObstructed ? minFrequency : INITIAL_FREQUENCY;
    const bool glides = source->clip && source->clip->Length() >= INSTANT_CUTOFF_CLIP_LENGTH;
    // At the default speed a step covers 1.5 * 21990 = 32985 Hz a second, so the 17804 Hz between
    // the two targets take about 0.54 s.
    filter->cutoff = glides ? MoveTowards(filter->cutoff, target, speed * INITIAL_FREQUENCY * Time::Delta()) : target;
}

} // namespace game
