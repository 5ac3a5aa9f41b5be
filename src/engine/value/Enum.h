#pragma once
#include <array>
#include <bit>
#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

// Enumerations that know their names, since names travel: in server fields, bundle names, stored keys.
//
//     ENUM(EventId, int, None = 0, AfterLocalizationLoad = 10, BattleEnd)
//     FLAG_ENUM(Sides, uint8_t, None = 0, Left = 1 << 0, Right = 1 << 1, Both = Left | Right)
//
//     NameOf(EventId::BattleEnd)             "BattleEnd"; a value without a name gives its number
//     ParseEnum<EventId>("BattleEnd")        none when there is no such name
//     ValuesOf<EventId>()                    one for each name, in the order written
//
// Inside a class write ENUM_IN_CLASS or FLAG_ENUM_IN_CLASS. No comma after the last name. A name that another entry
// refers to needs a value written out.

#define ENUM(Type, Underlying, ...)               \
    enum class Type : Underlying { __VA_ARGS__ }; \
    ENGINE_ENUM_TABLE(inline, Type, false, __VA_ARGS__)

#define ENUM_IN_CLASS(Type, Underlying, ...)      \
    enum class Type : Underlying { __VA_ARGS__ }; \
    ENGINE_ENUM_TABLE(friend, Type, false, __VA_ARGS__)

#define FLAG_ENUM(Type, Underlying, ...)               \
    enum class Type : Underlying { __VA_ARGS__ };      \
    ENGINE_ENUM_TABLE(inline, Type, true, __VA_ARGS__) \
    ENGINE_FLAG_OPERATORS(inline, Type)

#define FLAG_ENUM_IN_CLASS(Type, Underlying, ...)      \
    enum class Type : Underlying { __VA_ARGS__ };      \
    ENGINE_ENUM_TABLE(friend, Type, true, __VA_ARGS__) \
    ENGINE_FLAG_OPERATORS(friend, Type)

namespace engine {

struct EnumParsing {
    bool anyCase = false;
    bool numbers = false; ///< also take the number of a value, named or not
};

/// Names and values of one enumeration.
class EnumTable {
public:
    EnumTable(std::string_view list, std::span<const int64_t> values, bool isFlags);

    std::string NameOf(int64_t value) const;
    std::optional<int64_t> Parse(std::string_view text, EnumParsing parsing) const;

    std::vector<std::pair<std::string_view, int64_t>> entries;
    bool isFlags;

private:
    std::optional<int64_t> ParseOne(std::string_view text, EnumParsing parsing) const;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) {
    { EnumTableOf(value) } -> std::same_as<const EnumTable&>;
};

/// The name; a value without one gives its number. Flags are joined: "Left, Top".
template <NamedEnum E>
std::string NameOf(E value) {
    return EnumTableOf(value).NameOf(int64_t(value));
}

/// Blanks around the name are skipped. Flags may be joined by commas.
template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view text, EnumParsing parsing = {}) {
    auto value = EnumTableOf(E{}).Parse(text, parsing);
    if (!value || !std::in_range<std::underlying_type_t<E>>(*value)) return std::nullopt;
    return E(*value);
}

template <NamedEnum E>
const std::vector<E>& ValuesOf() {
    static const std::vector<E> values = [] {
        std::vector<E> all;
        for (const auto& [name, value] : EnumTableOf(E{}).entries) all.push_back(E(value));
        return all;
    }();
    return values;
}

/// Stands for one name of the list while the compiler works out the values.
struct EnumItem {
    constexpr EnumItem() = default;
    template <class T>
    constexpr EnumItem(T&& value) : value(int64_t(value)), isGiven(true) {}
    constexpr operator int64_t() const {
        return isGiven ? value : throw "write out the value of a name that others refer to";
    }

    int64_t value = 0;
    int64_t isGiven = false; ///< as wide as the value: no padding
};

template <class Items>
constexpr auto EnumValues() {
    constexpr size_t COUNT = sizeof(Items) / sizeof(EnumItem);
    auto items = std::bit_cast<std::array<EnumItem, COUNT>>(Items{});
    std::array<int64_t, COUNT> values{};
    for (size_t i = 0; i < COUNT; ++i) values[i] = items[i].isGiven ? items[i].value : i == 0 ? 0 : values[i - 1] + 1;
    return values;
}

} // namespace engine

// The list is compiled a second time, as members of a struct with their values as initial values.
#define ENGINE_ENUM_TABLE(storage, Type, isFlags, ...)                         \
    storage const ::engine::EnumTable& EnumTableOf(Type) {                     \
        struct EnumItems {                                                     \
            ::engine::EnumItem __VA_ARGS__;                                    \
        };                                                                     \
        static constexpr auto values = ::engine::EnumValues<EnumItems>();      \
        static const ::engine::EnumTable table(#__VA_ARGS__, values, isFlags); \
        return table;                                                          \
    }

#define ENGINE_FLAG_OPERATORS(storage, Type)                                                    \
    storage constexpr Type operator|(Type a, Type b) {                                          \
        return Type(std::underlying_type_t<Type>(a) | std::underlying_type_t<Type>(b));         \
    }                                                                                           \
    storage constexpr Type operator&(Type a, Type b) {                                          \
        return Type(std::underlying_type_t<Type>(a) & std::underlying_type_t<Type>(b));         \
    }                                                                                           \
    storage constexpr Type operator~(Type a) { return Type(~std::underlying_type_t<Type>(a)); } \
    storage constexpr Type& operator|=(Type& a, Type b) { return a = a | b; }                   \
    storage constexpr Type& operator&=(Type& a, Type b) { return a = a & b; }
