#include "game/tools/clipmaker/RegisterClipMaker.h"

#include "engine/content/Describe.h"
#include "game/tools/clipmaker/ClipMakerData.h"

namespace game {

void RegisterClipMaker(engine::Types& types) { types.Add<ClipMakerSettings, ClipMakerTempData>(); }

} // namespace game
