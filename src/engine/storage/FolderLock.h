#pragma once
#include <stdexcept>
#include <string>

namespace engine {

/// Keeps a data folder for this program alone, until it is destroyed or the program ends in whatever way.
class FolderLock {
public:
    struct InUse : std::runtime_error {
        using runtime_error::runtime_error;
    };

    /// Makes the folder. Throws when it can't be written, and `InUse` when another program has it.
    explicit FolderLock(const std::string& folder);
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

private:
    int file = -1;
};

} // namespace engine
