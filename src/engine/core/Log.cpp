/*
 * Passes a line to the current App's sinks or, when there is no App, prints it to stderr if its
 * level is high enough. Sinks are told at once, while kept lines stay in memory for Has and Count
 * to search.
 */
#include "engine/core/Log.h"

#include <fmt/chrono.h>

#include <atomic>
#include <ctime>

#include "engine/core/App.h"
#include "engine/core/LogWithoutApp.h"
#include "engine/core/TypeName.h"

namespace engine {

namespace {
std::atomic<LogLevel> leastWithoutApp = LogLevel::Info;
}

void PrintWithoutApp(LogLevel least) { leastWithoutApp = least; }

void Log::Write(LogLevel level, const std::string& text) {
    if (App* app = App::CurrentOrNone()) {
        app->log.Write(level, text);
    } else if (level >= leastWithoutApp) {
        PrintTimed(stderr, text);
    }
}

void PrintTimed(std::FILE* to, std::string_view line) {
    const std::string text = fmt::format("{:%F %T} {}\n", fmt::localtime(std::time(nullptr)), line);
    std::fwrite(text.data(), 1, text.size(), to);
    // Flushed line by line, so what was printed is not left in the buffer if the program dies.
    std::fflush(to);
}

void LogSinks::Write(LogLevel level, const std::string& text) {
    if (keepsLines) lines.push_back({level, text});
    if (isWriting) return; // a sink that logs is not told of its own lines
    isWriting = true;
    // The count is taken beforehand, so a sink added meanwhile first hears the next line.
    for (std::size_t i = 0, count = sinks.size(); i < count; ++i) sinks[i](level, text);
    isWriting = false;
}

bool LogSinks::Has(std::string_view text) const { return Count(text) > 0; }

int LogSinks::Count(std::string_view text) const {
    return static_cast<int>(std::count_if(lines.begin(), lines.end(),
                                          [&](const Line& line) { return line.text.find(text) != std::string::npos; }));
}

void LogCaught(const char* where) {
    try {
        // Throws the exception in flight again to learn its type. This must be called from within
        // a catch block; without a current exception `throw` ends the program.
        throw;
    } catch (const std::exception& exception) {
        Log::Error("Exception in {}: {}", ReadableTypeName(where), exception.what());
    } catch (...) {
        Log::Error("Exception in {}: no text", ReadableTypeName(where));
    }
}

EmptyReference::EmptyReference(const std::type_info& type)
    : std::logic_error("empty reference to " + ReadableTypeName(type)) {}

} // namespace engine
