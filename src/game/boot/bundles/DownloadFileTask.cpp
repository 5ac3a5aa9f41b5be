/*
 * Fetches one bundle file over the web and checks the stored copy against its manifest hash.
 */
#include "game/boot/bundles/DownloadFileTask.h"

#include "engine/http/Web.h"
#include "engine/storage/BundleManifest.h"
#include "engine/storage/Files.h"

namespace game {

using namespace engine;

void DownloadFileTask::StartRequest() { request = Web::GetFile(uri, fileName); }

std::int64_t DownloadFileTask::ReceivedBytes() const {
    // Capped at the expected size; with an unknown size of 0 it stays 0.
    return std::min(static_cast<std::int64_t>(request.ReceivedBytes()), bundle.size);
}

bool DownloadFileTask::HasSucceeded() const {
    if (!request.Error().empty()) return false;
    // Hashes what was stored, so a transfer without an error can still fail here.
    const std::optional<std::string> bytes = Files::Data().Read(fileName);
    return bytes && BundleManifest::HashOf(*bytes) == bundle.hash;
}

} // namespace game
