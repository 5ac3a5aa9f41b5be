#pragma once
#include <string>

namespace engine {

/// A "txt" file as it stands.
struct TextAsset {
    std::string text;
};

} // namespace engine
