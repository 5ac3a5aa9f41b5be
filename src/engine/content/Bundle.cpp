/*
 * Opens bundles from the data folder and puts their files within reach of `Content`. Constructing
 * a `Bundle` registers its file under its name, and `Unload` removes it by that same name.
 */
#include "engine/content/Bundle.h"

#include "engine/core/App.h"
#include "engine/storage/Files.h"

namespace engine {

ContentLoad<std::shared_ptr<Bundle>> Bundle::OpenFile(std::string_view file, std::string_view name) {
    // The load runs in a later frame, when the text behind the views may be gone, so it holds its
    // own strings.
    return Content::Later([file = std::string(file), name = std::string(name)]() -> std::shared_ptr<Bundle> {
        const std::optional<std::string> bytes = Files::Data().Read(file);
        std::optional<BundleFile> bundle = bytes ? BundleFile::Read(*bytes) : std::nullopt;
        if (!bundle) return nullptr;
        return std::make_shared<Bundle>(name, std::make_shared<const BundleFile>(std::move(*bundle)));
    });
}

Bundle::Bundle(std::string name, std::shared_ptr<const BundleFile> file)
    : name(std::move(name)), file(std::move(file)) {
    // `this->` is needed: the parameters of the same names have been moved from.
    App::Current().Use<Content>().files.AddBundle(this->name, this->file);
}

std::vector<std::string> Bundle::AssetNames() const {
    std::vector<std::string> names;
    for (const BundleAsset& asset : file->assets) {
        if (!asset.name.starts_with('_')) names.push_back(asset.name);
    }
    return names;
}

void Bundle::Unload(bool withLoaded) { App::Current().Use<Content>().RemoveBundle(name, withLoaded); }

} // namespace engine
