/*
 * Defines the steps of bundle loading as objects that are polled each frame. One family brings a
 * bundle into memory, from a folder or over the web; the other waits for loaded bundles and then
 * takes an asset, all assets, a manifest or a level out of them. In both, the middle class fixes
 * Update and leaves small hooks to its subclasses. Results stay in the operation, to be read once
 * IsDone is true.
 */
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "engine/content/Scenes.h"
#include "engine/http/Transfer.h"
#include "engine/storage/BundleFile.h"
#include "engine/storage/Folder.h"

namespace game {

/// Something that the bundle manager has under way. It is driven once in each frame.
class AssetBundleLoadOperation {
public:
    virtual ~AssetBundleLoadOperation() = default;
    /// False when it needs no further frames.
    virtual bool Update() = 0;
    // Separate from Update, because a level may need no more driving while its scene is still
    // loading.
    virtual bool IsDone() const = 0;
};

/// Brings one bundle into memory.
class AssetBundleDownloadOperation : public AssetBundleLoadOperation {
public:
    explicit AssetBundleDownloadOperation(std::string assetBundleName) : assetBundleName(std::move(assetBundleName)) {}

    const std::string assetBundleName;
    std::shared_ptr<const engine::BundleFile> assetBundle; ///< none after an error
    std::string error;

    // Final, so that subclasses supply just the source, the test for completion and the finishing
    // step.
    bool Update() final;
    bool IsDone() const final { return isDone; }
    virtual std::string GetSourceURL() const = 0;

protected:
    virtual bool DownloadIsDone() const = 0;
    virtual void FinishDownload() = 0;

private:
    // Private, so a subclass cannot declare itself done.
    bool isDone = false;
};

class AssetBundleDownloadFileOperation : public AssetBundleDownloadOperation {
public:
    AssetBundleDownloadFileOperation(std::string assetBundleName, const engine::Folder& folder, std::string file)
        : AssetBundleDownloadOperation(std::move(assetBundleName)), folder(folder), file(std::move(file)) {}

    std::string GetSourceURL() const override { return folder.Root() + "/" + file; }

protected:
    // A local file has nothing to wait for; the work is left to FinishDownload.
    bool DownloadIsDone() const override { return true; }
    void FinishDownload() override;

private:
    // Held by reference, so the folder must outlive this operation.
    const engine::Folder& folder; ///< of the App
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
    // Declared after url, and members are built in that order, so url already exists when the
    // request is constructed.
    engine::Transfer request;
};

/// Takes something out of a bundle, as soon as that and all that it needs are loaded.
class AssetBundleUseOperation : public AssetBundleLoadOperation {
public:
    explicit AssetBundleUseOperation(std::string assetBundleName) : assetBundleName(std::move(assetBundleName)) {}

    bool Update() final;
    // Left open to overriding, since a level is not finished when its scene load has merely begun.
    // Being done does not prove success: callers have to look at the result.
    bool IsDone() const override { return isTaken; }

protected:
    virtual void Take() = 0;

    const std::string assetBundleName;

private:
    bool isTaken = false; ///< or will never be
};

template <class T>
class AssetBundleLoadAssetOperation : public AssetBundleUseOperation {
public:
    AssetBundleLoadAssetOperation(std::string assetBundleName, std::string assetName)
        : AssetBundleUseOperation(std::move(assetBundleName)), assetName(std::move(assetName)) {}

    /// Empty when the bundle has no such asset of this type.
    const auto& GetAsset() const { return asset; }

protected:
    // The bundle name serves as the path: bundle "maps" and asset "tree" load "maps/tree".
    void Take() override { asset = engine::Content::Load<T>(assetBundleName + "/" + assetName); }

private:
    const std::string assetName;
    // Takes the type that Load returns for T, a template or an asset. The call inside decltype is
    // never executed.
    decltype(engine::Content::Load<T>("")) asset;
};

template <class T>
class AssetBundleLoadAllAssetsOperation : public AssetBundleUseOperation {
public:
    using AssetBundleUseOperation::AssetBundleUseOperation;

    const auto& GetAssets() const { return assets; }

protected:
    void Take() override { assets = engine::Content::LoadAll<T>(assetBundleName); }

private:
    decltype(engine::Content::LoadAll<T>("")) assets;
};

/// Makes the manifest of a bundle that of the manager.
class AssetBundleLoadManifestOperation : public AssetBundleUseOperation {
public:
    using AssetBundleUseOperation::AssetBundleUseOperation;

protected:
    void Take() override;
};

class AssetBundleLoadLevelOperation : public AssetBundleUseOperation {
public:
    AssetBundleLoadLevelOperation(std::string assetBundleName, std::string levelName, bool isAdditive)
        : AssetBundleUseOperation(std::move(assetBundleName)),
          levelName(std::move(levelName)),
          isAdditive(isAdditive) {}

    // Without a scene it counts as done once taken, so that a waiting caller is not held up
    // forever; HasSucceeded then tells the failure.
    bool IsDone() const override { return AssetBundleUseOperation::IsDone() && (!scene || scene->IsDone()); }
    bool HasSucceeded() const { return scene && scene->HasSucceeded(); }

protected:
    void Take() override;

private:
    const std::string levelName;
    const bool isAdditive;
    // Empty from the start, which HasSucceeded reports as false.
    std::optional<engine::SceneLoad> scene;
};

} // namespace game
