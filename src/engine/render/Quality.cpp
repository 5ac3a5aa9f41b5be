#include "engine/render/Quality.h"

#include "engine/render/Rendering.h"

namespace engine {
namespace {

Quality& Current() { return App::Current().Use<Rendering>().quality; }

} // namespace

int Quality::Level() { return Current().level; }

void Quality::SetLevel(int level) {
    Quality& quality = Current();
    quality.level = std::clamp(level, 0, int(NAMES.size()) - 1);
    quality.shadowDistance = SHADOW_DISTANCES[quality.level];
}

float Quality::ShadowDistance() { return Current().shadowDistance; }
void Quality::SetShadowDistance(float metres) { Current().shadowDistance = std::max(metres, 0.0f); }

} // namespace engine
