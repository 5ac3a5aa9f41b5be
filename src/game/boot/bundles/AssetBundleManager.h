#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/core/PerApp.h"
#include "engine/storage/BundleManifest.h"
#include "game/boot/bundles/AssetBundleOperations.h"
#include "game/core/HelpTools.h"

namespace game {

/// A bundle in memory.
struct LoadedAssetBundle {
    std::shared_ptr<engine::Bundle> assetBundle;
    int referencedCount = 1;
    std::shared_ptr<engine::Event<>> unload = std::make_shared<engine::Event<>>(); ///< it has left the memory

    /// What was made from it stays.
    void OnUnload() const;
};

/// The one place through which the game loads content from asset bundles. A bundle is read once, together with those
/// that it needs, and shared by all who ask for it:
///
///     const auto load = StartTask(AssetBundleManager::LoadGameAssetAsync<SceneObject>("other", "Advices"));
///     co_yield Until(load);
///     if (load.Result()) Content::Instantiate(*load.Result());
///
/// A name stands for the bundle of that name, or else for the first one whose name begins so.
class AssetBundleManager : public engine::Component {
public:
    ENUM_IN_CLASS(LogMode, int, All = 0, JustErrors = 1)
    static inline engine::PerApp<LogMode> logMode{LogMode::All};
    /// Endings of bundle names, the preferred one first: "common/signs.hd" stands in for "common/signs.sd".
    static inline engine::PerApp<std::vector<std::string>> ActiveVariants;

    // --- Where the bundles lie: an address or folder, to which the platform's folder is added
    static const std::string& BaseDownloadingURL() { return *baseDownloadingURL; }
    static std::string GetPlatformName();
    static void SetSourceAssetBundleURL(std::string absolutePath);
    static void SetSourceAssetBundleAbsoluteDirectory(const std::string& absolutePath);
    static void SetSourceAssetBundleDirectory(const std::string& relativePath); ///< below the read-only data folder
    /// From the built-in text "AssetBundleServerURL".
    static void SetDevelopmentAssetBundleServer();
    /// Each may name another address or folder for a bundle; the first answer that is not empty counts.
    using AddressOverride = std::string (*)(const std::string& bundleName);
    static inline engine::PerApp<std::vector<AddressOverride>> overrideBaseDownloadingURL;
    static std::string GetAssetBundleBaseDownloadingURL(const std::string& bundleName);

    /// Reads the manifest, without which nothing can be loaded. False when there is none.
    static engine::Task<bool> Initialize() { return Initialize(GetPlatformName()); }
    static engine::Task<bool> Initialize(std::string manifestAssetBundleName);

    // --- Loading. The result is empty when there is no such thing, which is logged
    template <class T>
    static engine::Task<engine::Loaded<T>> LoadAssetAsync(std::string bundleName, std::string assetName) {
        const std::string bundle = Request(bundleName, assetName + " from");
        return Await<engine::Loaded<T>>(std::make_shared<AssetBundleLoadAssetOperation<T>>(bundle, assetName));
    }
    /// All assets of one type, in the order of their names.
    template <class T>
    static engine::Task<std::vector<engine::Loaded<T>>> LoadAllAssetsAsync(const std::string& bundleName) {
        const std::string what = "all assets of type " + engine::ShortNameOf(typeid(T)) + " from";
        return Await<std::vector<engine::Loaded<T>>>(
            std::make_shared<AssetBundleLoadAllAssetsOperation<T>>(Request(bundleName, what)));
    }
    /// The same from the bundles of this game: "vehicles" is "gathmor/vehicles".
    template <class T>
    static engine::Task<engine::Loaded<T>> LoadGameAssetAsync(const std::string& bundleName,
                                                              const std::string& assetName) {
        return LoadAssetAsync<T>(HelpTools::GameBundle(bundleName), assetName);
    }
    template <class T>
    static engine::Task<std::vector<engine::Loaded<T>>> LoadAllGameAssetsAsync(const std::string& bundleName) {
        return LoadAllAssetsAsync<T>(HelpTools::GameBundle(bundleName));
    }
    /// True when the scene stands. An additive one joins the present scene, otherwise it replaces it.
    static engine::Task<bool> LoadLevelAsync(const std::string& bundleName, const std::string& levelName,
                                             bool isAdditive);

    /// Loads every bundle of the manifest.
    static engine::Routine CachingBundles();

    /// Empty, with an error line, when no bundle's name begins so.
    static std::string FindAssetBundle(const std::string& startsWith);
    /// None while it or one that it needs is on its way; none with an error when one of them can't be loaded.
    static const LoadedAssetBundle* GetLoadedAssetBundle(const std::string& assetBundleName, std::string& error);
    static bool IsAssetBundleDownloaded(const std::string& name) { return loadedAssetBundles->contains(name); }
    /// Takes back one load of the bundle and of those that it needs. What nobody needs any more leaves the memory,
    /// but for the things made from it.
    static void UnloadAssetBundle(const std::string& assetBundleName);

    static void Log(engine::LogLevel level, const std::string& text);

    void OnFrame() override;

private:
    template <class T>
    static engine::Task<T> Await(std::shared_ptr<AssetBundleUseOperation<T>> operation) {
        if (!*assetBundleManifest) co_return T(); // nobody would drive it
        inProgressOperations->push_back(operation);
        while (!operation->IsDone()) co_yield engine::NextFrame;
        co_return operation->Result();
    }
    /// Starts to load the bundle that the name stands for, and returns its full name.
    static std::string Request(const std::string& bundleName, const std::string& what);
    static std::string RemapVariantName(const std::string& assetBundleName);
    static void LoadAssetBundle(const std::string& assetBundleName);
    static void LoadAssetBundleInternal(const std::string& assetBundleName);
    static std::shared_ptr<AssetBundleDownloadOperation> StartDownload(const std::string& assetBundleName);
    static void Finish(const AssetBundleDownloadOperation& download);
    static void Release(const std::string& assetBundleName);

    static inline engine::PerApp<std::string> baseDownloadingURL;
    static inline engine::PerApp<std::optional<engine::BundleManifest>> assetBundleManifest;
    static inline engine::PerApp<std::map<std::string, LoadedAssetBundle>> loadedAssetBundles;
    static inline engine::PerApp<std::map<std::string, std::string>> downloadingErrors; ///< by bundle
    static inline engine::PerApp<std::map<std::string, int>> downloadingBundles; ///< how often each was asked for
    static inline engine::PerApp<std::vector<std::shared_ptr<AssetBundleLoadOperation>>> inProgressOperations;
    static inline engine::PerApp<std::map<std::string, std::vector<std::string>>> dependencies;
};

template <class T>
bool AssetBundleUseOperation<T>::Update() {
    std::string error;
    const LoadedAssetBundle* bundle = AssetBundleManager::GetLoadedAssetBundle(assetBundleName, error);
    if (bundle) request = Take(*bundle->assetBundle);
    hasFailed = !error.empty();
    if (hasFailed) AssetBundleManager::Log(engine::LogLevel::Error, error);
    return !bundle && !hasFailed;
}

} // namespace game
