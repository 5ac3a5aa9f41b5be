/*
 * Hashes a run of bytes in one OpenSSL call and, for the text forms, writes each digest byte as
 * two hexadecimal digits.
 */
#include "engine/text/Digest.h"

#include <fmt/ranges.h>
#include <openssl/evp.h>

#include <stdexcept>

namespace engine {

namespace {

// `SIZE` must be the digest length of `kind`: the library writes that many bytes and isn't told
// how large the array is.
template <std::size_t SIZE>
std::array<uint8_t, SIZE> Digest(const EVP_MD* kind, std::string_view bytes) {
    std::array<uint8_t, SIZE> digest{};
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, kind, nullptr)) {
        throw std::runtime_error("the digest library failed");
    }
    return digest;
}

template <std::size_t SIZE>
std::string Hex(const std::array<uint8_t, SIZE>& digest) {
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

} // namespace

std::array<uint8_t, 32> Sha256(std::string_view bytes) { return Digest<32>(EVP_sha256(), bytes); }
std::string Sha256Hex(std::string_view bytes) { return Hex(Sha256(bytes)); }
std::string Sha512Hex(std::string_view bytes) { return Hex(Digest<64>(EVP_sha512(), bytes)); }
std::string Md5Hex(std::string_view bytes) { return Hex(Digest<16>(EVP_md5(), bytes)); }

} // namespace engine
