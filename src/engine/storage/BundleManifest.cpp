/*
 * Keeps a list of bundles sorted by name, and turns it into a bundle with one JSON asset and back.
 * The constructor sorts, and the lookups by name depend on that, as they search by halves. Hashes
 * are compared nowhere here: they are made from the bytes of a file and handed out for others to
 * use. Dependencies are stored as direct ones and followed further only when asked for.
 */
#include "engine/storage/BundleManifest.h"

#include <algorithm>
#include <set>

#include "engine/text/Digest.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

constexpr const char* ASSET_NAME = "AssetBundleManifest";
constexpr std::size_t HASH_DIGITS = 32;

} // namespace

// Half of the 64 digits. `From` refuses a hash of another length, so both must keep to
// HASH_DIGITS.
std::string BundleManifest::HashOf(std::string_view file) { return Sha256Hex(file).substr(0, HASH_DIGITS); }

BundleManifest::BundleManifest(std::vector<Bundle> bundles) : bundles(std::move(bundles)) {
    // `this->` is needed, since the parameter of the same name has just been moved from.
    std::ranges::sort(this->bundles, {}, &Bundle::name);
}

std::optional<BundleManifest> BundleManifest::From(const BundleFile& file) {
    const BundleAsset* asset = file.Find(ASSET_NAME);
    if (!asset) return {};
    Json json = ReadJson(asset->bytes);
    if (!json.value.IsTable()) return {};

    std::vector<Bundle> bundles;
    for (const auto& [name, entry] : json.value.AsTable()) {
        Bundle bundle{name, entry["hash"].AsText(), {}};
        // One bad entry refuses the whole manifest. Of the hash only the length is checked, not
        // its digits.
        if (name.empty() || bundle.hash.size() != HASH_DIGITS) return {};
        for (const Value& dependency : entry["dependencies"].AsList())
            bundle.dependencies.push_back(dependency.AsText());
        bundles.push_back(std::move(bundle));
    }
    return BundleManifest(std::move(bundles));
}

BundleFile BundleManifest::ToFile() const {
    Value::Table table;
    for (const Bundle& bundle : bundles) {
        Value::List dependencies(bundle.dependencies.begin(), bundle.dependencies.end());
        table[bundle.name] = Value::Table{{"hash", bundle.hash}, {"dependencies", dependencies}};
    }
    return {{{ASSET_NAME, "json", WriteJson(table)}}};
}

std::vector<std::string> BundleManifest::All() const {
    std::vector<std::string> names;
    for (const Bundle& bundle : bundles) names.push_back(bundle.name);
    return names;
}

std::vector<std::string> BundleManifest::WithVariants() const {
    std::vector<std::string> names = All();
    // A "." anywhere in the name counts as the start of a variant, in a folder's part of it as
    // well.
    std::erase_if(names, [](const std::string& name) { return name.find('.') == name.npos; });
    return names;
}

std::string BundleManifest::Hash(std::string_view name) const {
    const Bundle* bundle = Find(name);
    return bundle ? bundle->hash : std::string();
}

std::string BundleManifest::FileOf(const std::string& name) const {
    const std::string folder = name + "/";
    const auto liesBelow = [&](const Bundle& other) { return other.name.starts_with(folder); };
    // A file and a folder can't share a path. With bundles "common" and "common/localization", the
    // first is stored as "common.bundle" and the second under its own name.
    return std::ranges::any_of(bundles, liesBelow) ? name + ".bundle" : name;
}

std::vector<std::string> BundleManifest::Dependencies(std::string_view name) const {
    std::set<std::string> reached;
    std::vector<std::string> open{std::string(name)};
    while (!open.empty()) {
        const Bundle* bundle = Find(open.back());
        open.pop_back();
        if (!bundle) continue;
        // A name is followed only when it is new, so circles end: if a needs b and b needs a, both
        // are reached once, and a is taken out at the end. A dependency that has no bundle stays
        // in the result but leads no further.
        for (const std::string& dependency : bundle->dependencies)
            if (reached.insert(dependency).second) open.push_back(dependency);
    }
    reached.erase(std::string(name));
    return {reached.begin(), reached.end()};
}

const BundleManifest::Bundle* BundleManifest::Find(std::string_view name) const {
    auto found = std::ranges::lower_bound(bundles, name, {}, &Bundle::name);
    return found != bundles.end() && found->name == name ? &*found : nullptr;
}

} // namespace engine
