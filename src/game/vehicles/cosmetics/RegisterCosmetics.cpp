/*
 * Adds the cosmetic components and settings classes to the engine's type registry in one call.
 */
#include "engine/content/Describe.h"
#include "game/hangar/HangarVehicleCamParams.h"
#include "game/vehicles/cosmetics/BodykitController.h"
#include "game/vehicles/cosmetics/EnergyBlockTemplatesLibrary.h"
#include "game/vehicles/cosmetics/EnergyBlocksKits.h"
#include "game/vehicles/cosmetics/SpecialObjectsSettings.h"
#include "game/vehicles/cosmetics/StickerKit.h"
#include "game/vehicles/cosmetics/VehicleMarker.h"

namespace game {

// `StickerKitZR` is not in the list: it has no description and is built at run time by
// `ParseList`. `HangarVehicleCamParams` is added here although it lives with the hangar code.
void RegisterCosmetics(engine::Types& types) {
    types.Add<BodykitController, Bodykits::BodykitControllerZGM, EnergyBlocksKits, EnergyBlockTemplatesLibrary,
              SpecialObjectsSettings, StickerKit, StickerKitZY, VehicleMarker, HangarVehicleCamParams>();
}

} // namespace game
