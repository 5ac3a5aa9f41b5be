/*
 * Lets bundle loading run across frames as small state machines that are driven until Update()
 * returns false. Downloads produce a bundle file or an error text; uses wait until the manager has
 * the bundle and all it needs, then start one content load from it. For a download, the end of
 * Update() and IsDone() coincide. For a use they need not: driving stops once the content load has
 * started, and whoever waits polls IsDone() until that load is over, then takes Result().
 */
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "engine/content/Bundle.h"
#include "engine/content/Scenes.h"
#include "engine/http/Transfer.h"
#include "engine/storage/Folder.h"

namespace game {

/// Something that the bundle manager has under way. It is driven once in each frame.
class AssetBundleLoadOperation {
public:
    virtual ~AssetBundleLoadOperation() = default;
    /// False when it needs no further frames.
    virtual bool Update() = 0;
    virtual bool IsDone() const = 0;
};

/// Brings the file of one bundle into memory.
class AssetBundleDownloadOperation : public AssetBundleLoadOperation {
public:
    explicit AssetBundleDownloadOperation(std::string assetBundleName) : assetBundleName(std::move(assetBundleName)) {}

    const std::string assetBundleName;
    std::shared_ptr<const engine::BundleFile> assetBundle; ///< none after an error
    std::string error;

    bool Update() final;
    bool IsDone() const final { return isDone; }
    virtual std::string GetSourceURL() const = 0;

protected:
    // Asked in each Update() until it is true; FinishDownload() then runs once, in the same call,
    // after which either assetBundle or error must be set.
    virtual bool DownloadIsDone() const = 0;
    virtual void FinishDownload() = 0;

private:
    bool isDone = false;
};

class AssetBundleDownloadFileOperation : public AssetBundleDownloadOperation {
public:
    AssetBundleDownloadFileOperation(std::string assetBundleName, const engine::Folder& folder, std::string file)
        : AssetBundleDownloadOperation(std::move(assetBundleName)), folder(folder), file(std::move(file)) {}

    std::string GetSourceURL() const override { return folder.Root() + "/" + file; }

protected:
    // There is nothing to wait for: the first Update() reads and parses the whole file in one go.
    bool DownloadIsDone() const override { return true; }
    void FinishDownload() override;

private:
    // A copy, so the folder passed in need not outlive the operation.
    const engine::Folder folder;
    const std::string file;
};

class AssetBundleDownloadWebRequestOperation : public AssetBundleDownloadOperation {
public:
    AssetBundleDownloadWebRequestOperation(std::string assetBundleName, std::string url);

    std::string GetSourceURL() const override { return url; }

protected:
    bool DownloadIsDone() const override { return request.Done(); }
    void FinishDownload() override;

private:
    const std::string url;
    engine::Transfer request;
};

/// From an address of a kind that this platform can't read.
class AssetBundleRefusedDownload : public AssetBundleDownloadOperation {
public:
    AssetBundleRefusedDownload(std::string assetBundleName, std::string url, std::string reason)
        : AssetBundleDownloadOperation(std::move(assetBundleName)), url(std::move(url)) {
        // Set before any frame, so the first Update() ends the operation with the reason already
        // in place and FinishDownload() has nothing to add.
        error = std::move(reason);
    }
    std::string GetSourceURL() const override { return url; }

protected:
    bool DownloadIsDone() const override { return true; }
    void FinishDownload() override {}

private:
    const std::string url;
};

/// Takes something out of a bundle, as soon as that and all that it needs are loaded.
template <class T>
class AssetBundleUseOperation : public AssetBundleLoadOperation {
public:
    explicit AssetBundleUseOperation(std::string assetBundleName) : assetBundleName(std::move(assetBundleName)) {}

    // Defined beside the manager, whose state it asks for. It returns true while the bundle is on
    // its way; once it has returned false it must not be driven again, as another call would
    // replace request with a fresh load.
    bool Update() final;
    // A failure counts as done, otherwise a waiter would poll forever for a request that never
    // came.
    bool IsDone() const final { return hasFailed || (request && request->IsDone()); }
    /// Its initial value, none or false, when nothing came of it.
    T Result() const { return request ? request->Result() : T(); }

protected:
    // Called with the bundle and its dependencies in memory; it only starts the load, whose
    // progress is then followed through request.
    virtual engine::ContentLoad<T> Take(const engine::Bundle& bundle) = 0;

private:
    const std::string assetBundleName;
    std::optional<engine::ContentLoad<T>> request;
    bool hasFailed = false;
};

template <class T>
class AssetBundleLoadAssetOperation : public AssetBundleUseOperation<engine::Loaded<T>> {
public:
    AssetBundleLoadAssetOperation(std::string assetBundleName, std::string assetName)
        : AssetBundleUseOperation<engine::Loaded<T>>(std::move(assetBundleName)), assetName(std::move(assetName)) {}

protected:
    engine::ContentLoad<engine::Loaded<T>> Take(const engine::Bundle& bundle) override {
        return bundle.LoadAsset<T>(assetName);
    }

private:
    const std::string assetName;
};

template <class T>
class AssetBundleLoadAllAssetsOperation : public AssetBundleUseOperation<std::vector<engine::Loaded<T>>> {
public:
    using AssetBundleUseOperation<std::vector<engine::Loaded<T>>>::AssetBundleUseOperation;

protected:
    // Not reached when the bundle failed to load; Result() is then an empty vector.
    engine::ContentLoad<std::vector<engine::Loaded<T>>> Take(const engine::Bundle& bundle) override {
        return bundle.LoadAll<T>();
    }
};

/// Done at once with what it was given: for tools that read assets without bundles.
template <class T>
class AssetBundleSimulatedOperation : public AssetBundleLoadOperation {
public:
    // Holds its value from the start, so neither frames nor the manager are needed.
    explicit AssetBundleSimulatedOperation(T result) : result(std::move(result)) {}
    bool Update() override { return false; }
    bool IsDone() const override { return true; }
    const T& Result() const { return result; }

private:
    const T result;
};
template <class T>
using AssetBundleLoadAssetOperationSimulation = AssetBundleSimulatedOperation<engine::Loaded<T>>;
template <class T>
using AssetBundleLoadAllAssetsOperationSimulation = AssetBundleSimulatedOperation<std::vector<engine::Loaded<T>>>;

class AssetBundleLoadLevelOperation : public AssetBundleUseOperation<bool> {
public:
    AssetBundleLoadLevelOperation(std::string assetBundleName, std::string levelName, bool isAdditive)
        : AssetBundleUseOperation(std::move(assetBundleName)),
          levelName(std::move(levelName)),
          isAdditive(isAdditive) {}

protected:
    engine::SceneLoad Take(const engine::Bundle& bundle) override {
        // The scene is addressed by bundle and level together: a Name() of "maps" and the level
        // "Night" ask for "maps/Night".
        return engine::Scenes::Load(bundle.Name() + "/" + levelName, isAdditive);
    }

private:
    const std::string levelName;
    const bool isAdditive;
};

} // namespace game
