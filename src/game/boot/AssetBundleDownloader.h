#pragma once
#include <deque>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/storage/BundleManifest.h"
#include "engine/storage/Folder.h"
#include "engine/value/Value.h"
#include "game/boot/DownloadFileTask.h"

namespace game {

/// Brings the device's copy of the asset bundles up to the content server's: once in each run, before anything is
/// loaded from them. Set the bundle manager's source to the server first; remove the component when `IsDone`.
class AssetBundleDownloader : public engine::Component {
public:
    /// The folder to hand to `AssetBundleManager::SetSourceAssetBundleAbsoluteDirectory` afterwards.
    static std::string AssetsPath();

    bool IsDone() const { return isDone; }
    bool IsLoading() const { return isLoading; } ///< there was something to download
    std::int64_t LoadingBytesFull() const { return loadingFullBytes; }
    std::int64_t LoadingBytes() const { return progressBytes + currentProgressBytes; }

    void OnCreated() override;
    void OnStarted() override { Start(Opening()); }
    void OnFrame() override;

private:
    static constexpr std::size_t MAX_CONCURRENT_DOWNLOADS = 3;
    static constexpr int MAX_MANIFEST_TRIES = 3;
    static constexpr float SECONDS_BEFORE_RETRY = 1;

    engine::Routine Opening();
    engine::Routine LoadRemoteManifest();

    std::string baseRemoteUri;
    std::string cacheInvalidationRandomQueryString; ///< passes the caches between the server and here
    bool isDone = false;
    bool initDone = false;
    bool isLoading = false;
    std::int64_t loadingFullBytes = 0;
    std::int64_t progressBytes = 0;        ///< of finished tasks
    std::int64_t currentProgressBytes = 0; ///< of running ones
};

} // namespace game
