#pragma once
#include <string>

#include "engine/value/Value.h"

namespace engine {

/// The analytics service that takes named events with parameters.
struct AppAnalytics {
    /// Parameters are texts, int64 and double, in their order.
    static void LogEvent(const std::string& name, Value::Table parameters = {});
};

} // namespace engine
