/*
 * Answers questions about a program's arguments by taking the matching words out of one shared
 * list. Options should be asked for before plain words, since Word stops at an option in front,
 * and End comes last to refuse what nobody took. Values that do not fit throw Bad, which Main
 * turns into a line on stderr and exit status 2.
 */
#include "engine/device/CommandLine.h"

#include <charconv>
#include <cstdio>
#include <filesystem>

namespace engine {

namespace {

std::optional<std::int64_t> NumberBetween(const std::string& text, std::int64_t least, std::int64_t most) {
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The end must be reached, so "12x" fails, as do an empty text and a number too large for 64
    // bits.
    const bool isGood = error == std::errc() && end == text.data() + text.size() && number >= least && number <= most;
    return isGood ? std::optional(number) : std::nullopt;
}

} // namespace

int CommandLine::Main(int count, char** arguments, const char* help, const std::function<int(CommandLine&)>& run) {
    const std::string program = std::filesystem::path(arguments[0]).filename();
    CommandLine line({arguments + 1, arguments + count});
    // Answered before anything else is checked. The status is 0, or 1 when the text could not be
    // written.
    if (line.Flag("--help")) return std::fputs(help, stdout) < 0;
    try {
        return run(line);
    } catch (const Bad& bad) {
        std::fprintf(stderr, "%s: %s; see --help\n", program.c_str(), bad.what());
        return 2;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", program.c_str(), error.what());
        return 1;
    }
}

// Removes every copy, so a repeated flag is accepted, while a repeated option with a value is left
// for End.
bool CommandLine::Flag(const std::string& option) { return std::erase(words, option) > 0; }

std::optional<std::string> CommandLine::Text(const std::string& option) {
    const auto found = std::ranges::find(words, option);
    if (found == words.end()) return std::nullopt;
    // Only a double dash is refused, so "-5" can be a value.
    if (found + 1 == words.end() || found[1].empty() || found[1].starts_with("--"))
        throw Bad(option + " needs a value");
    // Copied before the erase, which shifts the later words into its place.
    std::string value = found[1];
    words.erase(found, found + 2);
    return value;
}

std::optional<std::int64_t> CommandLine::Number(const std::string& option, std::int64_t least, std::int64_t most) {
    const auto text = Text(option);
    if (!text) return std::nullopt;
    if (const auto number = NumberBetween(*text, least, most)) return number;
    throw Bad(fmt::format("{} {}: not a whole number from {} to {}", option, *text, least, most));
}

std::optional<std::string> CommandLine::Choice(const std::string& option, const std::vector<std::string>& choices) {
    auto text = Text(option);
    if (!text || std::ranges::count(choices, *text) > 0) return text;
    throw Bad(fmt::format("{} {}: not one of {}", option, *text, fmt::join(choices, ", ")));
}

std::optional<std::string> CommandLine::Address(const std::string& option) {
    auto address = Text(option);
    if (address) CheckAddress(option, *address);
    return address;
}

void CommandLine::CheckAddress(const std::string& what, const std::string& address) {
    const std::size_t colon = address.find(':');
    // Without a colon any text passes. With one, the first splits it: "host:80" passes, "host:"
    // and ":80" do not.
    if (colon == address.npos || (colon > 0 && NumberBetween(address.substr(colon + 1), 0, 65535))) return;
    throw Bad(fmt::format("{} {}: not HOST or HOST:PORT with a port up to 65535", what, address));
}

std::string CommandLine::Folder(const std::string& option, const std::string& otherwise) {
    std::string folder = Text(option).value_or(otherwise);
    std::error_code ignored;
    // The fallback is checked too. The error code makes a failed lookup count as no folder instead
    // of throwing a different exception.
    if (!std::filesystem::is_directory(folder, ignored))
        throw Bad(fmt::format("{} {}: no such folder", option, folder));
    return folder;
}

std::optional<std::string> CommandLine::Word() {
    if (words.empty()) return std::nullopt;
    // A digit or point right after the first character marks a number: "-5" and "-.5" are words,
    // "-v2" is an option.
    const bool isNumber = words.front().find_first_of("0123456789.") == 1;
    if (words.front().starts_with("-") && !isNumber) return std::nullopt;
    std::string word = words.front();
    words.erase(words.begin());
    return word;
}

void CommandLine::End() const {
    if (!words.empty()) throw Bad(fmt::format("{} is unknown or given twice", words.front()));
}

} // namespace engine
