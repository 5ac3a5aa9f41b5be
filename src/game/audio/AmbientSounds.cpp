/*
 * Keeps all living ambiences in step with one switch and one volume, both shared within an App.
 * Each component enters `Instances` when created and leaves it when destroyed; the static calls
 * change the shared state first and then apply it to the whole list.
 */
#include "game/audio/AmbientSounds.h"

#include "engine/audio/AudioSource.h"
#include "engine/math/Scalars.h"

namespace game {

using namespace engine;

namespace {
// Below this volume the sources are stopped instead of playing on unheard.
constexpr float SILENT_AMBIENCE = 1e-6f;
}

void AmbientSounds::Play() {
    *isPlaing = true;
    UpdateSoundVolume();
}

void AmbientSounds::Stop() {
    *isPlaing = false;
    UpdateSoundVolume();
}

void AmbientSounds::SetVolume(float value) {
    *volume = Clamp01(value);
    UpdateSoundVolume();
}

void AmbientSounds::OnCreated() { Instances->emplace_back(this); }

// Not at creation: its sources may wake after it.
void AmbientSounds::OnStarted() {
    if (*isPlaing) Apply(true);
}

void AmbientSounds::OnDestroyed() { std::erase(*Instances, this); }

void AmbientSounds::UpdateSoundVolume() {
    for (const auto& ambience : *Instances) ambience->Apply(*isPlaing && *volume >= SILENT_AMBIENCE);
}

void AmbientSounds::Apply(bool isAudible) {
    for (const auto& source : audioSources) {
        if (!source) continue;
        source->volume = *volume;
        if (!isAudible) {
            // The volume is kept while stopped, so a later Play() resumes with it.
            source->Stop();
        } else if (!source->IsPlaying()) {
            // Only for a source that is not playing yet, or each change of the volume would start
            // the loop over.
            source->Play();
        }
    }
}

} // namespace game
