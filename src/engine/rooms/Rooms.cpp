// Connection, lobby, time and sending. What a room does stands in Rooms.Room.cpp, what arrives in Rooms.Messages.cpp.
#include "engine/rooms/Rooms.h"

#include "engine/core/App.h"
#include "engine/math/Numbers.h"
#include "engine/rooms/NetworkView.h"

namespace engine {

namespace {
// Counted anew from each `Open`, so the chosen region gets its full time after a first server was
// asked.
constexpr double CONNECT_LIMIT = 5;     ///< seconds
constexpr double QUESTION_INTERVAL = 1; ///< of the server's time; also shows that this client is alive
// Holds until the clock has settled, which takes several answers in short order.
constexpr double FIRST_QUESTIONS = 0.1;
constexpr double STATE_INTERVAL = 0.1;

/// The next time of something regular; after a hitch it starts anew instead of catching up.
double Following(double last, double interval, double now) { return std::max(last + interval, now); }
} // namespace

Rooms::Rooms() = default;
Rooms& Rooms::Self() { return App::Current().Use<Rooms>(); }
double Rooms::Now() const { return Time::RealNow(); }

RoomSettings& Rooms::Settings() { return Self().settings; }
// Used from the next opening on; a connection that exists stays as it is.
void Rooms::SetTransport(std::shared_ptr<RoomTransport> transport) { Self().transport = std::move(transport); }

// The preferred region can be found only if an earlier welcome brought the list. Otherwise the
// address of the settings is used.
void Rooms::Connect(std::string_view version, std::string_view applicationId, std::string_view playerName) {
    Rooms& self = Self();
    if (self.state != RoomState::Disconnected) return Log::Warning("Already connected to the realtime service");
    self.settings.applicationId = applicationId;
    self.settings.playerName = playerName;
    self.version = version;
    const auto preferred = std::find_if(self.regions.begin(), self.regions.end(), [&](const RoomRegion& one) {
        return one.code == self.settings.preferredRegion;
    });
    self.Open(preferred == self.regions.end() ? self.settings.address : preferred->address);
}

// Goes to the address of the settings first to get the list of regions. `HandleWelcome` then
// closes this connection if there is a choice, and `ChooseRegion` opens the final one.
void Rooms::ConnectBest(std::string_view version) {
    Rooms& self = Self();
    if (self.state != RoomState::Disconnected) return Log::Warning("Already connected to the realtime service");
    self.version = version;
    self.isChoosing = true;
    self.Open(self.settings.address);
}

void Rooms::Open(const std::string& to) {
    address = to;
    state = RoomState::Connecting;
    hasGreeted = false;
    openedAt = lastHeard = Now();
    local->name = settings.playerName;
    listed.clear();
    roomList.clear();
    // Without a transport the connection is null. The failure is then reported by `StepConnecting`
    // in a later `OnDeliver`, not inside `Connect`.
    connection = transport ? transport->Open(address) : nullptr;
}

// The state changes at once, but the callbacks wait as notices for the next `OnDeliver`, the one
// for the room before the one for the connection. Ends the offline mode too.
void Rooms::Disconnect() {
    Rooms& self = Self();
    if (self.state == RoomState::Disconnected) return;
    if (self.state >= RoomState::InRoom) self.notices.push_back(Notice::LeftRoom);
    self.notices.push_back(Notice::Disconnected);
    self.state = RoomState::Disconnected;
    self.isOffline = false;
    self.CloseConnection();
}

// What is queued still goes out before the end. The connection then lives on in `closing`, because
// it must be asked for messages until it is closed.
void Rooms::CloseConnection() {
    isChoosing = false;
    regionPings.clear();
    if (!connection) return;
    SendQueued();
    connection->Close();
    closing.push_back(std::move(connection));
}

// An unknown region or a missing transport gives a measuring without a connection. Rooms holds a
// share of its own and steps it until it is done.
RegionPing Rooms::PingRegion(std::string_view code) {
    Rooms& self = Self();
    const auto found =
        std::find_if(self.regions.begin(), self.regions.end(), [&](const RoomRegion& one) { return one.code == code; });
    const bool isKnown = self.transport && found != self.regions.end();
    auto measuring =
        std::make_shared<RegionPing::Measuring>(isKnown ? self.transport->Open(found->address) : nullptr, self.Now());
    self.measurings.push_back(measuring);
    return RegionPing(measuring);
}

// Called again in each step: the first call starts the measurings, later ones wait until all are
// done.
void Rooms::ChooseRegion() {
    if (regionPings.empty()) {
        for (const RoomRegion& one : regions) regionPings.push_back(PingRegion(one.code));
    }
    if (!std::all_of(regionPings.begin(), regionPings.end(), [](const RegionPing& ping) { return ping.IsDone(); }))
        return;
    // A region without a result counts as the slowest. Of 80, none and 45 the third is chosen; if
    // none has a result, the first is.
    const auto milliseconds = [](const RegionPing& ping) { return ping.Result().value_or(INT32_MAX); };
    const auto best = std::min_element(regionPings.begin(), regionPings.end(),
                                       [&](const auto& a, const auto& b) { return milliseconds(a) < milliseconds(b); });
    // The pings were made in the order of `regions`, so the position in one is valid in the other.
    const std::string chosen = regions[static_cast<std::size_t>(best - regionPings.begin())].address;
    // Must be off before the welcome of the chosen server comes, or the choosing would begin
    // again.
    isChoosing = false;
    regionPings.clear();
    Open(chosen);
}

// A room that ended is forgotten only here, one round later, so its callbacks could still read it.
void Rooms::OnDeliver() {
    if (isRoomOver) ForgetRoom();
    clock.Step(Time::UnscaledDelta());
    for (const auto& measuring : measurings) measuring->Step(Now());
    std::erase_if(measurings, [](const auto& measuring) { return measuring->IsDone(); });
    std::erase_if(closing, [](const auto& old) {
        while (!old->Receive().empty()) continue;
        return old->IsClosed();
    });
    // Notices have this round to themselves; messages from the server wait for the next one.
    if (!notices.empty()) return RaiseNotices();
    if (state == RoomState::Connecting) StepConnecting();
    if (connection) Receive();
}

void Rooms::StepConnecting() {
    if (isChoosing && !connection && !regions.empty()) return ChooseRegion();
    if (!connection) return Lose(DisconnectCause::ServiceUnreachable);
    // The hello is sent once per connection, as soon as it is open.
    if (!connection->IsOpen() || hasGreeted) return;
    hasGreeted = true;
    ByteWriter& out = Begin(ClientMessage::Hello);
    out.Byte(ROOM_PROTOCOL);
    out.Text(version);
    out.Text(settings.applicationId);
    out.Text(settings.playerName);
    out.Double(Now());
    Queue();
}

// A handler may close the connection or end the room, so both are checked before each message.
// What follows the end of a room waits until it is forgotten.
void Rooms::Receive() {
    while (connection && !isRoomOver) {
        const std::span<const std::uint8_t> bytes = connection->Receive();
        if (bytes.empty()) break;
        lastHeard = Now();
        ByteReader in(bytes);
        const auto kind = static_cast<ServerMessage>(in.Byte());
        Handle(kind, in);
    }
    if (!connection || isRoomOver) return;
    // While connecting the whole time since the opening counts, whatever has arrived; later only
    // the silence since the last message. A closed connection is noticed after its last messages
    // were handled.
    if (state == RoomState::Connecting) {
        if (connection->IsClosed() || Now() > openedAt + CONNECT_LIMIT) Lose(DisconnectCause::ServiceUnreachable);
    } else if (connection->IsClosed() || Now() > lastHeard + SILENCE_LIMIT) {
        Lose(DisconnectCause::TimedOut);
    }
}

// For an end that the client did not ask for. Unlike `Disconnect` it tells the receivers
// immediately, and they already find the state `Disconnected`.
void Rooms::Lose(DisconnectCause cause) {
    const RoomState before = std::exchange(state, RoomState::Disconnected);
    // Emptied first, because `CloseConnection` would still send it.
    queue.clear();
    queueEnds.clear();
    CloseConnection();
    // A connection that never came about is reported as failed and not as broken.
    if (before == RoomState::Connecting) return receivers.Tell(&RoomCallbacks::OnNetworkConnectFailed, cause);
    Log::Warning("Connection to the realtime service lost: {}", NameOf(cause));
    const bool wasInRoom = before >= RoomState::InRoom;
    isRoomOver = wasInRoom;
    receivers.Tell(&RoomCallbacks::OnNetworkConnectionBroken, cause);
    receivers.Tell(&RoomCallbacks::OnNetworkDisconnected);
    if (wasInRoom) EndRoom();
}

void Rooms::RaiseNotices() {
    // The list is taken out before the loop, so notices that a callback causes wait for the next
    // round.
    for (const Notice notice : std::exchange(notices, {})) {
        switch (notice) {
            case Notice::CreatedRoom: receivers.Tell(&RoomCallbacks::OnNetworkCreatedRoom); break;
            case Notice::JoinedRoom: receivers.Tell(&RoomCallbacks::OnNetworkJoinedRoom); break;
            case Notice::LeftRoom:
                isRoomOver = state != RoomState::InRoom; // an offline one may have begun
                receivers.Tell(&RoomCallbacks::OnNetworkLeftRoom);
                break;
            case Notice::Disconnected: receivers.Tell(&RoomCallbacks::OnNetworkDisconnected); break;
        }
    }
    if (isRoomOver) EndRoom();
}

// There is one buffer for all messages, so a message must be queued or sent before the next one
// begins.
ByteWriter& Rooms::Begin(ClientMessage kind) {
    message.bytes.clear();
    message.Byte(static_cast<std::uint8_t>(kind));
    return message;
}

// All messages lie in one row of bytes, with their ends beside them. Messages of 5 and 8 bytes
// give the ends 5 and 13, and `SendQueued` cuts them apart there.
void Rooms::Queue() {
    if (message.bytes.size() > MAX_MESSAGE_BYTES)
        return Log::Error("Message {} is too long to be sent", message.bytes[0]);
    queue.insert(queue.end(), message.bytes.begin(), message.bytes.end());
    queueEnds.push_back(queue.size());
}

void Rooms::SendQueued() {
    std::size_t start = 0;
    for (const std::size_t end : queueEnds) {
        connection->Send(std::span(queue).subspan(start, end - start), RoomChannel::Reliable);
        start = end;
    }
    queue.clear();
    queueEnds.clear();
}

void Rooms::OnFrameEnd() {
    if (!connection || !connection->IsOpen()) return;
    const double now = Now();
    if (now >= nextSending) {
        // At 20 sendings per second a sending due at 10.00 puts the next at 10.05. If a hitch
        // delays it to 12.00, the next is due at 12.00, and the missed ones are not made up.
        nextSending = Following(nextSending, 1 / sendRate, now);
        SendQueued();
    }
    if (state == RoomState::InRoom && now >= nextStates) {
        nextStates = Following(nextStates, STATE_INTERVAL, now);
        SendStates();
    }
    if (hasGreeted && now >= nextQuestion) {
        nextQuestion = now + (clock.IsSettled() ? QUESTION_INTERVAL : FIRST_QUESTIONS);
        AskTime();
    }
    connection->Flush();
}

void Rooms::SendStates() {
    const MessageInfo info{local->id, IsMaster(), NetworkTime(), false, {}};
    streaming.clear(); // a component may add or end objects while it writes
    for (const auto& [id, view] : views.All()) {
        if (view && view->WasCreated() && view->IsMine()) streaming.push_back(id);
    }
    // Each id is looked up again, since an earlier object's writing may have ended this one.
    for (const int id : streaming) {
        NetworkView* view = views.Find(id);
        if (!view) continue;
        ByteWriter& out = Begin(ClientMessage::State);
        out.Double(info.time);
        out.Int32(id);
        StateStream stream(out);
        // States don't go through the queue. One for which `Stream` gives false is not sent.
        if (view->Stream(stream, info)) connection->Send(out.bytes, RoomChannel::States);
    }
}

// Sent directly, since waiting in the queue would count as time on the way.
void Rooms::AskTime() {
    Begin(ClientMessage::Time).Double(Now());
    connection->Send(message.bytes, RoomChannel::States);
}

double Rooms::NetworkTime() {
    const Rooms& self = Self();
    return self.isOffline ? self.Now() : self.clock.At(self.Now());
}

// Milliseconds cut to 32 bits, so they wrap: 2147483.648 seconds give -2147483648. Compare two of
// them by their difference.
std::int32_t Rooms::ServerTimestamp() { return static_cast<std::int32_t>(Floor<std::int64_t>(NetworkTime() * 1000)); }

// The lower limit also keeps `1 / sendRate` from dividing by zero.
void Rooms::SetSendRate(double perSecond) { Self().sendRate = std::clamp(perSecond, 1.0, 1000.0); }

// Sends at once, because there may be no further frame before the app sleeps. Setting `lastHeard`
// keeps the time in the background from counting as silence on return.
void Rooms::OnAppPaused(bool paused) {
    if (!connection || !IsConnected()) return;
    lastHeard = Now();
    Begin(ClientMessage::Pause).Double(paused ? settings.backgroundTimeout : 0);
    Queue();
    SendQueued();
    connection->Flush();
}

void Rooms::OnAppQuit() { Disconnect(); }

} // namespace engine
