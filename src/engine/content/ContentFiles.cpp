/*
 * Keeps one map from names to files and looks names up in it. A folder leaves names that are
 * already taken as they are, while a bundle replaces them, so the order in which the two are added
 * decides which file a name means. Reading an entry takes the bytes of its bundle asset, or goes
 * through its folder if it has none.
 */
#include "engine/content/ContentFiles.h"

namespace engine {

std::optional<std::string> ContentFiles::File::Read() const {
    return asset ? std::optional<std::string>(asset->bytes) : folder->Read(Path());
}

std::vector<std::string> ContentFiles::AddFolder(const std::string& path, std::string_view part) {
    std::vector<std::string> repeated;
    const Folder& folder = *folders.emplace_back(std::make_unique<Folder>(path));
    for (const std::string& file : folder.List()) {
        const std::size_t dot = file.rfind('.');
        // The last dot must stand behind the last slash: in "a.b/c" it belongs to the folder, so
        // the file has no ending and is skipped. Without a slash, npos + 1 wraps to 0 and the
        // position of the dot does not matter.
        if (dot == std::string::npos || dot < file.rfind('/') + 1 || !file.starts_with(part)) continue;
        const std::string name = file.substr(0, dot);
        const bool isNew = files.emplace(name, File{name, file.substr(dot + 1), &folder, nullptr, nullptr}).second;
        if (!isNew) repeated.push_back(name);
    }
    return repeated;
}

void ContentFiles::AddBundle(std::string_view name, std::shared_ptr<const BundleFile> bundle) {
    for (const BundleAsset& asset : bundle->assets) {
        const std::string file = fmt::format("{}/{}", name, asset.name);
        files.insert_or_assign(file, File{file, asset.type, nullptr, bundle, &asset});
    }
}

void ContentFiles::RemoveBundle(std::string_view name) {
    const std::string folder = fmt::format("{}/", name);
    std::erase_if(files, [&](const auto& entry) {
        // Removing "a" takes "a/x" but leaves "a/b/x", which a bundle named "a/b" would have
        // added. Files from folders stay in any case.
        return entry.second.bundle && entry.first.starts_with(folder) &&
               entry.first.find('/', folder.size()) == std::string::npos;
    });
}

const ContentFiles::File* ContentFiles::FindExactly(std::string_view name) const {
    const auto found = files.find(name);
    return found == files.end() ? nullptr : &found->second;
}

const ContentFiles::File* ContentFiles::Find(std::string_view name) const {
    if (const File* file = FindExactly(name)) return file;
    return FindExactly(fmt::format("{}{}", BUILT_IN, name));
}

const ContentFiles::File* ContentFiles::Find(std::string_view name, std::string_view from) const {
    std::string_view folder = from;
    while (!folder.empty()) {
        const std::size_t slash = folder.rfind('/');
        if (slash == std::string_view::npos) break;
        folder = folder.substr(0, slash);
        if (const File* file = FindExactly(fmt::format("{}/{}", folder, name))) return file;
    }
    return Find(name);
}

} // namespace engine
