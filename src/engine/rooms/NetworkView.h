#pragma once
#include "engine/core/Component.h"
#include "engine/rooms/MessageInfo.h"
#include "engine/rooms/RoomOptions.h"
#include "engine/rooms/StateStream.h"
#include "engine/rooms/ViewIds.h"

namespace engine {

/// On whom a remote call runs.
struct CallTarget {
    enum Kind : std::uint8_t {
        All,         ///< on the caller at once, before it is sent
        AllBuffered, ///< also on later players, until the caller leaves or the object is destroyed
        Others,
        Master,
        Player,
    };
    CallTarget(Kind kind) : kind(kind) {}
    static CallTarget To(int player) {
        CallTarget target(Player);
        target.player = player;
        return target;
    }

    Kind kind;
    int player = 0;
};

/// Makes an object known to all clients of a room under one id. The room's own objects are driven by its master.
class NetworkView : public Component {
public:
    static NetworkView* Find(int id);

    int Id() const { return viewId; }
    void SetId(int id);
    int OwnerId() const { return OwnerOfView(viewId); } ///< 0 for one of the room, on its master too
    std::shared_ptr<const NetworkPlayer> Owner() const; ///< none for one of the room
    bool IsRoomOwned() const { return OwnerId() == 0; }
    bool IsMine() const;
    bool IsReady() const { return isReady; } ///< its start has run

    /// `view.Call("Respawn", CallTarget::All, position, rotation)`: calls what the components of this object registered
    /// with RemoteCalls. Arguments that are no values travel as registered types.
    template <class... Args>
    void Call(const std::string& name, CallTarget target, const Args&... arguments) {
        Send(name, target, {ToValue(arguments)...});
    }

    void OnCreated() override;
    void OnStarted() override { isReady = true; }
    void OnDestroyed() override;

    int viewId = 0; ///< set by content for objects placed in a scene: 1 to 99
    Value::List instantiationData;
    int instantiationId = 0;
    bool isMadeAtRunTime = false;

    BOOST_DESCRIBE_CLASS(NetworkView, (Component), (viewId), (), ())

private:
    friend class Rooms;

    template <class T>
    static Value ToValue(const T& argument) {
        if constexpr (std::is_constructible_v<Value, const T&>) {
            return Value(argument);
        } else {
            return Value::Box(argument);
        }
    }
    void Send(const std::string& name, const CallTarget& target, Value::List arguments);

    /// Calls every Streamed component in its order on the object; false when there is none.
    bool Stream(StateStream& stream, const MessageInfo& info);

    std::vector<Ref<Streamed>> streamed;
    std::size_t componentsSeen = 0;
    double lastState = 0; ///< sending time of the newest state that was read
    bool isKnown = false;
    bool isReady = false;
};

} // namespace engine
