/*
 * Reads and compares values by their kind, and manages the content that copies share. Numbers,
 * vectors and quaternions lie in the value itself; texts, bytes, lists and tables lie in a counted
 * holder. A read of the wrong kind gives a default or a lasting empty object, while an edit first
 * makes this value the only holder of its content.
 */
#include "engine/value/Value.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// Look-ups return references, so a miss needs an object that lasts. It can be looked up in turn:
// value["a"]["b"] is none when "a" is missing.
const Value NO_VALUE{};

} // namespace

// Only for kinds that IsShared accepts. A count of 1 can't grow meanwhile, since a copy is made
// from a holder and this is the last. Acquiring makes what other holders did before letting go
// visible ahead of the delete.
void Value::Release() {
    auto& holders = data.shared->holders;
    // The only holder needs no second atomic step.
    if (holders.load(std::memory_order_acquire) == 1 || holders.fetch_sub(1, std::memory_order_acq_rel) == 1)
        delete data.shared;
}

template <class T>
const T& Value::Content(ValueKind expected) const {
    static const T none;
    // The check guards the cast: each of these kinds is created with just one type of Holder.
    return kind == expected ? static_cast<const Holder<T>*>(data.shared)->content : none;
}

template <class T>
T& Value::EditContent(ValueKind expected) {
    if (kind != expected)
        *this = T();
    else if (data.shared->holders.load(std::memory_order_acquire) != 1)
        *this = T(Content<T>(expected));
    return static_cast<Holder<T>*>(data.shared)->content;
}

std::optional<int64_t> Value::Whole() const {
    constexpr double LIMIT = 9223372036854775808.0; // 2^63
    if (IsInteger()) return data.integer;
    // 2^63 is exact as a double but the largest int64 is not, hence the strict upper bound. 2.0
    // gives 2 and 2.5 nothing; not-a-number fails the comparison with itself, infinities fail the
    // range.
    if (IsNumber() && std::trunc(data.real) == data.real && data.real >= -LIMIT && data.real < LIMIT)
        return int64_t(data.real);
    return std::nullopt;
}

bool Value::AsBool(bool otherwise) const { return kind == ValueKind::Bool ? data.integer != 0 : otherwise; }

// Goes through TryGet for its range check: 3000000000 gives the default, not a wrapped number.
int32_t Value::AsInt(int32_t otherwise) const { return TryGet<int32_t>().value_or(otherwise); }

int64_t Value::AsInt64(int64_t otherwise) const { return Whole().value_or(otherwise); }

float Value::AsFloat(float otherwise) const { return IsNumber() ? float(AsDouble()) : otherwise; }

double Value::AsDouble(double otherwise) const {
    if (IsInteger()) return double(data.integer);
    return IsNumber() ? data.real : otherwise;
}

glm::vec3 Value::AsVector(const glm::vec3& otherwise) const {
    return kind == ValueKind::Vector ? glm::vec3(data.parts[0], data.parts[1], data.parts[2]) : otherwise;
}

glm::quat Value::AsQuaternion(const glm::quat& otherwise) const {
    // The constructor takes w first, while parts keeps it last.
    return kind == ValueKind::Quaternion ? glm::quat(data.parts[3], data.parts[0], data.parts[1], data.parts[2])
                                         : otherwise;
}

std::string Value::AsText(std::string_view otherwise) const { return IsText() ? AsText() : std::string(otherwise); }

const std::string& Value::AsText() const { return Content<std::string>(ValueKind::Text); }

const Value::Bytes& Value::AsBytes() const { return Content<Bytes>(ValueKind::Bytes); }

const Value::List& Value::AsList() const { return Content<List>(ValueKind::List); }

const Value::Table& Value::AsTable() const { return Content<Table>(ValueKind::Table); }

const Value& Value::operator[](std::string_view key) const {
    const Table& table = AsTable();
    auto entry = table.find(key);
    return entry == table.end() ? NO_VALUE : entry->second;
}

const Value& Value::operator[](size_t place) const {
    const List& list = AsList();
    return place < list.size() ? list[place] : NO_VALUE;
}

size_t Value::Size() const { return IsTable() ? AsTable().size() : AsList().size(); }

Value::Table& Value::EditTable() { return EditContent<Table>(ValueKind::Table); }

Value::List& Value::EditList() { return EditContent<List>(ValueKind::List); }

bool operator==(const Value& a, const Value& b) {
    // From here both sides use the same member of the union.
    if (a.kind != b.kind) return false;
    switch (a.kind) {
        case ValueKind::None: return true;
        case ValueKind::Float:
        case ValueKind::Double: return a.data.real == b.data.real;
        case ValueKind::Vector:
        // All four parts can be compared for vectors too, as their constructor sets the last to 0.
        case ValueKind::Quaternion: return std::ranges::equal(a.data.parts, b.data.parts);
        case ValueKind::Text: return a.AsText() == b.AsText();
        case ValueKind::Bytes: return a.AsBytes() == b.AsBytes();
        case ValueKind::List: return a.AsList() == b.AsList();
        case ValueKind::Table: return a.AsTable() == b.AsTable();
        case ValueKind::Object: return a.BoxedObject()->Equals(*b.BoxedObject());
        // Bool and the whole numbers, which all lie in integer.
        default: return a.data.integer == b.data.integer;
    }
}

} // namespace engine
