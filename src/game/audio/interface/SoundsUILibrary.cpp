/*
 * Translates a kind of interface sound into one of the library's clips and plays it flat. The
 * static entry finds the library through the hangar's controller, so callers need no reference to
 * it.
 */
#include "game/audio/interface/SoundsUILibrary.h"

#include "game/audio/AudioDispatcher.h"
#include "game/hangar/HangarController.h"

namespace game {

using namespace engine;

SoundsUILibrary::Clip SoundsUILibrary::GetAudioClip(SoundUIType type) const {
    switch (type) {
        case SoundUIType::DefaultClick: return defaultClick;
        case SoundUIType::ToBattle: return toBattle;
        case SoundUIType::Back: return back;
        case SoundUIType::Select: return select;
        case SoundUIType::Enter: return enter;
        case SoundUIType::Next: return next;
        case SoundUIType::Buying: return buying;
        case SoundUIType::ModuleInstall: return moduleInstall;
        case SoundUIType::RobotInstall: return robotInstall;
        case SoundUIType::SetMap: return setMap;
    }
    // Reached only by a value outside the listed kinds, and gives an empty clip.
    return nullptr;
}

void SoundsUILibrary::Play(SoundUIType type) const { AudioDispatcher::PlayClip(GetAudioClip(type)); }

void SoundsUILibrary::PlayInHangar(SoundUIType type) {
    const HangarController* hangar = HangarController::Instance();
    // Needs both the controller and its library; if either is absent the call is silent.
    if (hangar && hangar->SoundsUILibrary()) hangar->SoundsUILibrary()->Play(type);
}

} // namespace game
