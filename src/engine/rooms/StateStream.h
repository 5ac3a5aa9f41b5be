#pragma once
#include <glm/gtc/quaternion.hpp>

#include "engine/value/ByteReader.h"
#include "engine/value/Value.h"

namespace engine {

/// The state of a networked object on its way: the owner writes typed items, everyone else reads the same types in the
/// same order. After a mismatch every read gives a default, so read everything and ask Ok() before keeping any of it.
class StateStream {
public:
    explicit StateStream(ByteWriter& out) : out(&out) {}
    explicit StateStream(std::span<const std::uint8_t> bytes) : in(bytes) {}

    bool IsWriting() const { return out != nullptr; }
    bool Ok() const { return in.Ok(); }

    /// bool, byte, int16, int32, int64, float, double, vec3, quat or text.
    template <class T>
    void Write(const T& item) {
        if (!out) return;
        out->Byte(static_cast<std::uint8_t>(KIND<T>));
        Put(item);
    }
    template <class T>
    T Read() {
        T item = DEFAULT<T>;
        if (out || in.Byte() != static_cast<std::uint8_t>(KIND<T>)) in.Fail();
        if (in.Ok()) Take(item);
        return in.Ok() ? item : DEFAULT<T>;
    }

private:
    template <class T>
    static constexpr ValueKind KIND = ValueKind::None;
    template <class T>
    static inline const T DEFAULT{};

    void Put(bool item) { out->Bool(item); }
    void Put(std::uint8_t item) { out->Byte(item); }
    void Put(std::int16_t item) { out->Int16(item); }
    void Put(std::int32_t item) { out->Int32(item); }
    void Put(std::int64_t item) { out->Int64(item); }
    void Put(float item) { out->Float(item); }
    void Put(double item) { out->Double(item); }
    void Put(const glm::vec3& item);
    void Put(const glm::quat& item);
    void Put(const std::string& item) { out->Text(item); }

    void Take(bool& item) { item = in.Bool(); }
    void Take(std::uint8_t& item) { item = in.Byte(); }
    void Take(std::int16_t& item) { item = in.Int16(); }
    void Take(std::int32_t& item) { item = in.Int32(); }
    void Take(std::int64_t& item) { item = in.Int64(); }
    void Take(float& item);
    void Take(double& item);
    void Take(glm::vec3& item);
    void Take(glm::quat& item);
    void Take(std::string& item) { item = in.Text(); }

    ByteWriter* out = nullptr;
    ByteReader in{{}};
};

template <>
inline constexpr ValueKind StateStream::KIND<bool> = ValueKind::Bool;
template <>
inline constexpr ValueKind StateStream::KIND<std::uint8_t> = ValueKind::Byte;
template <>
inline constexpr ValueKind StateStream::KIND<std::int16_t> = ValueKind::Int16;
template <>
inline constexpr ValueKind StateStream::KIND<std::int32_t> = ValueKind::Int32;
template <>
inline constexpr ValueKind StateStream::KIND<std::int64_t> = ValueKind::Int64;
template <>
inline constexpr ValueKind StateStream::KIND<float> = ValueKind::Float;
template <>
inline constexpr ValueKind StateStream::KIND<double> = ValueKind::Double;
template <>
inline constexpr ValueKind StateStream::KIND<glm::vec3> = ValueKind::Vector;
template <>
inline constexpr ValueKind StateStream::KIND<glm::quat> = ValueKind::Quaternion;
template <>
inline constexpr ValueKind StateStream::KIND<std::string> = ValueKind::Text;

template <>
inline const glm::quat StateStream::DEFAULT<glm::quat>{1, 0, 0, 0};

/// What a component implements to stream its state; its object needs a NetworkView.
class Streamed {
public:
    virtual ~Streamed() = default;
    /// On the owner to write, ten times a second, everywhere else to read.
    virtual void OnNetworkSerializeView(StateStream& stream, const struct MessageInfo& info) = 0;
};

} // namespace engine
