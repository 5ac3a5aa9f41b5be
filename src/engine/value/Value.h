#pragma once
#include "engine/value/OrderedMap.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <atomic>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <typeinfo>
#include <utility>
#include <vector>

namespace engine {

/// Also the tag of a value on the wire.
enum class ValueKind : uint8_t {
    None,
    Bool,
    Byte,
    Int16,
    Int32,
    Int64,
    Float,
    Double,
    Vector,
    Quaternion,
    Text, // this and what follows is shared by copies
    Bytes,
    List,
    Table,
    Object,
};

template <class T>
concept WholeNumber = std::integral<T> && !std::same_as<T, bool> && !std::same_as<T, char>;
template <class T>
concept Enumeration = std::is_enum_v<T>;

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
    Value(T truth) : data{.integer = truth}, kind(ValueKind::Bool) {}
    /// Keeps byte, int16, int32 and int64 as they are; other widths and unsigned numbers become the next wider one.
    template <WholeNumber T>
    Value(T number) : data{.integer = int64_t(number)}, kind(KindOfInteger(sizeof(T), std::is_signed_v<T>)) {}
    template <Enumeration T>
    Value(T name) : Value(std::underlying_type_t<T>(name)) {}
    Value(float number) : data{.real = number}, kind(ValueKind::Float) {}
    Value(double number) : data{.real = number}, kind(ValueKind::Double) {}
    Value(std::string text) : Value(ValueKind::Text, new Holder<std::string>(std::move(text))) {}
    Value(std::string_view text) : Value(std::string(text)) {}
    Value(const char* text) : Value(std::string(text)) {}
    Value(const glm::vec3& v) : data{.parts = {v.x, v.y, v.z, 0}}, kind(ValueKind::Vector) {}
    Value(const glm::quat& q) : data{.parts = {q.x, q.y, q.z, q.w}}, kind(ValueKind::Quaternion) {}
    Value(Bytes bytes) : Value(ValueKind::Bytes, new Holder<Bytes>(std::move(bytes))) {}
    Value(List list) : Value(ValueKind::List, new Holder<List>(std::move(list))) {}
    Value(Table table) : Value(ValueKind::Table, new Holder<Table>(std::move(table))) {}

    Value(const Value& other) : data(other.data), kind(other.kind) {
        if (IsShared()) data.shared->holders.fetch_add(1, std::memory_order_relaxed);
    }
    Value(Value&& other) noexcept : data(other.data), kind(std::exchange(other.kind, ValueKind::None)) {}
    Value& operator=(Value other) noexcept {
        std::swap(data, other.data);
        std::swap(kind, other.kind);
        return *this;
    }
    ~Value() {
        if (IsShared()) Release();
    }

    /// Holds an object of any other type: a reference to a scene object, a handler, a type registered for the network.
    template <class T>
    static Value Box(T object) {
        return Value(ValueKind::Object, new BoxOf<T>(std::move(object)));
    }
    /// The boxed object; null when the value is anything but exactly a T.
    template <class T>
    const T* Unbox() const {
        const Boxed* boxed = BoxedObject();
        return boxed && boxed->type == typeid(T) ? &static_cast<const BoxOf<T>*>(boxed)->object : nullptr;
    }

    ValueKind Kind() const { return kind; }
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

    /// The same reads with a status. T is bool, a number, an enumeration, std::string, vec3, quat, Bytes, List, Table
    /// or the type of a boxed object.
    template <class T>
    std::optional<T> TryGet() const;

    /// An entry of a table, an item of a list; none when there is no such thing.
    const Value& operator[](std::string_view key) const;
    const Value& operator[](size_t place) const;
    /// Entries of a table, items of a list, otherwise 0.
    size_t Size() const;

    /// The own table or list for writing; anything else is replaced by an empty one first. Use the reference at once:
    /// what is written through it after the value was copied shows in the copy too.
    Table& EditTable();
    List& EditList();

    /// The same kind and content: the byte 1 is not the int 1.
    friend bool operator==(const Value& a, const Value& b);

private:
    /// What copies share.
    struct Shared {
        virtual ~Shared() = default;
        std::atomic<uint32_t> holders = 1;
    };
    template <class T>
    struct Holder final : Shared {
        explicit Holder(T content) : content(std::move(content)) {}
        T content;
    };

public:
    /// What a boxed object is known by where its type is not: the network's registry asks this.
    struct Boxed : Shared {
        explicit Boxed(const std::type_info& type) : type(type) {}
        virtual bool Equals(const Boxed& other) const = 0;
        const std::type_info& type;
    };
    const Boxed* BoxedObject() const {
        return kind == ValueKind::Object ? static_cast<const Boxed*>(data.shared) : nullptr;
    }

private:
    template <class T>
    struct BoxOf final : Boxed {
        explicit BoxOf(T object) : Boxed(typeid(T)), object(std::move(object)) {}
        bool Equals(const Boxed& other) const override {
            if constexpr (std::equality_comparable<T>)
                return other.type == this->type && static_cast<const BoxOf&>(other).object == object;
            else
                return this == &other;
        }
        T object;
    };

    /// Measured: a std::variant of shared pointers makes reading JSON a quarter slower.
    union Data {
        int64_t integer = 0; ///< bool and all whole numbers
        double real;         ///< float and double
        float parts[4];      ///< x, y, z, w
        Shared* shared;
    };

    Value(ValueKind kind, Shared* shared) : data{.shared = shared}, kind(kind) {}

    static constexpr ValueKind KindOfInteger(size_t size, bool isSigned) {
        if (size == 1) return isSigned ? ValueKind::Int16 : ValueKind::Byte;
        if (size == 2) return isSigned ? ValueKind::Int16 : ValueKind::Int32;
        return size == 4 && isSigned ? ValueKind::Int32 : ValueKind::Int64;
    }

    bool IsShared() const { return kind >= ValueKind::Text; }
    void Release();
    template <class T>
    const T& Content(ValueKind expected) const;
    template <class T>
    T& EditContent(ValueKind expected);
    std::optional<int64_t> Whole() const;

    Data data;
    ValueKind kind = ValueKind::None;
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
        auto number = Whole();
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
