#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/BundleFile.h"
#include "engine/storage/Folder.h"

namespace engine {

/// The list of all files that content can name, each by its path without the ending: "gathmor/vehicles/Badger". They
/// lie in a folder or in bundles; a name is looked up here and never becomes a path.
class ContentFiles {
public:
    /// Built in, there before any download: reached by short names from everywhere, and refers to nothing outside.
    static constexpr std::string_view BUILT_IN = "resources/";

    struct File {
        std::string name;
        std::string type; ///< its ending
        const Folder* folder = nullptr;
        std::shared_ptr<const BundleFile> bundle;
        const BundleAsset* asset = nullptr;

        std::string Path() const { return name + "." + type; }
        std::optional<std::string> Read() const;
    };

    /// Adds all files below whose names begin with `part`. Returns the names that two files of one folder share; the
    /// first one counts.
    std::vector<std::string> AddFolder(const std::string& path, std::string_view part = {});
    /// Adds the assets of one bundle, in place of files that have the same names.
    void AddBundle(std::string_view name, std::shared_ptr<const BundleFile> bundle);
    void RemoveBundle(std::string_view name);

    /// By its full name, or by its name among the built-in files.
    const File* Find(std::string_view name) const;
    /// As the file `from` names it: in its own folder, then in each folder above, last among the built-in files.
    const File* Find(std::string_view name, std::string_view from) const;
    const std::map<std::string, File, std::less<>>& All() const { return files; }

private:
    const File* FindExactly(std::string_view name) const;

    std::vector<std::unique_ptr<Folder>> folders;
    std::map<std::string, File, std::less<>> files;
};

} // namespace engine
