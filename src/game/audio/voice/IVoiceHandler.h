#pragma once

namespace game {

/// Decides whether something that happens often is worth a voice line this time.
class IVoiceHandler {
public:
    virtual ~IVoiceHandler() = default;

    virtual void HandleEvent() = 0;
    virtual void StartHandling() = 0;
    virtual void StopHandling() = 0;
};

} // namespace game
