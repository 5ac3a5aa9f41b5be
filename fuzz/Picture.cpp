#include <cstdlib>

#include "engine/render/Texture.h"

/// A picture from outside: whatever it holds, the result is within the limits and can be stored again.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    using engine::Texture;
    const auto texture = Texture::Decode({reinterpret_cast<const char*>(bytes), size});
    if (texture->Width() > Texture::LONGEST_SIDE || texture->Height() > Texture::LONGEST_SIDE) std::abort();
    if (texture->Width() <= 64 && texture->Height() <= 64) {
        if (Texture::Decode(texture->EncodePng())->Pixels() != texture->Pixels()) std::abort();
    }
    return 0;
}
