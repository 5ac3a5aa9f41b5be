#pragma once
#include "engine/value/ByteWriter.h"

#include <string>

namespace engine {

/// Reads what a ByteWriter wrote, from bytes that may be damaged or forged. After the first read beyond the end every
/// read gives 0 or nothing, so a caller reads everything and asks Ok() once before keeping any of it.
class ByteReader {
public:
    explicit ByteReader(std::span<const uint8_t> bytes) : rest(bytes) {}

    bool Bool() { return Byte() != 0; }
    uint8_t Byte() { return Take<uint8_t>(ByteOrder::Little); }
    int16_t Int16(ByteOrder order = ByteOrder::Little) { return int16_t(Take<uint16_t>(order)); }
    int32_t Int32(ByteOrder order = ByteOrder::Little) { return int32_t(Take<uint32_t>(order)); }
    int64_t Int64(ByteOrder order = ByteOrder::Little) { return int64_t(Take<uint64_t>(order)); }
    float Float(ByteOrder order = ByteOrder::Little) { return std::bit_cast<float>(Take<uint32_t>(order)); }
    double Double(ByteOrder order = ByteOrder::Little) { return std::bit_cast<double>(Take<uint64_t>(order)); }
    std::string Text(ByteOrder order = ByteOrder::Little) {
        auto text = Raw(uint32_t(Int32(order)));
        return std::string(text.begin(), text.end());
    }
    /// A view of the next bytes; it ends with the bytes that are read from.
    std::span<const uint8_t> Raw(size_t count) {
        if (count > rest.size()) Fail();
        if (!ok) return {};
        auto taken = rest.first(count);
        rest = rest.subspan(count);
        return taken;
    }

    size_t Left() const { return rest.size(); }
    bool Ok() const { return ok; }
    /// For a caller that finds the content itself impossible.
    void Fail() {
        ok = false;
        rest = {};
    }

private:
    template <class Unsigned>
    Unsigned Take(ByteOrder order) {
        Unsigned number = 0;
        auto taken = Raw(sizeof(Unsigned));
        for (size_t i = 0; i < taken.size(); ++i) {
            size_t place = order == ByteOrder::Little ? i : taken.size() - 1 - i;
            number = Unsigned(number | Unsigned(Unsigned(taken[i]) << (8 * place)));
        }
        return number;
    }

    std::span<const uint8_t> rest;
    bool ok = true;
};

} // namespace engine
