#pragma once
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "engine/core/Component.h"
#include "engine/core/PerApp.h"
#include "game/core/HelpTools.h"

namespace game {

/// The one place through which the game loads content from asset bundles. A bundle is read once, together with those
/// that it needs, and shared by all who ask for it.
class AssetBundleManager : public engine::Component {
public:
    ENUM_IN_CLASS(LogMode, int, All = 0, JustErrors = 1)
    static inline engine::PerApp<LogMode> logMode{LogMode::All};

    /// `engine::Template<T>` for components and scene objects, `engine::Asset<T>` for all else.
    template <class T>
    using Loaded = decltype(engine::Content::Load<T>(""));

    // --- Where the bundles lie: below this address or folder, in the platform's folder
    static const std::string& BaseDownloadingURL() { return *baseDownloadingURL; }
    static void SetSourceAssetBundleURL(std::string absolutePath);
    static void SetSourceAssetBundleAbsoluteDirectory(std::string absolutePath);
    static void SetSourceAssetBundleDirectory(const std::string& relativePath); ///< below the read-only data folder

    /// Reads the manifest; nothing can be loaded before. False when there is none.
    static engine::Task<bool> Initialize();

    // --- Loading: `auto load = StartTask(…); co_yield Until(load); load.Result()` is empty when there is no such thing
    template <class T>
    static engine::Task<Loaded<T>> LoadAssetAsync(std::string bundleName, std::string assetName);
    /// From the bundle "gathmor/…".
    template <class T>
    static engine::Task<Loaded<T>> LoadGameAssetAsync(std::string bundleName, std::string assetName) {
        return LoadAssetAsync<T>(HelpTools::GameBundle(bundleName), std::move(assetName));
    }
    /// All assets of this type in the bundle "gathmor/…".
    template <class T>
    static engine::Task<std::vector<Loaded<T>>> LoadAllGameAssetsAsync(std::string bundleName);
    /// True when the scene stands; an additive one joins the present scene, otherwise it replaces it.
    static engine::Task<bool> LoadLevelAsync(std::string bundleName, std::string levelName, bool isAdditive);

private:
    static inline engine::PerApp<std::string> baseDownloadingURL;
};

} // namespace game
