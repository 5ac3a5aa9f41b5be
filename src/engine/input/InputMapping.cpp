/*
 * Works out the players' actions once a frame from the devices and the on-screen controls, and
 * notes which kind of controller was used last. The constructor makes the system's player and the
 * game's, then loads the configuration if there is a content folder. The static functions reach
 * the service of the current App. The game's player must stay last in the list, because default
 * maps and the on-screen controller are taken from there.
 */
#include "engine/input/InputMapping.h"

#include "engine/core/App.h"
#include "engine/input/Devices.h"
#include "engine/storage/Files.h"
#include "engine/ui2d/Ui2dTouches.h"

namespace engine {

namespace {

constexpr const char* FILE_NAME = "input.json";

InputMapping& Mapping() { return App::Current().Use<InputMapping>(); }

} // namespace

// Judged by the actions, so a configuration without any counts as not ready even after it was
// read.
bool InputMapping::IsReady() { return !Mapping().configuration.actions.empty(); }
const InputConfiguration& InputMapping::Configuration() { return Mapping().configuration; }
const std::vector<std::shared_ptr<InputPlayer>>& InputMapping::Players() { return Mapping().players; }
Event<>& InputMapping::InputSourceUpdate() { return Mapping().inputSourceUpdate; }
ControllerKind InputMapping::LastActiveController() { return Mapping().lastActive; }
Event<ControllerKind>& InputMapping::ActiveControllerChanged() { return Mapping().activeControllerChanged; }

std::shared_ptr<InputPlayer> InputMapping::FindPlayer(int id) {
    for (const auto& player : Players()) {
        if (player->id == id) return player;
    }
    return nullptr;
}

// The items of the interface come first: controls on the screen tell in the same step whether they are pressed.
InputMapping::InputMapping() : devices((App::Current().Use<Ui2dTouches>(), App::Current().Use<Devices>())) {
    players.push_back(std::make_shared<InputPlayer>(SYSTEM_PLAYER, "System", configuration));
    players.push_back(std::make_shared<InputPlayer>(GAME_PLAYER, "Player", configuration));
    // Without a content folder the configuration stays empty until `Configure` is called.
    if (App::Current().options.contentFolder.empty()) return;
    if (const auto text = Files::BuiltIn().Read(FILE_NAME)) {
        Configure(InputConfiguration::Read(*text));
    } else {
        Log::Error("Input: can't read {}", FILE_NAME);
    }
}

void InputMapping::Configure(InputConfiguration newConfiguration) {
    // Assigned into the same member, so its address stays the same, but pointers to former
    // actions, categories or controls are no longer valid.
    configuration = std::move(newConfiguration);
    for (ControllerKind kind : {ControllerKind::Keyboard, ControllerKind::Mouse, ControllerKind::Custom})
        players.back()->LoadDefaultMaps(kind);
}

void InputMapping::OnInput() {
    // Clearing has to come before the event, or it would wipe what the controls write in their
    // handlers; updating comes after it, so that their state counts in this frame.
    for (const auto& player : players) player->customController->Clear();
    inputSourceUpdate.Raise();
    for (const auto& player : players) player->Update(devices);
    NoteActiveController();
}

void InputMapping::NoteActiveController() {
    ControllerKind active = lastActive;
    // The last fitting event of the frame decides: a key press followed by a mouse movement gives
    // Mouse. Key releases and mere touches change nothing here.
    for (const DeviceEvent& event : devices.Record()) {
        using Kind = DeviceEvent::Kind;
        if (event.kind == Kind::KeyDown) active = ControllerKind::Keyboard;
        if (event.kind == Kind::MouseMove || event.kind == Kind::MouseShift || event.kind == Kind::MouseDown)
            active = ControllerKind::Mouse;
    }
    // Comes after the loop so that an active on-screen control outranks keys and mouse in the same
    // frame.
    if (players.back()->customController->IsActive()) active = ControllerKind::Custom;
    if (active == lastActive) return;
    // Set before the event is raised, so a handler that asks for `LastActiveController` gets the
    // new one.
    lastActive = active;
    activeControllerChanged.Raise(active);
}

} // namespace engine
