#include "game/core/DT.h"

#include "game/tools/dev/DebugPanel.h"

namespace game {

using namespace engine;

bool DT::Passes(int channel) {
    const auto& enabled = *debugsEnabled;
    return !enabled[0] || (channel >= 0 && channel < std::ssize(enabled) && enabled[static_cast<std::size_t>(channel)]);
}

void DT::Write(engine::LogLevel level, const std::string& message) {
    if (*useDebugPanelForLogging) {
        DebugPanel::Log(message);
    } else {
        engine::Log::Write(level, message);
    }
}

} // namespace game
