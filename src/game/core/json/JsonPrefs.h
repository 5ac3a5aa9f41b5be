#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/value/Value.h"
#include "game/data/Price.h"

namespace game {

/// A read-only view of a JSON document: typed answers to paths such as "result/place" or "/0/uid", within a current
/// group. Missing or mistyped data gives the default, never a failure.
class JsonPrefs {
public:
    /// What can't be read is logged, and every answer is a default.
    explicit JsonPrefs(std::string_view json);
    explicit JsonPrefs(const char* json) : JsonPrefs(std::string_view(json)) {}
    explicit JsonPrefs(const std::string& json) : JsonPrefs(std::string_view(json)) {}
    explicit JsonPrefs(engine::Value data) : data(std::move(data)) {}
    JsonPrefs(const JsonPrefs& other) : data(other.data), prefix(other.prefix), root(Root()) {}
    JsonPrefs& operator=(const JsonPrefs& other) {
        data = other.data;
        prefix = other.prefix;
        root = Root();
        return *this;
    }

    std::string ToString() const; ///< the whole document, not the current group
    const engine::Value::Table& GetDataAsDictionary() const { return data.AsTable(); }

    std::vector<std::string> ChildGroups() const; ///< names of the objects and arrays inside
    std::vector<std::string> ChildKeys() const;   ///< names of all others
    std::string Group() const { return prefix.empty() ? std::string() : prefix.back(); }
    void BeginGroup(std::string_view path);
    /// Leaves one component of the path, however many a `BeginGroup` entered.
    void EndGroup();

    bool Contains(std::string_view key) const;
    const engine::Value& Value(std::string_view key) const; ///< none when missing
    bool ValueBool(std::string_view key, bool otherwise = false) const;
    std::string ValueString(std::string_view key, std::string_view otherwise = {}) const;
    int ValueInt(std::string_view key, int otherwise = 0) const;
    std::int64_t ValueLong(std::string_view key, std::int64_t otherwise = 0) const;
    float ValueFloat(std::string_view key, float otherwise = 0) const;
    double ValueDouble(std::string_view key, double otherwise = 0) const;
    const engine::Value::List& ValueObjectList(std::string_view key) const { return Value(key).AsList(); }
    const engine::Value::Table& ValueObjectDict(std::string_view key) const { return Value(key).AsTable(); }
    /// None without a currency that exists.
    std::optional<Price> ValuePrice(std::string_view key) const;

private:
    /// Null when the path leads nowhere or the key is empty, which is logged.
    const engine::Value* Find(std::string_view key) const;
    const engine::Value* Root() const;

    engine::Value data;
    std::vector<std::string> prefix;   ///< the current group, from the document's root
    const engine::Value* root = &data; ///< null when the group does not exist
};

} // namespace game
