#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Handler.h"
#include "engine/core/Log.h"

namespace engine {

/// Where the lines of one App's log go: the program's output and files, a test's memory.
class LogSinks {
public:
    struct Line {
        LogLevel level;
        std::string text;
    };
    using Sink = std::function<void(LogLevel level, std::string_view text)>;

    /// Sinks added while a line is written are reached from the next line on.
    void Add(Sink sink) { sinks.push_back(std::move(sink)); }
    void Write(LogLevel level, const std::string& text);

    /// Keeps the lines in memory, for tests.
    bool keepsLines = false;
    std::vector<Line> lines;
    /// Whether some kept line contains `text`.
    bool Has(std::string_view text) const;
    int Count(std::string_view text) const;

private:
    std::vector<Sink> sinks;
    bool isWriting = false;
};

} // namespace engine
