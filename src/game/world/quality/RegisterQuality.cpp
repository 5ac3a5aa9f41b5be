/*
 * Registers the classes of the quality folder with the engine's type registry in a single call.
 */
#include "engine/content/Describe.h"
#include "engine/render/Material.h"
#include "game/world/quality/MaterialChanger.h"
#include "game/world/quality/MaterialManager.h"
#include "game/world/quality/MaterialPool.h"
#include "game/world/quality/MaterialSwitcher.h"
#include "game/world/quality/MaterialSwitcherAuto.h"
#include "game/world/quality/MaterialsContainer.h"
#include "game/world/quality/QualityCutter.h"
#include "game/world/quality/QualityCutter2.h"
#include "game/world/quality/QualityManager.h"

namespace game {

using namespace engine;

void RegisterQuality(Types& types) {
    // A further class needs its header above and its name in this list. Structs that only serve as
    // entries, such as ObjectForQualityCutting, are not listed.
    types.Add<MaterialChanger, MaterialManager, MaterialPool, MaterialsContainer, MaterialSwitcher,
              MaterialSwitcherAuto, QualityCutter, QualityCutter2, QualityManager>();
}

} // namespace game
