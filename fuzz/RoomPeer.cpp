// Another player of the same room says anything at all: neither the server nor the client next to it may suffer.
// The input is a row of messages, each after its length in one byte.
#include "engine/core/App.h"
#include "engine/rooms/MemoryNetwork.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/TransformView.h"
#include "engine/rooms/WireTable.h"

using namespace engine;

namespace {
// Gives the registered call a receiver on both objects, with a number, a text and a list as
// arguments.
class Target : public Component {
public:
    void Take(int, const std::string&, const Value::List&) {}
};

void Expect(bool condition) {
    if (!condition) std::abort();
}
} // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    MemoryNetwork network;
    App app;
    App::Scope scope(app);
    // Network and app move on only in here, the network first in each turn, so every request below
    // needs a run before its outcome is checked.
    const auto run = [&] {
        for (int i = 0; i < 6; ++i) {
            network.Step(0.1);
            app.Frame(0.1);
        }
    };
    app.log.keepsLines = true; // else they would be printed
    RemoteCalls::Current().Register<&Target::Take>("Take");
    Rooms::SetTransport(network.NewLine());
    Rooms::Connect("1", "a", "P");
    run();
    Rooms::CreateRoom({.name = "r"});
    run();
    Expect(Rooms::InRoom());
    for (const int id : {1, 20'001}) {
        SceneObject& object = app.Create("object");
        object.Add<NetworkView>().SetId(id);
        object.Add<TransformView>();
        object.Add<Target>();
    }

    // The peer has a line of its own and writes its messages by hand, past Rooms, so it can send
    // what that client would not.
    const std::shared_ptr<MemoryNetwork::Line> line = network.NewLine();
    const std::unique_ptr<RoomConnection> peer = line->Open("");
    // Hello and join are well formed and go out before the input; the count of two players then
    // shows that the peer is in the room.
    ByteWriter hello;
    hello.Byte(static_cast<std::uint8_t>(ClientMessage::Hello));
    hello.Byte(ROOM_PROTOCOL);
    for (const char* text : {"1", "a", "X"}) hello.Text(text);
    hello.Double(0);
    peer->Send(hello.bytes, RoomChannel::Reliable);
    ByteWriter join;
    join.Byte(static_cast<std::uint8_t>(ClientMessage::JoinRoom));
    join.Text("r");
    WriteWireTable(join, {});
    peer->Send(join.bytes, RoomChannel::Reliable);
    run();
    Expect(Rooms::Players().size() == 2);

    // For example, the bytes 2, 65, 66, 0 are sent as one message of two bytes and then an empty
    // one.
    ByteReader in({data, size});
    while (in.Left() > 0) peer->Send(in.Raw(std::min<std::size_t>(in.Byte(), in.Left())), RoomChannel::Reliable);
    run();
    // The first client made the room, so whatever the peer says, it must stay inside as master,
    // with the room open and object 1 still found.
    Expect(Rooms::InRoom() && Rooms::IsMaster() && Rooms::Room().isOpen);
    Expect(NetworkView::Find(1) != nullptr);
    // One infinite or NaN part makes the length infinite or NaN too, so this covers the whole
    // rotation.
    for (SceneObject* object : app.Roots()) Expect(std::isfinite(glm::length(object->Rotation())));
    return 0;
}
