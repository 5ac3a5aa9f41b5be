/*
 * Gates numbered debug channels and turns a format text plus arguments into one line for the log
 * or the debug panel.
 */
#include "game/core/DT.h"

#include "game/core/MiscTools.h"
#include "game/tools/dev/DebugPanel.h"

namespace game {

using namespace engine;

bool DT::Passes(int channel) {
    // With index 0 off, every channel passes; by default only 0 and 3 do.
    const auto& enabled = *debugsEnabled;
    return !enabled[0] || (channel >= 0 && channel < std::ssize(enabled) && enabled[static_cast<std::size_t>(channel)]);
}

void DT::Write(LogLevel level, Text text, std::initializer_list<FormatArgument> arguments) {
    std::string message(text.format);
    if (arguments.size() > 0) {
        if (FormattedText filled = TryFormatText(Culture::Invariant(), text.format, arguments)) {
            message = std::move(filled.text);
        } else {
            // The raw format text is still written below, so a bad placeholder loses no message.
            engine::Log::Error("DT: {} in \"{}\"", filled.error, text.format);
        }
    }
    if (*useDebugPanelForLogging) {
        DebugPanel::Log(message);
        return;
    }
    if (text.context) message += " [" + MiscTools::GetFullTransformName(text.context) + "]";
    engine::Log::Write(level, message);
}

} // namespace game
