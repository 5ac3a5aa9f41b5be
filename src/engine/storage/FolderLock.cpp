/*
 * Holds a data folder through an exclusive flock on its file ".lock": the constructor takes it
 * without waiting, and closing the descriptor, by the destructor or by the system when the process
 * ends, gives it up.
 */
#include "engine/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstring>
#include <filesystem>

namespace engine {

FolderLock::FolderLock(const std::string& folder) {
    std::error_code ignored; // shows when the file does not open
    std::filesystem::create_directories(folder, ignored);
    file = open((folder + "/.lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    const bool isTaken = file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    if (file >= 0 && !isTaken && pwrite(file, "\n", 1, 0) == 1) return;
    // Taken before close, which may change errno.
    const std::string reason = std::strerror(errno);
    if (file >= 0) close(file);
    if (isTaken) throw InUse(folder + " is in use");
    throw std::runtime_error(fmt::format("can't write to {}: {}", folder, reason));
}

FolderLock::~FolderLock() { close(file); }

} // namespace engine
