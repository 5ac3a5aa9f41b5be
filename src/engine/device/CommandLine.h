#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace engine {

/// The arguments of a program. Each question takes its option away; `End` refuses what is left. A bad one throws
/// `Bad`, with one line that names option and value.
class CommandLine {
public:
    struct Bad : std::runtime_error {
        using runtime_error::runtime_error;
    };

    /// The whole of a `main`: answers "--help", and turns what `run` throws into a line and an exit status.
    static int Main(int count, char** arguments, const char* help, const std::function<int(CommandLine&)>& run);

    explicit CommandLine(std::vector<std::string> words) : words(std::move(words)) {}

    bool Flag(const std::string& option);
    std::optional<std::string> Text(const std::string& option);
    std::optional<std::int64_t> Number(const std::string& option, std::int64_t least, std::int64_t most);
    std::optional<std::string> Choice(const std::string& option, const std::vector<std::string>& choices);
    /// "HOST" or "HOST:PORT".
    std::optional<std::string> Address(const std::string& option);
    /// One that exists.
    std::string Folder(const std::string& option, const std::string& otherwise);
    /// The first word that is left, unless it is an option; "-5" is none.
    std::optional<std::string> Word();
    void End() const;

    static void CheckAddress(const std::string& what, const std::string& address);

private:
    std::vector<std::string> words;
};

} // namespace engine
