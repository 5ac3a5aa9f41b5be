/*
 * Hashes the key followed directly by the signed parts; both sides must join them in this same
 * order.
 */
#include "engine/http/Signature.h"

#include "engine/text/Digest.h"

namespace engine {

std::string SignRequest(std::string_view key, std::string_view body) {
    return Sha512Hex(std::string(key).append(body));
}

std::string SignReply(std::string_view key, std::string_view requestSignature, std::string_view body) {
    return Sha512Hex(std::string(key).append(requestSignature).append(body));
}

} // namespace engine
