#pragma once
#include "engine/value/OrderedMap.h"
#include "engine/value/Value.h"

namespace game {

/// Named parameters handed to pages and list items.
class ParamDict : public engine::OrderedMap<std::string, engine::Value> {
public:
    using OrderedMap::OrderedMap;

    ParamDict& Add(std::string_view key, engine::Value value, bool overrideValue = true) {
        if (overrideValue || !contains(key)) insert_or_assign(std::string(key), std::move(value));
        return *this;
    }
    /// None when there is no such parameter.
    engine::Value GetValue(std::string_view key) const {
        const auto entry = find(key);
        return entry == end() ? engine::Value() : entry->second;
    }
};

} // namespace game
