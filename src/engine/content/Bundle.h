#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/Content.h"

namespace engine {

/// A downloaded bundle that is in use. While it is open, its assets are found by everything that names them.
class Bundle {
public:
    /// Opens a file of the App's data folder as the bundle `name`; none unless all of the file holds.
    static ContentLoad<std::shared_ptr<Bundle>> OpenFile(std::string_view file, std::string_view name);

    Bundle(std::string name, std::shared_ptr<const BundleFile> file);

    const std::string& Name() const { return name; }
    /// In the order of the bundle's index, without templates that only serve to be extended.
    std::vector<std::string> AssetNames() const;

    /// None when there is no such asset, or one of another type.
    template <class T>
    ContentLoad<Loaded<T>> LoadAsset(std::string_view asset) const {
        return Content::Later([path = PathOf(asset)] { return Content::LoadIf<T>(path); });
    }
    /// All assets of this type, in the order of the bundle's index.
    template <class T>
    ContentLoad<std::vector<Loaded<T>>> LoadAll() const {
        return Content::Later([names = AssetNames(), folder = PathOf("")] {
            std::vector<Loaded<T>> all;
            for (const std::string& asset : names) {
                if (auto loaded = Content::LoadIf<T>(folder + asset)) all.push_back(std::move(loaded));
            }
            return all;
        });
    }
    /// Closes it. What was made from it lives on; with `withLoaded` its templates go.
    void Unload(bool withLoaded);

private:
    std::string PathOf(std::string_view asset) const { return fmt::format("{}/{}", name, asset); }

    std::string name;
    std::shared_ptr<const BundleFile> file;
};

} // namespace engine
