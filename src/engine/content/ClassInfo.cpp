/*
 * Looks up what classes offer to content: fields and operations by name, and kinship along the
 * chain of bases. `ReadField` joins this to reading, as it finds the field for a key and lets the
 * field's type read the value into the object.
 */
#include "engine/content/ClassInfo.h"

#include <boost/core/demangle.hpp>

#include "engine/content/ContentValue.h"

namespace engine {

std::string ShortNameOf(const std::type_info& type) {
    std::string name = boost::core::demangle(type.name());
    // The colon is sought only before the template arguments: "game::List<engine::Item>" gives
    // "List<engine::Item>", not "Item>".
    const std::size_t end = std::min(name.find('<'), name.size());
    const std::size_t colon = name.rfind(':', end);
    return colon == std::string::npos ? name : name.substr(colon + 1);
}

namespace {
template <class List>
auto FindByName(const List& list, std::string_view name) -> decltype(list.data()) {
    // From the end: a derived class may describe a name of its base anew.
    for (std::size_t i = list.size(); i-- > 0;) {
        if (list[i].name == name) return &list[i];
    }
    return nullptr;
}
} // namespace

const Field* ClassInfo::FindField(std::string_view wanted) const { return FindByName(fields, wanted); }
const Operation* ClassInfo::FindOperation(std::string_view wanted) const { return FindByName(operations, wanted); }

bool ClassInfo::IsA(std::string_view className) const { return name == className || (base && base->IsA(className)); }
bool ClassInfo::IsA(const std::type_info& wanted) const { return *type == wanted || (base && base->IsA(wanted)); }

const Field* ReadField(const ClassInfo& info, void* object, const ContentValue& entry) {
    const Field* field = info.FindField(entry.Key());
    if (field) {
        field->type->Read(field->In(object), entry);
    } else {
        // The object stays as it is for an unknown key; the known names serve to suggest the
        // closest one.
        NearestName nearest(entry.Key());
        for (const Field& known : info.fields) nearest.Consider(known.name);
        entry.UnknownKey("field", nearest);
    }
    return field;
}

} // namespace engine
