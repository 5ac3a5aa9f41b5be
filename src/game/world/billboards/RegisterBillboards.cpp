/*
 * Adds the billboard, foliage, impostor, sky and wind types to the engine's `Types`, among them
 * plain data such as `BillboardsSO` and `ImpostorAsset`, which aren't components.
 */
#include "engine/content/Describe.h"
#include "game/world/billboards/BillboardRender.h"
#include "game/world/billboards/Foliage.h"
#include "game/world/billboards/ImpostorRenderer.h"
#include "game/world/billboards/SkyDome.h"
#include "game/world/billboards/SkyboxRotator.h"
#include "game/world/billboards/WindSettings.h"

namespace game {

void RegisterBillboards(engine::Types& types) {
    types.Add<BillboardRender, BillboardsSO, Foliage, ImpostorAsset, ImpostorRenderer, SkyboxRotator, SkyDome,
              TreeBillboardConverter, WindSettings>();
}

} // namespace game
