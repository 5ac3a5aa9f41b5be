/*
 * Compares the hashes of the local files with the content server's manifest, fetches what differs
 * and deletes what is no longer listed. Prepare goes through the local check, the remote manifest
 * and BringUpToDate, which fills tasksQueue. After that OnFrame moves the tasks between the queue,
 * the running ones and the waiting ones until the three lists are empty. The flag initDone holds
 * OnFrame back until the comparison is over. If the server's manifest can't be had, whole local
 * copies are enough; without those the download ends in a critical message.
 */
#include "game/boot/bundles/AssetBundleDownloader.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/http/Web.h"
#include "engine/storage/Files.h"
#include "engine/value/Json.h"
#include "game/boot/bundles/AssetBundleManager.h"
#include "game/core/MiscTools.h"
#include "game/ui/MessageBox.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* ASSETS = "assets"; ///< in the device's data folder

/// None when the answer is something else.
std::optional<BundleManifest> ManifestIn(const Transfer& answer) {
    return answer.Bundle() ? BundleManifest::From(*answer.Bundle()) : std::nullopt;
}

} // namespace

std::string AssetBundleDownloader::AssetsPath() { return Files::Data().PathOf(ASSETS); }
std::string AssetBundleDownloader::ManifestUrl() const {
    // The manifest lies in the platform's folder and bears the platform's name, so that name comes
    // twice: ".../android/android?=FF".
    return baseRemoteUri + platform + cacheInvalidationRandomQueryString;
}

void AssetBundleDownloader::OnCreated() {
    // A copy of the address: a downloader that is kept goes on asking the server even after the
    // manager's source has been switched to the local folder.
    baseRemoteUri = AssetBundleManager::BaseDownloadingURL();
    if (!baseRemoteUri.ends_with('/')) baseRemoteUri += '/';
    platform = AssetBundleManager::GetPlatformName();
    Files::Data().CreateFolder(fmt::format("{}/{}", ASSETS, platform));
    base.emplace(AssetsPath() + "/" + platform);
}

Routine AssetBundleDownloader::Prepare() {
    constexpr int END = std::numeric_limits<int>::max();
    // Drawn anew for each comparison, so StartAnew asks under a fresh address as well. A draw of
    // 255 gives "?=FF".
    cacheInvalidationRandomQueryString = fmt::format("?={:X}", MiscTools::random->Range(0, END));
    CheckLocalFiles();
    const RoutineHandle manifest = Start(LoadRemoteManifest());
    co_yield Until(manifest);
    if (remote) BringUpToDate();
    isLoading = !tasksQueue.empty();
    // With no remote manifest the queue is empty, so whole local files count as done at once. With
    // one, the work is done only if nothing was queued.
    if (remote || isLocalAssetsGood) {
        isDone = !isLoading;
        initDone = true;
    } else {
        Fail(hasServerAnswered ? "Can't download game assets."
                               : "Can't download game assets.\nNo connection to the server.");
    }
}

/// There are no texts in other languages yet.
void AssetBundleDownloader::Fail(const char* message) {
    initDone = false;
    MessageBox::Show(MessageBox::Type::Critical, message);
}

void AssetBundleDownloader::CheckLocalFiles() {
    for (const std::string& file : base->List()) {
        // A file that can't be read gets no entry and so counts as missing, which queues it again
        // if the server lists it.
        if (const auto bytes = base->Read(file)) localBundles[file] = BundleManifest::HashOf(*bytes);
    }
    if (!localBundles.contains(platform)) return;
    const auto file = BundleFile::Read(base->Read(platform).value_or(""));
    const auto manifest = file ? BundleManifest::From(*file) : std::nullopt;
    // Each early return leaves isLocalAssetsGood false: without a readable manifest nobody can
    // tell whether the copies are complete.
    if (!manifest) return;

    const std::string sizeTable = platform + ".json";
    if (!localBundles.contains(sizeTable)) {
        Log::Warning("JSON manifest does not exist. Skipping bundles size checking.");
    }
    // A missing table reads as an empty one. Each size below is then -1, which switches off the
    // comparison of lengths and leaves the decision to the hash.
    const Value sizes = ReadJson(base->Read(sizeTable).value_or("{}")).value;
    isLocalAssetsGood = true;
    for (const std::string& name : manifest->All()) {
        if (base->PathOf(name).empty()) continue; // refused: never downloaded
        const auto local = localBundles.find(manifest->FileOf(name));
        const std::int64_t required = sizes[name]["size"].AsInt64(-1);
        const auto length = static_cast<std::int64_t>(base->Length(manifest->FileOf(name)).value_or(0));
        if (local == localBundles.end()) {
            Log::Warning("Local bundle does not exist: '{}'", name);
        } else if (required >= 1 && required != length) {
            Log::Warning("Loaded bundle size not equal required in JSON manifest: '{}' ({}), requred size: {}", name,
                         length, required);
        } else if (local->second != manifest->Hash(name)) {
            Log::Warning("Test load local bundle failed! '{}'", name);
        } else {
            continue;
        }
        // Reached only by a bundle that failed one of the three checks. One is enough to spoil the
        // whole set, but the loop goes on so that the others are logged too.
        isLocalAssetsGood = false;
    }
}

bool AssetBundleDownloader::CanRetry(const Transfer& request, int tries, const std::string& url) {
    // The code -1 means that no answer came. That and codes from 500 up are worth another try,
    // others are not: 503 is asked for three times, 404 once.
    if (tries >= MAX_TRIES || (request.Code() != -1 && request.Code() < 500)) {
        Log::Error("[AssetBundleDownloader] Can't load {}: {}", url, request.Error());
        return false;
    }
    Log::Warning("[AssetBundleDownloader] Error while loading {}: {}", url, request.Error());
    Log::Warning("[AssetBundleDownloader] Try to redownload...");
    return true;
}

Routine AssetBundleDownloader::LoadRemoteManifest() {
    const std::string url = ManifestUrl();
    Transfer request;
    for (int tries = 1;; ++tries) {
        request = Web::GetBundle(url);
        while (!request.IsOverOrSilent()) co_yield NextFrame;
        if (request.Error().empty()) break;
        // Noted for Prepare, which picks its message by it.
        hasServerAnswered = request.Code() != -1;
        // Leaving here keeps `remote` empty, and that is how Prepare learns that it must make do
        // with the local copies.
        if (!CanRetry(request, tries, url)) co_return;
        co_yield RealSeconds(SECONDS_BEFORE_RETRY);
    }
    const auto manifest = ManifestIn(request);
    if (!manifest) {
        Log::Error("[AssetBundleDownloader] {} is not a valid asset bundle.", url);
        co_return;
    }

    const std::string tableUrl = baseRemoteUri + platform + ".json" + cacheInvalidationRandomQueryString;
    Transfer table;
    for (int tries = 1;; ++tries) {
        table = Web::Get(tableUrl);
        while (!table.IsOverOrSilent()) co_yield NextFrame;
        // The table is optional: once the tries are used up the loop just ends, and the bundles
        // are listed without sizes from it.
        if (table.Error().empty() || !CanRetry(table, tries, tableUrl)) break;
    }
    Contents contents{request.Bytes(), {}, {}};
    const Value sizes = table.Error().empty() ? ReadJson(table.Text()).value : Value();
    if (sizes.IsTable()) contents.sizeTable = table.Text();
    for (const std::string& name : manifest->All()) {
        if (base->PathOf(name).empty()) continue; // it leads out of the folder
        contents.bundles.push_back({manifest->FileOf(name), manifest->Hash(name), sizes[name]["size"].AsInt64()});
    }
    // Set last, so that `remote` holds either nothing or the complete list.
    remote = std::move(contents);
}

Task<bool> AssetBundleDownloader::HasServerOtherBundles() {
    const Transfer request = Web::GetBundle(ManifestUrl());
    while (!request.IsOverOrSilent()) co_yield NextFrame;
    // An answer that isn't a manifest gives false. Otherwise the raw bytes are compared with the
    // local manifest, which works because BringUpToDate stores them just as they were received.
    co_return ManifestIn(request) && request.Bytes() != base->Read(platform);
}

void AssetBundleDownloader::BringUpToDate() {
    const std::string sizeTable = platform + ".json";
    std::set<std::string> kept{platform, sizeTable};
    for (const Bundleinfo& bundle : remote->bundles) {
        const auto local = localBundles.find(bundle.bundleName);
        if (local != localBundles.end() && local->second == bundle.hash) {
            kept.insert(bundle.bundleName);
            continue;
        }
        loadingFullBytes += bundle.size;
        tasksQueue.emplace_back(bundle, baseRemoteUri + bundle.bundleName,
                                fmt::format("{}/{}/{}", ASSETS, platform, bundle.bundleName));
    }
    // This also deletes bundles whose hash differs: they were queued above but not put into
    // `kept`, so the stale copy goes before the new one arrives.
    for (const auto& [name, hash] : localBundles) {
        if (!kept.contains(name)) base->Delete(name);
    }

    // The new manifest is stored before its bundles have come. If the game ends in between, the
    // next start's local check finds them missing and doesn't take the set for whole.
    if (base->Read(platform) != remote->manifestFile) base->Write(platform, remote->manifestFile);
    if (remote->sizeTable.empty()) {
        base->Delete(sizeTable); // an old one would make the new files look damaged
    } else if (base->Read(sizeTable) != remote->sizeTable) {
        base->Write(sizeTable, remote->sizeTable);
    }
}

void AssetBundleDownloader::StartAnew() {
    initDone = isLocalAssetsGood = false;
    // The count `unwritten` is not reset, so refused writes add up across restarts.
    outdated = 0;
    loadingFullBytes = progressBytes = 0;
    tasksQueue.clear();
    waitingTasks.clear();
    localBundles.clear();
    remote.reset();
    // Prepare raises initDone again when it succeeds; until then OnFrame does nothing. No task may
    // be running when this is called, which OnFrame makes sure of.
    Start(Prepare());
}

void AssetBundleDownloader::OnFrame() {
    if (!initDone) return;
    const bool isOutdated = outdated >= MAX_TRIES;
    // After three outdated answers no new request starts. The running ones may finish first, and
    // only then does the comparison begin again.
    if (isOutdated && workingTasks.empty()) return StartAnew();
    // Going backwards lets an entry be erased safely: only those behind it shift, and they have
    // been visited already.
    for (std::size_t i = waitingTasks.size(); i-- > 0;) {
        waitingTasks[i].waitForSeconds -= Time::UnscaledDelta();
        if (waitingTasks[i].waitForSeconds > 0) continue;
        tasksQueue.push_back(std::move(waitingTasks[i]));
        waitingTasks.erase(waitingTasks.begin() + static_cast<std::ptrdiff_t>(i));
    }
    while (!isOutdated && !tasksQueue.empty() && workingTasks.size() < MAX_CONCURRENT_DOWNLOADS) {
        workingTasks.push_back(std::move(tasksQueue.front()));
        tasksQueue.pop_front();
        workingTasks.back().StartRequest();
    }
    // Counted afresh in each frame from the tasks still running. A finished task counts with its
    // listed size in progressBytes instead, and the partial bytes of a failed one drop out again.
    currentProgressBytes = 0;
    for (std::size_t i = workingTasks.size(); i-- > 0;) {
        DownloadFileTask& task = workingTasks[i];
        if (!task.IsFinished()) {
            currentProgressBytes += task.ReceivedBytes();
            continue;
        }
        // The count rises only for a refused write. The third one ends everything: Fail clears
        // initDone, so OnFrame stays idle from the next frame on.
        if (task.IsUnwritable() && ++unwritten == MAX_TRIES) {
            return Fail("The game's files can't be saved.\nIs the disk full?");
        }
        if (task.HasSucceeded()) {
            progressBytes += task.bundle.size;
        } else {
            if (task.IsOutdated()) ++outdated;
            // A failed task rests for a second. The loop at the top of OnFrame then puts it back
            // at the end of the queue.
            task.waitForSeconds = SECONDS_BEFORE_RETRY;
            waitingTasks.push_back(std::move(task));
        }
        workingTasks.erase(workingTasks.begin() + static_cast<std::ptrdiff_t>(i));
    }
    // The waiting list counts as well: if the last running task has just failed, it lies there and
    // the work isn't over.
    isDone = tasksQueue.empty() && workingTasks.empty() && waitingTasks.empty();
}

} // namespace game
