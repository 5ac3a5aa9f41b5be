// An ordered module arrives with the first request after its time, whether the game ran meanwhile or not. How long that
// takes, what haste costs and that one waits for a single module is decided where it is bought, in ModulePurchases.cpp.
#include "server/economy/Garage.h"

#include <algorithm>

#include "engine/math/Numbers.h"

namespace server {

using engine::Value;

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
