/*
 * Runs the offer wall as a chain of callbacks. The hangar's event leads to `Init`, which connects;
 * success sets the user and requests content, and each showing requests the next content. A
 * failure leads to another attempt after a pause. `BankPlacement` links the steps: the first
 * request fills it, and the readiness check and the bank's card read it.
 */
#include "game/services/ads/TapjoyHangar.h"

#include "engine/core/App.h"
#include "engine/device/Device.h"
#include "engine/ports/OfferWall.h"
#include "game/core/events/Dispatcher.h"
#include "game/data/options/GameData.h"
#include "game/data/profile/ProfileInfo.h"

namespace game {

using namespace engine;

bool TapjoyHangar::IsTapjoyInitialized() {
    const OfferWall& wall = OfferWall::Current();
    // The order matters: the placement is dereferenced in the last test, so the instance and its
    // placement must be known to exist by then.
    return wall.IsConnected() && HasInstance() && Instance()->BankPlacement &&
           wall.IsContentReady(*Instance()->BankPlacement);
}

void TapjoyHangar::OnCreated() {
    if (!ClaimInstance()) return;
    KeepAcrossScenes(Object());
    Dispatcher::Subscribe(EventId::AfterHangarInit, On<&TapjoyHangar::Init>(this));
}

void TapjoyHangar::Init() {
    // The flag keeps a repeated hangar event from adding every handler a second time, which would
    // double each reaction.
    if (isInitialized || GameData::isAndroidGingerBread()) return; // the service does not run there
    Log::Info("Instantiating TapJoy.");
    OfferWall& wall = OfferWall::Current();
    wall.SetUp({*GameData::tapJoyAndroidSdkKey, *GameData::tapJoyAndroidGcmSenderId, *GameData::tapJoyIosSdkKey,
                Device::Facts().isDevelopmentBuild});
    // The handlers go in ahead of `Connect`, so a result that comes at once still finds them.
    wall.OnConnectSuccess.Add(On<&TapjoyHangar::HandleTapjoyConnectSuccess>(this));
    wall.OnConnectFailure.Add(On<&TapjoyHangar::HandleTapjoyConnectFailed>(this));
    wall.OnSetUserIdSuccess.Add(On<&TapjoyHangar::HandleTapjoySetUserIdSuccess>());
    wall.OnSetUserIdFailure.Add(On<&TapjoyHangar::HandleTapjoySetUserIdFailed>());
    wall.OnContentReady.Add(On<&TapjoyHangar::OnContentReady>());
    wall.OnContentShow.Add(On<&TapjoyHangar::OnContentShow>(this));
    if (!wall.IsConnected()) {
        Log::Info("Connecting tapjoy");
        wall.Connect(*GameData::tapJoyAndroidSdkKey);
    }
    isInitialized = true;
}

void TapjoyHangar::HandleTapjoyConnectSuccess() {
    OfferWall::Current().SetUserId(std::to_string(*ProfileInfo::profileId));
    // The user is set even when the option is off. No content is requested then, so this path
    // leaves `BankPlacement` empty and `IsTapjoyInitialized` false.
    if (!*GameData::isTapJoyEnabled) return Log::Info("GameData.isTapJoyEnabled = false");
    RequestContent();
}

void TapjoyHangar::HandleTapjoyConnectFailed() {
    Log::Info("Tapjoy connect failed!!!");
    // The handler stays subscribed, so each reported failure starts a new two-second wait and
    // attempt; nothing counts or limits them.
    Start(DoConnectAfter());
}

Routine TapjoyHangar::DoConnectAfter() {
    co_yield Seconds(2);
    Log::Info("retrying to connect TapJoy");
    OfferWall::Current().Connect();
}

void TapjoyHangar::HandleTapjoySetUserIdSuccess() { Log::Info("Tapjoy SetUserId Success!!!"); }
void TapjoyHangar::HandleTapjoySetUserIdFailed() { Log::Info("Tapjoy SetUserId Failed!!!"); }

void TapjoyHangar::RequestContent() {
    // The placement is named once and kept; later calls request content for the same one.
    if (!BankPlacement) {
        Log::Info("Creating TapJoy Placement");
        BankPlacement = "Bank";
    }
    Log::Info("Requesting TapJoy placement content");
    OfferWall::Current().RequestContent(*BankPlacement);
}

void TapjoyHangar::OnContentReady() { Dispatcher::Send(EventId::TapjoyContentReceived, EventInfo_SimpleEvent()); }

void TapjoyHangar::OnContentShow() {
    Log::Info("Placement content show. Requesting new content");
    // `value()` throws on an empty optional, so `RequestContent` must have run before anything is
    // shown.
    OfferWall::Current().RequestContent(BankPlacement.value());
}

} // namespace game
