/*
 * Wraps the input as the only asset of a file; a manifest read from it must list the same names
 * after another round.
 */
#include <cstdlib>

#include "engine/storage/BundleManifest.h"

/// The input is the text of a manifest.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* bytes, std::size_t size) {
    using engine::BundleManifest;
    std::string text(reinterpret_cast<const char*>(bytes), size);
    auto manifest = BundleManifest::From({{{"AssetBundleManifest", "json", text}}});
    if (!manifest) return 0;
    // The results are dropped: the lookups only have to end without a crash.
    for (const std::string& name : manifest->All()) manifest->Dependencies(name);
    auto again = BundleManifest::From(manifest->ToFile());
    if (!again || again->All() != manifest->All()) std::abort();
    return 0;
}
