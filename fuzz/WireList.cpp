// Messages of other players: reading never fails badly, and what was read can be sent on unchanged.
#include "engine/value/Wire.h"

#include <cstdlib>

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    using namespace engine;
    WireTypes types;
    types.Register<int32_t>(
        65,
        [](const int32_t& number) {
            ByteWriter out;
            out.Int32(number, ByteOrder::Big);
            return out.bytes;
        },
        [](std::span<const uint8_t> bytes) -> std::optional<int32_t> {
            ByteReader in(bytes);
            int32_t number = in.Int32(ByteOrder::Big);
            return in.Ok() ? std::optional(number) : std::nullopt;
        });

    auto list = ReadList({data, size}, types);
    if (!list) return 0;
    auto bytes = WriteList(*list, types);
    if (!bytes) std::abort();
    // Compared as bytes, since not-a-number is unequal to itself.
    auto again = ReadList(*bytes, types);
    if (!again || WriteList(*again, types) != bytes) std::abort();
    return 0;
}
