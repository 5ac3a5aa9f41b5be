#pragma once
#include <cstdint>
#include <string>

#include "engine/http/Transfer.h"

namespace game {

/// A bundle as a manifest names it.
struct Bundleinfo {
    std::string bundleName; ///< "common/localization"
    std::string hash;       ///< of its file
    std::int64_t size = 0;  ///< bytes; 0 when unknown
};

/// One bundle on its way from the content server into the device's cache.
class DownloadFileTask {
public:
    /// `fileName` lies in the device's data folder.
    DownloadFileTask(Bundleinfo bundle, std::string uri, std::string fileName)
        : bundle(std::move(bundle)), uri(std::move(uri)), fileName(std::move(fileName)) {}

    void StartRequest();
    bool IsFinished() const { return request.IsOverOrSilent(); }
    bool IsUnwritable() const { return request.IsUnwritable(); }
    std::int64_t ReceivedBytes() const;
    /// Whether the file is there now, exactly as the manifest wants it.
    bool HasSucceeded() const;
    /// Of one that has not: the server has another file of that name, or none.
    bool IsOutdated() const { return request.Error().empty() || request.Code() == 404; }

    Bundleinfo bundle;
    float waitForSeconds = 0; ///< until the next try

private:
    std::string uri;
    std::string fileName;
    engine::Transfer request;
};

} // namespace game
