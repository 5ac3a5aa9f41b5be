#pragma once
#include "engine/text/Culture.h"

#include <span>
#include <variant>

namespace engine {

/// What fills an item of a format: text, a number, or a bool, which prints as "True" or "False".
class FormatArgument {
public:
    FormatArgument(std::string_view text) : value(std::string(text)) {}
    FormatArgument(const std::string& text) : value(text) {}
    FormatArgument(const char* text) : value(std::string(text ? text : "")) {}
    FormatArgument(std::same_as<bool> auto flag) : value(std::string(flag ? "True" : "False")) {}
    template <class T>
    requires(std::is_arithmetic_v<T> && !std::same_as<T, bool> && !std::same_as<T, char>) FormatArgument(T number)
        : value(Decimal(number)) {}

    const std::string* Text() const { return std::get_if<std::string>(&value); }
    const Decimal* Number() const { return std::get_if<Decimal>(&value); }

private:
    std::variant<std::string, Decimal> value;
};

struct FormattedText {
    std::string text;
    std::string error; ///< why the format does not fit the arguments; empty on success

    explicit operator bool() const { return error.empty(); }
};

/// Fills a format from content, translations or a server: "{0}", "{0:00}", "{0:D2}", "{0:F2}", "{0:N0}", "{0:C}",
/// "{0:0.#}"; "{{" and "}}" are braces. A missing argument leaves its place empty, an item that cannot be read is
/// copied as it stands and logged once.
std::string FormatText(const Culture& culture, std::string_view format, std::span<const FormatArgument> arguments);

/// The same for rules that treat a format that does not fit as a failure.
FormattedText TryFormatText(const Culture& culture, std::string_view format, std::span<const FormatArgument> arguments);

template <class T>
concept Formattable = std::constructible_from<FormatArgument, const T&>;

template <Formattable... Args>
std::string FormatText(std::string_view format, const Args&... arguments) {
    const std::array<FormatArgument, sizeof...(Args)> list{FormatArgument(arguments)...};
    return FormatText(Culture::Invariant(), format, list);
}

template <Formattable... Args>
FormattedText TryFormatText(std::string_view format, const Args&... arguments) {
    const std::array<FormatArgument, sizeof...(Args)> list{FormatArgument(arguments)...};
    return TryFormatText(Culture::Invariant(), format, list);
}

} // namespace engine
