#pragma once
#include <array>

#include "engine/core/Log.h"
#include "engine/core/PerApp.h"
#include "engine/text/FormatText.h"

namespace engine {
class SceneObject;
} // namespace engine

namespace game {

/// The older logger: messages with numbered placeholders, and the gate of the numbered channels. New code takes
/// `engine::Log`.
class DT {
public:
    /// Index 0 switches the gate on; then only the channels that are set write.
    static inline engine::PerApp<std::array<bool, 7>> debugsEnabled{{{true, false, false, true, false, false, false}}};
    /// Every message goes to the on-screen debug panel instead.
    static inline engine::PerApp<bool> useDebugPanelForLogging{false};

    /// A format text, or `{object, "text"}`: then the line ends with the path of the object that it is about.
    struct Text {
        Text(const std::convertible_to<std::string_view> auto& format) : format(format) {}
        Text(const engine::SceneObject& context, std::string_view format) : format(format), context(&context) {}

        std::string_view format; ///< without arguments it stays as it is, braces included
        const engine::SceneObject* context = nullptr;
    };

    template <class... Args>
    static void Log(Text text, const Args&... arguments) {
        Write(engine::LogLevel::Info, text, {engine::FormatArgument(arguments)...});
    }
    template <class... Args>
    static void LogWarning(Text text, const Args&... arguments) {
        Write(engine::LogLevel::Warning, text, {engine::FormatArgument(arguments)...});
    }
    template <class... Args>
    static void LogError(Text text, const Args&... arguments) {
        Write(engine::LogLevel::Error, text, {engine::FormatArgument(arguments)...});
    }

    template <class... Args>
    static void CheckLog(int channel, Text text, const Args&... arguments) {
        if (Passes(channel)) Log(text, arguments...);
    }
    template <class... Args>
    static void CheckLogWarning(int channel, Text text, const Args&... arguments) {
        if (Passes(channel)) LogWarning(text, arguments...);
    }
    template <class... Args>
    static void CheckLogError(int channel, Text text, const Args&... arguments) {
        if (Passes(channel)) LogError(text, arguments...);
    }

private:
    static bool Passes(int channel);
    static void Write(engine::LogLevel level, Text text, std::initializer_list<engine::FormatArgument> arguments);
};

/// One numbered channel of the log.
template <int NUMBER>
struct DTChannel {
    static constexpr int ID = NUMBER;

    template <class... Args>
    static void Log(DT::Text text, const Args&... arguments) {
        DT::CheckLog(ID, text, arguments...);
    }
    template <class... Args>
    static void LogWarning(DT::Text text, const Args&... arguments) {
        DT::CheckLogWarning(ID, text, arguments...);
    }
    template <class... Args>
    static void LogError(DT::Text text, const Args&... arguments) {
        DT::CheckLogError(ID, text, arguments...);
    }
};

using DT1 = DTChannel<1>;
using DT2 = DTChannel<2>;
struct DT3 : DTChannel<3> {
    template <class... Args>
    static void LogColored(std::string_view text, std::string_view color, const Args&... arguments) {
        Log(fmt::format("<color={}>{}</color>", color, text), arguments...);
    }
};
using DT4 = DTChannel<4>;
using DT5 = DTChannel<5>;
using DT6 = DTChannel<6>;

} // namespace game
