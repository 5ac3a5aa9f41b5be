#pragma once
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"

namespace game {

enum class EventId : int;
class EventInfo;

/// Turns what happens on the bus into voice lines. Anyone asks for a line by `EventId::VoiceRequired`.
class VoiceDispatcher : public engine::Component {
public:
    static bool IsInitialized() { return *isInitialized; }

    void OnCreated() override;
    void OnDestroyed() override { *isInitialized = false; }

    BOOST_DESCRIBE_CLASS(VoiceDispatcher, (engine::Component), (), (), ())

private:
    void OnEvent(EventId id, const EventInfo* info);

    static inline engine::PerApp<bool> isInitialized{false};
};

} // namespace game
