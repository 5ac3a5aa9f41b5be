#pragma once
#include "game/audio/voice/IVoiceHandler.h"

namespace game {

/// Asks for the line on damage taken, at most once in ten seconds of real time.
class DamageTakenVoiceHandler : public IVoiceHandler {
public:
    static constexpr int COOLDOWN_MS_DELAY = 10'000;

    void HandleEvent() override;
    /// Ends a cooldown.
    void StartHandling() override;
    /// Silent until `StartHandling`.
    void StopHandling() override;

private:
    double availableFrom = 0; ///< real time
};

} // namespace game
