/*
 * Turns a finished file read or web transfer into a parsed bundle, or into an error text that is
 * in place once the operation reports done.
 */
#include "game/boot/bundles/AssetBundleOperations.h"

#include "engine/http/Web.h"
namespace game {

using namespace engine;

bool AssetBundleDownloadOperation::Update() {
    if (!isDone && DownloadIsDone()) {
        FinishDownload();
        isDone = true;
    }
    return !isDone;
}

void AssetBundleDownloadFileOperation::FinishDownload() {
    const std::optional<std::string> bytes = folder.Read(file);
    std::optional<BundleFile> bundle = bytes ? BundleFile::Read(*bytes) : std::nullopt;
    if (bundle) {
        assetBundle = std::make_shared<BundleFile>(std::move(*bundle));
    } else {
        // A missing file and an unreadable one end alike here.
        error = fmt::format("failed to load assetBundle {}.", assetBundleName);
    }
}

// Asks for this->url, since the parameter of the same name has been moved from; url must stay
// declared before request.
AssetBundleDownloadWebRequestOperation::AssetBundleDownloadWebRequestOperation(std::string assetBundleName,
                                                                               std::string url)
    : AssetBundleDownloadOperation(std::move(assetBundleName)),
      url(std::move(url)),
      request(Web::GetBundle(this->url)) {}

void AssetBundleDownloadWebRequestOperation::FinishDownload() {
    error = request.Error();
    if (error.empty() && !request.Bundle()) error = fmt::format("{} is not a valid asset bundle.", assetBundleName);
    if (error.empty()) assetBundle = std::make_shared<BundleFile>(*request.Bundle());
    // Dropped last, as the lines above still read it; isDone keeps Update() from asking it again.
    request = {};
}

} // namespace game
