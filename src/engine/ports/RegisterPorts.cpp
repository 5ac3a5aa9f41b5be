/*
 * Adds WebAnalytics to the types that the caller passes in.
 */
#include "engine/content/Describe.h"
#include "engine/ports/WebAnalytics.h"

namespace engine {

void RegisterPorts(Types& types) { types.Add<WebAnalytics>(); }

} // namespace engine
