#pragma once
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/value/Enum.h"
#include "engine/value/Value.h"
#include "game/core/MiscTools.h"
#include "game/core/json/JsonNumbers.h"

namespace game::CollectionExtensions {

namespace detail {

void LogMissing(std::string_view key);
void LogMismatch(std::string_view key, const engine::Value& found, const std::type_info& expected);
/// The text of any value, from which names of enumerations are read.
std::string NameText(const engine::Value& value);

template <class T>
std::optional<T> Convert(const engine::Value& value) {
    if constexpr (std::is_same_v<T, bool>) {
        return ToBool(value);
    } else if constexpr (std::is_same_v<T, int>) {
        return ToInt(value);
    } else if constexpr (std::is_same_v<T, std::int64_t>) {
        return ToInteger(value);
    } else if constexpr (std::is_floating_point_v<T>) {
        const auto real = ToReal(value);
        return real ? std::optional(static_cast<T>(*real)) : std::nullopt;
    } else if constexpr (std::is_same_v<T, std::string>) {
        return value.IsNone() ? std::string() : ToText(value);
    } else {
        return value.IsNone() ? T{} : value.TryGet<T>(); // lists and tables
    }
}

} // namespace detail

/// Reads one field of a parsed object into `output`, converting where that is possible. False leaves it unchanged, with
/// one error line when the field is necessary; an unknown name of an enumeration is never logged.
template <class T>
bool Extract(const engine::Value::Table& dict, std::string_view key, T& output, bool necessary = true) {
    const auto entry = dict.find(key);
    if (entry == dict.end()) {
        if (necessary) detail::LogMissing(key);
        return false;
    }
    if constexpr (std::is_enum_v<T>) {
        const auto named = engine::ParseEnum<T>(detail::NameText(entry->second), {.anyCase = true, .numbers = true});
        if (named) output = *named;
        return named.has_value();
    } else {
        auto converted = detail::Convert<T>(entry->second);
        if (converted) {
            output = std::move(*converted);
        } else if (necessary) {
            detail::LogMismatch(key, entry->second, typeid(T));
        }
        return converted.has_value();
    }
}

/// The same without a word in the log.
template <class T>
T ExtractOrDefault(const engine::Value::Table& dict, std::string_view key, T defaultValue = {}) {
    Extract(dict, key, defaultValue, false);
    return defaultValue;
}

/// The objects of a list; what else it holds is left out, with an error line that names the list.
std::vector<engine::Value> ObjectsOf(const engine::Value::List& list, std::string_view name);

/// Uniformly at random, from the game's own generator. The collection must not be empty.
template <class Collection>
const auto& GetRandomItem(const Collection& collection) {
    return collection[static_cast<std::size_t>(MiscTools::random->Range(0, static_cast<int>(collection.size())))];
}

/// None for an empty collection.
template <class Collection>
typename Collection::value_type GetRandomItemOrDefault(const Collection& collection) {
    return collection.empty() ? typename Collection::value_type{} : GetRandomItem(collection);
}

template <class Map>
typename Map::mapped_type GetValueOrDefault(const Map& map, const typename Map::key_type& key) {
    const auto entry = map.find(key);
    return entry == map.end() ? typename Map::mapped_type{} : entry->second;
}

} // namespace game::CollectionExtensions
