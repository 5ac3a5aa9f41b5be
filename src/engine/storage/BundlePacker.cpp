#include "engine/storage/BundlePacker.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/storage/BundleManifest.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

/// Installed with the game or read by the local servers.
bool IsPacked(const std::string& file) {
    return file.find('/') != file.npos && !file.starts_with("resources/") && !file.starts_with("server/");
}

std::vector<std::string> DependenciesOf(const std::string& name, const BundleFile& bundle,
                                        const BundleReferences& references) {
    std::set<std::string> names;
    for (const BundleAsset& asset : bundle.assets)
        for (std::string& other : references(name, asset)) names.insert(std::move(other));
    names.erase(name);
    return {names.begin(), names.end()};
}

void DeleteOthers(Folder& target, const std::string& platform, const std::map<std::string, BundleFile>& bundles) {
    for (const std::string& file : target.List()) {
        if (!file.starts_with(platform + "/")) continue;
        const std::string name = file.substr(platform.size() + 1);
        if (name != platform && name != platform + ".json" && !bundles.contains(name)) target.Delete(file);
    }
}

} // namespace

bool PackBundles(const Folder& content, Folder& target, const BundleReferences& references,
                 const std::string& platform) {
    std::map<std::string, BundleFile> bundles;
    for (const std::string& file : content.List()) {
        if (!IsPacked(file)) continue;
        std::optional<std::string> bytes = content.Read(file);
        if (!bytes) return false;
        std::size_t slash = file.rfind('/');
        std::string asset = file.substr(slash + 1);
        std::size_t dot = std::min(asset.rfind('.'), asset.size());
        std::string ending = dot < asset.size() ? asset.substr(dot + 1) : "";
        bundles[file.substr(0, slash)].assets.push_back({asset.substr(0, dot), ending, std::move(*bytes)});
    }

    DeleteOthers(target, platform, bundles); // first: what was a folder may be a bundle now
    std::vector<BundleManifest::Bundle> manifest;
    Value::Table sizes;
    auto write = [&](const std::string& name, const std::string& bytes) {
        return target.Write(platform + "/" + name, bytes);
    };
    for (const auto& [name, bundle] : bundles) {
        std::string bytes = bundle.Write();
        if (!write(name, bytes)) return false;
        manifest.push_back({name, BundleManifest::HashOf(bytes), DependenciesOf(name, bundle, references)});
        sizes[name] = Value::Table{{"size", std::int64_t(bytes.size())}};
    }
    if (!write(platform + ".json", WriteJson(sizes, JsonLayout::Indented))) return false;
    return write(platform, BundleManifest(std::move(manifest)).ToFile().Write());
}

} // namespace engine
