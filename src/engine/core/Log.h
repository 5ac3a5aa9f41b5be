#pragma once
#include <fmt/format.h>

#include <cstdio>
#include <string>

namespace engine {

enum class LogLevel { Info, Warning, Error };

/// Writes to the log of the current App; where there is none, as in a server's threads, to the terminal.
struct Log {
    template <class... Args>
    static void Info(fmt::format_string<Args...> format, Args&&... args) {
        Write(LogLevel::Info, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> format, Args&&... args) {
        Write(LogLevel::Warning, fmt::format(format, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> format, Args&&... args) {
        Write(LogLevel::Error, fmt::format(format, std::forward<Args>(args)...));
    }
    static void Write(LogLevel level, const std::string& text);
};

/// A line of a server's log: with the time, and at once. Where it can't be written, as on a full disk, it is lost.
void PrintTimed(std::FILE* to, std::string_view line);

/// Logs the exception being handled, at a border where the engine called game code. A type's name is made readable.
void LogCaught(const char* where);

} // namespace engine
