/*
 * Holds the parts of dictionary reading that need no template: the error lines for missing or
 * mismatched keys, the text from which enumeration names are parsed, and the filter that keeps
 * only the tables of a list. A mismatch line puts the kind found beside the C++ type wanted, such
 * as "is String, Int32 expected" for a text that gives no int.
 */
#include "game/core/collections/CollectionExtensions.h"

#include "engine/core/Log.h"

namespace game::CollectionExtensions::detail {

using engine::Value;
using engine::ValueKind;

namespace {

const char* NameOfKind(const Value& value) {
    switch (value.Kind()) {
        case ValueKind::None: return "null";
        case ValueKind::Bool: return "Boolean";
        case ValueKind::Text: return "String";
        case ValueKind::List: return "List";
        case ValueKind::Table: return "Dictionary";
        // Both real kinds share one name, and a kind without a case of its own is reported as
        // Int64.
        case ValueKind::Float:
        case ValueKind::Double: return "Double";
        default: return "Int64";
    }
}

const char* NameOfType(const std::type_info& type) {
    if (type == typeid(bool)) return "Boolean";
    if (type == typeid(int)) return "Int32";
    if (type == typeid(std::int64_t)) return "Int64";
    if (type == typeid(float)) return "Single";
    if (type == typeid(double)) return "Double";
    if (type == typeid(std::string)) return "String";
    // Whatever is not listed above and is no list is called Dictionary, so another target type for
    // `Extract` needs its own line.
    return type == typeid(Value::List) ? "List" : "Dictionary";
}

} // namespace

void LogMissing(std::string_view key) { engine::Log::Error("Dictionary parsing error. No value with key '{}'", key); }

void LogMismatch(std::string_view key, const Value& found, const std::type_info& expected) {
    engine::Log::Error("Dictionary parsing error. Value with key '{}' is {}, {} expected.", key, NameOfKind(found),
                       NameOfType(expected));
}

// A value without a text form becomes an empty text, so `Extract` can pass the result straight to
// the parser.
std::string NameText(const Value& value) { return ToText(value).value_or(std::string()); }

} // namespace game::CollectionExtensions::detail

namespace game::CollectionExtensions {

std::vector<engine::Value> ObjectsOf(const engine::Value::List& list, std::string_view name) {
    std::vector<engine::Value> objects;
    for (const engine::Value& element : list) {
        if (element.IsTable()) {
            objects.push_back(element);
        } else {
            engine::Log::Error("The list '{}' holds something that is no object", name);
        }
    }
    return objects;
}

} // namespace game::CollectionExtensions
