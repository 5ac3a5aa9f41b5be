/*
 * Finds which bundles an asset refers to and packs a content folder with that knowledge.
 * `PackContent` first checks the syntax of the JSON files, then hands `PackBundles` a callback
 * that asks `BundlesNamedBy` about an asset.
 */
#include "engine/content/BundleReferences.h"

#include <set>

#include "engine/core/Log.h"
#include "engine/storage/BundlePacker.h"
#include "engine/value/Json.h"

namespace engine {

namespace {

// Goes down through lists and tables to any depth. The keys of a table are not passed on, only its
// values.
template <class Function>
void ForTexts(const Value& value, const Function& function) {
    if (value.IsText()) function(value.AsText());
    for (const Value& item : value.AsList()) ForTexts(item, function);
    for (const auto& [key, entry] : value.AsTable()) ForTexts(entry, function);
}

/// Names every file with a mistake in its syntax: packed, it would only be missing in the middle of a game.
bool IsReadable(const Folder& content) {
    // The loop goes on after a fault, so one run logs all broken files.
    bool isReadable = true;
    for (const std::string& file : content.List()) {
        if (!file.ends_with(".json")) continue;
        const Json json = ReadJson(content.Read(file).value_or(""), JsonSyntax::Content);
        if (json.Ok()) continue;
        Log::Error("content/{}:{}: {}", file, json.errorLine, json.error);
        isReadable = false;
    }
    return isReadable;
}

} // namespace

std::vector<std::string> BundlesNamedBy(const ContentFiles& files, const std::string& bundle,
                                        const BundleAsset& asset) {
    if (asset.type != "json") return {};
    std::set<std::string> bundles;
    const std::string from = bundle + "/" + asset.name;
    ForTexts(ReadJson(asset.bytes, JsonSyntax::Content).value, [&](const std::string& text) {
        // "uiAtlas:window" is a part of "uiAtlas".
        const ContentFiles::File* file = files.Find(text.substr(0, text.find(':')), from);
        // Built-in files don't count as a bundle to refer to.
        if (file && !file->name.starts_with(ContentFiles::BUILT_IN)) {
            // The bundle is the folder of the file: "gathmor/vehicles/Badger" gives
            // "gathmor/vehicles".
            bundles.insert(file->name.substr(0, file->name.rfind('/')));
        }
    });
    // Texts may name files of the asset's own bundle, which is no reference to another.
    bundles.erase(bundle);
    return {bundles.begin(), bundles.end()};
}

bool PackContent(const std::string& contentFolder, const std::string& targetFolder, const std::string& sibling) {
    if (!IsReadable(Folder(contentFolder))) return false;
    ContentFiles files;
    files.AddFolder(contentFolder);
    Folder target(targetFolder);
    const auto references = [&](const std::string& bundle, const BundleAsset& asset) {
        return BundlesNamedBy(files, bundle, asset);
    };
    return PackBundles(Folder(contentFolder), target, references, sibling);
}

} // namespace engine
