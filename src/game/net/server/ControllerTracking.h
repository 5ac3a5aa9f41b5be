#pragma once
#include <map>

#include "engine/core/Event.h"
#include "engine/input/InputMapping.h"
#include "engine/value/Value.h"

namespace game {

/// How long each kind of controller was in use during a battle. Its owner stops it before both go.
class ControllerTracking {
public:
    void Start();
    void Stop();
    /// The share of the time for each kind that was used.
    const engine::Value::Table& Stats() const { return stats; }

private:
    void OnControllerActive(engine::ControllerKind kind);

    std::map<engine::ControllerKind, double> activeTime; ///< seconds
    engine::ControllerKind active = engine::ControllerKind::Keyboard;
    double activeSince = 0; ///< real time
    double startTime = 0;   ///< real time
    bool isRunning = false;
    engine::Value::Table stats;
};

} // namespace game
