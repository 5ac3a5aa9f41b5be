#pragma once
#include "game/core/events/Dispatcher.h"

namespace game {

/// After each of these the player's sound volume may be another one.
inline constexpr EventId SOUND_VOLUME_EVENTS[] = {EventId::SettingsSubmited, EventId::BattleSettingsSubmited,
                                                  EventId::SoundVolumeChanged};

/// The subscriptions end with the handler's object.
inline void SubscribeToSoundVolume(const Dispatcher::EventSubscribeHandler& handler) {
    for (const EventId id : SOUND_VOLUME_EVENTS) Dispatcher::Subscribe(id, handler);
}

} // namespace game
