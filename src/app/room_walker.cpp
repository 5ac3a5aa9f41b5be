// A player who walks in a circle and tells how smoothly it sees the others walk: room_walker --help
#include <cstdio>

#include "engine/core/App.h"
#include "engine/device/CommandLine.h"
#include "engine/device/Program.h"
#include "engine/rooms/EnetTransport.h"
#include "engine/rooms/NetworkView.h"
#include "engine/rooms/RemoteCalls.h"
#include "engine/rooms/Rooms.h"
#include "engine/rooms/TransformView.h"

using namespace engine;

namespace {

constexpr const char* HELP = R"(usage: room_walker [NAME [SECONDS [ADDRESS[:PORT]]]]
  Needs a running room_server.
)";

// With these two numbers a round takes 2π · 5 / 3, about 10.5 s.
constexpr float RADIUS = 5;
constexpr float SPEED = 3; ///< metres a second

// Sits on each figure, the own one and those of others. It moves the own one, measures the speed
// of both kinds from frame to frame, and prints the range for the others once a second.
class Walker : public Component {
public:
    void OnStarted() override {
        After(0.5, On<&Walker::Forget>(this)); // its first place here was a jump
        Every(1, 1, On<&Walker::Report>(this));
    }
    void OnFrame() override {
        if (!Object().Get<NetworkView>()->IsMine()) return;
        // Speed over radius is the angle per second, here 0.6 rad: at second 1 the figure stands
        // near (4.1, 0, 2.8).
        const float angle = static_cast<float>(Time::Now()) * SPEED / RADIUS;
        Object().SetPosition({RADIUS * std::cos(angle), 0, RADIUS * std::sin(angle)});
    }
    void OnLateFrame() override {
        // Measured in the late frame, after `OnFrame` has set the place. A figure that stalls and
        // then jumps shows as a low `slowest` and a high `fastest`.
        const float speed = glm::distance(Object().Position(), last) / Time::Delta();
        last = Object().Position();
        slowest = std::min(slowest, speed);
        fastest = std::max(fastest, speed);
    }
    void OnDestroyed() override { std::printf("%s is gone\n", Object().name.c_str()); }

private:
    void Report() {
        if (!Object().Get<NetworkView>()->IsMine()) {
            std::printf("%s at (%.1f, %.1f), %.1f to %.1f m/s\n", Object().name.c_str(), last.x, last.z, slowest,
                        fastest);
            // Makes the lines appear at once even when the output goes to a pipe or a file.
            std::fflush(stdout);
        }
        // Each report thus covers just the time since the one before.
        Forget();
    }
    void Forget() {
        // Far above walking speed, so the first measurement replaces it; 0 does the same for
        // `fastest`.
        slowest = 1000;
        fastest = 0;
    }

    glm::vec3 last{0};
    float slowest = 1000;
    float fastest = 0;
};

/// Joins the room "walk", or makes it, and announces an own figure to everyone.
class Walk : public Component, public RoomCallbacks {
public:
    void OnCreated() override { Rooms::AddReceiver(Object()); }
    void OnNetworkRoomListUpdated() override {
        // The list matters only while this player is in the lobby and still has to choose a room.
        if (Rooms::State() != RoomState::InLobby) return;
        if (Rooms::RoomList().empty()) {
            Rooms::CreateRoom({.name = "walk"});
        } else {
            Rooms::JoinRoom("walk");
        }
    }
    void OnNetworkJoinedRoom() override {
        // The call reaches this player too, so the own figure is made by `Appear` like the others.
        // Being buffered, it also reaches those who join later. The view id is allocated once and
        // sent along, so that the figure has the same id in every copy.
        Object().Get<NetworkView>()->Call("Appear", CallTarget::AllBuffered, Rooms::AllocateViewId(),
                                          Rooms::LocalPlayer()->name);
    }
    void OnNetworkMasterSwitched(const NetworkPlayer& master) override {
        std::printf("%s is master now\n", master.name.c_str());
    }
    void OnNetworkConnectFailed(DisconnectCause cause) override {
        std::printf("No room server: %s\n", NameOf(cause).c_str());
    }

    void Appear(int view, const std::string& name) {
        SceneObject& figure = HomeApp().Create(name);
        figure.Add<NetworkView>().SetId(view);
        figure.Add<TransformView>();
        figure.Add<Walker>();
    }
};

int Run(CommandLine& line) {
    const std::string name = line.Word().value_or("Walker");
    const double seconds = std::atof(line.Word().value_or("3600").c_str());
    const auto address = line.Word();
    line.End();
    if (address) CommandLine::CheckAddress("the address", *address);
    App app;
    App::Scope scope(app);
    Rooms::SetTransport(std::make_shared<EnetTransport>());
    if (address) Rooms::Settings().address = *address;
    // The name must be the one that `OnNetworkJoinedRoom` calls.
    RemoteCalls::Current().Register<&Walk::Appear>("Appear");
    SceneObject& walk = app.Create("walk");
    // A fixed id, alike in all copies, lets the call to `Appear` find this object on the other
    // side.
    walk.Add<NetworkView>().SetId(1);
    walk.Add<Walk>();
    Rooms::Connect("walk", "room_walker", name);

    const auto isOver = [&] { return Time::RealNow() >= seconds || Rooms::State() == RoomState::Disconnected; };
    PlayInRealTime(app, isOver, 0.016);
    app.Quit();
    return 0;
}

} // namespace

int main(int count, char** arguments) { return CommandLine::Main(count, arguments, HELP, Run); }
