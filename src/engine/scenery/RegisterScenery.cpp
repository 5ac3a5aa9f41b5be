#include "engine/scenery/RegisterScenery.h"

#include "engine/content/Describe.h"
#include "engine/core/SceneObject.h"
#include "engine/scenery/Model.h"

namespace engine {

void RegisterScenery(Types& types) { types.Add<Palette, Model>(); }

} // namespace engine
