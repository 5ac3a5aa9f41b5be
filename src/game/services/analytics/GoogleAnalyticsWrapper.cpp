/*
 * Hits are flattened into tables of named parameters and passed through one gate, SendHit, which
 * feeds the app analytics and hands back the web analytics for the typed hit. A null from the gate
 * ends the call, so a method builds its table, asks the gate and forwards the hit only if it got
 * something. No state is kept here between calls.
 */
#include "game/services/analytics/GoogleAnalyticsWrapper.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/ports/AppAnalytics.h"
#include "engine/value/Json.h"
#include "game/core/EnumExtensions.h"
#include "game/data/options/GameFacts.h"

namespace game {

using namespace engine;

namespace {

/// Tells the app analytics, and gives the web analytics when the hit is to go there too.
WebAnalytics* SendHit(const std::string& name, Value::Table parameters, const char* kind, const std::string& text) {
    // This one test silences both destinations: nothing is logged, and the null keeps the caller
    // from its own web call.
    if (Device::Facts().isDevelopmentBuild || GameFacts::IsGame(Game::XiaomiBuild)) return nullptr;
    AppAnalytics::LogEvent(name, std::move(parameters));
    // The app analytics has the event by now, so a missing web instance costs only the web half of
    // the hit.
    if (!WebAnalytics::Instance()) Log::Error("There is no web analytics: the {} {} is ignored", kind, WriteJson(text));
    return WebAnalytics::Instance();
}

} // namespace

void GoogleAnalyticsWrapper::LogEvent(const CustomEventHitBuilder& builder) {
    // The builder is converted once and both destinations read that one hit, so they get the same
    // four values.
    const EventHit hit = builder.ToEventHitBuilder();
    const Value::Table parameters{{"eventCategory", hit.category},
                                  {"eventAction", hit.action},
                                  {"eventLabel", hit.label},
                                  {"eventValue", hit.value}};
    if (WebAnalytics* web = SendHit("LogEvent", parameters, "event", builder.ToString())) web->LogEvent(hit);
}

void GoogleAnalyticsWrapper::LogScreen(GAScreens screen) { LogScreen(EnumExtensions::ToFriendlyString(screen)); }

// The title itself is the app event's name and there are no parameters, whereas the other hits use
// a fixed name and put their details in the table.
void GoogleAnalyticsWrapper::LogScreen(const std::string& title) {
    if (WebAnalytics* web = SendHit(title, {}, "screen", title)) web->LogScreen(title);
}

void GoogleAnalyticsWrapper::LogItem(const ItemHit& hit) {
    const Value::Table parameters{{"itemTransactionID", hit.transactionId},
                                  {"itemAction", hit.name},
                                  {"itemSKU", hit.sku},
                                  {"itemPrice", hit.price},
                                  {"itemCategory", hit.category},
                                  {"itemQuantity", hit.quantity},
                                  {"itemCurrencyCode", hit.currencyCode}};
    if (WebAnalytics* web = SendHit("LogItem", parameters, "item", hit.sku)) web->LogItem(hit);
}

void GoogleAnalyticsWrapper::LogTiming(const TimingHit& hit) {
    const Value::Table parameters{{"timingCategory", hit.category},
                                  {"timingInterval", hit.interval},
                                  {"timingName", hit.name},
                                  {"timingLabel", hit.label}};
    if (WebAnalytics* web = SendHit("LogTiming", parameters, "timing", hit.category)) web->LogTiming(hit);
}

} // namespace game
