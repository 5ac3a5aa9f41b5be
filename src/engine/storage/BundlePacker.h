#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/storage/BundleFile.h"
#include "engine/storage/Folder.h"

namespace engine {

/// The names of the bundles that an asset of `bundle` refers to.
using BundleReferences = std::function<std::vector<std::string>(const std::string& bundle, const BundleAsset& asset)>;

/// Packs content into the tree that players download: below `platform` a file for each bundle, the manifest under the
/// name of the platform, and beside it the table of sizes. Each folder is a bundle, each file an asset named without
/// its ending. The same content gives the same bytes.
///
/// What stands below "siblings/" is packed only for a `sibling`; the files of "siblings/kinds/all/" and then those of
/// "siblings/kinds/SIBLING/" take the place of the files with the same paths from the top.
bool PackBundles(const Folder& content, Folder& target, const BundleReferences& references,
                 const std::string& sibling = "", const std::string& platform = "Android");

} // namespace engine
