/*
 * Passes attribution calls on to their port as messages. Only the conversion data has an answer:
 * LoadConversionData asks, OnConversionData receives, and the listeners of ConversionDataLoaded
 * get the result.
 */
#include "engine/ports/Attribution.h"

#include "engine/core/App.h"

namespace engine {

namespace {
const std::string ATTRIBUTION = "Attribution";
}

void Attribution::Start(const std::string& key) { Ports::Tell(ATTRIBUTION, "Start", {{"sdkKey", key}}); }
void Attribution::SetApplicationId(const std::string& id) {
    Ports::Tell(ATTRIBUTION, "SetApplicationId", {{"id", id}});
}
void Attribution::SetDebug(bool on) { Ports::Tell(ATTRIBUTION, "SetDebug", {{"on", on}}); }

void Attribution::LoadConversionData() {
    Ports::Ask(ATTRIBUTION, "LoadConversionData", {}, Value::Table{{"af_status", "Organic"}},
               Callback<const PortAnswer&>(On<&Attribution::OnConversionData>(&App::Current().Use<Attribution>())));
}

// Listeners hear only of success. An error is logged and raises nothing, so whoever waits for the
// data must cope with never getting it.
void Attribution::OnConversionData(const PortAnswer& answer) {
    if (answer.error.empty()) {
        conversionDataLoaded.Raise(answer.result);
    } else {
        Log::Warning("Attribution: no conversion data: {}", answer.error);
    }
}

void Attribution::TrackRichEvent(const std::string& name, const OrderedMap<std::string, std::string>& values) {
    Value::Table table;
    // The port takes a table of values, so the texts are copied one by one, in their order.
    for (const auto& [key, value] : values) table[key] = value;
    Ports::Tell(ATTRIBUTION, "TrackRichEvent", {{"name", name}, {"values", std::move(table)}});
}

Event<const Value&>& Attribution::ConversionDataLoaded() {
    return App::Current().Use<Attribution>().conversionDataLoaded;
}

} // namespace engine
