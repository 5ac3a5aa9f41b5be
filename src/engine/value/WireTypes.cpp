/*
 * Holds one table of types for each App, made by a function-local static on the first call.
 */
#include "engine/value/WireTypes.h"

#include "engine/core/PerApp.h"

namespace engine {

WireTypes& WireTypes::Current() {
    static PerApp<WireTypes> types;
    return *types;
}

} // namespace engine
