#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

std::array<uint8_t, 32> Sha256(std::string_view bytes);

// Lower-case hexadecimal.
std::string Sha256Hex(std::string_view bytes);
std::string Sha512Hex(std::string_view bytes);
std::string Md5Hex(std::string_view bytes); ///< for file names and comparing files, never for secrets

} // namespace engine
