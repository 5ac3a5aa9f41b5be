/*
 * Connects to the page of offers and tracks for which placements content is ready. RequestContent
 * puts a placement into `ready` when the answer is true, and ShowContent takes it out again, so a
 * showing needs a request before it. Outcomes reach the game as events once the answer arrives.
 */
#include "engine/ports/OfferWall.h"

#include "engine/core/App.h"

namespace engine {

OfferWall& OfferWall::Current() { return App::Current().Use<OfferWall>(); }

void OfferWall::SetUp(Settings newSettings) {
    settings = std::move(newSettings);
    Ports::Tell(PORT, "SetUp", {{"debug", settings.debug}});
}

void OfferWall::Connect(const std::string& sdkKey) {
    // An empty argument falls back on the settings, so SetUp has to come first then; the record
    // says only whether there is a key.
    const bool hasKey = !(sdkKey.empty() ? settings.androidSdkKey : sdkKey).empty();
    Ports::Ask(PORT, "Connect", {{"isIdentified", hasKey}}, {}, [this](const PortAnswer& answer) {
        isConnected = answer.error.empty();
        (isConnected ? OnConnectSuccess : OnConnectFailure).Raise();
    });
}

void OfferWall::SetUserId(const std::string& id) {
    Ports::Ask(PORT, "SetUserId", {{"id", id}}, {}, [this](const PortAnswer& answer) {
        answer.error.empty() ? OnSetUserIdSuccess.Raise() : OnSetUserIdFailure.Raise(answer.error);
    });
}

void OfferWall::RequestContent(const std::string& placement) {
    Ports::Ask(PORT, "RequestContent", {{"placement", placement}}, false, [this, placement](const PortAnswer& answer) {
        if (!answer.result.AsBool()) return;
        ready.insert(placement);
        OnContentReady.Raise();
    });
}

void OfferWall::ShowContent(const std::string& placement) {
    // Two requests before a showing still allow just one, since the set holds a placement once.
    if (ready.erase(placement) == 0) return;
    Ports::Ask(PORT, "ShowContent", {{"placement", placement}}, {},
               [this](const PortAnswer&) { OnContentShow.Raise(); });
}

void OfferWall::TrackPurchase(const std::string& productId, const std::string& currencyCode, double price) {
    Ports::Tell(PORT, "TrackPurchase", {{"product", productId}, {"currency", currencyCode}, {"price", price}});
}

} // namespace engine
