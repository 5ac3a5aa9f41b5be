/*
 * Finds classes by content name or C++ type, and file readers by ending, then uses these tables to
 * copy fields and to call operations on components. A failed lookup gives null, which the copying
 * and calling code turns into a log line or a skipped component. The tables hold pointers to each
 * ClassInfo and views of its name, so it must outlive them.
 */
#include "engine/content/Types.h"

#include <stdexcept>

#include "engine/content/Describe.h"
#include "engine/core/Log.h"

namespace engine {

namespace {
// Points into the map itself, so nothing is copied, and later insertions leave the pointer valid.
template <class Map, class Key>
auto Found(const Map& map, const Key& key) -> const typename Map::mapped_type* {
    const auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
}
} // namespace

void Types::Add(const ClassInfo& info) {
    // Adding the same ClassInfo again changes nothing: emplace keeps the first entry and Find
    // returns the same address. Only a different one under a taken name throws.
    if (!byName.emplace(info.name, &info).second && Find(info.name) != &info) {
        throw std::logic_error("two classes of the name " + info.name + ": content can't tell them apart");
    }
    if (byType.emplace(*info.type, &info).second) all.push_back(&info);
}

const ClassInfo* Types::Find(std::string_view name) const {
    const auto* found = Found(byName, name);
    return found ? *found : nullptr;
}
const ClassInfo* Types::Find(const std::type_info& type) const {
    const auto* found = Found(byType, std::type_index(type));
    return found ? *found : nullptr;
}
const Types::FileKind* Types::FindFileKind(std::string_view ending) const { return Found(fileKinds, ending); }

void Types::CopyFields(const Component& from, Component& to) const {
    const ClassInfo* info = Find(typeid(from));
    // Fields are reached by their offset in one exact class, so even a base and its derived class
    // are refused.
    if (!info || typeid(to) != typeid(from)) {
        Log::Error("Can't copy the fields of a {} to a {}", ShortNameOf(typeid(from)), ShortNameOf(typeid(to)));
        return;
    }
    for (const Field& field : info->fields) field.type->Copy(field.In(&to), field.In(&from));
}

int Types::CallByName(SceneObject& object, std::string_view operation, const Value& with) const {
    int count = 0;
    for (Component* component : object.GetAll<Component>()) {
        const ClassInfo* info = Find(typeid(*component));
        const Operation* found = info ? info->FindOperation(operation) : nullptr;
        if (!found) continue;
        // Counted before the call, so a refused value counts too: two components with the
        // operation, one refusing, give 2 and one log line.
        ++count;
        if (!found->run(component, with)) Log::Error("{}.{} can't take the given value", info->name, operation);
    }
    return count;
}

namespace detail {
Referable* ReferableIn(const Value& value) {
    if (const auto* component = value.Unbox<Ref<Component>>()) return component->Get();
    if (const auto* object = value.Unbox<Ref<SceneObject>>()) return object->Get();
    return nullptr;
}

void AddField(ClassInfo& info, std::string_view name, std::ptrdiff_t offset, const FieldType& type) {
    // Only one underscore goes: default_ becomes default.
    if (name.ends_with('_')) name.remove_suffix(1); // a name that C++ keeps for itself
    info.fields.push_back({name, static_cast<std::size_t>(offset), &type});
}

void AddOperation(ClassInfo& info, std::string_view name, bool isStatic, bool (*run)(Component*, const Value&)) {
    info.operations.push_back({name, info.name, isStatic, run});
}

void RefuseOrderOfBases(const std::type_info& type) {
    throw std::logic_error(ShortNameOf(type) + ": the described base must stand first among the bases");
}
} // namespace detail

} // namespace engine
