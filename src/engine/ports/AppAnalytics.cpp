/*
 * Packs the name and parameters of an event into one message for the port.
 */
#include "engine/ports/AppAnalytics.h"

#include "engine/ports/Ports.h"

namespace engine {

void AppAnalytics::LogEvent(const std::string& name, Value::Table parameters) {
    Ports::Tell("AppAnalytics", "LogEvent", {{"name", name}, {"parameters", std::move(parameters)}});
}

} // namespace engine
