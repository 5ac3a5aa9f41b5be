/*
 * Builds client messages byte by byte and sends them over one connection. Every message goes
 * through Say, which puts the kind first and lets the caller append the rest. No call awaits an
 * answer, so a test must let the server run before it reads. Read then empties the connection and
 * counts a single kind.
 */
#pragma once
#include "engine/rooms/WireTable.h"
#include "engine/rooms/Witness.h"

namespace engine {

/// Speaks the protocol without the client's rules.
class RawPeer {
public:
    explicit RawPeer(std::unique_ptr<RoomConnection> connection) : connection(std::move(connection)) {}

    template <class Write>
    void Say(ClientMessage kind, Write write) {
        ByteWriter out;
        out.Byte(static_cast<std::uint8_t>(kind));
        write(out);
        connection->Send(out.bytes, RoomChannel::Reliable);
    }
    void Greet(const char* name, const char* version = "test") {
        Say(ClientMessage::Hello, [&](ByteWriter& out) {
            out.Byte(ROOM_PROTOCOL);
            for (const char* text : {version, "match", name}) out.Text(text);
            out.Double(0);
        });
    }
    /// It would live on for an hour without players, and lists its property "banner".
    void Create(const std::string& name, std::size_t bannerLength = 1) {
        ByteWriter properties;
        // A failed assertion leaves only Create: no message is sent then, and the test goes on
        // without its room.
        ASSERT_TRUE(WriteTable(properties, {{"banner", std::string(bannerLength, 'x')}}, {}));
        Say(ClientMessage::CreateRoom, [&](ByteWriter& out) {
            out.Text(name);
            out.Bool(true);
            out.Bool(true);
            out.Int32(0);
            out.Int32(3'600'000);
            out.Raw(properties.bytes);
            out.Byte(1);
            out.Text("banner");
            WriteWireTable(out, {});
        });
    }
    void Join(const std::string& name) {
        Say(ClientMessage::JoinRoom, [&](ByteWriter& out) {
            out.Text(name);
            WriteWireTable(out, {});
        });
    }
    void Leave() {
        Say(ClientMessage::LeaveRoom, [](ByteWriter&) {});
    }
    void Raise(const std::vector<int>& receivers, Caching caching, std::size_t length = 1) {
        Say(ClientMessage::Event, [&](ByteWriter& out) {
            out.Double(0);
            out.Byte(static_cast<std::uint8_t>(Receivers::Players));
            // The count is a single byte, so 255 receivers are the most it can tell; 256 would be
            // written as 0.
            out.Byte(static_cast<std::uint8_t>(receivers.size()));
            for (const int player : receivers) out.Int32(player);
            out.Byte(static_cast<std::uint8_t>(caching));
            out.Byte(7);
            out.Bool(true);
            WriteWireTable(out, {{"k", Value::Bytes(length)}});
        });
    }
    void RaiseToOthers(std::size_t length) {
        Say(ClientMessage::Event, [&](ByteWriter& out) {
            out.Double(0);
            // Only Receivers::Players is followed by a count and a list of numbers, as in Raise.
            // Here the caching comes at once.
            out.Byte(static_cast<std::uint8_t>(Receivers::Others));
            out.Byte(static_cast<std::uint8_t>(Caching::None));
            out.Byte(7);
            out.Raw(Value::Bytes(length));
        });
    }
    /// How many messages of that kind have come since he last read.
    int Read(ServerMessage kind) {
        int count = 0;
        // Takes all waiting messages off and forgets the other kinds, so a second Read for another
        // kind finds only what has come since.
        for (auto message = connection->Receive(); !message.empty(); message = connection->Receive()) {
            count += message.front() == static_cast<int>(kind);
        }
        return count;
    }

    std::unique_ptr<RoomConnection> connection;
};

} // namespace engine
