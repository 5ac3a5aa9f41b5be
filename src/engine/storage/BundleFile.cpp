/*
 * Packs named assets into one string of bytes and takes it apart again. Writing puts a JSON index
 * before the joined data and a digest behind everything. Reading goes the other way and checks
 * each layer before it relies on it: size and magic, digest, length of the index, then the range
 * of each entry. A single failure gives up the whole bundle, so a caller never gets part of one.
 */
#include "engine/storage/BundleFile.h"

#include <algorithm>

#include "engine/text/Digest.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

constexpr std::string_view MAGIC = "GATHMOR\x01"; ///< the last byte is the version
constexpr std::size_t LENGTH_BYTES = 4;           ///< length of the index, lowest byte first
constexpr std::size_t HEAD_BYTES = MAGIC.size() + LENGTH_BYTES;

std::string DigestOf(std::string_view bytes) {
    auto digest = Sha256(bytes);
    return {digest.begin(), digest.end()};
}

// Needs at least LENGTH_BYTES bytes. The cast to unsigned keeps bytes from 0x80 on from filling
// the higher bits with their sign: 2C 01 00 00 gives 44 + 256 = 300.
std::size_t ReadLength(std::string_view bytes) {
    std::size_t length = 0;
    for (std::size_t i = 0; i < LENGTH_BYTES; ++i) length |= std::size_t(std::uint8_t(bytes[i])) << (8 * i);
    return length;
}

} // namespace

std::string BundleFile::Write() const {
    Value::List index;
    std::size_t offset = 0;
    // Offsets count from the start of the data, not of the file. Otherwise they would depend on
    // the length of the index that holds them.
    for (const BundleAsset& asset : assets) {
        index.push_back(Value::Table{{"name", asset.name},
                                     {"type", asset.type},
                                     {"offset", std::int64_t(offset)},
                                     {"size", std::int64_t(asset.bytes.size())}});
        offset += asset.bytes.size();
    }
    std::string indexText = WriteJson(index);

    std::string file(MAGIC);
    for (std::size_t i = 0; i < LENGTH_BYTES; ++i) file += char(indexText.size() >> (8 * i) & 0xFF);
    file += indexText;
    for (const BundleAsset& asset : assets) file += asset.bytes;
    return file + DigestOf(file);
}

std::optional<BundleFile> BundleFile::Read(std::string_view file) {
    constexpr std::size_t DIGEST_BYTES = 32;
    // At least 12 + 32 = 44 bytes, which keeps the cuts below and `ReadLength` within the file.
    if (file.size() < HEAD_BYTES + DIGEST_BYTES || !file.starts_with(MAGIC)) return {};
    std::string_view digest = file.substr(file.size() - DIGEST_BYTES);
    file.remove_suffix(DIGEST_BYTES);
    if (DigestOf(file) != digest) return {};

    std::size_t indexLength = ReadLength(file.substr(MAGIC.size()));
    file.remove_prefix(HEAD_BYTES);
    if (indexLength > file.size()) return {};
    Json index = ReadJson(file.substr(0, indexLength));
    std::string_view data = file.substr(indexLength);
    if (!index.value.IsList()) return {};

    BundleFile bundle;
    for (const Value& entry : index.value.AsList()) {
        std::int64_t offset = entry["offset"].AsInt64(-1), size = entry["size"].AsInt64(-1);
        // Subtracting instead of adding can't overflow. With 100 bytes of data, offset 90 and size
        // 20 fail, as only 10 are left. A missing number becomes -1 and fails, too.
        bool fits = offset >= 0 && size >= 0 && std::uint64_t(offset) <= data.size() &&
                    std::uint64_t(size) <= data.size() - std::uint64_t(offset);
        if (!fits || entry["name"].AsText().empty()) return {};
        bundle.assets.push_back({entry["name"].AsText(), entry["type"].AsText(),
                                 std::string(data.substr(std::size_t(offset), std::size_t(size)))});
    }
    return bundle;
}

// The pointer leads into `assets` and holds only until that list changes.
const BundleAsset* BundleFile::Find(std::string_view name, std::string_view type) const {
    auto found = std::ranges::find_if(
        assets, [&](const BundleAsset& asset) { return asset.name == name && (type.empty() || asset.type == type); });
    return found == assets.end() ? nullptr : &*found;
}

} // namespace engine
