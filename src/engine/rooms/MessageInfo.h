#pragma once
#include "engine/core/Ref.h"

namespace engine {

class NetworkView;

/// Who sent the message that is being handled. The server vouches for sender and master.
struct MessageInfo {
    int sender = 0;         ///< player id; 0 outside of messages and in offline mode
    bool wasMaster = false; ///< the sender was master when it sent
    double time = 0;        ///< network time when it was sent
    bool isReplay = false;  ///< kept by the server from before this client joined
    Ref<NetworkView> view;  ///< of a call or state
};

} // namespace engine
