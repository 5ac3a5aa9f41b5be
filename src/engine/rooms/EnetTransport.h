#pragma once
#include <map>

#include "engine/rooms/RoomProtocol.h"
#include "engine/rooms/RoomTransport.h"

namespace engine {

/// "127.0.0.1:17900" or a host name; the port may be left out.
struct EnetAddress {
    explicit EnetAddress(const std::string& text);
    std::string host;
    std::uint16_t port = ROOM_PORT;
};

/// Real play: UDP to the program `room_server`. Nothing is encrypted, so no secret may travel here.
class EnetTransport : public RoomTransport {
public:
    std::unique_ptr<RoomConnection> Open(const std::string& address) override;

    class LookUp;

private:
    std::map<std::string, std::shared_ptr<LookUp>> lookUps; ///< the last one of each host name
};

} // namespace engine
