#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/BundleFile.h"

namespace engine {

/// What a tree of bundles holds: their names, content hashes and dependencies. It travels as a bundle of its own.
class BundleManifest {
public:
    struct Bundle {
        std::string name;                      ///< "common/localization", with its variant after a "."
        std::string hash;                      ///< 32 hexadecimal digits: the first half of the file's SHA-256
        std::vector<std::string> dependencies; ///< only the direct ones
    };

    static std::string HashOf(std::string_view file);

    BundleManifest() = default;
    explicit BundleManifest(std::vector<Bundle> bundles);
    /// None when the bundle holds no sound manifest.
    static std::optional<BundleManifest> From(const BundleFile& file);
    BundleFile ToFile() const;

    /// In byte order, on which the game relies: the first name with some beginning is the shortest.
    std::vector<std::string> All() const;
    std::vector<std::string> WithVariants() const;
    std::string Hash(std::string_view name) const; ///< empty when there is no such bundle
    /// Its file below the platform's folder: its name, with ".bundle" added when that is the folder of other bundles.
    std::string FileOf(const std::string& name) const;
    /// With the dependencies of the dependencies, in byte order, without the bundle itself.
    std::vector<std::string> Dependencies(std::string_view name) const;

private:
    const Bundle* Find(std::string_view name) const;

    std::vector<Bundle> bundles;
};

} // namespace engine
