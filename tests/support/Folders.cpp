#include "support/Folders.h"

// Only this file is compiled with the two paths, so every other one is the same to the compiler cache in each clone.
std::string ProjectFolder() { return PROJECT_FOLDER; }
std::string BundlesFolder() { return BUNDLES_FOLDER; }
