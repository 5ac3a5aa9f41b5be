#pragma once
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/storage/BundleManifest.h"
#include "engine/storage/Folder.h"
#include "game/boot/bundles/DownloadFileTask.h"

namespace game {

/// Brings the device's copy of the asset bundles up to the content server's: once in each run, before anything is
/// loaded from them. The bundle manager's source must be the server; remove the component when `IsDone`, or keep
/// one that didn't reach the server until that answers.
class AssetBundleDownloader : public engine::Component {
public:
    /// Where the copies lie: the folder for `AssetBundleManager::SetSourceAssetBundleAbsoluteDirectory`.
    static std::string AssetsPath();

    bool IsDone() const { return isDone; }
    bool IsLoading() const { return isLoading; } ///< there was something to download
    std::int64_t LoadingBytesFull() const { return loadingFullBytes; }
    std::int64_t LoadingBytes() const { return progressBytes + currentProgressBytes; }
    bool HasReachedServer() const { return remote.has_value(); } ///< otherwise the old copies have to do
    /// Asks once more. True when the server has other bundles than this device.
    engine::Task<bool> HasServerOtherBundles();

    void OnCreated() override;
    void OnStarted() override { Start(Prepare()); }
    void OnFrame() override;

private:
    /// What the server has, with the very bytes that say so.
    struct Contents {
        std::string manifestFile;
        std::string sizeTable; ///< empty when there is none
        std::vector<Bundleinfo> bundles;
    };
    static constexpr std::size_t MAX_CONCURRENT_DOWNLOADS = 3;
    /// Of the manifest, of the size table, to write files, and to get bundles that the server no longer has.
    static constexpr int MAX_TRIES = 3;
    static constexpr float SECONDS_BEFORE_RETRY = 1;

    std::string ManifestUrl() const;
    engine::Routine Prepare();
    engine::Routine LoadRemoteManifest();
    /// Logs the failure; false when the address is given up.
    static bool CanRetry(const engine::Transfer& request, int tries, const std::string& url);
    void CheckLocalFiles();
    /// Deletes what the server does not have, and queues what is missing here.
    void BringUpToDate();
    /// With the manifest, since the server has got new bundles meanwhile.
    void StartAnew();
    /// Ends the download, and the game once the player has read why.
    void Fail(const char* message);

    std::string baseRemoteUri;
    std::string cacheInvalidationRandomQueryString; ///< passes the caches between the server and here
    std::string platform;                           ///< names the folder of the bundles and their manifest
    std::optional<engine::Folder> base;             ///< the local copies, by the names of the bundles

    std::optional<Contents> remote;
    bool hasServerAnswered = true;
    std::map<std::string, std::string> localBundles; ///< hashes of all files in `base`
    bool isLocalAssetsGood = false;                  ///< all that the local manifest names is there and whole

    bool initDone = false;
    bool isDone = false;
    bool isLoading = false;
    std::int64_t loadingFullBytes = 0;
    std::int64_t progressBytes = 0;        ///< of finished tasks
    std::int64_t currentProgressBytes = 0; ///< of running ones
    int unwritten = 0;                     ///< files that this device has refused
    int outdated = 0;                      ///< answers that were not what the manifest says
    std::deque<DownloadFileTask> tasksQueue;
    std::vector<DownloadFileTask> workingTasks;
    std::vector<DownloadFileTask> waitingTasks; ///< to be tried again
};

} // namespace game
