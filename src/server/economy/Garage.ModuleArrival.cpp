// When an ordered module arrives: at its hour (ModulePurchasesAndDelivery.cpp), whether the game runs or not.
#include <algorithm>

#include "engine/math/Numbers.h"
#include "server/economy/Garage.h"

namespace server {

using engine::Value;

/// With the first request after the module's time, whether the game ran meanwhile or not.
void Garage::DeliverWhatIsDue(Value::Table& vehicle) {
    const std::string& awaited = vehicle["awaitedModule"].AsText();
    if (awaited.empty() || awaited == "None" || SecondsToDelivery(vehicle) > CLOCK_TOLERANCE) return;
    DeliverModule(vehicle);
    hasMovedOn = true;
}

std::int64_t Garage::SecondsToDelivery(Value::Table& vehicle) const {
    return std::max<std::int64_t>(
        engine::Ceil<std::int64_t>(vehicle["moduleReadyTime"].AsDouble()) - GameClock(call.now), 0);
}

void Garage::DeliverModule(Value::Table& vehicle) {
    const std::string module = vehicle["awaitedModule"].AsText();
    Value& level = vehicle["moduleLevels"].EditTable()[module];
    level = level.AsInt() + 1;
    vehicle["awaitedModule"] = "None";
    vehicle["moduleReadyTime"] = 0;
}

} // namespace server
