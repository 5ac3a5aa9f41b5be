/*
 * Turns a folder of content into bundles, with a manifest and a table of sizes. Files are first
 * chosen and given their paths in the bundles, then grouped by folder and written in memory, since
 * the manifest needs the hash of each finished bundle. Only then is the target touched: outdated
 * files go, the bundles come, and the manifest is last. The maps keep everything sorted by name,
 * so the order doesn't depend on the disk.
 */
#include "engine/storage/BundlePacker.h"

#include <algorithm>
#include <map>
#include <set>

#include "engine/storage/BundleManifest.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

/// The files that players download, by their paths in the bundles. The rest is installed with the game or read by
/// the local servers.
std::map<std::string, std::string> PackedFiles(const Folder& content, const std::string& sibling) {
    const std::string kinds = "siblings/kinds/";
    const std::vector<std::string> files = content.List();
    std::map<std::string, std::string> packed;
    for (const std::string& file : files) {
        const bool isLocal =
            file.find('/') == file.npos || file.starts_with("resources/") || file.starts_with("server/");
        // Without a sibling all of "siblings/" is left out. With one, only the kinds are, as they
        // get other paths below; the rest of "siblings/" is packed where it stands.
        if (!isLocal && !file.starts_with(sibling.empty() ? "siblings/" : kinds)) packed[file] = file;
    }
    if (sibling.empty()) return packed;
    // The sibling's own folder comes second, so its files replace those of "all/". For example,
    // "siblings/kinds/all/ui/a.png" is packed as "ui/a.png".
    for (const std::string& top : {kinds + "all/", kinds + sibling + "/"}) {
        for (const std::string& file : files) {
            if (file.starts_with(top)) packed[file.substr(top.size())] = file;
        }
    }
    return packed;
}

std::vector<std::string> DependenciesOf(const std::string& name, const BundleFile& bundle,
                                        const BundleReferences& references) {
    // The set drops duplicates and sorts the names, so the order of the references doesn't matter.
    std::set<std::string> names;
    for (const BundleAsset& asset : bundle.assets)
        for (std::string& other : references(name, asset)) names.insert(std::move(other));
    names.erase(name);
    return {names.begin(), names.end()};
}

void DeleteOthers(Folder& target, const std::string& platform, const BundleManifest& manifest) {
    // Names here are relative to the platform's folder. The manifest and the table of sizes are no
    // bundles, so they must be listed by hand or they would be deleted.
    std::set<std::string> kept{platform, platform + ".json"};
    for (const std::string& name : manifest.All()) kept.insert(manifest.FileOf(name));
    for (const std::string& file : target.List()) {
        if (!file.starts_with(platform + "/")) continue;
        if (!kept.contains(file.substr(platform.size() + 1))) target.Delete(file);
    }
}

} // namespace

bool PackBundles(const Folder& content, Folder& target, const BundleReferences& references, const std::string& sibling,
                 const std::string& platform) {
    std::map<std::string, BundleFile> bundles;
    for (const auto& [file, source] : PackedFiles(content, sibling)) {
        std::optional<std::string> bytes = content.Read(source);
        if (!bytes) return false;
        std::size_t slash = file.rfind('/');
        std::string asset = file.substr(slash + 1);
        // Without a dot, `rfind` gives npos and the minimum is the whole length: the ending is
        // empty. "ui/icons/a.b.png" becomes asset "a.b" of type "png" in the bundle "ui/icons".
        std::size_t dot = std::min(asset.rfind('.'), asset.size());
        std::string ending = dot < asset.size() ? asset.substr(dot + 1) : "";
        bundles[file.substr(0, slash)].assets.push_back({asset.substr(0, dot), ending, std::move(*bytes)});
    }

    std::vector<BundleManifest::Bundle> entries;
    std::map<std::string, std::string> bytesOf;
    Value::Table sizes;
    for (const auto& [name, bundle] : bundles) {
        // The bytes are kept, since the names of the files are known only when the manifest holds
        // all bundles.
        const std::string& bytes = bytesOf[name] = bundle.Write();
        entries.push_back({name, BundleManifest::HashOf(bytes), DependenciesOf(name, bundle, references)});
        sizes[name] = Value::Table{{"size", std::int64_t(bytes.size())}};
    }
    const BundleManifest manifest(std::move(entries));
    auto write = [&](const std::string& file, const std::string& bytes) {
        return target.Write(platform + "/" + file, bytes);
    };
    DeleteOthers(target, platform, manifest); // first: what was a folder may be a bundle now
    for (const auto& [name, bytes] : bytesOf) {
        if (!write(manifest.FileOf(name), bytes)) return false;
    }
    if (!write(platform + ".json", WriteJson(sizes, JsonLayout::Indented))) return false;
    // Last, so that a failure before it never leaves a new manifest that names bundles not yet
    // written.
    return write(platform, manifest.ToFile().Write());
}

} // namespace engine
