#pragma once
#include "engine/content/Resources.h"
#include "engine/core/PerApp.h"

namespace game {

/// The built-in settings of that name, loaded once; the class's defaults when there are none.
template <class T>
T& SettingsAsset(std::string_view name) {
    static engine::PerApp<engine::Asset<T>> asset;
    if (!*asset) *asset = engine::Content::LoadIf<T>(std::string(engine::ContentFiles::BUILT_IN).append(name));
    if (!*asset) *asset = std::make_shared<T>();
    return **asset;
}

} // namespace game
