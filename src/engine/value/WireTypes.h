#pragma once
#include "engine/value/Value.h"

#include <array>
#include <functional>
#include <span>

namespace engine {

/// The types of boxed objects that may travel, each under a code of one byte. A code is registered once.
class WireTypes {
public:
    /// What the current App sends and takes.
    static WireTypes& Current();

    struct Type {
        const std::type_info* info = nullptr; ///< none: the code is free
        std::function<Value::Bytes(const Value&)> write;
        std::function<Value(std::span<const uint8_t>)> read; ///< gives none when the bytes make no sense
    };

    /// Bytes out, bytes in; the reader gives none when the bytes make no sense.
    template <class T>
    void Register(uint8_t code, std::function<Value::Bytes(const T&)> write,
                  std::function<std::optional<T>(std::span<const uint8_t>)> read) {
        types[code] = {&typeid(T), [write](const Value& value) { return write(*value.Unbox<T>()); },
                       [read](std::span<const uint8_t> bytes) {
                           std::optional<T> object = read(bytes);
                           return object ? Value::Box(std::move(*object)) : Value();
                       }};
    }

    /// Null when no type has this code.
    const Type* Find(uint8_t code) const { return types[code].info ? &types[code] : nullptr; }
    /// The code of the boxed object's type; none when it may not travel.
    std::optional<uint8_t> CodeOf(const Value& value) const;

private:
    std::array<Type, 256> types;
};

} // namespace engine
