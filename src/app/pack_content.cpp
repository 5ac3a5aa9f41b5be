// Packs content/ into the bundles that players download: pack_content CONTENT TARGET
#include <cstdio>

#include "engine/content/BundleReferences.h"
#include "engine/core/App.h"
#include "engine/storage/BundlePacker.h"

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("usage: pack_content CONTENT TARGET\n", stderr);
        return 2;
    }
    engine::App app;
    const engine::App::Scope scope(app);
    app.log.Add([](engine::LogLevel, std::string_view text) {
        std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
    });
    engine::ContentFiles files;
    files.AddFolder(arguments[1]);
    engine::Folder target(arguments[2]);
    const auto references = [&](const std::string& bundle, const engine::BundleAsset& asset) {
        return engine::BundlesNamedBy(files, bundle, asset);
    };
    return engine::PackBundles(engine::Folder(arguments[1]), target, references) ? 0 : 1;
}
