/*
 * Opens the App's data and content folders from its options, and makes a temporary data folder,
 * removed on destruction, when none is given.
 */
#include "engine/storage/Files.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/core/App.h"

namespace engine {

namespace {

std::string MakeTemporaryFolder() {
    std::string path = (std::filesystem::temp_directory_path() / "gathmor-XXXXXX").string();
    // Replaces the X's within `path` itself.
    if (!mkdtemp(path.data())) throw std::runtime_error("Can't make a temporary folder in " + path);
    return path;
}

} // namespace

Folder& Files::Data() { return App::Current().Use<Files>().data; }
const Folder& Files::BuiltIn() { return App::Current().Use<Files>().builtIn; }

Files::Files()
    : isTemporary(App::Current().options.dataFolder.empty()),
      data(isTemporary ? MakeTemporaryFolder() : App::Current().options.dataFolder),
      builtIn(App::Current().options.contentFolder) {}

Files::~Files() {
    std::error_code error;
    if (isTemporary) std::filesystem::remove_all(data.Root(), error);
}

} // namespace engine
