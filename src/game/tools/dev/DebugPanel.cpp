#include "game/tools/dev/DebugPanel.h"

#include "engine/core/Log.h"

namespace game {

using namespace engine;

void DebugPanel::OnCreated() { ClaimInstance(); }

void DebugPanel::Log(const std::string& message) {
    if (*instance) {
        instance->listLog.push_back(message);
    } else {
        engine::Log::Error("Instance = NULL. Cant Log to DebugPanel!");
    }
}

} // namespace game
