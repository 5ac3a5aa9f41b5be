#pragma once
#include "engine/value/OrderedMap.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

enum class ValueKind : uint8_t {
    None,
    Bool,
    Byte,
    Int16,
    Int32,
    Int64,
    Float,
    Double,
    Text,
    Vector,
    Quaternion,
    Bytes,
    List,
    Table,
    Object,
};

/// Any value that travels: event payloads, room properties, page parameters, JSON.
///
///     Value message = Value::Table{{"id", 7}, {"path", Value::List{1.5f, "end"}}};
///     int id = message["id"].AsInt();            // 0 when missing or no whole number
///     message.EditTable()["id"] = 8;
///
/// Copies are cheap: texts, lists and tables are shared until one holder writes, which never changes what the other
/// holders see, on other threads either.
class Value {
public:
    using List = std::vector<Value>;
    using Table = OrderedMap<std::string, Value>;
    using Bytes = std::vector<uint8_t>;

    Value() = default;
    template <std::same_as<bool> T>
    Value(T truth) : data(truth) {}
    /// Keeps byte, int16, int32 and int64 as they are; other widths and unsigned numbers become the next wider one.
    template <std::integral T>
    requires(!std::same_as<T, bool> && !std::same_as<T, char>) Value(T number) : data(StoredInteger<T>(number)) {}
    template <class T>
    requires std::is_enum_v<T> Value(T name) : Value(std::underlying_type_t<T>(name)) {}
    Value(float number) : data(number) {}
    Value(double number) : data(number) {}
    Value(std::string text) : data(std::make_shared<const std::string>(std::move(text))) {}
    Value(std::string_view text) : Value(std::string(text)) {}
    Value(const char* text) : Value(std::string(text)) {}
    Value(const glm::vec3& vector) : data(vector) {}
    Value(const glm::quat& rotation) : data(rotation) {}
    Value(Bytes bytes) : data(std::make_shared<const Bytes>(std::move(bytes))) {}
    Value(List list) : data(std::make_shared<List>(std::move(list))) {}
    Value(Table table) : data(std::make_shared<Table>(std::move(table))) {}

    /// Holds an object of any other type: a reference to a scene object, a handler, a type registered for the network.
    template <class T>
    static Value Box(T object) {
        Value value;
        value.data = std::shared_ptr<const Boxed>(std::make_shared<const BoxOf<T>>(std::move(object)));
        return value;
    }
    /// The boxed object; null when the value is anything but exactly a T.
    template <class T>
    const T* Unbox() const {
        const Boxed* boxed = BoxedObject();
        return boxed && boxed->type == typeid(T) ? &static_cast<const BoxOf<T>*>(boxed)->object : nullptr;
    }

    ValueKind Kind() const { return ValueKind(data.index()); }
    bool IsNone() const { return Kind() == ValueKind::None; }
    bool IsText() const { return Kind() == ValueKind::Text; }
    bool IsList() const { return Kind() == ValueKind::List; }
    bool IsTable() const { return Kind() == ValueKind::Table; }
    bool IsInteger() const { return Kind() >= ValueKind::Byte && Kind() <= ValueKind::Int64; }
    bool IsNumber() const { return Kind() >= ValueKind::Byte && Kind() <= ValueKind::Double; }

    // Typed reads: the default when the value is of another kind. Each number read takes every kind of number; a whole
    // number is read only from what has no fraction and fits.
    bool AsBool(bool otherwise = false) const;
    int32_t AsInt(int32_t otherwise = 0) const;
    int64_t AsInt64(int64_t otherwise = 0) const;
    float AsFloat(float otherwise = 0) const;
    double AsDouble(double otherwise = 0) const;
    glm::vec3 AsVector(const glm::vec3& otherwise = glm::vec3(0)) const;
    glm::quat AsQuaternion(const glm::quat& otherwise = glm::quat(1, 0, 0, 0)) const;
    std::string AsText(std::string_view otherwise) const;
    // These are empty when the value is of another kind, and end with the value or its next change.
    const std::string& AsText() const;
    const Bytes& AsBytes() const;
    const List& AsList() const;
    const Table& AsTable() const;

    /// The same reads with a status: bool, any number, enumeration, std::string, vec3, quat, Bytes, List, Table, boxed
    /// T.
    template <class T>
    std::optional<T> TryGet() const;

    /// An entry of a table, an item of a list; none when there is no such thing.
    const Value& operator[](std::string_view key) const;
    const Value& operator[](size_t place) const;
    /// Entries of a table, items of a list, otherwise 0.
    size_t Size() const;

    /// The own table or list for writing; anything else is replaced by an empty one first.
    Table& EditTable();
    List& EditList();

    /// The same kind and content: the byte 1 is not the int 1.
    friend bool operator==(const Value& a, const Value& b);

    /// What a boxed object is known by where its type is not: the network's registry asks this.
    struct Boxed {
        explicit Boxed(const std::type_info& type) : type(type) {}
        virtual ~Boxed() = default;
        virtual bool Equals(const Boxed& other) const = 0;
        const std::type_info& type;
    };
    const Boxed* BoxedObject() const;

private:
    template <class T>
    struct BoxOf final : Boxed {
        explicit BoxOf(T object) : Boxed(typeid(T)), object(std::move(object)) {}
        bool Equals(const Boxed& other) const override {
            if constexpr (std::equality_comparable<T>)
                return other.type == type && static_cast<const BoxOf&>(other).object == object;
            else
                return this == &other;
        }
        T object;
    };

    template <class T>
    using StoredInteger = std::conditional_t<
        std::is_signed_v<T>,
        std::conditional_t<sizeof(T) <= 2, int16_t, std::conditional_t<sizeof(T) == 4, int32_t, int64_t>>,
        std::conditional_t<sizeof(T) == 1, uint8_t, std::conditional_t<sizeof(T) == 2, int32_t, int64_t>>>;

    std::optional<int64_t> WholeNumber() const;

    // In the order of ValueKind.
    std::variant<std::monostate, bool, uint8_t, int16_t, int32_t, int64_t, float, double,
                 std::shared_ptr<const std::string>, glm::vec3, glm::quat, std::shared_ptr<const Bytes>,
                 std::shared_ptr<List>, std::shared_ptr<Table>, std::shared_ptr<const Boxed>>
        data;
};

static_assert(sizeof(Value) <= 24);

template <class T>
std::optional<T> Value::TryGet() const {
    auto when = [](bool fits, auto&& content) { return fits ? std::optional<T>(content) : std::nullopt; };
    if constexpr (std::is_same_v<T, bool>) {
        return when(Kind() == ValueKind::Bool, AsBool());
    } else if constexpr (std::is_enum_v<T>) {
        auto number = TryGet<std::underlying_type_t<T>>();
        return number ? std::optional<T>(T(*number)) : std::nullopt;
    } else if constexpr (std::is_integral_v<T>) {
        auto number = WholeNumber();
        return number && std::in_range<T>(*number) ? std::optional<T>(T(*number)) : std::nullopt;
    } else if constexpr (std::is_floating_point_v<T>) {
        return when(IsNumber(), T(AsDouble()));
    } else if constexpr (std::is_same_v<T, std::string>) {
        return when(IsText(), AsText());
    } else if constexpr (std::is_same_v<T, glm::vec3>) {
        return when(Kind() == ValueKind::Vector, AsVector());
    } else if constexpr (std::is_same_v<T, glm::quat>) {
        return when(Kind() == ValueKind::Quaternion, AsQuaternion());
    } else if constexpr (std::is_same_v<T, Bytes>) {
        return when(Kind() == ValueKind::Bytes, AsBytes());
    } else if constexpr (std::is_same_v<T, List>) {
        return when(IsList(), AsList());
    } else if constexpr (std::is_same_v<T, Table>) {
        return when(IsTable(), AsTable());
    } else {
        const T* object = Unbox<T>();
        return object ? std::optional<T>(*object) : std::nullopt;
    }
}

} // namespace engine
