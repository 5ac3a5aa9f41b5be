/*
 * Loads bundles by name together with those they depend on, counts the requests for each and
 * unloads a bundle when its count falls to zero. Initialize must come first, since its manifest
 * turns names into files and lists the dependencies. A request goes through FindAssetBundle and
 * RemapVariantName to LoadAssetBundle, which raises a count or starts a download. OnFrame drives
 * the operations, and Finish moves each requested bundle from the downloading ones to the loaded
 * ones or the errors. GetLoadedAssetBundle reads these shared tables to tell how far a bundle has
 * come.
 */
#include "game/boot/bundles/AssetBundleManager.h"

#include "engine/content/Resources.h"
#include "engine/content/TextAsset.h"
#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "engine/text/Trim.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* NOT_INITIALIZED =
    "Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()";

std::string WithSlash(std::string path) {
    if (!path.ends_with('/')) path += '/';
    return path;
}

/// "signs" for "signs.hd".
std::string_view WithoutVariant(std::string_view name) { return name.substr(0, name.find('.')); }

std::shared_ptr<AssetBundleDownloadOperation> MakeDownload(const std::string& name, const std::string& base,
                                                           const std::string& file) {
    constexpr std::string_view FILE_SCHEME = "file://";
    constexpr std::pair<const char*, const char*> UNSUPPORTED[] = {{"odr://", "ODR"}, {"res://", "asset catalogs"}};
    const std::string url = base + file;
    for (const auto& [scheme, way] : UNSUPPORTED) {
        if (!url.starts_with(scheme)) continue;
        return std::make_shared<AssetBundleRefusedDownload>(
            name, url,
            fmt::format("Can't load bundle {} through {}: this engine version or build target doesn't support it.",
                        name, way));
    }
    if (url.starts_with(FILE_SCHEME)) {
        const Folder folder(base.substr(FILE_SCHEME.size(), base.size() - FILE_SCHEME.size() - 1));
        return std::make_shared<AssetBundleDownloadFileOperation>(name, folder, file);
    }
    for (const Folder* folder : {&std::as_const(Files::Data()), &Files::BuiltIn()}) {
        // The added slash keeps "/data2/a" from passing for a file under "/data". What follows it
        // is the path within the folder: "/data/assets/a" gives "assets/a".
        if (!url.starts_with(folder->Root() + "/")) continue;
        return std::make_shared<AssetBundleDownloadFileOperation>(name, *folder, url.substr(folder->Root().size() + 1));
    }
    return std::make_shared<AssetBundleDownloadWebRequestOperation>(name, url);
}

} // namespace

void LoadedAssetBundle::OnUnload() const {
    assetBundle->Unload(false);
    // Raised last, so listeners find the bundle already unloaded.
    unload->Raise();
}

std::string AssetBundleManager::GetPlatformName() { return Device::Facts().platform; }

void AssetBundleManager::SetSourceAssetBundleURL(std::string absolutePath) {
    const bool isLocal = absolutePath.starts_with('/') || (absolutePath.size() > 1 && absolutePath[1] == ':');
    if (isLocal) absolutePath.insert(0, "file://");
    *baseDownloadingURL = WithSlash(std::move(absolutePath)) + GetPlatformName() + "/";
}

// The path stays without a scheme. MakeDownload then recognizes it by the root of the data folder
// or the built-in one.
void AssetBundleManager::SetSourceAssetBundleAbsoluteDirectory(const std::string& absolutePath) {
    *baseDownloadingURL = WithSlash(absolutePath) + GetPlatformName() + "/";
}

// Nothing is put between root and path, so the path must begin with a slash.
void AssetBundleManager::SetSourceAssetBundleDirectory(const std::string& relativePath) {
    *baseDownloadingURL = Files::BuiltIn().Root() + relativePath;
}

void AssetBundleManager::SetDevelopmentAssetBundleServer() {
    const Asset<TextAsset> file = Resources::Load<TextAsset>("AssetBundleServerURL");
    const std::string url = file ? std::string(Trimmed(file->text)) : std::string();
    // A missing file and a blank one are the same case: an error is logged and the source stays as
    // it was.
    if (url.empty()) return Log(LogLevel::Error, "Development Server URL could not be found.");
    SetSourceAssetBundleURL(url);
}

std::string AssetBundleManager::GetAssetBundleBaseDownloadingURL(const std::string& bundleName) {
    // The overrides are asked in order, and the first address that isn't empty wins. An empty one
    // means that the override has no say about this bundle.
    for (const AddressOverride ask : *overrideBaseDownloadingURL) {
        if (std::string address = ask(bundleName); !address.empty()) return address;
    }
    return *baseDownloadingURL;
}

void AssetBundleManager::Log(LogLevel level, const std::string& text) {
    if (level == LogLevel::Error || *logMode == LogMode::All) Log::Write(level, "[AssetBundleManager] " + text);
}

Task<bool> AssetBundleManager::Initialize(std::string manifestAssetBundleName) {
    // OnFrame of this one object drives the operations, and they have to go on while scenes
    // change. A second object would update the shared list twice in a frame.
    if (!App::Current().FindOne<AssetBundleManager>()) {
        SceneObject& object = App::Current().Create("AssetBundleManager");
        KeepAcrossScenes(object);
        object.Add<AssetBundleManager>();
    }
    Log(LogLevel::Info, "Loading Asset Bundle Manifest: " + manifestAssetBundleName);
    // Goes around LoadAssetBundle, which refuses to work without a manifest. The name isn't
    // entered in downloadingBundles, and by that Finish knows to pass over it.
    const auto download = StartDownload(manifestAssetBundleName);
    while (!download->IsDone()) co_yield NextFrame;
    // A failed download leaves a manifest read earlier in place, and the answer is then still
    // true.
    if (download->assetBundle) *assetBundleManifest = BundleManifest::From(*download->assetBundle);
    if (!*assetBundleManifest) Log(LogLevel::Error, "There is no manifest: " + download->error);
    co_return (*assetBundleManifest).has_value();
}

Task<bool> AssetBundleManager::LoadLevelAsync(const std::string& bundleName, const std::string& levelName,
                                              bool isAdditive) {
    // This is a plain function and no coroutine, so the bundle is requested at the call itself and
    // not when the task is first waited for.
    const std::string bundle = Request(bundleName, levelName + " from");
    return Await<bool>(std::make_shared<AssetBundleLoadLevelOperation>(bundle, levelName, isAdditive));
}

Routine AssetBundleManager::CachingBundles() {
    if (!*assetBundleManifest) {
        Log(LogLevel::Error, NOT_INITIALIZED);
        co_return;
    }
    for (const std::string& name : (*assetBundleManifest)->All()) {
        Log(LogLevel::Info, fmt::format("Load bundle: {}, isCached: {}", name, IsAssetBundleDownloaded(name)));
        // Each call counts as a request for the bundle and for its dependencies, so they stay
        // loaded until as many requests are taken back. The wait below ends after failures too,
        // since Finish clears the entry in both cases.
        LoadAssetBundle(name);
    }
    while (!downloadingBundles->empty()) co_yield NextFrame;
}

// Returns the name under which the bundle is kept. It can differ from the one asked for, through a
// completed beginning or another variant, and later lookups need the final one.
std::string AssetBundleManager::Request(const std::string& bundleName, const std::string& what) {
    const std::string found = FindAssetBundle(bundleName);
    Log(LogLevel::Info, fmt::format("Loading {} {} bundle", what, found));
    const std::string bundle = RemapVariantName(found);
    LoadAssetBundle(bundle);
    return bundle;
}

// Without a manifest the name passes unchanged, and LoadAssetBundle then reports what is lacking.
// Otherwise an exact match comes before the first name that merely begins so; if there is neither,
// the result is empty.
std::string AssetBundleManager::FindAssetBundle(const std::string& startsWith) {
    if (!*assetBundleManifest) return startsWith;
    const std::vector<std::string> all = (*assetBundleManifest)->All();
    // A name that is one as it stands may also begin others: "gathmor/vehicles" and "gathmor/vehicleshangar".
    auto found = std::ranges::find(all, startsWith);
    if (found == all.end()) {
        found = std::ranges::find_if(all, [&](const std::string& name) { return name.starts_with(startsWith); });
    }
    if (found != all.end()) return *found;
    Log(LogLevel::Error, fmt::format("No assets bundle found with name starts with '{}'", startsWith));
    return {};
}

// Picks the variant that stands first in ActiveVariants. With "hd", "sd" active and both files in
// the manifest, "signs.sd" becomes "signs.hd", as place 0 beats place 1. A name without variants
// in the manifest comes back unchanged.
std::string AssetBundleManager::RemapVariantName(const std::string& assetBundleName) {
    if (!*assetBundleManifest) return assetBundleName;
    std::string best = assetBundleName;
    std::size_t bestPlace = std::string::npos;
    for (const std::string& candidate : (*assetBundleManifest)->WithVariants()) {
        if (WithoutVariant(candidate) != WithoutVariant(assetBundleName)) continue;
        const auto active = std::ranges::find(*ActiveVariants, candidate.substr(candidate.find('.') + 1));
        const auto place = static_cast<std::size_t>(active - ActiveVariants->begin());
        if (place >= bestPlace) continue;
        best = candidate;
        bestPlace = place;
    }
    // A variant that isn't active gets the place just past the end, here reached only if no active
    // one matched. Of several such candidates the first stays, because an equal place doesn't
    // replace it.
    if (bestPlace == ActiveVariants->size()) {
        Log(LogLevel::Warning,
            "Ambigious asset bundle variant chosen because there was no matching active variant: " + best);
    }
    return best;
}

void AssetBundleManager::LoadAssetBundle(const std::string& assetBundleName) {
    Log(LogLevel::Info, "Loading Asset Bundle : " + assetBundleName);
    if (!*assetBundleManifest) return Log(LogLevel::Error, NOT_INITIALIZED);
    LoadAssetBundleInternal(assetBundleName);
    // The names are remapped once and then remembered, so that unloading releases the same
    // variants that were loaded, even if ActiveVariants has changed since.
    const auto [place, isNew] = dependencies->try_emplace(assetBundleName);
    if (isNew) {
        for (const std::string& each : (*assetBundleManifest)->Dependencies(assetBundleName)) {
            place->second.push_back(RemapVariantName(each));
        }
    }
    // Runs for a bundle that is already loaded as well: each request counts once on each
    // dependency, and UnloadAssetBundle takes back just as many.
    for (const std::string& each : place->second) LoadAssetBundleInternal(each);
}

void AssetBundleManager::LoadAssetBundleInternal(const std::string& assetBundleName) {
    const auto loaded = loadedAssetBundles->find(assetBundleName);
    if (loaded != loadedAssetBundles->end()) {
        ++loaded->second.referencedCount;
        return;
    }
    // Requests made during the download only add up here. Finish turns the sum into the first
    // referencedCount, so three requests need three releases.
    if (++(*downloadingBundles)[assetBundleName] > 1) return;
    // The error of an earlier try must not outlive the start of a new one.
    downloadingErrors->erase(assetBundleName);

    StartDownload(assetBundleName);
}

std::shared_ptr<AssetBundleDownloadOperation> AssetBundleManager::StartDownload(const std::string& assetBundleName) {
    const std::optional<BundleManifest>& manifest = *assetBundleManifest;
    // The manifest itself is fetched before there is one, and then the bundle's name serves as the
    // file name.
    const auto download = MakeDownload(assetBundleName, WithSlash(GetAssetBundleBaseDownloadingURL(assetBundleName)),
                                       manifest ? manifest->FileOf(assetBundleName) : assetBundleName);
    inProgressOperations->push_back(download);
    return download;
}

// Has three outcomes: a pointer once the bundle and its dependencies are loaded, null with `error`
// untouched while some are on their way, and null with `error` set when one is neither loaded nor
// downloading. A failed dependency thus fails the bundle as well. The pointer leads into the table
// and holds until the bundle is unloaded.
const LoadedAssetBundle* AssetBundleManager::GetLoadedAssetBundle(const std::string& assetBundleName,
                                                                  std::string& error) {
    std::vector<std::string> needed{assetBundleName};
    const auto others = dependencies->find(assetBundleName);
    if (others != dependencies->end()) needed.insert(needed.end(), others->second.begin(), others->second.end());
    bool areAllLoaded = true;
    for (const std::string& name : needed) {
        if (loadedAssetBundles->contains(name)) continue;
        areAllLoaded = false;
        if (downloadingBundles->contains(name)) continue;
        const auto failed = downloadingErrors->find(name);
        error = failed == downloadingErrors->end() ? "Not loaded: " + name : failed->second;
        return nullptr;
    }
    return areAllLoaded ? &loadedAssetBundles->at(assetBundleName) : nullptr;
}

void AssetBundleManager::UnloadAssetBundle(const std::string& assetBundleName) {
    const std::string name = RemapVariantName(assetBundleName);
    // Works on loaded bundles only; a call during the download takes no request back.
    if (!loadedAssetBundles->contains(name)) return;
    // A copy, so that the list doesn't hang on the shared table while Release raises events.
    const std::vector<std::string> needed = (*dependencies)[name];
    Release(name);
    for (const std::string& each : needed) Release(each);
}

void AssetBundleManager::Release(const std::string& assetBundleName) {
    const auto loaded = loadedAssetBundles->find(assetBundleName);
    if (loaded == loadedAssetBundles->end() || --loaded->second.referencedCount > 0) return;
    // The entry leaves the table before OnUnload raises its event, so a listener that asks for the
    // bundle no longer finds it there.
    loadedAssetBundles->extract(loaded).mapped().OnUnload();
    Log(LogLevel::Info, assetBundleName + " has been unloaded successfully");
}

void AssetBundleManager::OnFrame() {
    auto& operations = *inProgressOperations; // a finished one may begin others
    // An index survives the growth of the list, where an iterator would not. Operations added on
    // the way stand at the end and get their first update in the same frame.
    for (std::size_t i = 0; i < operations.size();) {
        // This copy keeps the operation alive after it is erased from the list, for Finish still
        // reads from it.
        const std::shared_ptr<AssetBundleLoadOperation> operation = operations[i];
        if (operation->Update()) {
            ++i;
            continue;
        }
        operations.erase(operations.begin() + static_cast<std::ptrdiff_t>(i));
        // Only downloads have an outcome to file away; other operations are just dropped from the
        // list.
        if (const auto* download = dynamic_cast<AssetBundleDownloadOperation*>(operation.get())) Finish(*download);
    }
}

void AssetBundleManager::Finish(const AssetBundleDownloadOperation& download) {
    const std::string& name = download.assetBundleName;
    const auto requested = downloadingBundles->find(name);
    if (requested == downloadingBundles->end()) return; // the manifest
    const int requests = requested->second;
    downloadingBundles->erase(requested);
    // On success the requests gathered so far become the count. On failure they are forgotten, and
    // the next request for this name starts a new download.
    if (download.error.empty()) {
        const auto bundle = std::make_shared<Bundle>(name, download.assetBundle);
        loadedAssetBundles->emplace(name, LoadedAssetBundle{bundle, requests});
    } else {
        (*downloadingErrors)[name] =
            fmt::format("Failed downloading bundle {} from {}: {}", name, download.GetSourceURL(), download.error);
    }
}

} // namespace game
