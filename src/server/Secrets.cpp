/*
 * Makes random secrets, and turns passwords into text that can be stored and checked later.
 * HashPassword joins a new salt and the scrypt digest with a colon; IsPassword splits there,
 * repeats the digest with the same salt and compares. Both halves are hexadecimal, so the first
 * colon is the one between them.
 */
#include "server/Secrets.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <stdexcept>
#include <vector>

namespace server {

namespace {

// scrypt needs about 128 * 16384 * 8 bytes, which is 16 MiB, and fails above SCRYPT_MEMORY. The
// stored text doesn't hold the first three figures, so changing one makes every stored password
// stop matching.
constexpr std::uint64_t SCRYPT_COST = 1 << 14, SCRYPT_BLOCK = 8, SCRYPT_LANES = 1, SCRYPT_MEMORY = 64 << 20;

std::string Hex(const std::vector<unsigned char>& bytes) {
    std::string text;
    for (const unsigned char byte : bytes) text += fmt::format("{:02x}", byte);
    return text;
}

// The salt goes in as its hexadecimal text, not as the bytes behind it.
std::string Digest(std::string_view password, std::string_view salt) {
    std::vector<unsigned char> digest(32);
    if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                       salt.size(), SCRYPT_COST, SCRYPT_BLOCK, SCRYPT_LANES, SCRYPT_MEMORY, digest.data(),
                       digest.size()) != 1)
        throw std::runtime_error("no password digest");
    return Hex(digest);
}

} // namespace

std::string NewSecret(int bytes) {
    std::vector<unsigned char> random(static_cast<std::size_t>(bytes));
    if (RAND_bytes(random.data(), bytes) != 1) throw std::runtime_error("no random bytes");
    return Hex(random);
}

bool AreSame(std::string_view a, std::string_view b) {
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

std::string HashPassword(std::string_view password) {
    const std::string salt = NewSecret();
    return salt + ":" + Digest(password, salt);
}

bool IsPassword(std::string_view password, std::string_view hash) {
    const std::size_t colon = hash.find(':');
    return colon != hash.npos && AreSame(Digest(password, hash.substr(0, colon)), hash.substr(colon + 1));
}

} // namespace server
