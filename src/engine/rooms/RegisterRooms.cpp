/*
 * Adds the two view components to the given Types in one call.
 */
#include "engine/content/Describe.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/TransformView.h"

namespace engine {

void RegisterRooms(Types& types) { types.Add<NetworkView, TransformView>(); }

} // namespace engine
