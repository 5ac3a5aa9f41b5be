// The state of another player's object: what is read without complaint is what was written, and can be written again.
// The first byte says how many types follow, then come the types to read and the stream itself.
#include "engine/rooms/StateStream.h"

#include <cstdlib>

using namespace engine;

namespace {
template <class T>
void Copy(StateStream& in, StateStream& out) {
    const T item = in.Read<T>();
    if constexpr (std::is_floating_point_v<T>) {
        if (!std::isfinite(item)) std::abort();
    }
    if (in.Ok()) out.Write(item);
}

using Copying = void (*)(StateStream&, StateStream&);
constexpr Copying TYPES[] = {Copy<bool>,         Copy<std::uint8_t>, Copy<std::int16_t>, Copy<std::int32_t>,
                             Copy<std::int64_t>, Copy<float>,        Copy<double>,       Copy<glm::vec3>,
                             Copy<glm::quat>,    Copy<std::string>};
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    ByteReader input({data, size});
    const std::span<const std::uint8_t> types = input.Raw(std::min<std::size_t>(input.Byte(), input.Left()));
    const std::span<const std::uint8_t> bytes = input.Raw(input.Left());
    ByteWriter copy;
    StateStream in(bytes);
    StateStream out(copy);
    for (const std::uint8_t type : types) TYPES[type % std::size(TYPES)](in, out);
    // A bool may come as any byte; everything else comes back as it was.
    StateStream again(copy.bytes);
    ByteWriter second;
    StateStream secondOut(second);
    if (!in.Ok()) return 0;
    for (const std::uint8_t type : types) TYPES[type % std::size(TYPES)](again, secondOut);
    if (!again.Ok() || second.bytes != copy.bytes) std::abort();
    return 0;
}
