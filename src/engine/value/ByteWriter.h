#pragma once
#include <bit>
#include <cstdint>
#include <span>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

/// Little unless said otherwise; some layouts of the game mix both.
enum class ByteOrder { Little, Big };

/// Appends numbers and texts to a row of bytes.
class ByteWriter {
public:
    void Bool(bool truth) { bytes.push_back(truth ? 1 : 0); }
    void Byte(uint8_t number) { bytes.push_back(number); }
    void Int16(int16_t number, ByteOrder order = ByteOrder::Little) { Put(uint16_t(number), order); }
    void Int32(int32_t number, ByteOrder order = ByteOrder::Little) { Put(uint32_t(number), order); }
    void Int64(int64_t number, ByteOrder order = ByteOrder::Little) { Put(uint64_t(number), order); }
    void Float(float number, ByteOrder order = ByteOrder::Little) { Put(std::bit_cast<uint32_t>(number), order); }
    void Double(double number, ByteOrder order = ByteOrder::Little) { Put(std::bit_cast<uint64_t>(number), order); }
    /// The number of bytes as an int32, then the UTF-8 bytes.
    void Text(std::string_view text, ByteOrder order = ByteOrder::Little) {
        Int32(int32_t(text.size()), order);
        bytes.insert(bytes.end(), text.begin(), text.end());
    }
    void Raw(std::span<const uint8_t> more) { bytes.insert(bytes.end(), more.begin(), more.end()); }

    std::vector<uint8_t> bytes;

private:
    template <class Unsigned>
    void Put(Unsigned number, ByteOrder order) {
        for (size_t i = 0; i < sizeof(Unsigned); ++i) {
            size_t place = order == ByteOrder::Little ? i : sizeof(Unsigned) - 1 - i;
            bytes.push_back(uint8_t(number >> (8 * place)));
        }
    }
};

} // namespace engine
