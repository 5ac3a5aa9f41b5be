#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/content/FieldType.h"

namespace engine {

class Component;
struct Callbacks;

/// "MessageBox" for `game::MessageBox`.
std::string ShortNameOf(const std::type_info& type);

/// A field that content may set.
struct Field {
    std::string_view name;
    std::size_t offset = 0; ///< from the start of the object
    const FieldType* type = nullptr;

    void* In(void* object) const { return static_cast<char*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

/// A function that content may call, with one value or none.
struct Operation {
    std::string_view name;
    std::string owner; ///< the class that has it
    bool isStatic = false;
    /// The target is none for a static one. False when the value is of another kind than the function takes.
    bool (*run)(Component* target, const Value& with) = nullptr;
};

/// What a class offers to content: the list at its end, with that of its bases.
struct ClassInfo {
    std::string name;
    const std::type_info* type = nullptr;
    const ClassInfo* base = nullptr;
    std::vector<Field> fields; ///< those of the base first
    std::vector<Operation> operations;

    // One of the two is set for what content can make.
    std::unique_ptr<Component> (*makeComponent)() = nullptr;
    std::shared_ptr<void> (*makeAsset)(const std::string& name) = nullptr;
    const Callbacks* callbacks = nullptr; ///< of a component
    /// What only the whole object shows to be wrong: `void FindFaults(std::vector<std::string>& faults) const`.
    void (*findFaults)(const Component& component, std::vector<std::string>& faults) = nullptr;
    /// Runs when all fields of a settings asset are read: `void FinishLoading(std::vector<std::string>& faults)`.
    void (*finishLoading)(void* asset, std::vector<std::string>& faults) = nullptr;

    const Field* FindField(std::string_view name) const;
    const Operation* FindOperation(std::string_view name) const;
    bool IsA(std::string_view className) const;
    bool IsA(const std::type_info& type) const;
};

/// Reads an entry of a table into the field that its key names, and returns it; none is reported.
const Field* ReadField(const ClassInfo& info, void* object, const ContentValue& entry);

} // namespace engine
