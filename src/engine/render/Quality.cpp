/*
 * Keeps the level and shadow distance in the Rendering service of the current App, so the static
 * calls act on that App.
 */
#include "engine/render/Quality.h"

#include "engine/render/Rendering.h"

namespace engine {
namespace {

Quality& CurrentQuality() { return App::Current().Use<Rendering>().quality; }

} // namespace

int Quality::Level() { return CurrentQuality().level; }

void Quality::SetLevel(int level) {
    Quality& quality = CurrentQuality();
    quality.level = std::clamp(level, 0, int(NAMES.size()) - 1);
    // This overwrites a distance set by hand, so SetShadowDistance has to follow SetLevel.
    quality.shadowDistance = SHADOW_DISTANCES[quality.level];
}

float Quality::ShadowDistance() { return CurrentQuality().shadowDistance; }
void Quality::SetShadowDistance(float metres) { CurrentQuality().shadowDistance = std::max(metres, 0.0f); }

} // namespace engine
