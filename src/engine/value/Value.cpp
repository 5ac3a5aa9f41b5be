#include "engine/value/Value.h"

#include <atomic>
#include <cmath>

namespace engine {

namespace {

const Value NO_VALUE;

/// What a read gives: also for a value that was moved away, which keeps its kind but holds nothing.
template <class T>
const T& ContentOr(const std::shared_ptr<T>* shared) {
    static const std::remove_const_t<T> none;
    return shared && *shared ? **shared : none;
}

/// The shared content for writing: copied first when others hold it too.
template <class T>
T& Own(std::shared_ptr<T>& shared) {
    if (shared.use_count() != 1) shared = std::make_shared<T>(ContentOr(&shared));
    // Another thread may have let go just now: its reads come before our writes.
    std::atomic_thread_fence(std::memory_order_acquire);
    return *shared;
}

} // namespace

std::optional<int64_t> Value::WholeNumber() const {
    constexpr double LIMIT = 9223372036854775808.0; // 2^63
    switch (Kind()) {
        case ValueKind::Byte: return std::get<uint8_t>(data);
        case ValueKind::Int16: return std::get<int16_t>(data);
        case ValueKind::Int32: return std::get<int32_t>(data);
        case ValueKind::Int64: return std::get<int64_t>(data);
        case ValueKind::Float:
        case ValueKind::Double: {
            double number = AsDouble();
            if (std::trunc(number) == number && number >= -LIMIT && number < LIMIT) return int64_t(number);
            return std::nullopt;
        }
        default: return std::nullopt;
    }
}

bool Value::AsBool(bool otherwise) const {
    const bool* truth = std::get_if<bool>(&data);
    return truth ? *truth : otherwise;
}

int32_t Value::AsInt(int32_t otherwise) const { return TryGet<int32_t>().value_or(otherwise); }

int64_t Value::AsInt64(int64_t otherwise) const { return WholeNumber().value_or(otherwise); }

float Value::AsFloat(float otherwise) const {
    return Kind() == ValueKind::Float ? std::get<float>(data) : float(AsDouble(otherwise));
}

double Value::AsDouble(double otherwise) const {
    switch (Kind()) {
        case ValueKind::Float: return std::get<float>(data);
        case ValueKind::Double: return std::get<double>(data);
        default: break;
    }
    auto number = WholeNumber();
    return number ? double(*number) : otherwise;
}

glm::vec3 Value::AsVector(const glm::vec3& otherwise) const {
    const glm::vec3* vector = std::get_if<glm::vec3>(&data);
    return vector ? *vector : otherwise;
}

glm::quat Value::AsQuaternion(const glm::quat& otherwise) const {
    const glm::quat* rotation = std::get_if<glm::quat>(&data);
    return rotation ? *rotation : otherwise;
}

std::string Value::AsText(std::string_view otherwise) const { return IsText() ? AsText() : std::string(otherwise); }

const std::string& Value::AsText() const { return ContentOr(std::get_if<std::shared_ptr<const std::string>>(&data)); }

const Value::Bytes& Value::AsBytes() const { return ContentOr(std::get_if<std::shared_ptr<const Bytes>>(&data)); }

const Value::List& Value::AsList() const { return ContentOr(std::get_if<std::shared_ptr<List>>(&data)); }

const Value::Table& Value::AsTable() const { return ContentOr(std::get_if<std::shared_ptr<Table>>(&data)); }

const Value::Boxed* Value::BoxedObject() const {
    auto boxed = std::get_if<std::shared_ptr<const Boxed>>(&data);
    return boxed ? boxed->get() : nullptr;
}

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

Value::Table& Value::EditTable() {
    if (!IsTable()) *this = Table();
    return Own(std::get<std::shared_ptr<Table>>(data));
}

Value::List& Value::EditList() {
    if (!IsList()) *this = List();
    return Own(std::get<std::shared_ptr<List>>(data));
}

bool operator==(const Value& a, const Value& b) {
    if (a.Kind() != b.Kind()) return false;
    switch (a.Kind()) {
        case ValueKind::Text: return a.AsText() == b.AsText();
        case ValueKind::Bytes: return a.AsBytes() == b.AsBytes();
        case ValueKind::List: return a.AsList() == b.AsList();
        case ValueKind::Table: return a.AsTable() == b.AsTable();
        case ValueKind::Object: return a.BoxedObject() && b.BoxedObject() && a.BoxedObject()->Equals(*b.BoxedObject());
        default: return a.data == b.data;
    }
}

} // namespace engine
