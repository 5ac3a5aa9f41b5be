/*
 * Keeps its whole state in one time stamp: an event before availableFrom is dropped, zero opens
 * the gate at once, and infinity shuts it until StartHandling.
 */
#include "game/audio/voice/DamageTakenVoiceHandler.h"

#include <limits>

#include "engine/core/Time.h"
#include "game/core/events/Dispatcher.h"

namespace game {

using namespace engine;

void DamageTakenVoiceHandler::HandleEvent() {
    if (Time::RealNow() < availableFrom) return;
    availableFrom = Time::RealNow() + COOLDOWN_MS_DELAY / 1000.0;
    Dispatcher::Send(EventId::TankTakeDamageNeedVoice, EventInfo_SimpleEvent());
}

void DamageTakenVoiceHandler::StartHandling() { availableFrom = 0; }

void DamageTakenVoiceHandler::StopHandling() { availableFrom = std::numeric_limits<double>::infinity(); }

} // namespace game
