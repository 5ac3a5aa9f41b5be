#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/value/Value.h"

namespace game {

/// Typed answers to paths such as "result/place" or "/0/uid", within a current group. Missing or mistyped data gives
/// the default, never a failure.
class IAppPrefs {
public:
    using List = engine::Value::List;
    using Table = engine::Value::Table;

    virtual ~IAppPrefs() = default;

    virtual std::vector<std::string> ChildGroups() const = 0; ///< names of the objects and arrays inside
    virtual std::vector<std::string> ChildKeys() const = 0;   ///< names of all others
    virtual std::string Group() const = 0;
    virtual void BeginGroup(std::string_view path) = 0;
    /// Leaves one component of the path, however many a `BeginGroup` entered.
    virtual void EndGroup() = 0;

    virtual bool Contains(std::string_view key) const = 0;
    virtual engine::Value Value(std::string_view key, engine::Value otherwise) const = 0;
    virtual bool ValueBool(std::string_view key, bool otherwise) const = 0;
    /// Of an object or array: empty.
    virtual std::string ValueString(std::string_view key, std::string_view otherwise) const = 0;
    virtual int ValueInt(std::string_view key, int otherwise) const = 0;
    virtual std::int64_t ValueLong(std::string_view key, std::int64_t otherwise) const = 0;
    virtual float ValueFloat(std::string_view key, float otherwise) const = 0;
    virtual double ValueDouble(std::string_view key, double otherwise) const = 0;
    // With null as the default these tell a missing one from an empty one.
    virtual const List* ValueObjectList(std::string_view key, const List* otherwise) const = 0;
    virtual const Table* ValueObjectDict(std::string_view key, const Table* otherwise) const = 0;
};

} // namespace game
