#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/FileWriter.h"

namespace engine {

/// A folder of the device with all below it. Files are named relative to it, with "/" between the parts; a name that
/// could lead outside is refused, so names may come from bundles, servers and links.
class Folder {
public:
    static constexpr std::uint64_t MAX_READ = 256 << 20;

    explicit Folder(const std::string& root);

    const std::string& Root() const { return root; }
    /// Where a name leads: the one judge of names. Empty, with an error line, when it is refused.
    std::string PathOf(std::string_view name) const;

    bool Exists(std::string_view name) const; ///< file or folder
    /// In bytes; none when there is no such file.
    std::optional<std::uint64_t> Length(std::string_view name) const;
    /// None when there is no such file or it is longer than `limit` bytes.
    std::optional<std::string> Read(std::string_view name, std::uint64_t limit = MAX_READ) const;
    /// The names of all files below, in byte order; hidden ones and links to folders are left out.
    std::vector<std::string> List() const;

    /// Replaces the file whole or not at all; folders on the way are made.
    bool Write(std::string_view name, std::string_view bytes);
    /// The same piece by piece.
    FileWriter Create(std::string_view name);
    bool CreateFolder(std::string_view name);
    bool Delete(std::string_view name);
    bool Rename(std::string_view from, std::string_view to);

private:
    std::string Find(std::string_view name) const; ///< the same without the line: strangers ask for files

    std::string root;
};

} // namespace engine
