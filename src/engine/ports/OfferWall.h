#pragma once
#include <set>
#include <string>

#include "engine/core/Event.h"
#include "engine/core/Service.h"
#include "engine/ports/Ports.h"

namespace engine {

/// The service whose page of offers pays players for trying other things. Without a script it connects, but no
/// placement ever has content: the result of "RequestContent" says whether it has.
class OfferWall : public Service {
public:
    static constexpr const char* PORT = "Tapjoy";

    struct Settings {
        std::string androidSdkKey;
        std::string androidPushKey;
        std::string iosSdkKey;
        bool debug = false;
    };

    static OfferWall& Current();

    void SetUp(Settings newSettings);
    /// Without a key: with that of the settings.
    void Connect(const std::string& sdkKey = {});
    bool IsConnected() const { return isConnected; }
    void SetUserId(const std::string& id);
    void RequestContent(const std::string& placement);
    bool IsContentReady(const std::string& placement) const { return ready.contains(placement); }
    void ShowContent(const std::string& placement);
    static void TrackPurchase(const std::string& productId, const std::string& currencyCode, double price);

    Event<> OnConnectSuccess;
    Event<> OnConnectFailure;
    Event<> OnSetUserIdSuccess;
    Event<const std::string&> OnSetUserIdFailure;
    Event<> OnContentReady; ///< of any placement
    Event<> OnContentShow;

private:
    Settings settings;
    bool isConnected = false;
    std::set<std::string> ready;
};

} // namespace engine
