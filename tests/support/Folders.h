#pragma once
#include <string>

/// The top of the source tree, and the bundles that the build has packed.
std::string ProjectFolder();
std::string BundlesFolder();
