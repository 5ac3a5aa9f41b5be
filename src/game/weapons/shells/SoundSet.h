#pragma once
#include <vector>

#include "engine/content/Asset.h"

namespace engine {
class AudioClip;
} // namespace engine

namespace game {

/// Variants of one sound, of which one is drawn each time. An empty set is silent.
using SoundSet = std::vector<engine::Asset<engine::AudioClip>>;

} // namespace game
