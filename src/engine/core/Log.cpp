#include "engine/core/Log.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>

#include "engine/core/App.h"

namespace engine {

void Log::Write(LogLevel level, const std::string& text) {
    if (App* app = App::CurrentOrNone()) {
        app->log.Write(level, text);
    } else {
        std::fprintf(stderr, "%s\n", text.c_str());
    }
}

void LogSinks::Write(LogLevel level, const std::string& text) {
    if (keepsLines) lines.push_back({level, text});
    if (isWriting) return; // a sink that logs is not told of its own lines
    isWriting = true;
    for (std::size_t i = 0, count = sinks.size(); i < count; ++i) sinks[i](level, text);
    isWriting = false;
}

bool LogSinks::Has(std::string_view text) const { return Count(text) > 0; }

int LogSinks::Count(std::string_view text) const {
    return static_cast<int>(std::count_if(lines.begin(), lines.end(),
                                          [&](const Line& line) { return line.text.find(text) != std::string::npos; }));
}

namespace {
std::string Readable(const char* typeName) {
    int status = 0;
    char* name = abi::__cxa_demangle(typeName, nullptr, nullptr, &status);
    std::string readable = status == 0 ? name : typeName;
    std::free(name);
    return readable;
}
} // namespace

void LogCaught(const char* where) {
    try {
        throw;
    } catch (const std::exception& exception) {
        Log::Error("Exception in {}: {}", Readable(where), exception.what());
    } catch (...) {
        Log::Error("Exception in {}: no text", Readable(where));
    }
}

EmptyReference::EmptyReference(const std::type_info& type)
    : std::logic_error("empty reference to " + Readable(type.name())) {}

} // namespace engine
