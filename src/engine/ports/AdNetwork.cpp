/*
 * Sends advert requests to the port and turns the names in its answers into notices for listeners.
 * A Cached notice adds an entry for kind and location, and Show uses it up and chooses the notices
 * to hand over with its request.
 */
#include "engine/ports/AdNetwork.h"

#include "engine/core/App.h"

namespace engine {

namespace {
AdNetwork& Network() { return App::Current().Use<AdNetwork>(); }
} // namespace

void AdNetwork::SetAutoCache(bool on) { Ports::Tell(PORT, "SetAutoCache", {{"on", on}}); }
void AdNetwork::SetCustomId(const std::string& id) { Ports::Tell(PORT, "SetCustomId", {{"id", id}}); }
Event<AdNetwork::Notice&>& AdNetwork::Notified() { return Network().notified; }

bool AdNetwork::Has(Kind kind, const std::string& location) {
    return std::ranges::count(Network().cached, std::pair(kind, location)) > 0;
}

void AdNetwork::Cache(Kind kind, const std::string& location) { Network().Ask("Cache", kind, location, {}); }

void AdNetwork::Show(Kind kind, const std::string& location) {
    Value::List notices{"FailedToLoad"};
    // Erases all equal entries, so after being cached twice an advert still shows as cached only
    // once.
    if (std::erase(Network().cached, std::pair(kind, location)) > 0) {
        notices = kind == Kind::Interstitial ? Value::List{"AboutToDisplay", "Dismissed"}
                                             : Value::List{"AboutToDisplay", "Completed", "Closed"};
    }
    Network().Ask("Show", kind, location, notices);
}

void AdNetwork::Ask(const char* verb, Kind kind, const std::string& location, const Value::List& usualNotices) {
    Ports::Ask(PORT, verb + NameOf(kind), {{"location", location}}, usualNotices,
               [this, kind, location](const PortAnswer& answer) {
                   if (!answer.error.empty()) Notify({kind, Happening::FailedToLoad, answer.error}, location);
                   for (const Value& name : answer.result.AsList()) {
                       // A refused display ends the list, so the Dismissed or Completed after it
                       // is not told.
                       if (!Notify({kind, ParseEnum<Happening>(name.AsText()).value(), ""}, location)) break;
                   }
               });
}

bool AdNetwork::Notify(Notice notice, const std::string& location) {
    // Entered before listeners hear of it, so that one that asks Has finds it.
    if (notice.what == Happening::Cached) cached.emplace_back(notice.kind, location);
    notified.Raise(notice);
    // Listeners write their answer into this notice. It starts as false, so without an answer the
    // display counts as refused.
    return notice.what != Happening::AboutToDisplay || notice.mayDisplay;
}

} // namespace engine
