#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct BundleAsset {
    std::string name;
    std::string type; ///< the ending of its file: "json", "txt", "png"
    std::string bytes;
};

/// The assets of one bundle, and the form in which they are downloaded and stored: magic, version, length of the index,
/// index (JSON), data, and the SHA-256 of all before it.
struct BundleFile {
    /// None unless all of it is whole.
    static std::optional<BundleFile> Read(std::string_view file);
    std::string Write() const;

    /// The first asset of this name, of any type when none is given.
    const BundleAsset* Find(std::string_view name, std::string_view type = {}) const;

    std::vector<BundleAsset> assets;
};

} // namespace engine
