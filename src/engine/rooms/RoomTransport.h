#pragma once
#include <memory>
#include <span>
#include <string>

#include "engine/rooms/RoomProtocol.h"

namespace engine {

/// A client's way to one server.
class RoomConnection {
public:
    virtual ~RoomConnection() = default;

    virtual bool IsOpen() const = 0;   ///< false while it is being opened and once it is closed
    virtual bool IsClosed() const = 0; ///< by either side; what arrived before can still be received
    virtual void Send(std::span<const std::uint8_t> message, RoomChannel channel) = 0;
    /// What was sent leaves now.
    virtual void Flush() = 0;
    /// The next message, valid until the next call; empty when there is none. Call it every frame, also after `Close`
    /// until it is closed.
    virtual std::span<const std::uint8_t> Receive() = 0;
    /// After all that was sent.
    virtual void Close() = 0;
};

class RoomTransport {
public:
    virtual ~RoomTransport() = default;
    virtual std::unique_ptr<RoomConnection> Open(const std::string& address) = 0;
};

} // namespace engine
