#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Signed exchanges: request and reply carry a digest under a key that both sides know.
inline constexpr const char* SIGNATURE_HEADER = "X-SIGNATURE";

std::string SignRequest(std::string_view key, std::string_view body);
/// Covers the request's signature, so that a reply answers one request only.
std::string SignReply(std::string_view key, std::string_view requestSignature, std::string_view body);

} // namespace engine
