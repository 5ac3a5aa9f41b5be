/*
 * Fills one entry in the window of server regions and measures its ping. `Initialize` takes the
 * server and the owning chooser from loosely typed values, sets the labels and starts
 * `MeasurePing`. That task first asks the game server itself which realtime region it belongs to,
 * then waits for the realtime service's own list, and pings the region only if it is found there.
 * A failure on the way ends the task early: the ping stays unknown and the chooser hears nothing.
 */
#include "game/net/server/ChooseServerButton.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/http/Web.h"
#include "engine/rooms/Rooms.h"
#include "engine/ui2d/Ui2dSizedSprites.h"
#include "engine/ui2d/Ui2dTextMesh.h"
#include "game/core/MiscTools.h"
#include "game/core/json/JsonPrefs.h"
#include "game/localization/Localizer.h"
#include "game/net/server/ServerChooser.h"
#include "game/ui/buttons/ActivatedUpDownButton.h"
#include "game/ui/state/ActivationScript.h"

namespace game {

using namespace engine;

namespace {
constexpr const char* REGION_PATH = "/realtime/region"; // where a server names its realtime region
constexpr double READ_LIMIT = 10;                       // seconds
} // namespace

// Applies the kept state again, so that a ping set before the component started is not lost.
void PingIndicator::OnStarted() { helper->SetState(state); }

// Both limits count as inside. With the defaults 100 and 250, a ping of 100 gives 1, 101 and 250
// give 2, and 251 gives 3.
void PingIndicator::SetPing(int ping) {
    state = ping <= pingGood ? 1 : ping <= pingNormal ? 2 : 3;
    helper->SetState(state);
}

void ChooseServerButton::Initialize(const Value& data, const ParamDict& parameters) {
    // A value of another type is passed over: the server then keeps its defaults, and the chooser
    // stays unset.
    if (const auto* given = data.Unbox<Http::Server>()) server = *given;
    const Value owner = parameters.GetValue("ServerChooser");
    if (const auto* given = owner.Unbox<Ref<ServerChooser>>()) chooser = *given;
    Object().name = NameOf(server.region);
    SetIsRecommended(false);
    infoReceivedActivator->SetActivated(false);
    lblServerName->Object().name += "_" + NameOf(server.region);
    lblServerName->SetText(NameOf(server.region));
    lblPing->SetText(Localizer::GetText("lblPing"));
    // Comes last, so that what the task shows is not undone by the resets above.
    StartTask(MeasurePing());
}

Vector2 ChooseServerButton::GetSize() const { return sizeBg->dimensions * Vector2(sizeBg->scale); }

void ChooseServerButton::OnClick() {
    if (chooser) chooser->ServerChoosed(server);
}

void ChooseServerButton::SetIsRecommended(bool recommended) { recommendedDisabler->SetActivated(recommended); }

Task<> ChooseServerButton::MeasurePing() {
    const Transfer reading = Web::Get(server.Url() + REGION_PATH);
    // Unscaled time keeps a paused or slowed game from stretching the limit. The loop ends with
    // the transfer done or, after 10 seconds, still open; the code below handles both.
    for (double waited = 0; !reading.Done() && waited <= READ_LIMIT; waited += Time::UnscaledDelta()) {
        co_yield NextFrame;
    }
    const std::string name = NameOf(server.region);
    if (reading.Done() && !reading.Error().empty()) {
        Log::Warning("Server {} with Url {} is unavalable! Error: {}", name, server.Url(), reading.Error());
        co_return;
    }
    // A read that ran out of time counts as an empty reply. That, a reply without "region" and the
    // literal "none" all end in the same error below.
    const std::string reply = reading.Done() ? reading.Text() : std::string();
    const std::string region = reply.empty() ? "none" : JsonPrefs(reply).ValueString("region", "none");
    if (region == "none") {
        Log::Error("Server {} with Url {} names a wrong realtime region: {}", name, server.Url(), reply);
        co_return;
    }
    while (Rooms::Regions().empty()) co_yield NextFrame;
    // Compares by code with the list waited for above.
    if (std::ranges::find(Rooms::Regions(), region, &RoomRegion::code) == Rooms::Regions().end()) {
        Log::Error("Server {} with Url {} names a disabled realtime region: {}", name, server.Url(), region);
        co_return;
    }
    const RegionPing measured = Rooms::PingRegion(region);
    co_yield Until(measured);
    // Without a result `ping` keeps `UNKNOWN_PING`, as after the earlier exits.
    if (!measured.Result()) co_return;
    ping = *measured.Result();
    pingIndicator->SetPing(ping);
    lblPingVal->SetText(MiscTools::GetCultureSpecificFormatOfNumber(ping));
    // Only after `ping` is stored, for the chooser may read `Ping()` at this call.
    if (chooser) chooser->OnServerPingReceived();
    infoReceivedActivator->SetActivated(true);
}

} // namespace game
