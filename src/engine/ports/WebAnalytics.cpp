/*
 * Turns each analytics hit into a table of named fields and tells it to one port, expecting no
 * answer. One component per App does this: the first to be created registers itself as the
 * instance and outlives scene changes.
 */
#include "engine/ports/WebAnalytics.h"

#include "engine/core/App.h"
#include "engine/ports/Ports.h"

namespace engine {

namespace {
const std::string WEB_ANALYTICS = "WebAnalytics";
}

WebAnalytics* WebAnalytics::Instance() { return (*instance).Get(); }

void WebAnalytics::OnCreated() {
    // A later copy, such as one from a scene loaded again, destroys its own object and returns
    // before it can replace the instance that callers already use.
    if (*instance) {
        Destroy(Object());
        return;
    }
    *instance = Ref<WebAnalytics>(this);
    KeepAcrossScenes(Object());
}

void WebAnalytics::LogEvent(const EventHit& hit) {
    Ports::Tell(WEB_ANALYTICS, "LogEvent",
                {{"category", hit.category}, {"action", hit.action}, {"label", hit.label}, {"value", hit.value}});
}

void WebAnalytics::LogScreen(const std::string& title) { Ports::Tell(WEB_ANALYTICS, "LogScreen", {{"title", title}}); }

void WebAnalytics::LogItem(const ItemHit& hit) {
    Ports::Tell(WEB_ANALYTICS, "LogItem",
                {{"transactionId", hit.transactionId},
                 {"name", hit.name},
                 {"sku", hit.sku},
                 {"category", hit.category},
                 {"currencyCode", hit.currencyCode},
                 {"price", hit.price},
                 {"quantity", hit.quantity}});
}

void WebAnalytics::LogTiming(const TimingHit& hit) {
    Ports::Tell(WEB_ANALYTICS, "LogTiming",
                {{"category", hit.category}, {"name", hit.name}, {"label", hit.label}, {"interval", hit.interval}});
}

} // namespace engine
