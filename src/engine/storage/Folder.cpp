/*
 * Gives access to files below one root by relative names. Each name passes through `Find`, which
 * checks its text and then where it really leads once links are followed; an empty path means
 * refused. `PathOf` does the same but logs the refusal, and is used where something is to be read
 * or changed. Errors of the file system are logged and returned as false or nothing, not thrown.
 */
#include "engine/storage/Folder.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>

#include "engine/core/Log.h"
#include "engine/text/Utf8.h"

namespace fs = std::filesystem;

namespace engine {

namespace {

bool IsRelativeName(std::string_view name) {
    bool hasDriveLetter = name.size() > 1 && name[1] == ':' && std::isalpha(static_cast<unsigned char>(name[0]));
    // ".." is refused anywhere, even within a name such as "a..b". A zero byte would end the path
    // early in calls that take C strings.
    return !name.empty() && name[0] != '/' && !hasDriveLetter && name.find("..") == name.npos &&
           name.find('\\') == name.npos && name.find('\0') == name.npos;
}

/// False also for a link whose target is missing: writing there would make it.
bool StaysBelow(const fs::path& root, const fs::path& path) {
    std::error_code error;
    if (fs::is_symlink(path, error) && !fs::exists(path, error)) return false;
    fs::path real = fs::weakly_canonical(path, error);
    // Compared part by part, not as text: with the root "/data/a", the path "/data/ab/x" is
    // outside.
    return !error && std::mismatch(root.begin(), root.end(), real.begin(), real.end()).first == root.end();
}

bool Report(std::string_view action, std::string_view name, const std::error_code& error) {
    if (error) Log::Error("Can't {} \"{}\": {}", action, name, error.message());
    return !error;
}

} // namespace

Folder::Folder(const std::string& root) {
    std::error_code error;
    fs::path real = fs::weakly_canonical(fs::absolute(root, error), error);
    // A trailing slash would give the root an empty last part, which no path below it has in that
    // place, so `StaysBelow` would refuse them all.
    this->root = (real.has_filename() ? real : real.parent_path()).string();
}

std::string Folder::Find(std::string_view name) const {
    if (!IsRelativeName(name)) return {};
    fs::path path = fs::path(root) / name;
    return StaysBelow(root, path) ? path.string() : std::string();
}

std::string Folder::PathOf(std::string_view name) const {
    constexpr std::size_t LONGEST_SHOWN = 200;
    std::string path = Find(name);
    if (path.empty()) Log::Error("Refused the file name \"{}\"", Cut(name, LONGEST_SHOWN));
    return path;
}

bool Folder::Exists(std::string_view name) const {
    std::error_code error;
    return fs::exists(Find(name), error);
}

std::optional<std::uint64_t> Folder::Length(std::string_view name) const {
    std::error_code error;
    std::string path = Find(name);
    if (!fs::is_regular_file(path, error)) return {};
    std::uint64_t length = fs::file_size(path, error);
    return error ? std::nullopt : std::optional(length);
}

std::optional<std::string> Folder::Read(std::string_view name, std::uint64_t limit) const {
    std::optional<std::uint64_t> length = Length(name);
    if (!length) return {};
    // Checked before the memory is taken, so a huge file costs nothing.
    if (*length > limit) {
        Log::Error("Can't read \"{}\": {} bytes are more than {}", name, *length, limit);
        return {};
    }
    std::string bytes(*length, '\0');
    std::ifstream file(PathOf(name), std::ios::binary);
    // A file that has become shorter since its length was taken fails here instead of ending in
    // zeros.
    if (file.read(bytes.data(), std::streamsize(bytes.size()))) return bytes;
    Log::Error("Can't read \"{}\"", name);
    return {};
}

std::vector<std::string> Folder::List() const {
    std::vector<std::string> names;
    std::error_code error;
    // After an error the iterator is at its end, so the loop stops; the names found so far are
    // still returned.
    for (auto entry = fs::recursive_directory_iterator(root, error); entry != fs::recursive_directory_iterator();
         entry.increment(error)) {
        bool isHidden = entry->path().filename().string().starts_with('.');
        // Nothing below a hidden folder is listed either.
        if (isHidden) entry.disable_recursion_pending();
        std::error_code unreadable;
        if (!isHidden && entry->is_regular_file(unreadable))
            names.push_back(entry->path().lexically_relative(root).generic_string());
    }
    Report("list", root, error);
    std::ranges::sort(names);
    return names;
}

bool Folder::Write(std::string_view name, std::string_view bytes) {
    FileWriter writer = Create(name);
    // If writing fails, `Finish` is not reached and the old file stays.
    return writer.Write(bytes) && writer.Finish();
}

FileWriter Folder::Create(std::string_view name) {
    std::string path = PathOf(name);
    if (path.empty()) return {};
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    return Report("create the folder of", name, error) ? FileWriter(path) : FileWriter();
}

bool Folder::CreateFolder(std::string_view name) {
    std::string path = PathOf(name);
    if (path.empty()) return false;
    std::error_code error;
    fs::create_directories(path, error);
    return Report("create the folder", name, error);
}

bool Folder::Delete(std::string_view name) {
    std::error_code error;
    const fs::path path = PathOf(name);
    const bool wasThere = fs::remove(path, error);
    // An empty folder would stand in the way of a file of its name.
    std::error_code isNeeded;
    // Goes up until a folder is not empty, which makes `remove` fail, or the root is reached.
    // Deleting "a/b/c.txt" takes "a/b" and "a" along if nothing else is in them. That expected
    // failure has its own error, so it isn't reported.
    for (fs::path parent = path.parent_path(); wasThere && parent != root; parent = parent.parent_path()) {
        if (!fs::remove(parent, isNeeded)) break;
    }
    // A file that was not there gives false, but no error is logged.
    return Report("delete", name, error) && wasThere;
}

bool Folder::Rename(std::string_view from, std::string_view to) {
    std::string fromPath = PathOf(from), toPath = PathOf(to);
    if (fromPath.empty() || toPath.empty()) return false;
    std::error_code error;
    // Makes no folders: the one that is to hold `to` must exist.
    fs::rename(fromPath, toPath, error);
    return Report("rename", from, error);
}

} // namespace engine
