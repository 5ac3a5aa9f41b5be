#pragma once
#include <string>
#include <vector>

#include "engine/content/ContentFiles.h"

namespace engine {

/// The other bundles that an asset names, found by its texts alone: no class has to be known. A text that only looks
/// like the name of a file costs a bundle more, never one less.
std::vector<std::string> BundlesNamedBy(const ContentFiles& files, const std::string& bundle, const BundleAsset& asset);

/// `PackBundles` from one folder into another, with the references that `BundlesNamedBy` finds.
bool PackContent(const std::string& contentFolder, const std::string& targetFolder, const std::string& sibling = "");

} // namespace engine
