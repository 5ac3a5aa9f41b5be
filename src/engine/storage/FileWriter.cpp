/*
 * Writes to a ".part" file and renames it over the real one at the end. Any failure logs, drops
 * the part and closes the file, after which further calls return false. The destructor does the
 * same dropping for a writer that was not finished.
 */
#include "engine/storage/FileWriter.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <system_error>

#include "engine/core/Log.h"

namespace engine {

namespace {

/// Makes a renamed file survive a power cut, too.
void SyncFolderOf(const std::string& path) {
    int folder = open(path.substr(0, path.rfind('/') + 1).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    fsync(folder);
    close(folder);
}

} // namespace

FileWriter::FileWriter(const std::string& path) : path(path), partPath(path + ".part") {
    // Creating with "x" fails if the file exists, so a part left behind must go first. An older
    // writer keeps its open file, but without a name.
    unlink(partPath.c_str());
    file.reset(std::fopen(partPath.c_str(), "wbxe"));
    if (!file) Fail("create");
}

FileWriter::~FileWriter() { Discard(); }

bool FileWriter::Write(std::string_view bytes) {
    if (!file) return false;
    return std::fwrite(bytes.data(), 1, bytes.size(), file.get()) == bytes.size() || Fail("write");
}

bool FileWriter::Finish() {
    if (!file) return false;
    // Synced before the rename, or a power cut could leave the new name with incomplete content.
    if (std::fflush(file.get()) != 0 || fsync(fileno(file.get())) != 0) return Fail("write");
    if (!IsOwnPart()) {
        errno = EBUSY;
        return Fail("replace");
    }
    if (std::rename(partPath.c_str(), path.c_str()) != 0) return Fail("replace");
    file.reset();
    SyncFolderOf(path);
    return true;
}

/// False when a newer writer has put its own file in the place of this one.
bool FileWriter::IsOwnPart() const {
    struct stat own, there;
    // An inode number isn't reused while its file is open, so equal numbers mean the same file.
    return fstat(fileno(file.get()), &own) == 0 && stat(partPath.c_str(), &there) == 0 && own.st_ino == there.st_ino;
}

bool FileWriter::Fail(const char* action) {
    // Logged before `Discard`, whose calls may change errno.
    Log::Error("Can't {} \"{}\": {}", action, path, std::generic_category().message(errno));
    Discard();
    return false;
}

void FileWriter::Discard() {
    if (!file) return;
    if (IsOwnPart()) unlink(partPath.c_str());
    file.reset();
}

} // namespace engine
