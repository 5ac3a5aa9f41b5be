#pragma once
#include "engine/content/Content.h"

namespace engine {

/// What is built into the game, by its path there: `Resources::Load<Font>("Common/Fonts/fntShare")`.
struct Resources {
    template <class T>
    static Loaded<T> Load(std::string_view path) {
        return Content::Load<T>(std::string(ContentFiles::BUILT_IN).append(path));
    }
    /// Frees what nobody holds any more; how many assets that were.
    static ContentLoad<int> ReleaseUnused();
};

} // namespace engine
