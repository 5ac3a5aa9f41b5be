#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/value/Value.h"
#include "game/core/json/IAppPrefs.h"
#include "game/data/Price.h"

namespace game {

/// A read-only view of JSON from the server. It converts ("7" is 7); so does `Extract`, which also logs a missing
/// field. `Value::As…` converts nothing and is for values that our own code wrote.
class JsonPrefs final : public IAppPrefs {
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
    const engine::Value& Document() const { return data; }
    const Table* GetDataAsDictionary() const { return data.IsTable() ? &data.AsTable() : nullptr; }

    std::vector<std::string> ChildGroups() const override;
    std::vector<std::string> ChildKeys() const override;
    std::string Group() const override { return prefix.empty() ? std::string() : prefix.back(); }
    void BeginGroup(std::string_view path) override;
    void EndGroup() override;

    bool Contains(std::string_view key) const override;
    const engine::Value& Value(std::string_view key) const; ///< none when missing
    engine::Value Value(std::string_view key, engine::Value otherwise) const override;
    bool ValueBool(std::string_view key, bool otherwise = false) const override;
    std::string ValueString(std::string_view key, std::string_view otherwise = {}) const override;
    int ValueInt(std::string_view key, int otherwise = 0) const override;
    std::int64_t ValueLong(std::string_view key, std::int64_t otherwise = 0) const override;
    float ValueFloat(std::string_view key, float otherwise = 0) const override;
    double ValueDouble(std::string_view key, double otherwise = 0) const override;
    const List& ValueObjectList(std::string_view key) const { return Value(key).AsList(); }
    const List* ValueObjectList(std::string_view key, const List* otherwise) const override;
    const Table& ValueObjectDict(std::string_view key) const { return Value(key).AsTable(); }
    const Table* ValueObjectDict(std::string_view key, const Table* otherwise) const override;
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
