/*
 * Registers the test components and the speed table with a type registry.
 */
#include "Parts.h"
#include "engine/content/Describe.h"

namespace engine {

void RegisterParts(Types& types) { types.Add<Label, HealthBar, Gun, LaserGun, Button, Page, SpeedTable>(); }

} // namespace engine
